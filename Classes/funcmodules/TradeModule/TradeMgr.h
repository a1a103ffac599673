#pragma once

#include "Classes/framework/IModuleMgr.h"

struct StorageData;

class TradeMgr : public IModuleMgr {
public:
    static TradeMgr* GetInstance();
    int GetModuleType() override { return TradeModule; }
    bool ResetModuleData() override;

    static bool isStallOpen();  // the player may have a stall by now
    bool getTradeStatus();      // the stall is choosing an item
    void ShowTradeDialog(bool show);
    void ShowTradeItemSaleDialog(const StorageData& entry, bool asPage);
};
