#pragma once

#include "Classes/framework/IModuleMgr.h"

class EnrollSailDialog;

// The ships that a guild sends out together.
class GuildSailMgr : public IModuleMgr {
public:
    static GuildSailMgr* getInstance();
    int GetModuleType() override { return GuildSailModule; }
    bool ResetModuleData() override;

    void sendFetchSailStateReq(int flag);  // its answer opens the window that fits

    EnrollSailDialog* getEnrollDialogForGuide();  // null while it is hidden
};
