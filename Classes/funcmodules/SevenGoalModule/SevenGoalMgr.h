#pragma once

#include "Classes/framework/IModuleMgr.h"

class SevenGoalMgr : public IModuleMgr {
public:
    static SevenGoalMgr* GetInstance();
    int GetModuleType() override { return SevenGoalModule; }
    bool ResetModuleData() override;

    void sendFetchSevenGoalInfoReq();  // the answer opens the dialog
};
