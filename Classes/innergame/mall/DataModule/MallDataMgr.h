#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/innergame/mall/BossModule/MallBossData.h"
#include "Classes/innergame/mall/DataModule/MallData.h"

// A row of the boss windows' list of malls.
struct OneMallBossBaseInfo {
    uint8_t mallId = 0;
    bool isBuilt = false;
};

// Which malls there are, which one is shown, and the only way into them.
class MallDataMgr : public IModuleMgr {
public:
    static MallDataMgr* getInstance();
    MallDataMgr();
    ~MallDataMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallDataModule; }
    bool ResetModuleData() override;

    MallData* getMallData() { return &data_; }
    MallBossData* getMallBossData() { return &bosses_; }
    std::vector<PelkoProtocol::SimpleMall>& getOpenedMallVec() { return data_.getVecMallBuildingInfo(); }
    // The player's malls, then those of the table that he lacks.
    std::vector<OneMallBossBaseInfo> getMallBossShopListInfo();

    // --- Entering, visiting, opening.

    void fetchMallBuildingInfoRequest();          // asks which malls the player has
    void fetchMyMallInfoRequest(uint8_t mallId);  // enters it
    void entryMyMallByLastID() { fetchMyMallInfoRequest(static_cast<uint8_t>(data_.getLastMyMallID())); }
    void fetchVisitorMallInfoRequest(uint64_t uid, uint8_t mallId);
    void sendOpenMallReq(uint8_t mallId);  // builds it
    void updateOneMallAfterQuickBuild(int mallId);
    void onEnter();  // called when the mall scene opens

    // --- The mall that is shown, or was last. 0 for none.

    int getCurMallID() const { return shownMall_; }
    int getCurMallExpandOrder() const { return shownExpandOrder_; }
    void setCurExpandOrder(uint8_t order) { shownExpandOrder_ = order; }
    void updateMallExpandOrder(uint8_t mallId, uint8_t order) { data_.updateMallExpandOrder(mallId, order); }
    int getCurMallPrestigeLevel();
    uint64_t getVisitorMallUID() const { return visitedUid_; }  // whose mall it is, when it isn't the player's

    // How many customers wait, and when more come. The times count down by themselves.
    const PelkoProtocol::MallCustomerInfo& getCustomerInfo() const { return customers_; }
    void updateCurCustomerInfo(const PelkoProtocol::MallCustomerInfo& customers);

    // --- Bosses.

    void fetchMallBossInfoReq();  // its answer opens their window
    // The bosses' window opens once the player is in one of his malls.
    void fetchBossesAfterEntry() { fetchesBossesAfterEntry_ = true; }
    void sendBuyBossChanllengeTimes();

    // --- Answers.

    void entered(const PelkoProtocol::MallFetchRsp& answer, bool isHere);
    void visits(const PelkoProtocol::MallVisitRsp& answer);
    void hasList(const PelkoProtocol::MallList& malls, bool isHere);
    void opened(const PelkoProtocol::SimpleMall& mall, bool isHere);
    void refused();

private:
    void show(uint64_t owner, int mallId, int expandOrder, int prestigeLevel);
    void showMine(int mallId, int expandOrder, int prestigeLevel);

    struct CountDown {
        Timer timer;
        uint32_t PelkoProtocol::MallCustomerInfo::*seconds;
        void (MallDataMgr::*each)(bool isOver);
    };
    void start(CountDown& countDown);
    void tick(CountDown& countDown);
    void customersCome(bool isNow);
    void greetingComes(bool isNow);

    MallData data_;
    MallBossData bosses_;
    uint8_t shownMall_ = 0, shownExpandOrder_ = 0, shownPrestigeLevel_ = 0;
    uint64_t visitedUid_ = 0;
    PelkoProtocol::MallCustomerInfo customers_;
    CountDown untilCustomers_, untilGreeting_;
    bool fetchesBossesAfterEntry_ = false;
};

inline MallDataMgr* malls() {
    return MallDataMgr::getInstance();
}
