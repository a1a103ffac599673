#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuildMainUI;

class GuildMgr : public IModuleMgr {
public:
    static GuildMgr* GetInstance();
    int GetModuleType() override { return GuildModule; }
    bool ResetModuleData() override;

    void ClearTmpGuildData();
    GuildMainUI* getMainUI();  // null until the guild's scene has one
};
