/*
 * Presents a bag that is empty for every building. Materials that are added are dropped, so the
 * count stays 0, and the two show calls only report themselves to notBuiltYet.
 */
#include "Classes/funcmodules/BagModule/BagMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradePreviewDialog.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeSelectedDialog.h"
#include "Classes/pending/NotBuiltYet.h"

BagMgr* BagMgr::GetInstance() {
    return singleton<BagMgr>();
}
bool BagMgr::ResetModuleData() {
    return true;
}
const std::vector<bagInfo>& BagMgr::GetAllBagData() const {
    // Static, because the caller gets a reference that has to outlive the call.
    static const std::vector<bagInfo> none;
    return none;
}
void BagMgr::addNumMaterial(const bagInfo&, int) {}
int BagMgr::GetBagNumByBuildingID(int) {
    return 0;
}
void BagMgr::ShowBagDialogToggle() {
    notBuiltYet("BagMgr::ShowBagDialogToggle");
}
void BagMgr::ShowBuildingUpgradeDialog() {
    notBuiltYet("BagMgr::ShowBuildingUpgradeDialog");
}
BuildingUpgradeSelectedDialog* BagMgr::GetBuildUpgradeSelectedDialog() {
    return nullptr;
}
BuildingUpgradePreviewDialog* BagMgr::GetBuildingUpgradePreviewDialog() {
    return nullptr;
}
// Defined here along with the manager, whose getters for the two dialogs return null. Both
// positions are a default Point.
engine::Point BuildingUpgradeSelectedDialog::GetSelectedBuildingPos(int) {
    return {};
}
engine::Point BuildingUpgradePreviewDialog::GetChooseMaterialBtnPos() {
    return {};
}
