#pragma once

#include <map>
#include <vector>

#include "Classes/innergame/mall/MallBosses.records.h"

// The bosses whom the player has met, and what he chose last in their window.
class MallBossData {
public:
    void setBossInfo(const PelkoProtocol::FetchBossChallengeRsp& answer);
    void clearAllBossData() { *this = {}; }  // also what the player has chosen

    // How often the player may still serve a boss today, and how often he may buy another time.
    int getLeftTimes() const { return leftTimes_; }
    int getLeftBuyTimes() const { return leftBuyTimes_; }
    void updateChanllengeTimes(int left, int leftToBuy);
    int getBuyCost() const;  // of the next purchase, in diamonds

    // The level that was last chosen for this boss; -1 for none.
    int getStarByBossID(int bossId) const;
    void setBossStar(int bossId, int level) { stars_[bossId] = level; }
    int getBossIDByMallID(int mallId) const;
    void setBossID(int mallId, int bossId) { chosen_[mallId] = bossId; }

    const std::vector<PelkoProtocol::OneMallBoss>& getBossChallengeInfoVec() const { return bosses_; }

private:
    std::map<int, int> stars_, chosen_;
    int leftTimes_ = 0, leftBuyTimes_ = 0;
    std::vector<PelkoProtocol::OneMallBoss> bosses_;  // of all malls
};
