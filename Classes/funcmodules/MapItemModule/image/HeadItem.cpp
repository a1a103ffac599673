/*
 * Fills the sign above a guild member's head. `SetData` stores whom it shows and fills in names,
 * charm and titles; `SetDataForStarEffect` builds on it and adds the best man's or woman's mark,
 * which `HideBoyGirlPic` takes away again. A partner of 0 means that the member is alone, and only
 * then is the charm shown.
 */
#include "Classes/funcmodules/MapItemModule/image/HeadItem.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"

namespace {

// A member's title in brackets; nothing for a guest.
std::string titleOf(uint64_t uid) {
    GuildMgr* guild = guilds();
    const int index = guild->getTitleIndexByUID(uid);
    if (!guild->IsCurrentGuildMember(uid) || index < 0) return {};
    return guild->titleInBrackets(index);
}

// A member's name is shortened sooner than a guest's.
int nameWidth(uint64_t uid) {
    constexpr int ofMember = 10, usual = 0;
    return guilds()->IsCurrentGuildMember(uid) ? ofMember : usual;
}

}  // namespace

const LayoutBinding HeadItem::layout{
    "guild_bubbleLayer",
    "UI/InnerGame/Ballon/guild_bubble.ccbi",
    {member<&HeadItem::tfName>("tfName"), member<&HeadItem::tfName2>("tfName2"),
     member<&HeadItem::tfFamilyName>("tfFamilyName"), member<&HeadItem::tfFamilyName2>("tfFamilyName2"),
     member<&HeadItem::charmHolder>("charmHolder"), member<&HeadItem::bestManGroup>("bestManGroup"),
     member<&HeadItem::iconBestMan>("iconBestMan"), member<&HeadItem::iconBestWoman>("iconBestWoman")},
    {}};

bool HeadItem::init() {
    if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this)) addChild(root);
    HideBoyGirlPic();
    return true;
}

void HeadItem::SetData(uint64_t uid, uint64_t partner) {
    // The same pair returns early, so a changed title doesn't come through here: `UpdateTitle` has
    // to be called for it.
    if (uid == uid_ && partner == partner_) return;
    uid_ = uid;
    partner_ = partner;
    HideBoyGirlPic();
    charmHolder->setVisible(!partner);
    first_.show(uid,
                {.name = tfName, .shortensName = true, .nameWidth = nameWidth(uid), .charmLevel = charmHolder});
    // Cleared first, so that the name of an earlier partner doesn't stay.
    tfName2->setText("");
    second_.show(partner, {.name = tfName2, .shortensName = true, .nameWidth = nameWidth(partner)});
    UpdateTitle();
}

void HeadItem::UpdateTitle() {
    tfFamilyName->setText(titleOf(uid_));
    tfFamilyName2->setText(partner_ ? titleOf(partner_) : "");
}

void HeadItem::SetDataForStarEffect(uint64_t uid, int kind) {
    // Must come first: for a new member it hides the mark and shows the charm, which the lines
    // below turn round. Kind 1 is the man, 0 the woman.
    SetData(uid, 0);
    charmHolder->setVisible(false);
    bestManGroup->setVisible(true);
    iconBestMan->setVisible(kind == 1);
    iconBestWoman->setVisible(kind == 0);
}

void HeadItem::HideBoyGirlPic() {
    bestManGroup->setVisible(false);
    // The charm returns only for a member without a partner.
    charmHolder->setVisible(!partner_);
}
