#pragma once

#include "Classes/framework/IModuleMgr.h"

class TownCopyMgr : public IModuleMgr {
public:
    static TownCopyMgr* GetInstance();
    int GetModuleType() override { return TownCopyModule; }
    bool ResetModuleData() override;
};
