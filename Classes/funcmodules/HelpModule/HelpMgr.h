#pragma once

#include "Classes/framework/IModuleMgr.h"

class HelpMgr : public IModuleMgr {
public:
    static HelpMgr* getInstance();
    int GetModuleType() override { return HelpModule; }
    bool ResetModuleData() override;

    // Whether the player may help in that town; the kinds are 1 production, 2 parking.
    bool canHelpByUid(int kind, uint64_t uid);
    // Whether that player has asked for it, so that today's help is free. 0: anybody.
    bool hasFreeHelpTimeByType(int kind, uint64_t uid);
    bool needShowAlert(int kind);  // that this help costs something

    void showNewHelpDlg();

    void sendFetchNeedHelpInfo(int kind);  // 1 production, 2 parking
};
