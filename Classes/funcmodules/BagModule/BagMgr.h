#pragma once

#include "Classes/framework/IModuleMgr.h"

class BagMgr : public IModuleMgr {
public:
    static BagMgr* GetInstance();
    int GetModuleType() override { return BagModule; }
    bool ResetModuleData() override;
};
