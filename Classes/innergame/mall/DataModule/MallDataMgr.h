#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "protocol/Malls.records.h"

class MallDataMgr : public IModuleMgr {
public:
    static MallDataMgr* getInstance();
    int GetModuleType() override { return MallDataModule; }
    bool ResetModuleData() override;

    int getCurMallID() const;  // of the mall that is shown
    void updateOneMallAfterQuickBuild(int mallId);

    // The player's malls; those with a build time left are not open yet.
    std::vector<PelkoProtocol::SimpleMall>& getOpenedMallVec() { return malls_; }
    void fetchMyMallInfoRequest(uint8_t mallId);  // enters it
    void entryMyMallByLastID();

    void fetchMallBuildingInfoRequest();
    void onEnter();  // with the mall scene

private:
    std::vector<PelkoProtocol::SimpleMall> malls_;
};
