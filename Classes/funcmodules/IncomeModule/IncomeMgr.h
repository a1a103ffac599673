#pragma once

#include "Classes/framework/IModuleMgr.h"

class IncomeMgr : public IModuleMgr {
public:
    static IncomeMgr* GetInstance();
    int GetModuleType() override { return IncomeModule; }
    bool ResetModuleData() override;
};
