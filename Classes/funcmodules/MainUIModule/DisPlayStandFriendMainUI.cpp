/*
 * Fills the HUD shown on somebody else's display stand: who owns it, how prosperous he is, and the
 * friends to the left and right whose stands can be visited next. All of it is worked out from the
 * current uid and the friend lists when updataMainUIData runs. The uids of the neighbours are
 * stored at that time, and the two avatar buttons use them later. Profile and messages open for
 * friends of the player; others get a message instead.
 */
#include "Classes/funcmodules/MainUIModule/DisPlayStandFriendMainUI.h"

#include <algorithm>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"

const LayoutBinding DisPlayStandFriendMainUI::layout{
    "DisplayStandFriendUILayer",
    "UI/MainUI/DisplayStandFriendUI.ccbi",
    {member<&DisPlayStandFriendMainUI::btnMood>("btnMood"),
     member<&DisPlayStandFriendMainUI::btnAddLumo>("btnAddLumo"),
     member<&DisPlayStandFriendMainUI::btnAttention>("btnAttention"),
     member<&DisPlayStandFriendMainUI::attention>("attention"), member<&DisPlayStandFriendMainUI::name>("name"),
     member<&DisPlayStandFriendMainUI::nodeFlat>("nodeFlat"),
     member<&DisPlayStandFriendMainUI::LeftIconBg>("LeftIconBg"),
     member<&DisPlayStandFriendMainUI::friendAvatarHolderLeft>("friendAvatarHolderLeft"),
     member<&DisPlayStandFriendMainUI::RightIconBg>("RightIconBg"),
     member<&DisPlayStandFriendMainUI::friendAvatarHolderRight>("friendAvatarHolderRight")},
    {button<&DisPlayStandFriendMainUI::_onHome>("pressHome"),
     button<&DisPlayStandFriendMainUI::_onMessagePress>("pressMessage"),
     button<&DisPlayStandFriendMainUI::_pressBtnLeftFriend>("pressAvatarLeft"),
     button<&DisPlayStandFriendMainUI::_pressBtnRightFriend>("pressAvatarRight"),
     button<&DisPlayStandFriendMainUI::_onBottlePress>("pressBottle")},
    &DisplayStandHud::layout};

DisPlayStandFriendMainUI::DisPlayStandFriendMainUI() = default;
DisPlayStandFriendMainUI::~DisPlayStandFriendMainUI() = default;

void DisPlayStandFriendMainUI::updataMainUIData() {
    if (root()) root()->run("UI in Timeline");
    hud::showNode(nodeFlat, false);
    updataChatInfo();
    updataPlayerInfo();
    _updateVisitor();
}

void DisPlayStandFriendMainUI::updataPlayerInfo() {
    // What isn't known of the owner yet is fetched, and shown when it comes.
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    face_.show(owner, {.head = avatarHolder,
                       .vipFrame = vipShellHolder,
                       .name = name,
                       .shortensName = true,
                       .level = roleLevel});
    // Hidden on each refresh, so showing one of them from elsewhere would last only until the next
    // one.
    for (engine::Node* node : std::initializer_list<engine::Node*>{attention, btnAttention, btnAddLumo, btnMood}) {
        hud::showNode(node, false);
    }
    showProsperity();
    // The prosperity is known only of friends. For a stranger its place stays empty.
    std::string number;
    // Both lists are gone through to the end, so an owner who is in both is shown with the
    // prosperity from the second, the platform's.
    for (const auto* list : {&friends()->GetDisplayGameFriend(), &friends()->GetDisplayPlatformFriend()}) {
        const auto row = std::ranges::find(*list, owner, &friendInfo::uid);
        if (row == list->end()) continue;
        number = std::to_string(row->prosperity);
        player()->setCurProsperity(row->prosperity);  // read by its tooltip
    }
    hud::write(prosperity.get(), number);
}

// An owner who isn't in the list has no place in it and so no neighbours: the left side stays
// empty, and the right leads to the first friend listed, which is the way back into the row. A
// missing neighbour is passed on as uid 0.
void DisPlayStandFriendMainUI::_updateVisitor() {
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    const bool isListed = friends()->isDisplayFriend(owner);
    const friendInfo* left = isListed ? friends()->getPriviousDisplayFriend(owner) : nullptr;
    const friendInfo* right =
        isListed ? friends()->getNextDisplayFriend(owner) : friends()->getFirstDisplayFriend();
    showNeighbour(left_, LeftIconBg, friendAvatarHolderLeft, left ? left->uid : 0);
    showNeighbour(right_, RightIconBg, friendAvatarHolderRight, right ? right->uid : 0);
}

void DisPlayStandFriendMainUI::showNeighbour(Neighbour& neighbour, engine::Node* background, engine::Node* holder,
                                             uint64_t uid) {
    // The uid is what the avatar buttons visit, so it has to change together with the face. With 0
    // the background is hidden and the button does nothing.
    neighbour.uid = uid;
    hud::showNode(background, uid);
    neighbour.face.show(uid, {.head = holder});
}

// Friendship is looked up at the press and not at the last refresh, so an owner who has become a
// friend since then opens without a refresh.
void DisPlayStandFriendMainUI::showProfile(int tab) {
    if (friends()->IsMyFriend(DataManager::getInstance()->getCurrentUid())) {
        profiles()->ShowFriendInfoDailog(true, tab);
    } else {
        tell(texts::friendsOnly);
    }
}

// The player's own profile would list the owner's messages here, and delete his own.
void DisPlayStandFriendMainUI::_onPlayerInfoPress() {
    showProfile(PersonalMgr::infoTab);
}
void DisPlayStandFriendMainUI::_onMessagePress() {
    showProfile(PersonalMgr::messageBoardTab);
}

void DisPlayStandFriendMainUI::_onBottlePress() {
    open(stands()->getDisplayStandBottleFriendDlg());
}
void DisPlayStandFriendMainUI::_pressBtnLeftFriend() {
    // 0 means that there is no friend on this side.
    if (left_.uid) stands()->VisitFriendDisplayStand(left_.uid);
}
void DisPlayStandFriendMainUI::_pressBtnRightFriend() {
    if (right_.uid) stands()->VisitFriendDisplayStand(right_.uid);
}
