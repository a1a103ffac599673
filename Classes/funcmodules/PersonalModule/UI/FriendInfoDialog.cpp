/*
 * Shows a friend's profile and lets the player follow him or write to him. _beforeShow() settles
 * whose profile it is before the base class takes its own steps, and the overrides then add what
 * is particular to a friend. What the buttons offer depends on the friendship and on the private
 * letters left, so showFriendship() runs after a profile update and again when messages arrive.
 */
#include "Classes/funcmodules/PersonalModule/UI/FriendInfoDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MedalModule/UI/MedalTable.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"

const LayoutBinding FriendInfoDialog::layout{
    "panelFriendInfoLayer",
    "UI/Panel/panelPlayerInfo/panelFriendInfo.ccbi",
    {member<&FriendInfoDialog::funcNode>("funcNode"), member<&FriendInfoDialog::btnFollow>("btnFollow"),
     member<&FriendInfoDialog::btnUnfollow>("btnUnfollow"),
     member<&FriendInfoDialog::btnPrivateMessage>("btnPrivateMessage"),
     member<&FriendInfoDialog::tfPrivateMessage>("tfPrivateMessage"),
     extraMember<&FriendInfoDialog::lettersLeftGroup>("lettersLeftGroup"),
     extraMember<&FriendInfoDialog::forMutualFriends>("forMutualFriends"), unusedNode("tfVoiceInfo"),
     unusedNode("btnVoiceRecord")},
    {button<&FriendInfoDialog::_onPressWriteMsg>("pressWriteMessage"),
     button<&FriendInfoDialog::_onPressWritePrivateMsg>("pressPrivateMessage"),
     button<&FriendInfoDialog::_onPressMsb>("pressMsgBoard"),
     button<&FriendInfoDialog::_onPressFollow>("pressFollow"),
     button<&FriendInfoDialog::_onPressUnFollow>("pressUnfollow")},
    &ProfileDialog::parts};

namespace {

int lettersLeft() {
    return DataManager::getInstance()->getUserData()->getPrivateMsgTimes();
}

}  // namespace

void FriendInfoDialog::_initUI() {
    ProfileDialog::_initUI();
    btnFollow->setVisible(false);
    btnUnfollow->setVisible(false);
    btnPrivateMessage->setEnabled(false);
}

void FriendInfoDialog::_beforeShow() {
    // getUid() answers with this member, so it is set before the base class's step, which could
    // otherwise still find the friend who was shown last.
    uid_ = DataManager::getInstance()->getCurrentUid();
    ProfileDialog::_beforeShow();
}

void FriendInfoDialog::pageOpened(int page) {
    funcNode->setVisible(page == PersonalMgr::infoTab);
}

void FriendInfoDialog::updateUI() {
    ProfileDialog::updateUI();
    showFriendship();
}

void FriendInfoDialog::showFriendship() {
    const bool isPlatformFriend = friends()->IsAppFriend(uid_), isFollowed = friends()->IsMyGameFriend(uid_);
    // A platform friend gets neither button. For others exactly one of the two shows, depending on
    // whether they are followed already.
    btnFollow->setVisible(!isPlatformFriend && !isFollowed);
    btnUnfollow->setVisible(!isPlatformFriend && isFollowed);
    const bool isMutual = friends()->IsBothWayFriend(uid_);
    // Both conditions must hold: a mutual friend with 0 letters left still leaves the button
    // disabled.
    btnPrivateMessage->setEnabled(lettersLeft() > 0 && isMutual);
    // The layout may lack these two nodes, hence the tests.
    if (lettersLeftGroup) lettersLeftGroup->setVisible(isMutual);
    if (forMutualFriends) forMutualFriends->setVisible(!isMutual);
}

void FriendInfoDialog::_onPressFollow() {
    friends()->SendAddGameFriendRequest(uid_);
}
void FriendInfoDialog::_onPressUnFollow() {
    friends()->SendDelGameFriendRequest(uid_);
}

// --- Messages.

void FriendInfoDialog::setMsbData(const std::vector<PelkoProtocol::MessageBoard>& messages) {
    ProfileDialog::setMsbData(messages);
    tfPrivateMessage->setText(std::to_string(lettersLeft()));
    // The number of letters left decides about the button too, so it is brought up to date
    // together with the label.
    showFriendship();
}

void FriendInfoDialog::_onPressMsb() {
    showDialog(true, PersonalMgr::messageBoardTab);
}

void FriendInfoDialog::write(int kind) {
    // If the two are blocked, the player is told so and the window for writing stays closed, for
    // public and private messages alike.
    if (friends()->IsBlack(uid_, UserData::g_UserId)) {
        return tell(texts::blocked);
    }
    board()->ShowMsbAddDialog(true, kind, 0, false, false);
}

void FriendInfoDialog::_onPressWriteMsg() {
    write(MessageBoardMgr::publicMessage);
}
void FriendInfoDialog::_onPressWritePrivateMsg() {
    if (lettersLeft() > 0) write(MessageBoardMgr::privateMessage);
}

// --- Medals.

int FriendInfoDialog::medalValue() {
    return static_cast<int>(profile().dwMedal);
}

void FriendInfoDialog::medalTableMade(MedalTable& medals) {
    // The three tags stand for running, complete and claimed medals, so a friend's table shows
    // just the claimed ones.
    medals.setShowTag(false, false, true);
}
