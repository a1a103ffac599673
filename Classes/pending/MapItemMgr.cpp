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
