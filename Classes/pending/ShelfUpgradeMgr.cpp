#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"

#include "Classes/framework/Singleton.h"

ShelfUpgradeMgr* ShelfUpgradeMgr::GetInstance() {
    return singleton<ShelfUpgradeMgr>();
}
bool ShelfUpgradeMgr::ResetModuleData() {
    return true;
}
void ShelfUpgradeMgr::addTimer() {}
void ShelfUpgradeMgr::removeTimer() {}
