#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuildItemMgr : public IModuleMgr {
public:
    static GuildItemMgr* GetInstance();
    int GetModuleType() override { return GuildItemModule; }
    bool ResetModuleData() override;
};
