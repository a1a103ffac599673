#pragma once

#include "Classes/framework/IModuleMgr.h"

// Goods in store.
class MallStorageMgr : public IModuleMgr {
public:
    static MallStorageMgr* GetInstance();
    int GetModuleType() override { return MallStorageModule; }
    bool ResetModuleData() override;

    int getItemNumByID(int goodsId);
    int getItemByShelfType(int goodsClass);             // how many of that class
    int getShopCommodityIDByShelfType(int goodsClass);  // the best that the player may buy; 0 for none
    bool canSupply();                                   // the shelves lack some, and all of that is here

    void ShowMallStorageDialog(bool show);
};
