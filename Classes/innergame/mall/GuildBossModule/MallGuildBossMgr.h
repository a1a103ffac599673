#pragma once

#include <map>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/MallBosses.records.h"

class GuildBossDialog;

// Bosses whom a whole guild serves, each member in his own mall.
class MallGuildBossMgr : public IModuleMgr {
public:
    static MallGuildBossMgr* GetInstance();
    MallGuildBossMgr();
    ~MallGuildBossMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallGuildBossModule; }

    void sendFetchGuildBossReq();   // its answer opens their window
    void changeMallID(int mallId);  // chooses a mall in that window

    // Enters the mall, where a count-down begins; the next service is for its boss.
    void startGuildBossChallenge(uint8_t mallId);
    bool getIsGuildBoss() const { return isGuildBoss_; }
    void setIsGuildBoss(bool isNext) { isGuildBoss_ = isNext; }
    uint16_t getCustomerLevel() const { return customerLevel_; }
    void setCustomerLevel(uint16_t level) { customerLevel_ = level; }
    void sendGuildBossChallenge(uint8_t mallId, const std::vector<PelkoProtocol::XYPos>& path);
    void onFetchGuildBossRsp(const PelkoProtocol::FetchGuildBossRsp& answer);

private:
    void mallLoaded(engine::Object*);
    void forget(engine::Object*) { isGuildBoss_ = false; }

    bool isGuildBoss_ = false, isOnTheWay_ = false;
    uint16_t customerLevel_ = 0;
    std::map<int, PelkoProtocol::GuildBoss> bosses_;  // by mall
    engine::Ref<GuildBossDialog> dialog_;
};
