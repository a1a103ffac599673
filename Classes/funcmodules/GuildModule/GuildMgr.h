#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuildMgr : public IModuleMgr {
public:
    static GuildMgr* GetInstance();
    int GetModuleType() override { return GuildModule; }
    bool ResetModuleData() override;

    void SendHongbaoRecv();
    void ShowGuildTreeDialog(bool show);
};
