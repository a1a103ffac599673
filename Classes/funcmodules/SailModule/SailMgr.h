#pragma once

#include "Classes/framework/IModuleMgr.h"

class SailMgr : public IModuleMgr {
public:
    static SailMgr* GetInstance();
    int GetModuleType() override { return SailModule; }
    bool ResetModuleData() override;

    // Point 0 is always open.
    bool isMapPointOpen(int pointId);
};
