/*
 * Joins three stores: flights in tours_, planes in hangar_ and parking places in aprons_.
 * Acceleration responses finish the matching entry in aprons_ or tours_ without touching the map's
 * plane items. Dialogs, buying panels and the batch award request lead to the notBuiltYet message,
 * while the fetch and load requests return without effect.
 */
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

PlaneMgr* PlaneMgr::getInstance() {
    return singleton<PlaneMgr>();
}
bool PlaneMgr::ResetModuleData() {
    return true;
}
const PlaneData* PlaneMgr::getPlaneDataByAirFlight(uint32_t flight) {
    const uint32_t plane = tours_.getPlaneIdxByAirFlight(flight);
    // Index 0 means that no plane is assigned to the flight. If flight 7 has plane 3, the hangar
    // is asked for 3; with 0 the result is null without asking it. Callers must check for null.
    return plane ? hangar_.getPlaneByIndex(static_cast<int>(plane)) : nullptr;
}
void PlaneMgr::updatePlaneItems(bool, int) {}
void PlaneMgr::removePlaneItems() {}
void PlaneMgr::ProcessPlaneAccRsp(int apron) {
    aprons_.finishApronLot(apron);
}
void PlaneMgr::ProcessTourAccRsp(int tour) {
    // A tour that is not known is ignored; otherwise its remaining time drops to 0 in place.
    if (auto* flight = tours_.getAirFlightData(static_cast<uint32_t>(tour))) flight->dwLeftTime = 0;
}
bool PlaneMgr::IsOpenTour() {
    // Follows from the flights held, so one flight is enough.
    return tours_.getAirFlightCount() > 0;
}
void PlaneMgr::checkQuest() {}
void PlaneMgr::ShowHangarDialog(bool, bool) {
    notBuiltYet("PlaneMgr::ShowHangarDialog");
}
void PlaneMgr::showPlaneInfoDialog(int) {
    notBuiltYet("PlaneMgr::showPlaneInfoDialog");
}
void PlaneMgr::showPlaneSelectDialog(uint16_t, bool show) {
    // Hiding the dialog stays silent.
    if (show) notBuiltYet("PlaneMgr::showPlaneSelectDialog");
}
void PlaneMgr::showPlaneBuyPanel(engine::Point) {
    notBuiltYet("PlaneMgr::showPlaneBuyPanel");
}
void PlaneMgr::showTourDialog(uint32_t) {
    notBuiltYet("PlaneMgr::showTourDialog");
}
void PlaneMgr::showTourPlaneInfoDialog(uint32_t) {
    notBuiltYet("PlaneMgr::showTourPlaneInfoDialog");
}
void PlaneMgr::showTourLoadItemDialog(uint32_t) {
    notBuiltYet("PlaneMgr::showTourLoadItemDialog");
}
void PlaneMgr::showTourPasswordDialog(bool, int, uint64_t, uint32_t, int, int) {
    notBuiltYet("PlaneMgr::showTourPasswordDialog");
}
void PlaneMgr::showTourHelpBuyPanel(engine::Point) {
    notBuiltYet("PlaneMgr::showTourHelpBuyPanel");
}
void PlaneMgr::SetSelectCount(int) {}
void PlaneMgr::SetSelectItemIDAndIndexID(int, int) {}
void PlaneMgr::updateMaterialChoosed() {}
void PlaneMgr::sendHelpLoadReq(uint64_t, uint32_t, int, int, uint16_t) {}
void PlaneMgr::sendPlaneLoadGoodsReq(uint32_t, int, int) {}
void PlaneMgr::SendFetchGaragePlaneReq() {}
void PlaneMgr::SendPlaneFetchParkPosReq() {}
void PlaneMgr::sendBatchFetchFlightAwardReq() {
    notBuiltYet("PlaneMgr::sendBatchFetchFlightAwardReq");
}
void PlaneMgr::sendFetchFlightReq() {}
