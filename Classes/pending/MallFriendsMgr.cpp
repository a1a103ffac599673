#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"

#include "Classes/framework/Singleton.h"

MallFriendsMgr* MallFriendsMgr::GetInstance() {
    return singleton<MallFriendsMgr>();
}
bool MallFriendsMgr::ResetModuleData() {
    return true;
}
