#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

PlaneMgr* PlaneMgr::getInstance() {
    return singleton<PlaneMgr>();
}
bool PlaneMgr::ResetModuleData() {
    return true;
}
bool PlaneMgr::isCrewOfTour(int) {
    return false;
}
void PlaneMgr::ShowHangarDialog(bool, bool) {
    notBuiltYet("PlaneMgr::ShowHangarDialog");
}
void PlaneMgr::SendFetchGaragePlaneReq() {}
void PlaneMgr::SendPlaneFetchParkPosReq() {}
void PlaneMgr::sendFetchFlightReq() {}
