#pragma once

#include "Classes/framework/IModuleMgr.h"

class LotteryMgr : public IModuleMgr {
public:
    static LotteryMgr* GetInstance();
    int GetModuleType() override { return LotteryModule; }
    bool ResetModuleData() override;

    void SendFetchLotteryRequest();  // its answer opens the lottery
};
