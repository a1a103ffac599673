#pragma once

#include "Classes/framework/IModuleMgr.h"

class GuildMgr : public IModuleMgr {
public:
    static GuildMgr* GetInstance();
    int GetModuleType() override { return GuildModule; }
    bool ResetModuleData() override;

    void SendSubmitGuildOfferTask(int taskId, int itemId, int count);
    void submitTaskMaterail(int count);  // in the open task window
    void SendHongbaoRecv();
    void ShowGuildTreeDialog(bool show);
};
