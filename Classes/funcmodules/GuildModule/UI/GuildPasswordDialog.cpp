/*
 * Reuses the window for a stage's password to set a guild's password or to enter a guild with one.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildPasswordDialog.h"

#include "data/Texts.h"

// Type and guild are stored before the window opens, because _onPressOk chooses the request by
// them.
void GuildPasswordDialog::showDialog(GuildPswType type, int password, uint64_t guildId) {
    type_ = type;
    guildId_ = guildId;
    showDialog(true, password, 0);
}

void GuildPasswordDialog::__updateView() {
    constexpr int title = 207;
    tfInfo->setText(gameText(title));
}

void GuildPasswordDialog::_onPressOk(engine::Node*, unsigned) {
    constexpr int none = -1;
    // A number of 0 is sent as -1, in both requests.
    const int password = number ? number : none;
    if (type_ == PASSWORD_TO_SET) {
        guilds()->SendSetPwdGuildCSReq(password);
    } else {
        guilds()->SendEnterGuildCSReq(guildId_, password);
    }
    show(false);
}
