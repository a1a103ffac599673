/*
 * Hands out the shelf upgrade manager, which counts no queues and runs no timer; its two dialogs
 * call notBuiltYet.
 */
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ShelfUpgradeMgr* ShelfUpgradeMgr::GetInstance() {
    return singleton<ShelfUpgradeMgr>();
}
bool ShelfUpgradeMgr::ResetModuleData() {
    return true;
}
// Starts nothing, so removeTimer has nothing to stop and the two may be called in any order.
void ShelfUpgradeMgr::addTimer() {}
void ShelfUpgradeMgr::removeTimer() {}
// Together with getBusyQueueNum this gives 0 open and 0 busy queues, so their difference is 0 as
// well.
int ShelfUpgradeMgr::getOpenQueueNum() {
    return 0;
}
int ShelfUpgradeMgr::getBusyQueueNum() {
    return 0;
}
void ShelfUpgradeMgr::ShowShelfListDialog() {
    notBuiltYet("ShelfUpgradeMgr::ShowShelfListDialog");
}
void ShelfUpgradeMgr::ShowShelfInfoDialog(const ShelfToShow&) {
    notBuiltYet("ShelfUpgradeMgr::ShowShelfInfoDialog");
}
