#include "Classes/funcmodules/StorageModule/StorageMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

StorageMgr* StorageMgr::GetInstance() {
    return singleton<StorageMgr>();
}
bool StorageMgr::ResetModuleData() {
    return true;
}
void StorageMgr::updateStorage(int, const PelkoProtocol::Item*) {}
void StorageMgr::ShowDialogToggle(bool) {
    notBuiltYet("StorageMgr::ShowDialogToggle");
}
