#pragma once

#include "Classes/framework/IModuleMgr.h"

class BottleMgr : public IModuleMgr {
public:
    static BottleMgr* GetInstance();
    int GetModuleType() override { return BottleModule; }
    bool ResetModuleData() override;
};
