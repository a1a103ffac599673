/*
 * Keeps the level and list of another player's malls.
 */
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallFriendsMgr* MallFriendsMgr::GetInstance() {
    return singleton<MallFriendsMgr>();
}
bool MallFriendsMgr::ResetModuleData() {
    return true;
}
void MallFriendsMgr::setOtherMallList(const PelkoProtocol::MallList& malls) {
    level_ = malls.bMallLevel;
    // Copies the first bNumber entries and drops the old list: 3 takes entries 0 to 2, and 0
    // leaves it empty. The array must hold at least bNumber entries.
    malls_.assign(malls.astSimpleMall, malls.astSimpleMall + malls.bNumber);
}
void MallFriendsMgr::ShowMallFriendUI(bool) {}
void MallFriendsMgr::ShowMallFriendDialog(bool) {
    notBuiltYet("MallFriendsMgr::ShowMallFriendDialog");
}
void MallFriendsMgr::closeBranchDialog() {}
