/*
 * Answers for the mall's storage as if it were empty: counts and commodity IDs are 0 and canSupply
 * is false. Opening the storage dialog shows the notBuiltYet message.
 */
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallStorageMgr* MallStorageMgr::GetInstance() {
    return singleton<MallStorageMgr>();
}
bool MallStorageMgr::ResetModuleData() {
    return true;
}
int MallStorageMgr::getItemNumByID(int) {
    return 0;
}
int MallStorageMgr::getItemByShelfType(int) {
    return 0;
}
int MallStorageMgr::getShopCommodityIDByShelfType(int) {
    return 0;
}
bool MallStorageMgr::canSupply() {
    return false;
}
void MallStorageMgr::ShowMallStorageDialog(bool) {
    notBuiltYet("MallStorageMgr::ShowMallStorageDialog");
}
