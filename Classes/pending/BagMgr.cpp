#include "Classes/funcmodules/BagModule/BagMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

BagMgr* BagMgr::GetInstance() {
    return singleton<BagMgr>();
}
bool BagMgr::ResetModuleData() {
    return true;
}
void BagMgr::ShowBagDialogToggle() {
    notBuiltYet("BagMgr::ShowBagDialogToggle");
}
void BagMgr::ShowBuildingUpgradeDialog() {
    notBuiltYet("BagMgr::ShowBuildingUpgradeDialog");
}
