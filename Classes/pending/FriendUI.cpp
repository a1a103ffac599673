/*
 * Gives the friend's screen fixed answers: no home button, a default point for its position, and
 * tips reported as shown. The update methods leave the screen as it is.
 */
#include "Classes/funcmodules/FriendsModule/FriendUI.h"

engine::Node* FriendUI::getHomeButton() {
    return nullptr;
}
engine::Point FriendUI::getHomeBtnPos() {
    return {};
}
bool FriendUI::isShowTipStatus() {
    return true;
}
void FriendUI::setMallBtnVisible(bool) {}
void FriendUI::updateChatInfo() {}
void FriendUI::updateGarageTip() {}
void FriendUI::updatePlaneTip() {}
void FriendUI::updateTourHelpTip() {}
void FriendUI::updateMoorTip() {}
void FriendUI::RefreshFriendUI() {}
