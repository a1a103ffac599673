/*
 * Hands out the town copy manager, whose reset reports success without changing anything.
 */
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"

#include "Classes/framework/Singleton.h"

TownCopyMgr* TownCopyMgr::GetInstance() {
    return singleton<TownCopyMgr>();
}
bool TownCopyMgr::ResetModuleData() {
    return true;
}
