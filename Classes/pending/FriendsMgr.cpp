#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"

#include "Classes/framework/Singleton.h"

FriendsMgr* FriendsMgr::GetInstance() {
    return singleton<FriendsMgr>();
}
bool FriendsMgr::ResetModuleData() {
    return true;
}
AbstractDialog* FriendsMgr::getFriendsBuyHelpDialog() {
    return nullptr;
}
void FriendsMgr::ShowBuyHelpDialog() {}
