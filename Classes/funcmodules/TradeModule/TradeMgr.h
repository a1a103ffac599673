#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/TradeModule/TradeData.h"

struct StorageData;

// The player's stall, and those of friends.
class TradeMgr : public IModuleMgr {
public:
    static TradeMgr* GetInstance();
    int GetModuleType() override { return TradeModule; }
    bool ResetModuleData() override;

    static bool isStallOpen();  // the player may have a stall by now
    TradeData* getTradeData() { return &data_; }
    // The player chooses what to offer, or goes from one friend's stall to the next.
    bool getTradeStatus() const { return isTrading_; }
    void setTradeStatus(bool isTrading) { isTrading_ = isTrading; }

    void ShowTradeDialog(bool show);
    void ShowFriendTradeDialog();  // the visited friend's stall
    void ShowTradeItemSaleDialog(const StorageData& entry, bool asPage);

private:
    TradeData data_;
    bool isTrading_ = false;
};
