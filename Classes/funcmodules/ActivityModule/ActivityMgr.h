#pragma once

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

class ActivityMgr : public IModuleMgr {
public:
    static ActivityMgr* GetInstance();
    int GetModuleType() override { return ActivityModule; }
    bool ResetModuleData() override;

    AbstractDialog* GetContinLoginDialog();
    AbstractDialog* GetDailySignDialog();
};
