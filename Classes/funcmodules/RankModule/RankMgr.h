#pragma once

#include "Classes/framework/IModuleMgr.h"

class RankMgr : public IModuleMgr {
public:
    static RankMgr* GetInstance();
    int GetModuleType() override { return RankModule; }
    bool ResetModuleData() override;
};
