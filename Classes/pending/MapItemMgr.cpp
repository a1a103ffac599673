/*
 * Holds the part of the town's item manager that answers with constants or the notBuiltYet
 * message. Production requests, help dialogs and notifications return without effect, while the
 * batch and mansion dialogs put the message on the screen. Placing, moving and removing items is
 * done in MapItemMgrEditing.cpp, on the same class.
 */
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
// Stays 0 whatever has been picked.
int MapItemMgr::getChosenCrop() {
    return 0;
}
void MapItemMgr::processEmptyFarmland() {}
void MapItemMgr::showItemDialog(uint32_t, const tagBuilding_Client*, int, int, uint64_t) {}
void MapItemMgr::showItemHelpDialog(uint32_t, const tagBuilding_Client*, uint64_t, int) {}
bool MapItemMgr::canOperateInVisitorByHelp(int) {
    return false;
}
void MapItemMgr::showHelpAlert(int, uint32_t) {}
void MapItemMgr::updateOutSideItemsPosByMapBlockChanged() {}
void MapItemMgr::showBatchOpDialog() {
    notBuiltYet("MapItemMgr::showBatchOpDialog");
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
// False even after InitMapData, which stores nothing, so callers cannot use it to tell whether
// that call was made.
bool MapItemMgr::HasBeenInitMapItem() {
    return false;
}
// The town is treated as the player's own.
bool MapItemMgr::isVisitorScene() {
    return false;
}
void MapItemMgr::showMapEffect() {}
void MapItemMgr::processReSendDiamondRequest() {}
void MapItemMgr::removeReSendDiamondRequest() {}
void MapItemMgr::setShowGuestNoticeDialogFlag(bool) {}
void MapItemMgr::addNotify() {}
