/*
 * Hands out the storage manager, which takes in no updates and agrees to each use of materials.
 */
#include "Classes/funcmodules/StorageModule/StorageMgr.h"

#include "Classes/framework/Singleton.h"

StorageMgr* StorageMgr::GetInstance() {
    return singleton<StorageMgr>();
}
bool StorageMgr::ResetModuleData() {
    return true;
}
void StorageMgr::updateStorage(int, const PelkoProtocol::Item*) {}
// True whatever is asked for, and no stock is looked up or reduced; consumeMetarial answers in the
// same way.
bool StorageMgr::outPutMetarial(int, const tagGeneralThing*) const {
    return true;
}
bool StorageMgr::consumeMetarial(const std::vector<tagGeneralThing>&) const {
    return true;
}
