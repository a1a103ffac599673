#include "Classes/funcmodules/StorageModule/StorageMgr.h"

#include "Classes/framework/Singleton.h"

StorageMgr* StorageMgr::GetInstance() {
    return singleton<StorageMgr>();
}
bool StorageMgr::ResetModuleData() {
    return true;
}
void StorageMgr::updateStorage(int, const PelkoProtocol::Item*) {}
int StorageMgr::getMetarialNumByID(int) const {
    return 0;
}
void StorageMgr::showGiftDropDialog(int) {}
void StorageMgr::showGiftOpenAnimation(const PelkoProtocol::Item&) {}
