#pragma once

#include "Classes/framework/IModuleMgr.h"

class PushMgr : public IModuleMgr {
public:
    static PushMgr* GetInstance();
    int GetModuleType() override { return PushModule; }
    bool ResetModuleData() override;
};
