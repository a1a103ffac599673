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
void MapItemMgr::switchFlat() {
    isFlat_ = !isFlat_;
    notBuiltYet("MapItemMgr::switchFlat");
}
void MapItemMgr::showBatchOpDialog() {
    notBuiltYet("MapItemMgr::showBatchOpDialog");
}
void MapItemMgr::showMansionNpcDialog() {
    notBuiltYet("MapItemMgr::showMansionNpcDialog");
}
void MapItemMgr::showMansionDialog() {
    notBuiltYet("MapItemMgr::showMansionDialog");
}
