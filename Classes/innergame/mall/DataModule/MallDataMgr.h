#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/DataModule/MallData.h"
#include "Classes/innergame/mall/MallService.records.h"

// A row of the boss windows' list of malls.
struct OneMallBossBaseInfo {
    uint8_t mallId = 0;
    bool isBuilt = false;
};

// Which malls there are, which one is shown, and the only way into them.
class MallDataMgr : public IModuleMgr {
public:
    static MallDataMgr* getInstance();
    int GetModuleType() override { return MallDataModule; }
    bool ResetModuleData() override;

    MallData* getMallData() { return &data_; }
    std::vector<PelkoProtocol::SimpleMall>& getOpenedMallVec() { return data_.getVecMallBuildingInfo(); }
    std::vector<OneMallBossBaseInfo> getMallBossShopListInfo();

    // --- Entering, visiting, opening.

    void fetchMallBuildingInfoRequest();          // the player's malls
    void fetchMyMallInfoRequest(uint8_t mallId);  // enters it
    void entryMyMallByLastID();
    void fetchVisitorMallInfoRequest(uint64_t uid, uint8_t mallId);
    void sendOpenMallReq(uint8_t mallId);  // builds it
    void updateOneMallAfterQuickBuild(int mallId);
    void onEnter();  // with the mall scene

    // --- The mall that is shown, or was last. 0 for none.

    int getCurMallID() const { return shownMall_; }
    int getCurMallExpandOrder() const { return shownExpandOrder_; }
    void setCurExpandOrder(uint8_t order) { shownExpandOrder_ = order; }
    void updateMallExpandOrder(uint8_t mallId, uint8_t order);
    int getCurMallPrestigeLevel();
    uint64_t getVisitorMallUID() const { return visitedUid_; }  // whose it is, when it isn't the player's

    // Its times are counted down.
    const PelkoProtocol::MallCustomerInfo& getCustomerInfo() const { return customers_; }
    void updateCurCustomerInfo(const PelkoProtocol::MallCustomerInfo& customers);

    // --- Bosses.

    void fetchMallBossInfoReq();  // its answer opens their window
    void sendBuyBossChanllengeTimes();

private:
    MallData data_;
    uint8_t shownMall_ = 0, shownExpandOrder_ = 0;
    uint64_t visitedUid_ = 0;
    PelkoProtocol::MallCustomerInfo customers_;
};
