/*
 * Creates and keeps the friend's screen, while visits and the friends' windows lead to notBuiltYet
 * or to an empty body. Visiting does not touch ui_; only GetFriendUI does.
 */
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include "Classes/pending/NotBuiltYet.h"

void FriendsMgr::VisitFriends(uint64_t) {
    notBuiltYet("FriendsMgr::VisitFriends");
}
void FriendsMgr::VisitLastFriend() {
    notBuiltYet("FriendsMgr::VisitLastFriend");
}
void FriendsMgr::visitFromPush() {}
void FriendsMgr::ShowFriendUI(const PelkoProtocol::Visitor_Response&) {}
void FriendsMgr::CloseFriendUI() {}
FriendUI* FriendsMgr::GetFriendUI() {
    // Made on the first call and reused afterwards, so callers share one screen. Should create
    // give null, the next call tries again.
    if (!ui_) ui_ = FriendUI::create();
    return ui_;
}

void FriendsMgr::refreshDialog() {}
AbstractDialog* FriendsMgr::getFriendsDialog() {
    return nullptr;
}
void FriendsMgr::ShowDialogToggle() {
    notBuiltYet("FriendsMgr::ShowDialogToggle");
}
void FriendsMgr::ShowFriendsDialogByMenuType(MENU_TYPE_FRIEND_DIALOG) {
    notBuiltYet("FriendsMgr::ShowFriendsDialogByMenuType");
}
AbstractDialog* FriendsMgr::getFriendsBuyHelpDialog() {
    return nullptr;
}
void FriendsMgr::ShowBuyHelpDialog() {}
void FriendsMgr::RefreshFriendsBuyHelpDialog() {}
