#pragma once

#include "Classes/framework/IModuleMgr.h"

class CommDialogMgr : public IModuleMgr {
public:
    static CommDialogMgr* GetInstance();
    int GetModuleType() override { return CommDialogModule; }
    bool ResetModuleData() override;
};
