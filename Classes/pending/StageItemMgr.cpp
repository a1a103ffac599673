/*
 * Hands out the stage manager, which opens two dialogs through their singletons. The password and
 * dance requests call notBuiltYet and send nothing.
 */
#include "Classes/funcmodules/StageModule/StageItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/dialog/ChangeAvatarSucessfulDialog.h"
#include "Classes/funcmodules/StageModule/UI/StagePasswordDialog.h"
#include "Classes/pending/NotBuiltYet.h"

StageItemMgr* StageItemMgr::getInstance() {
    return singleton<StageItemMgr>();
}
void StageItemMgr::CloseAllDialogs() {}
void StageItemMgr::addNotify() {}
// The flag goes on to the dialog, so the same call serves for showing and for hiding.
void StageItemMgr::ShowChangeAvatarSucessfulDialog(const FashionData& outfit, bool show) {
    singleton<ChangeAvatarSucessfulDialog>()->showDialog(outfit, show);
}
// All three values go on unchanged and unchecked; the dialog has to tell the modes apart by
// setMode.
void StageItemMgr::ShowStagePasswordDialog(bool setMode, int password, uint64_t owner) {
    singleton<StagePasswordDialog>()->showDialog(setMode, password, owner);
}
void StageItemMgr::SendSetDancingPasswordRequest(int) {
    notBuiltYet("StageItemMgr::SendSetDancingPasswordRequest");
}
void StageItemMgr::SendDanceRequest(uint64_t, int) {
    notBuiltYet("StageItemMgr::SendDanceRequest");
}
