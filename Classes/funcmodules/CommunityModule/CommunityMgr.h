#pragma once

#include "Classes/framework/IModuleMgr.h"

class CommunityMgr : public IModuleMgr {
public:
    static CommunityMgr* GetInstance();
    int GetModuleType() override { return CommunityModule; }
    bool ResetModuleData() override;

    void ShowCommunityDialog(bool show);       // players to meet
    void ShowCommunityStarsDialog(bool show);  // the vote
};
