#pragma once

#include "Classes/framework/IModuleMgr.h"

class RankMgr : public IModuleMgr {
public:
    static RankMgr* GetInstance();
    int GetModuleType() override { return RankModule; }
    bool ResetModuleData() override;

    void ShowDialogToggle(bool show);
    void refreshHead();  // more is known of the players in the list

    void SendFetchRankLBSRequest(int latitude, int longitude, const char* city);
    void SendFetchRankLBSSameCityRequest(int latitude, int longitude, const char* city);
};
