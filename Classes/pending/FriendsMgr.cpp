#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

FriendsMgr* FriendsMgr::GetInstance() {
    return singleton<FriendsMgr>();
}
bool FriendsMgr::ResetModuleData() {
    return true;
}
void FriendsMgr::SendSnapRequest(uint64_t) {}
void FriendsMgr::SendFetchPlatformInfoRequest(const std::vector<std::string>&) {}
AbstractDialog* FriendsMgr::getFriendsBuyHelpDialog() {
    return nullptr;
}
void FriendsMgr::ShowBuyHelpDialog() {}
bool FriendsMgr::IsMyFriend(uint64_t) {
    return false;
}
bool FriendsMgr::IsAppFriend(uint64_t) {
    return false;
}
void FriendsMgr::ShowDialogToggle() {
    notBuiltYet("FriendsMgr::ShowDialogToggle");
}
void FriendsMgr::VisitLastFriend() {
    notBuiltYet("FriendsMgr::VisitLastFriend");
}
void FriendsMgr::ShowFriendUI(const PelkoProtocol::Visitor_Response&) {}
FriendUI* FriendsMgr::GetFriendUI() {
    return nullptr;
}
bool FriendsMgr::isDisplayFriend(uint64_t uid) {
    return displayFriendBeside(uid, 0);
}
const friendInfo* FriendsMgr::getFirstDisplayFriend() {
    return displayFriends_.empty() ? nullptr : &displayFriends_.front();
}
const friendInfo* FriendsMgr::getPriviousDisplayFriend(uint64_t uid) {
    return displayFriendBeside(uid, -1);
}
const friendInfo* FriendsMgr::getNextDisplayFriend(uint64_t uid) {
    return displayFriendBeside(uid, 1);
}
const friendInfo* FriendsMgr::displayFriendBeside(uint64_t uid, int step) {
    const int count = static_cast<int>(displayFriends_.size());
    for (int i = 0; i < count; ++i) {
        if (displayFriends_[i].uid != uid) continue;
        return i + step >= 0 && i + step < count ? &displayFriends_[i + step] : nullptr;
    }
    return nullptr;
}
void FriendsMgr::SendFetchFriendGameInfo(int) {}
void FriendsMgr::SendFetchBlackList() {}
void FriendsMgr::ClearBlack() {}
void FriendsMgr::SendLBSReportRequest(int, int, const std::string&) {}
void FriendsMgr::CloseFriendUI() {}
