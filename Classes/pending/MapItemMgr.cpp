#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MapItemMgr* MapItemMgr::getInstance() {
    return singleton<MapItemMgr>();
}
bool MapItemMgr::ResetModuleData() {
    return true;
}
void MapItemMgr::showMapItemsTop(bool, bool) {}
void MapItemMgr::SendMoveMainItem(engine::Point) {}
void MapItemMgr::sendBuildingProduceRequest(uint32_t, int) {}
void MapItemMgr::sendFarmlandProduceRequset(uint32_t, int, int) {}
int MapItemMgr::getChosenCrop() {
    return 0;
}
void MapItemMgr::processEmptyFarmland() {}
bool MapItemMgr::canOperateInVisitorByHelp(int) {
    return false;
}
void MapItemMgr::showHelpAlert(int, uint32_t) {}
void MapItemMgr::updateOutSideItemsPosByMapBlockChanged() {}
void MapItemMgr::switchFlat() {
    isFlat_ = !isFlat_;
    notBuiltYet("MapItemMgr::switchFlat");
}
void MapItemMgr::showMansionNpcDialog() {
    notBuiltYet("MapItemMgr::showMansionNpcDialog");
}
void MapItemMgr::showMansionDialog() {
    notBuiltYet("MapItemMgr::showMansionDialog");
}
void MapItemMgr::InitMapData(const std::vector<PelkoProtocol::OneBuildingInfo>&,
                             const std::vector<PelkoProtocol::BuildingExtraProp>&,
                             const std::vector<PelkoProtocol::Help>&, uint64_t, int) {}
bool MapItemMgr::HasBeenInitMapItem() {
    return false;
}
bool MapItemMgr::isVisitorScene() {
    return false;
}
void MapItemMgr::InitMapItemEvent() {}
void MapItemMgr::RemoveAllMapItemEvent() {}
void MapItemMgr::showMapEffect() {}
void MapItemMgr::processReSendDiamondRequest() {}
void MapItemMgr::removeReSendDiamondRequest() {}
void MapItemMgr::setShowGuestNoticeDialogFlag(bool) {}
void MapItemMgr::addNotify() {}
void MapItemMgr::sendBuildingAccelerateRequest(uint32_t, int) {
    notBuiltYet("MapItemMgr::sendBuildingAccelerateRequest");
}
void MapItemMgr::sendReplenishment(uint32_t) {
    notBuiltYet("MapItemMgr::sendReplenishment");
}
void MapItemMgr::sendVisitorHelpRequest(uint32_t, int, int) {
    notBuiltYet("MapItemMgr::sendVisitorHelpRequest");
}
void MapItemMgr::sendBuyPruduceTimes(uint32_t) {
    notBuiltYet("MapItemMgr::sendBuyPruduceTimes");
}
void MapItemMgr::sendBatchHarvestRequest() {
    notBuiltYet("MapItemMgr::sendBatchHarvestRequest");
}
void MapItemMgr::doProduceBatchOp(int, const std::vector<uint32_t>&) {
    notBuiltYet("MapItemMgr::doProduceBatchOp");
}
void MapItemMgr::getCanOutputListProducingBuilding(std::vector<uint32_t>&) {}
void MapItemMgr::getCanSupplyListProducingBuilding(std::vector<uint32_t>&, std::vector<uint32_t>&, int&) {}
bool MapItemMgr::needHelpAcceptProduceBuilding() {
    return false;
}
