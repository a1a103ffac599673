/*
 * Hands out the recharge manager, whose reset reports success and whose request sends nothing.
 */
#include "Classes/funcmodules/RechargeModule/RechargeMgr.h"

#include "Classes/framework/Singleton.h"

RechargeMgr* RechargeMgr::GetInstance() {
    return singleton<RechargeMgr>();
}
bool RechargeMgr::ResetModuleData() {
    return true;
}
void RechargeMgr::SendFetchVarnQuality() {}
