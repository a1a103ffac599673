#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"

namespace PelkoProtocol {
struct XYPos;
}

// Bosses whom a whole guild serves, each member in the own mall.
class MallGuildBossMgr : public IModuleMgr {
public:
    static MallGuildBossMgr* GetInstance();
    int GetModuleType() override { return MallGuildBossModule; }
    bool ResetModuleData() override;

    void sendFetchGuildBossReq();   // its answer opens their window
    void changeMallID(int mallId);  // in that window

    void startGuildBossChallenge(uint8_t mallId);  // enters the mall; the next service is for its boss
    bool getIsGuildBoss();
    void setIsGuildBoss(bool isNext);
    void sendGuildBossChallenge(uint8_t mallId, const std::vector<PelkoProtocol::XYPos>& path);
};
