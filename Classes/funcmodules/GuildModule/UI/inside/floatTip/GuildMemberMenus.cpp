/*
 * Carries out what is chosen in the menus about a person in the guild. Whom a menu is about is not
 * stored in it but asked of the guild manager, as the currently selected uid. Each button closes
 * the menu through finish() and then opens a window, shares a message or asks for confirmation.
 * The menus build on each other, both in their classes and in their chained bindings, so a richer
 * one keeps the buttons of the simpler.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/floatTip/GuildMemberMenus.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/Texts.h"

// --- The menu about a guest.

const LayoutBinding GuildVisitorLayer::friendly{
    "", "", {}, {button<&GuildVisitorLayer::pressAddFriend>("pressAddFriend")}, &GuildTipLayer::members};
// Links to friendly instead of holding the button itself, so that deriving menus can take over the
// button without this menu's skin.
const LayoutBinding GuildVisitorLayer::layout{
    "panelGuild_menu_guestLayer", "UI/Guild/panelGuild_menu_guest.ccbi", {}, {}, &GuildVisitorLayer::friendly};

// The uid comes from the manager, so no member of this layer is needed after its removal, which
// may drop the last reference to it.
uint64_t GuildVisitorLayer::finish() {
    removeFromParent();
    return guilds()->GetCurrentSelectedUid();
}

void GuildVisitorLayer::pressAddFriend() {
    profiles()->ShowStrangerInfoDialog(true, finish());
}

// --- The menu about a member.

const LayoutBinding GuildNormalMemTipLayer::neighbourly{
    "",
    "",
    {member<&GuildNormalMemTipLayer::btnCallBack>("btnCallBack")},
    {button<&GuildNormalMemTipLayer::pressFlower>("pressFlower"),
     button<&GuildNormalMemTipLayer::pressCallBack>("pressCallBack")},
    &GuildVisitorLayer::friendly};
const LayoutBinding GuildNormalMemTipLayer::layout{
    "panelGuild_menu_memLayer", "UI/Guild/panelGuild_menu_mem.ccbi", {}, {}, &GuildNormalMemTipLayer::neighbourly};

void GuildNormalMemTipLayer::_initUI() {
    GuildVisitorLayer::_initUI();
    const uint64_t uid = guilds()->GetCurrentSelectedUid();
    // Calling back is offered only for somebody who is a friend in the app and also a guild member
    // not online now.
    btnCallBack->setVisible(friends()->IsAppFriend(uid) && guildData()->isGuildMemberNotOnline(uid));
}

void GuildNormalMemTipLayer::pressFlower() {
    guilds()->showGuildFlowerDialog(true, finish());
}
void GuildNormalMemTipLayer::pressCallBack() {
    constexpr int comeBack = 19;
    ShareMgr::GetInstance()->ShareToOneFriend(comeBack, finish(), nullptr, "");
}

// --- The master's menu about a member.

const LayoutBinding GuildMemberTipLayer::layout{
    "panelGuild_menu_memLayer",
    "UI/Guild/panelGuild_menu_master.ccbi",
    {member<&GuildMemberTipLayer::btnSetSec>("btnSetSec"), member<&GuildMemberTipLayer::btnDelSec>("btnDelSec")},
    {button<&GuildMemberTipLayer::pressTransfer>("pressTransfer"),
     button<&GuildMemberTipLayer::pressSetSec>("pressSetSec"),
     button<&GuildMemberTipLayer::pressDelSec>("pressDelSec")},
    &GuildNormalMemTipLayer::neighbourly};

void GuildMemberTipLayer::_initUI() {
    GuildNormalMemTipLayer::_initUI();
    // Exactly one of the two buttons shows: appoint for an ordinary member, dismiss for the
    // deputy.
    const bool isVice = guilds()->IsGuildViceMaster(guilds()->GetCurrentSelectedUid());
    btnSetSec->setVisible(!isVice);
    btnDelSec->setVisible(isVice);
}

void GuildMemberTipLayer::pressTransfer() {
    constexpr int askToHandOver = 445;
    // finish() runs while the lambda is made, not when the player agrees. So the menu closes as
    // the question appears, and the uid is fixed even if another person is selected before the
    // answer.
    askThen(gameText(askToHandOver), [uid = finish()] { guilds()->SendTransferMasterReq(uid); });
}
void GuildMemberTipLayer::pressSetSec() {
    constexpr int askToMakeDeputy = 446;
    askThen(gameText(askToMakeDeputy), [uid = finish()] { guilds()->SendSetViceMasterReq(uid); });
}
void GuildMemberTipLayer::pressDelSec() {
    finish();
    constexpr int askToTakeRights = 448;
    // Dismissing sends uid 0 in the same request that appoints a deputy, so the uid from finish()
    // is not needed.
    askThen(gameText(askToTakeRights), [] { guilds()->SendSetViceMasterReq(0); });
}
