/*
 * Puts a sign before a balloon's amount, hands the balloon to the guild's HUD when it enters and
 * takes it out again when it leaves. The HUD is asked for anew at each call, and without one the
 * balloon goes unregistered.
 */
#include "Classes/funcmodules/GuildModule/GuildFloatTip.h"

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"

namespace {

GuildMainUI* guildHud() {
    return GuildMgr::GetInstance()->getMainUI();
}

// The balloon has room for nine characters.
std::string signedAmount(const char* sign, int amount) {
    // The sign counts too: +12345678 just fits, and further digits are cut off at the end.
    constexpr size_t most = 9;
    return (sign + std::to_string(amount)).substr(0, most);
}

}  // namespace

bool GuildFloatTipUp::init(int itemId, int amount, bool plus) {
    return FloatTip::init(itemId, signedAmount(plus ? "+" : "-", amount));
}
bool GuildFloatTipDown::init(int itemId, int amount) {
    return FloatTip::init(itemId, signedAmount("+", amount));
}

void GuildFloatTipUp::enterHud() {
    if (guildHud()) guildHud()->addFloatUp(this);
}
void GuildFloatTipUp::leaveHud() {
    if (guildHud()) guildHud()->removeFloatUp(this);
}
void GuildFloatTipDown::enterHud() {
    if (guildHud()) guildHud()->addFloatDown(this);
}
void GuildFloatTipDown::leaveHud() {
    if (guildHud()) guildHud()->removeFloatDown(this);
}
