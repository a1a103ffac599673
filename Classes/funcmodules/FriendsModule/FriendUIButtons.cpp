// What the buttons of the visit's HUD do.
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "platform/PlatformBridge.h"

bool FriendUI::isForFriends() {
    // Asks about the owner of the town that is on screen when the button is pressed. A no also
    // shows the player a message, so in a condition any check that should stay silent has to stand
    // in front of this one.
    const bool isFriend = friends()->IsMyFriend(owner());
    if (!isFriend) tell(texts::friendsOnly);
    return isFriend;
}

engine::Point FriendUI::besideButton(const engine::Node* button) {
    // The button's place in the world becomes a point of this HUD, then moves left by half the
    // button's width. A button 80 wide whose place converts to x = 300 gives x = 260, at the same
    // height.
    return fromWorld(hud::placeOf(button)) - engine::Point{button->contentSize().width / 2, 0};
}

// --- On to the next town, and home.

void FriendUI::pressHome() {
    MainUIMgr::getInstance()->PlayStartEnterFriendCloudEffect(true);
    fire("clickBtnGoHome");
}
void FriendUI::pressAvatarLeft() {
    friends()->VisitFriends(left_.uid);
}
void FriendUI::pressAvatarRight() {
    friends()->VisitFriends(right_.uid);
}
void FriendUI::pressFriend() {
    friends()->ShowDialogToggle();
}

// --- Everything about the town's owner.

void FriendUI::pressFriendInfo() {
    // The order matters: a town that IsNPCHome accepts is ruled out first, so there the press does
    // nothing, without the message that isForFriends would show.
    if (!FriendsMgr::IsNPCHome(owner()) && isForFriends())
        profiles()->ShowFriendInfoDailog(true, PersonalMgr::infoTab);
}
void FriendUI::pressMessage() {
    if (isForFriends()) profiles()->ShowFriendInfoDailog(true, PersonalMgr::messageBoardTab);
}
void FriendUI::pressMetal() {
    if (isForFriends()) profiles()->ShowFriendInfoDailog(true, PersonalMgr::medalTab);
}
void FriendUI::pressProsperity(engine::Node* sender, unsigned) {
    ProsperityTip::getInstance()->show(sender, false);
}
void FriendUI::pressMood() {
    btnMood->setVisible(false);
    if (mood_) mood_->run("in", {this, &FriendUI::moodOut});
}

void FriendUI::pressAttention() {
    // With no room for another friend the player is told at once and no request is sent.
    if (!friends()->CanAddGameFriend()) return tell(texts::friendsFull);
    friends()->SendAddGameFriendRequest(owner());
}

void FriendUI::pressAddLumo() {
    constexpr int textGreeting = 342;
    const auto* player = HeadMgr::getInstance()->getPlayerInfo(owner());
    // The call below needs the owner's open id. While the owner's data or the id is missing, this
    // press only asks for the id; openIdCame hands the answer to HeadMgr, and a later press can
    // then go on.
    if (!player || !*player->szOpenID) return FriendsMgr::GetInstance()->SendGetOpenIDRequest(owner());
    const auto* self = HeadMgr::getInstance()->getPlayerInfo(UserData::g_UserId);
    quickAddGameFriendToLumo(player->szOpenID, player->szRoleName,
                             self ? gameText(textGreeting, {self->szRoleName}) : "");
}

void FriendUI::pressGuild() {
    constexpr int open = -1, hasPassword = -2, textNoGuild = 321;
    const auto& snapshot = DataManager::getInstance()->GetCurGuildInfo();
    // Both ids must be set for the snapshot to count as a guild; a single zero is enough for the
    // message.
    if (!snapshot.ullGuildUid || !snapshot.ullRoleUid) return tell(textNoGuild);
    // -1 enters at once, -2 asks for the password first. With another value neither condition
    // holds and nothing is sent or opened.
    if (snapshot.iPassword == open) guilds()->SendEnterGuildCSReq(snapshot.ullGuildUid, open);
    if (snapshot.iPassword == hasPassword)
        guilds()->showGuildPasswordDialog(PASSWORD_OF_FRIENDS_GUILD, 0, nullptr, snapshot.ullGuildUid);
}

// --- What can be done in the visited town.

void FriendUI::pressHelp() {
    if (!isForFriends()) return;
    AbstractDialog* dialog = friends()->getFriendsBuyHelpDialog();
    dialog->setHolder(this);
    dialog->setPosition(besideButton(btnHelp));
    friends()->ShowBuyHelpDialog();
}
void FriendUI::pressStall() {
    trade()->ShowFriendTradeDialog();
}
void FriendUI::pressGarage() {
    if (isForFriends()) parking()->showParkingNoteDialog(true, besideButton(btnGarage));
}
void FriendUI::pressPlane() {
    if (isForFriends()) planes()->showPlaneBuyPanel(besideButton(btnPlane));
}
void FriendUI::pressTourHelp() {
    if (isForFriends()) planes()->showTourHelpBuyPanel(besideButton(btnTourHelp));
}
void FriendUI::pressMoor() {
    berths()->ShowMoorNoteDialog(true, besideButton(btnMoor));
}
void FriendUI::pressDisplay() {
    // This tip goes under the button, not beside it like the panels: a button 60 high puts it 30
    // lower than the button's place.
    const engine::Point below{0, btnDisplay->contentSize().height / 2};
    if (isForFriends()) stands()->showDisplayStandLikeTip(fromWorld(hud::placeOf(btnDisplay)) - below);
}
void FriendUI::pressMall() {
    // The local count hides the function malls(), so the call below needs the leading ::.
    const int malls = MallEntryItemMgr::getInstance()->getOpenMallNumForFriend();
    if (isForFriends()) ::malls()->fetchVisitorMallInfoRequest(owner(), static_cast<uint8_t>(malls));
}
void FriendUI::pressWishPool() {
    if (hud::levelAllows(parameters::wishPoolLevel)) pool()->showWishlistFriendMineDialog(true);
}
void FriendUI::pressHelpNew() {
    if (hud::levelAllows(parameters::helpLevel)) help()->showNewHelpDlg();
}
void FriendUI::pressChat() {
    chat()->showChatDialog();
}

void FriendUI::showTips(bool show) {
    // Exactly one of the two buttons is visible afterwards. The visibility of btnHide is also the
    // stored choice that isShowTipStatus reads, so hiding that button for another reason would
    // read as tips switched off.
    btnHide->setVisible(show);
    btnShow->setVisible(!show);
    townItems()->showProduceBuildingTopTip(show);
}
