/*
 * Hands out the VIP manager, whose reset reports success without changing anything.
 */
#include "Classes/funcmodules/VipModule/VipMgr.h"

#include "Classes/framework/Singleton.h"

VipMgr* VipMgr::GetInstance() {
    return singleton<VipMgr>();
}
bool VipMgr::ResetModuleData() {
    return true;
}
