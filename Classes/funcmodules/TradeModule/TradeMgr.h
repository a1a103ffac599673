#pragma once

#include "Classes/framework/IModuleMgr.h"

class TradeMgr : public IModuleMgr {
public:
    static TradeMgr* GetInstance();
    int GetModuleType() override { return TradeModule; }
    bool ResetModuleData() override;
};
