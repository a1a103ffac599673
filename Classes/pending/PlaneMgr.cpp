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
bool PlaneMgr::IsOpenTour() {
    return false;
}
void PlaneMgr::SetSelectCount(int) {}
void PlaneMgr::SetSelectItemIDAndIndexID(int, int) {}
void PlaneMgr::updateMaterialChoosed() {}
void PlaneMgr::showPlaneSelectDialog(uint16_t, bool) {}
uint32_t PlaneMgr::getPlaneIdxByAirFlight(int) {
    return 0;
}
void PlaneMgr::sendHelpLoadReq(uint64_t, uint32_t, int, int, uint16_t) {}
void PlaneMgr::sendPlaneLoadGoodsReq(uint32_t, int, int) {}
void PlaneMgr::ShowHangarDialog(bool, bool) {
    notBuiltYet("PlaneMgr::ShowHangarDialog");
}
void PlaneMgr::SendFetchGaragePlaneReq() {}
void PlaneMgr::SendPlaneFetchParkPosReq() {}
void PlaneMgr::sendFetchFlightReq() {}
void PlaneMgr::sendBatchFetchFlightAwardReq() {
    notBuiltYet("PlaneMgr::sendBatchFetchFlightAwardReq");
}
void PlaneMgr::ProcessPlaneAccRsp(int) {}
void PlaneMgr::ProcessTourAccRsp(int) {}
