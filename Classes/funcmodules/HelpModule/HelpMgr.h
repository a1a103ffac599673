#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"

// Friends who ask for help. The kinds are those of ENROLL_TYPE: 1 production, 2 parking.
class HelpMgr : public IModuleMgr {
public:
    static HelpMgr* getInstance();
    int GetModuleType() override { return HelpModule; }
    bool ResetModuleData() override;

    // Whether the player may help in that town. 0: the own.
    bool canHelpByUid(int kind, uint64_t uid);
    // Whether that player has asked for it, so that today's help is free. 0: anybody.
    bool hasFreeHelpTimeByType(int kind, uint64_t uid);
    bool needShowAlert(int kind);  // that this help costs something

    void showNewHelpDlg();  // the page that was open last
    void showHelpProduceDialog();
    void showHelpParkingDialog();

    void sendFetchNeedHelpInfo(int kind);
};
