#pragma once

#include "Classes/framework/IModuleMgr.h"

class MoorMgr : public IModuleMgr {
public:
    static MoorMgr* GetInstance();
    int GetModuleType() override { return MoorModule; }
    bool ResetModuleData() override;
};
