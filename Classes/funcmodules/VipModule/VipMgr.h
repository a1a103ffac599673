#pragma once

#include "Classes/framework/IModuleMgr.h"

class VipMgr : public IModuleMgr {
public:
    static VipMgr* GetInstance();
    int GetModuleType() override { return VipModule; }
    bool ResetModuleData() override;
};
