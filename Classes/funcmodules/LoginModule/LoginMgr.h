#pragma once

#include "Classes/framework/IModuleMgr.h"

class LoginMgr : public IModuleMgr {
public:
    static LoginMgr* GetInstance();
    int GetModuleType() override { return LoginModule; }
    bool ResetModuleData() override;

    // Any thread. Soon offers the player to connect again.
    void DelayCallReconnect();
};
