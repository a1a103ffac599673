/*
 * Reports 0 of every item, so checks of the stock find none.
 */
#include "idstorage/IDStorageMgr.h"

#include "Classes/framework/Singleton.h"

IDStorageMgr* IDStorageMgr::GetInstance() {
    return singleton<IDStorageMgr>();
}
bool IDStorageMgr::ResetModuleData() {
    return true;
}
int IDStorageMgr::getItemNumByID(int) const {
    return 0;
}
