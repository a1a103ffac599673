#pragma once

#include "Classes/framework/IModuleMgr.h"

class MedalMgr : public IModuleMgr {
public:
    static MedalMgr* GetInstance();
    int GetModuleType() override { return MedalModule; }
    bool ResetModuleData() override;

    void refreshMedalValue();  // in the own profile, when it is open
};
