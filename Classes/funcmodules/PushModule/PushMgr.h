#pragma once

#include "Classes/framework/IModuleMgr.h"

class PushMgr : public IModuleMgr {
public:
    static PushMgr* GetInstance();
    int GetModuleType() override { return PushModule; }
    bool ResetModuleData() override;

    bool isPushOpen(int type);  // the player wants such reminders

    void ShowPushDialog(bool show);
};
