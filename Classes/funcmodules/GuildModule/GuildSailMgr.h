#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuildSailMgr : public IModuleMgr {
public:
    static GuildSailMgr* getInstance();
    int GetModuleType() override { return GuildSailModule; }
    bool ResetModuleData() override;
};
