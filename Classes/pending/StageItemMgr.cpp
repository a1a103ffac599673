#include "Classes/funcmodules/StageModule/StageItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

StageItemMgr* StageItemMgr::getInstance() {
    return singleton<StageItemMgr>();
}
void StageItemMgr::CloseAllDialogs() {}
void StageItemMgr::addNotify() {}
