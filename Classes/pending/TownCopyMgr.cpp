#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

TownCopyMgr* TownCopyMgr::GetInstance() {
    return singleton<TownCopyMgr>();
}
bool TownCopyMgr::ResetModuleData() {
    return true;
}
void TownCopyMgr::ShowTownCopyDialog(bool) {
    notBuiltYet("TownCopyMgr::ShowTownCopyDialog");
}
