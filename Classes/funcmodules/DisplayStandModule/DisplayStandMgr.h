#pragma once

#include "Classes/framework/IModuleMgr.h"

class DisplayStandMgr : public IModuleMgr {
public:
    static DisplayStandMgr* GetInstance();
    int GetModuleType() override { return DisplayStandModule; }
    bool ResetModuleData() override;

    void setMainUIVisble(bool visible);  // the own stand's HUD
};
