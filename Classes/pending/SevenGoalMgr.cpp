/*
 * Hands out the seven goal manager; fetching its information calls notBuiltYet and sends nothing,
 * so no response will follow.
 */
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

SevenGoalMgr* SevenGoalMgr::GetInstance() {
    return singleton<SevenGoalMgr>();
}
bool SevenGoalMgr::ResetModuleData() {
    return true;
}
void SevenGoalMgr::sendFetchSevenGoalInfoReq() {
    notBuiltYet("SevenGoalMgr::sendFetchSevenGoalInfoReq");
}
