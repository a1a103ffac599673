#pragma once

#include "Classes/framework/IModuleMgr.h"

class HelpMgr : public IModuleMgr {
public:
    static HelpMgr* getInstance();
    int GetModuleType() override { return HelpModule; }
    bool ResetModuleData() override;

    void showNewHelpDlg();

    void sendFetchNeedHelpInfo(int kind);  // 1 production, 2 parking
};
