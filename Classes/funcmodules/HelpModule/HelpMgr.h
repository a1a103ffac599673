#pragma once

#include "Classes/framework/IModuleMgr.h"

class HelpMgr : public IModuleMgr {
public:
    static HelpMgr* getInstance();
    int GetModuleType() override { return HelpModule; }
    bool ResetModuleData() override;
};
