#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"

#include "Classes/framework/Singleton.h"

MallMapItemMgr* MallMapItemMgr::getInstance() {
    return singleton<MallMapItemMgr>();
}
bool MallMapItemMgr::ResetModuleData() {
    return true;
}
void MallMapItemMgr::initAllEvents() {}
void MallMapItemMgr::removeAllEvents() {}
void MallMapItemMgr::removeAllMapItems() {}
