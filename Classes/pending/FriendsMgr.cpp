#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include "Classes/framework/Singleton.h"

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
