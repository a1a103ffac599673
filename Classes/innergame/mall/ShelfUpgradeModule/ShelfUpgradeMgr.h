#pragma once

#include "Classes/framework/IModuleMgr.h"

class ShelfUpgradeMgr : public IModuleMgr {
public:
    static ShelfUpgradeMgr* GetInstance();
    int GetModuleType() override { return ShelfUpgradeModule; }
    bool ResetModuleData() override;

    // Its queues are counted down in the mall scene alone.
    void addTimer();
    void removeTimer();

    // Its queues are counted down in the mall scene alone.
};
