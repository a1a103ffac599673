#pragma once

#include "Classes/framework/IModuleMgr.h"

class RechargeMgr : public IModuleMgr {
public:
    static RechargeMgr* GetInstance();
    int GetModuleType() override { return RechargeModule; }
    bool ResetModuleData() override;
};
