/*
 * Fills one cell of the guild boss's helpers with their number and face, and passes presses on: a
 * mall goes to the guild boss manager, a face to the profile window.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossLists.h"

#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"

using PelkoProtocol::GuildBossMember;

void GuildBossMallListTableView::pressed(const OneMallBossBaseInfo& mall) {
    MallGuildBossMgr::GetInstance()->changeMallID(mall.mallId);
}

using MemberCell = GuildBossMemberItemCell;

const LayoutBinding MemberCell::layout{
    "mallPanelGuildBossItem_layer",
    "mall/UI/Panel/PanelBoss/mallPanelGuildBossItem.ccbi",
    {member<&MemberCell::tfNumber>("tfNumber"), member<&MemberCell::avatarHolder>("avatarHolder"),
     member<&MemberCell::vipShellHolder>("vipShellHolder")},
    {button<&MemberCell::_pressAvatar>("pressAvatar")}};

void MemberCell::setData(const GuildBossMember& member) {
    // Kept for _pressAvatar, which gets no argument and so opens the profile of whoever the cell
    // was last filled with.
    uid_ = member.ullUid;
    tfNumber->setText(std::to_string(member.iNumber));
    face_.show(uid_, {.head = avatarHolder, .vipFrame = vipShellHolder}, true);
}

void MemberCell::_pressAvatar() {
    profiles()->ShowStrangerInfoDialog(true, uid_);
}
