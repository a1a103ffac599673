#pragma once

#include "Classes/framework/IModuleMgr.h"

// Diamonds for money. "showRechargeDialog" opens the shop, "recharge" pays.
class RechargeMgr : public IModuleMgr {
public:
    static RechargeMgr* GetInstance();
    int GetModuleType() override { return RechargeModule; }
    bool ResetModuleData() override;

    void SendFetchVarnQuality();  // where there is a discount for the player, the payment service shows it
};
