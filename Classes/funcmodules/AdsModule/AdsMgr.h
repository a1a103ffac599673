#pragma once

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

class AdsMgr : public IModuleMgr {
public:
    static AdsMgr* getInstance();
    int GetModuleType() override { return AdsModule; }
    bool ResetModuleData() override;

    void SendTimeSyncReq();  // the answer sets the server's clock and fires "systemtimecomplete"

    AbstractDialog* getAdsDialog();  // the activity pictures
    void openAdsDialog();
    void SendFetchAdsInfo();
    void SetForground();  // the next list of notices opens the pictures once
};
