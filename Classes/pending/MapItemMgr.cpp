#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"

#include "Classes/framework/Singleton.h"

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
void MapItemMgr::showItemDialog(uint32_t, const tagBuilding_Client*, int, int, uint64_t) {}
void MapItemMgr::showItemHelpDialog(uint32_t, const tagBuilding_Client*, uint64_t, int) {}
void MapItemMgr::showMansionDialog() {}
bool MapItemMgr::canOperateInVisitorByHelp(int) {
    return false;
}
void MapItemMgr::showHelpAlert(int, uint32_t) {}
void MapItemMgr::updateOutSideItemsPosByMapBlockChanged() {}
