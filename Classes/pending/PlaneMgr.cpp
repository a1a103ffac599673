#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/PlaneItemMgr.h"
#include "Classes/funcmodules/MapItemModule/TourItemMgr.h"
#include "Classes/pending/NotBuiltYet.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

PlaneMgr* PlaneMgr::getInstance() {
    return singleton<PlaneMgr>();
}
bool PlaneMgr::ResetModuleData() {
    return true;
}
const PlaneData* PlaneMgr::getPlaneDataByAirFlight(uint32_t flight) {
    const uint32_t plane = tours_.getPlaneIdxByAirFlight(flight);
    return plane ? hangar_.getPlaneByIndex(static_cast<int>(plane)) : nullptr;
}
void PlaneMgr::updatePlaneItems(bool, int level) {
    PlaneItemMgr::getInstance()->updatePlaneItems(level);
    TourItemMgr::getInstance()->updateTourItems();
}
void PlaneMgr::removePlaneItems() {
    PlaneItemMgr::getInstance()->removePlaneItems();
}
void PlaneMgr::ProcessPlaneAccRsp(int apron) {
    aprons_.finishApronLot(apron);
    updatePlaneItems(true, 0);
}
void PlaneMgr::ProcessTourAccRsp(int tour) {
    if (auto* flight = tours_.getAirFlightData(static_cast<uint32_t>(tour))) flight->dwLeftTime = 0;
    TourItemMgr::getInstance()->updateOneTourItem(static_cast<uint32_t>(tour));
}
bool PlaneMgr::IsOpenTour() {
    enum { levelNeeded = 331, landNeeded = 334 };
    return tours_.getAirFlightCount() > 0 ||
           (DataManager::getInstance()->getUserData()->getCurLevel() >= gameParameter(levelNeeded) &&
            MapBlockMgr::GetInstance()->getBlockSize().width >= static_cast<float>(gameParameter(landNeeded)));
}
void PlaneMgr::checkQuest() {}
void PlaneMgr::ShowHangarDialog(bool, bool) {
    notBuiltYet("PlaneMgr::ShowHangarDialog");
}
void PlaneMgr::showPlaneInfoDialog(int) {
    notBuiltYet("PlaneMgr::showPlaneInfoDialog");
}
void PlaneMgr::showPlaneSelectDialog(uint16_t, bool show) {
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
void PlaneMgr::SendPlaneFetchParkPosReq() {
    ask<PelkoProtocol::Air_Request>(PelkoProtocol::AIR_PLANE_FETCH_PARK_POS, [](auto& request) {
        request.stRequestParam.stPlaneFetchParkPosReq.ullUid = UserData::g_UserId;
    });
}
void PlaneMgr::sendBatchFetchFlightAwardReq() {
    notBuiltYet("PlaneMgr::sendBatchFetchFlightAwardReq");
}
void PlaneMgr::sendFetchFlightReq() {
    ask<PelkoProtocol::Air_Request>(PelkoProtocol::AIR_FETCH_FLIGHT);
}
void PlaneMgr::sendPlaneExpandParkPosReq() {
    askAndWait<PelkoProtocol::Air_Request>(PelkoProtocol::AIR_PLANE_EXPAND_PARK_POS);
}
void PlaneMgr::sendContructFlightReq(uint32_t flight) {
    askAndWait<PelkoProtocol::Air_Request>(PelkoProtocol::AIR_CONTRUCT_FLIGHT, [=](auto& request) {
        request.stRequestParam.template arm<PelkoProtocol::ContructFlightReq>().iFlightID =
            static_cast<int>(flight);
    });
}
