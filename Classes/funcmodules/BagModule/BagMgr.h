#pragma once

#include "Classes/framework/IModuleMgr.h"

class BuildingUpgradePreviewDialog;
class BuildingUpgradeSelectedDialog;

enum BAG_TYPE { BAG_PRODUCTION = 1, BAG_FRUIT_TREES = 2, BAG_DECORATION = 3, BAG_MIRACLES = 4 };

// Buildings of one kind that wait in the bag, or one on the map that can be upgraded.
struct bagInfo {
    BAG_TYPE type = BAG_PRODUCTION;
    int buildingId = 0;
    int count = 0;
    int sequence = 0;  // of the bag's entry, or the building's number on the map
    int level = 0;
    int exp = 0;
    enum Source { NOWHERE = 0, IN_BAG = 2, ON_MAP = 3 } source = NOWHERE;
};

// Buildings that the player has and that don't stand in the town.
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

    // For the guide. Made at the first call.
    BuildingUpgradeSelectedDialog* GetBuildUpgradeSelectedDialog();
    BuildingUpgradePreviewDialog* GetBuildingUpgradePreviewDialog();
};
