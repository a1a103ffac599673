#include "Classes/funcmodules/StageModule/StageItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/dialog/ChangeAvatarSucessfulDialog.h"
#include "Classes/pending/NotBuiltYet.h"

StageItemMgr* StageItemMgr::getInstance() {
    return singleton<StageItemMgr>();
}
void StageItemMgr::CloseAllDialogs() {}
void StageItemMgr::addNotify() {}
void StageItemMgr::ShowChangeAvatarSucessfulDialog(const FashionData& outfit, bool show) {
    singleton<ChangeAvatarSucessfulDialog>()->showDialog(outfit, show);
}
