#include "Classes/funcmodules/StageModule/StageItemMgr.h"

#include "Classes/framework/Singleton.h"

StageItemMgr* StageItemMgr::getInstance() {
    return singleton<StageItemMgr>();
}
void StageItemMgr::addNotify() {}
