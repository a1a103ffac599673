#pragma once

#include "Classes/framework/IModuleMgr.h"

class MailMgr : public IModuleMgr {
public:
    static MailMgr* GetInstance();
    int GetModuleType() override { return MailModule; }
    bool ResetModuleData() override;

    void showMailDialog(bool show);
    int GetMailNum();

    void SendFetchHasNew(engine::Object*);
};
