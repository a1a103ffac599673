#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallGuildBossMgr : public IModuleMgr {
public:
    static MallGuildBossMgr* GetInstance();
    int GetModuleType() override { return MallGuildBossModule; }
    bool ResetModuleData() override;
};
