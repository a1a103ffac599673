#pragma once

#include "Classes/framework/IModuleMgr.h"

// A shelf as its window shows it.
struct ShelfToShow {
    int itemId = 0;
    int seq = 0;
    int level = 0;
    int goods = 0;
    int mostGoods = 0;
    int supplyValue = 0;
    int skinId = 0;
};

// Shelves are upgraded in queues.
class ShelfUpgradeMgr : public IModuleMgr {
public:
    static ShelfUpgradeMgr* GetInstance();
    int GetModuleType() override { return ShelfUpgradeModule; }
    bool ResetModuleData() override;

    // Its queues are counted down in the mall scene alone.
    void addTimer();
    void removeTimer();

    int getOpenQueueNum();
    int getBusyQueueNum();
    void ShowShelfListDialog();  // the queues
    void ShowShelfInfoDialog(const ShelfToShow& shelf);
};
