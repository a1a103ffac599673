#pragma once

#include "Classes/framework/IModuleMgr.h"

// More customers, for diamonds or love.
class MallCustomerMgr : public IModuleMgr {
public:
    static MallCustomerMgr* GetInstance();
    int GetModuleType() override { return MallCustomerModule; }
    bool ResetModuleData() override;

    void sendFetchCustomerReq(uint8_t mallId);         // how many there are now
    void sendFetchBuyCustomerInfoReq(uint8_t mallId);  // its answer makes the offer
    void sendFetchLoveExchangeInfoReq();               // its answer opens the window
};
