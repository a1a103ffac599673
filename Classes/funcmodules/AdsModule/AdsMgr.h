#pragma once

#include <memory>

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;
class AdsHandler;

// The server's clock, and the pictures of current activities.
class AdsMgr : public IModuleMgr {
public:
    static AdsMgr* getInstance();
    AdsMgr();
    ~AdsMgr() override;
    bool Init() override;
    int GetModuleType() override { return AdsModule; }
    bool ResetModuleData() override;

    void SendTimeSyncReq();  // the answer sets the server's clock and fires "systemtimecomplete"

    AbstractDialog* getAdsDialog();  // the activity pictures
    void openAdsDialog();
    void SendFetchAdsInfo();
    void SetForground();  // the next list of notices opens the pictures once

private:
    std::unique_ptr<AdsHandler> handler_;
};
