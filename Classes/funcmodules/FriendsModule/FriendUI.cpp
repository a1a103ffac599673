/*
 * Fills the layer shown over a town that the player visits: the owner's face and mood, the
 * buttons, the friends next to him and the marks for what can still be done. UpFriendUI() takes
 * the data of a town and ends with RefreshFriendUI(), which redraws what depends on friendship,
 * levels and counts. The owner is asked for anew at each use, so the current uid has to be that of
 * the new town before either is called. Two events keep parts of it up to date afterwards: one for
 * changed help counts, one for new data about players.
 */
#include "Classes/funcmodules/FriendsModule/FriendUI.h"

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/TipModule/NumberSignal.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

// The player's own data, as opposed to those of owner(). Levels and remaining counts in this code
// come from here, unless another module keeps them.
const UserData* visitor() {
    return DataManager::getInstance()->getUserData();
}

// Whether a button is shown: its feature is switched on, and the player has reached the level for it. With
// `secondLevels` it shows from an earlier level on, and then only tells which level the feature takes.
bool isOffered(int onParameter, int fromLevel, int earlierLevel) {
    // The arguments are numbers of parameters, and the level is looked up through them. Suppose
    // fromLevel leads to 20 and earlierLevel to 10: a player of level 12 sees the button if
    // secondLevels is 1, and doesn't otherwise. The switch in onParameter has to be 1 in both
    // cases.
    const int level = gameParameter(gameParameter(parameters::secondLevels) == 1 ? earlierLevel : fromLevel);
    return gameParameter(onParameter) == 1 && visitor()->getCurLevel() >= level;
}

}  // namespace

// The mood bubble comes from a file of its own, but its label and callback belong to this class.
// init() loads it and hangs it into listRectMood.
const LayoutBinding FriendUI::moodLayout{"MoodTipLayer",
                                         "UI/MainUI/FriendUIMood.ccbi",
                                         {member<&FriendUI::tfMood>("tfMood")},
                                         {callFunction<&FriendUI::moodOut>("MoodOut")}};

// The last two entries tie moodLayout to this binding as one that belongs to another file, since
// tfMood isn't found in this one.
const LayoutBinding FriendUI::layout{"FriendUILayer",
                                     "UI/MainUI/FriendUI.ccbi",
                                     {member<&FriendUI::vipShellHolder>("vipShellHolder"),
                                      member<&FriendUI::avatarHolder>("avatarHolder"),
                                      member<&FriendUI::communityTitleHolder>("communityTitleHolder"),
                                      member<&FriendUI::listRectMood>("listRectMood"),
                                      member<&FriendUI::friendAvatarHolderLeft>("friendAvatarHolderLeft"),
                                      member<&FriendUI::friendAvatarHolderRight>("friendAvatarHolderRight"),
                                      member<&FriendUI::LeftIconBg>("LeftIconBg"),
                                      member<&FriendUI::RightIconBg>("RightIconBg"),
                                      member<&FriendUI::name>("name"),
                                      member<&FriendUI::roleLevel>("roleLevel"),
                                      member<&FriendUI::prosperity>("prosperity"),
                                      member<&FriendUI::stall>("stall"),
                                      member<&FriendUI::mallGroup>("mallGroup"),
                                      member<&FriendUI::wishPool>("wishPool"),
                                      member<&FriendUI::helpNew>("helpNew"),
                                      member<&FriendUI::guild>("guild"),
                                      member<&FriendUI::message>("message"),
                                      member<&FriendUI::btnGroup_RT>("btnGroup_RT"),
                                      member<&FriendUI::attention>("attention"),
                                      member<&FriendUI::iconChatNew>("iconChatNew"),
                                      member<&FriendUI::iconChatReward>("iconChatReward"),
                                      member<&FriendUI::btnHome>("btnHome"),
                                      member<&FriendUI::btnStall>("btnStall"),
                                      member<&FriendUI::btnHelp>("btnHelp"),
                                      member<&FriendUI::btnGarage>("btnGarage"),
                                      member<&FriendUI::btnPlane>("btnPlane"),
                                      member<&FriendUI::btnTourHelp>("btnTourHelp"),
                                      member<&FriendUI::btnMoor>("btnMoor"),
                                      member<&FriendUI::btnDisplay>("btnDisplay"),
                                      member<&FriendUI::btnShow>("btnShow"),
                                      member<&FriendUI::btnHide>("btnHide"),
                                      member<&FriendUI::btnMood>("btnMood"),
                                      member<&FriendUI::btnAttention>("btnAttention"),
                                      member<&FriendUI::btnAddLumo>("btnAddLumo"),
                                      member<&FriendUI::btnWishPool>("btnWishPool"),
                                      member<&FriendUI::numberTip_help>("numberTip_help"),
                                      member<&FriendUI::numberTip_garage>("numberTip_garage"),
                                      member<&FriendUI::numberTip_steal>("numberTip_steal"),
                                      member<&FriendUI::numberTip_plane>("numberTip_plane"),
                                      member<&FriendUI::numberTip_boarding>("numberTip_boarding"),
                                      member<&FriendUI::numberTip_tourHelp>("numberTip_tourHelp"),
                                      member<&FriendUI::numberTip_moor>("numberTip_moor"),
                                      member<&FriendUI::numberTip_sail>("numberTip_sail"),
                                      member<&FriendUI::numberTip_message>("numberTip_message"),
                                      member<&FriendUI::display_send>("display_send"),
                                      member<&FriendUI::display_rec>("display_rec")},
                                     {button<&FriendUI::pressFriend>("pressFriend"),
                                      button<&FriendUI::pressHome>("pressHome"),
                                      button<&FriendUI::pressHelp>("pressHelp"),
                                      button<&FriendUI::pressStall>("pressStall"),
                                      button<&FriendUI::pressFriendInfo>("pressFriendInfo"),
                                      button<&FriendUI::pressMessage>("pressMessage"),
                                      button<&FriendUI::pressMetal>("pressMetal"),
                                      button<&FriendUI::pressAttention>("pressAttention"),
                                      button<&FriendUI::pressAddLumo>("pressAddLumo"),
                                      button<&FriendUI::pressAvatarLeft>("pressAvatarLeft"),
                                      button<&FriendUI::pressAvatarRight>("pressAvatarRight"),
                                      button<&FriendUI::pressGarage>("pressGarage"),
                                      button<&FriendUI::pressPlane>("pressPlane"),
                                      button<&FriendUI::pressTourHelp>("pressTourHelp"),
                                      button<&FriendUI::pressMoor>("pressMoor"),
                                      button<&FriendUI::pressDisplay>("pressDisplay"),
                                      button<&FriendUI::pressMall>("pressMall"),
                                      button<&FriendUI::pressWishPool>("pressWishPool"),
                                      button<&FriendUI::pressHelpNew>("pressHelpNew"),
                                      button<&FriendUI::pressProsperity>("pressProsperity"),
                                      button<&FriendUI::pressGuild>("pressGuild"),
                                      button<&FriendUI::pressChat>("pressChat"),
                                      button<&FriendUI::pressShow>("pressShow"),
                                      button<&FriendUI::pressHide>("pressHide"),
                                      button<&FriendUI::pressMood>("pressMood")},
                                     &moodLayout,
                                     LayoutBinding::Also::otherFile};

// The uid of the town being shown. It is read at each call and not stored, so an answer that comes
// late is measured against the town shown by then.
uint64_t FriendUI::owner() {
    return DataManager::getInstance()->getCurrentUid();
}

bool FriendUI::init() {
    if (!HudLayer::init()) return false;
    mood_ = LayoutUiUtil::CreateLayoutSkin(moodLayout, this);
    // The bubble may be missing if its layout couldn't be made. The layer works without it, which
    // is why showMood() tests mood_, too.
    if (mood_) listRectMood->addChild(mood_);
    EventDispacher::getInstance()->addEvent(
        this, [this](engine::Object*) { updateHelpNum(); }, "changeHelpTimes");
    return true;
}

void FriendUI::onEnter() {
    HudLayer::onEnter();
    // Added on entering and removed in onExit(), so the layer hears of new player data only while
    // it is on the stage. The two have to stay a pair, or entering again would add the listener a
    // second time.
    EventDispacher::getInstance()->addEvent(this, &FriendUI::playersCame, "hasfetchsnapinfo");
}

void FriendUI::onExit() {
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    HudLayer::onExit();
}

void FriendUI::comeOn(engine::Node* holder) {
    holder->addChild(this);
    if (root()) root()->run("in");
}

// --- Whose town it is.

void FriendUI::UpFriendUI(const PelkoProtocol::Visitor_Response& town) {
    // The town of an NPC has no real player behind it, so this group of buttons is hidden there.
    btnGroup_RT->setVisible(!FriendsMgr::IsNPCHome(owner()));
    updateHelpNum();
    showOwner();
    showProsperity();
    showMood(town.stResponseVisitor.stVisitOtherData.stBuildingAllInfo.szMood);
    // A newly visited town starts with its buttons unfolded: the button to hide them is there, the
    // one to show them isn't.
    btnHide->setVisible(true);
    btnShow->setVisible(false);
    // These are numbers of parameters, like those with names that are passed along with them, and
    // not levels.
    constexpr int wishPoolEarlier = 154, helpOn = 241, helpEarlier = 244;
    wishPool->setVisible(isOffered(parameters::wishPool, parameters::wishPoolLevel, wishPoolEarlier));
    helpNew->setVisible(isOffered(helpOn, parameters::helpLevel, helpEarlier));
    // Unlike the two buttons above, this one depends on its switch alone and not on a level.
    guild->setVisible(gameParameter(parameters::guilds) == 1);
    // This comes after the town's own data and draws the rest, which can also be refreshed without
    // a new answer from the server.
    RefreshFriendUI();
}

// New data about players has come. The owner may have another name, level or frame now.
void FriendUI::playersCame(engine::Object*) {
    // The event doesn't say whose data came. The face is drawn again only if there are data for
    // the owner; updateQuickAdd() makes that test itself and so can be called regardless.
    if (HeadMgr::getInstance()->getPlayerInfo(owner())) showOwner();
    updateQuickAdd();
}

void FriendUI::showProsperity() {
    prosperity->setText(std::to_string(visitor()->getCurProsperity()));
}

void FriendUI::showOwner() {
    const FacePlaces places{.head = avatarHolder,
                            .vipFrame = vipShellHolder,
                            .name = name,
                            .shortensName = true,
                            .level = roleLevel,
                            .communityTitle = communityTitleHolder};
    // A real player's face, name, level and title are filled in by face_ from his uid. For an NPC
    // the picture, the name and the level 30 are set by hand, since there are no player data to
    // take them from.
    if (!FriendsMgr::IsNPCHome(owner())) return face_.show(owner(), places);
    face_.showPicture("Npc/600001_avatar.png", places);
    name->setText(gameText(texts::alderTown));
    roleLevel->setText("30");
}

void FriendUI::updateFriendSnapInfo(const PelkoProtocol::PlayerSnapInfo& owner) {
    // The owner's level counts here, while UpFriendUI() goes by the visitor's. This can only hide
    // the button: if the owner's level is high enough, the earlier decision stands, so a button
    // hidden for the visitor doesn't come back.
    if (owner.wLevel < gameParameter(parameters::wishPoolLevel)) wishPool->setVisible(false);
}

// Shows the owner's mood, or nothing if it is empty. The button for it stays hidden while the
// bubble is moving, and moodOut() brings it back when the animation ends. The text is set first
// because moodOut() reads it from the label.
void FriendUI::showMood(std::string_view mood) {
    tfMood->setText(mood);
    listRectMood->setVisible(!mood.empty());
    btnMood->setVisible(false);
    if (mood_ && !mood.empty()) mood_->run("in", {this, &FriendUI::moodOut});
}

void FriendUI::moodOut() {
    // The result depends on the label's text alone, so it does no harm if this runs more than
    // once. Without a mood the button stays hidden.
    btnMood->setVisible(!tfMood->text().empty());
}

// --- Whether the visitor is a friend of the town's owner, and who is next to him in the list.

void FriendUI::RefreshFriendUI() {
    // The stall takes a switch other than 0 and a sufficient level of the visitor; the owner's
    // level plays no part.
    stall->setVisible(gameParameter(parameters::stall) &&
                      visitor()->getCurLevel() >= gameParameter(parameters::stallLevel));
    message->setVisible(chat()->IsRecvOpen());
    showFollowing();
    showNeighbours();
    updateQuickAdd();
    updateGarageTip();
    updateMoorTip();
    updatePlaneTip();
    updateTourHelpTip();
    updataDisplayInfo();
    updateChatInfo();
}

void FriendUI::showFollowing() {
    constexpr int followingOn = 178;
    // Towns of NPCs and of friends from the platform show neither sign. Elsewhere, with the
    // feature on, exactly one of the two shows: the button to follow, or the sign that the owner
    // is followed already.
    const bool isPossible =
        gameParameter(followingOn) >= 1 && !friends()->IsAppFriend(owner()) && !FriendsMgr::IsNPCHome(owner());
    const bool isFollowed = friends()->IsMyGameFriend(owner());
    btnAttention->setVisible(isPossible && !isFollowed);
    attention->setVisible(isPossible && isFollowed);
}

// Finds the friends before and after the owner in the list. In a stranger's town there is no place
// in the list to go by, so the left side stays empty and the right side offers the first friend.
// From there the visitor can go on through the list.
void FriendUI::showNeighbours() {
    const bool isFriend = friends()->IsMyFriend(owner());
    const friendInfo* left = isFriend ? friends()->getPriviousFriend(owner()) : nullptr;
    const friendInfo* right = isFriend ? friends()->getNextFriend(owner()) : friends()->getFirstFriend();
    const auto show = [](Neighbour& neighbour, engine::Node* arrow, engine::Node* holder, const friendInfo* row) {
        // A uid of 0 means that there is nobody on this side, as at an end of the list or without
        // friends. The arrow is hidden then, and the uid of the previous town's neighbour doesn't
        // linger.
        neighbour.uid = row ? row->uid : 0;
        arrow->setVisible(row);
        neighbour.face.show(neighbour.uid, {.head = holder});
    };
    show(left_, LeftIconBg, friendAvatarHolderLeft, left);
    show(right_, RightIconBg, friendAvatarHolderRight, right);
}

// A game friend from the same platform can become a friend there, too, unless he doesn't want that.
void FriendUI::updateQuickAdd() {
    // Hidden first, so that the early return below leaves no button from the town visited before.
    btnAddLumo->setVisible(false);
    const auto* player = HeadMgr::getInstance()->getPlayerInfo(owner());
    // The owner's data may not have come yet. playersCame() calls this again when they do, so
    // nothing has to wait here.
    if (!player || !friends()->CanQuickAddGameFriendForLumo(owner())) return;
    // An empty szOpenID means that the id isn't known yet, so it is asked for now, before the
    // player presses the button. As long as it is empty, each call asks again.
    if (!*player->szOpenID) friends()->SendGetOpenIDRequest(owner());
    // The flag is the owner's own setting and works the other way round: if it is set, the button
    // is hidden.
    btnAddLumo->setVisible(!DataManager::IsOpenAddGameFriendForLumo(player->stPersonFlag, 0));
}

// --- The marks for what can still be done here today.

void FriendUI::updateHelpNum() {
    // The count belongs to the visitor, so going to another town doesn't change it by itself.
    // Besides the calls from this class, the event changeHelpTimes leads here, which keeps the
    // mark right after a help.
    NumberSignal::showIn(numberTip_help, visitor()->getProduceLeftTimes());
}
void FriendUI::updateGarageTip() {
    // Parking and stealing are counted apart, so each has a mark of its own, and one can be used
    // up while the other still shows a number.
    NumberSignal::showIn(numberTip_garage, visitor()->getLeftParkingTimes());
    NumberSignal::showIn(numberTip_steal, visitor()->getCarStealLeftTimes());
}
void FriendUI::updatePlaneTip() {
    // The two marks have different sources: places for planes are counted by the hangar, boarding
    // by the visitor's data. A change in either needs this update.
    NumberSignal::showIn(numberTip_plane, planes()->GetHangarData()->GetLeftParkingTimes());
    NumberSignal::showIn(numberTip_boarding, visitor()->getLeftBoardingTimes());
}
void FriendUI::updateTourHelpTip() {
    // Help for tours is counted with the visitor's own tours and not in his user data, unlike the
    // help in updateHelpNum().
    NumberSignal::showIn(numberTip_tourHelp, planes()->myTours().getHelpLeftTimes());
}
void FriendUI::updateMoorTip() {
    // As with the planes, the berths keep the count for mooring, while the one for sailing is in
    // the visitor's data.
    NumberSignal::showIn(numberTip_moor, berths()->GetMoorTimes().left);
    NumberSignal::showIn(numberTip_sail, visitor()->getLeftSailTimes());
}
void FriendUI::updataDisplayInfo() {
    // Likes to give and likes to receive are counted separately; both come from the display
    // stands' module.
    NumberSignal::showIn(display_send, stands()->getLikesToGive());
    NumberSignal::showIn(display_rec, stands()->getLikesToReceive());
}
void FriendUI::updateChatInfo() {
    auto* const chats = chat();
    // The two signs don't exclude each other: a new message and a waiting reward from the guild's
    // board can show at the same time.
    iconChatNew->setVisible(chats->GetChatData()->GetChatNewMsg());
    iconChatReward->setVisible(chats->GetGuildBoardReward());
}
