#pragma once

#include "Classes/framework/IModuleMgr.h"

// A kind of building that waits in the bag.
struct bagInfo {
    int buildingId = 0;
    int count = 0;
};

class BagMgr : public IModuleMgr {
public:
    static BagMgr* GetInstance();
    int GetModuleType() override { return BagModule; }
    bool ResetModuleData() override;

    const std::vector<bagInfo>& GetAllBagData() const;
    void addNumMaterial(const bagInfo& entry, int count);  // into the open compose window
    int GetBagNumByBuildingID(int buildingId);
    void ShowBagDialogToggle();
    void ShowBuildingUpgradeDialog();
};
