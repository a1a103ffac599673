/*
 * Asks the player whether he joins in an action and sends his answer: ShowDialog() keeps the uid
 * and the action id, and both the yes button and closing end in reply(), which uses the uid up.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildActionReplyDialog.h"

#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "data/Texts.h"

const LayoutBinding GuildActionReplyDialog::layout{
    "panelConfirmAvatarSLayer",
    "UI/Panel/panelConfirm/panelConfirmAvatarS.ccbi",
    {member<&GuildActionReplyDialog::avatarHolder>("avatarHolder"),
     member<&GuildActionReplyDialog::vipShellHolder>("vipShellHolder"),
     member<&GuildActionReplyDialog::tfName>("tfName"), member<&GuildActionReplyDialog::info>("info")},
    {menuItem<&GuildActionReplyDialog::_OnPressYes>("pressOk")},
    &AbstractDialog::layout};

void GuildActionReplyDialog::ShowDialog(uint64_t uid, int actionId) {
    if (!uid) return;
    uid_ = uid;
    actionId_ = actionId;
    show(true);
    _UpdateView();
}

void GuildActionReplyDialog::_UpdateView() {
    constexpr int invitation = 259;
    face_.show(uid_, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName, .shortensName = true});
    info->setText(gameText(invitation));
}

void GuildActionReplyDialog::reply(bool accepts) {
    // The uid is taken out before the request goes, so a second press or a later close finds 0,
    // sends nothing more and just hides the window.
    if (const uint64_t uid = std::exchange(uid_, 0))
        guildScene()->SendActionReplyGuildCSReq(uid, actionId_, accepts);
    show(false);
}
