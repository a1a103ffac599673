/*
 * Holds what the server tells about the mall bosses, together with the player's last choices by
 * boss and by mall. A new answer replaces the bosses and the times, but leaves the choices as they
 * are.
 */
#include "Classes/innergame/mall/BossModule/MallBossData.h"

#include <span>

#include "data/ConfigMgr.h"
#include "data/DailyLimits.h"
#include "data/tables/TimesLimitConfigData.h"

namespace {

int chosenFor(const std::map<int, int>& choices, int key) {
    // A search with find() adds no entry for an unknown key, as operator[] would.
    const auto found = choices.find(key);
    return found == choices.end() ? -1 : found->second;
}

}  // namespace

void MallBossData::setBossInfo(const PelkoProtocol::FetchBossChallengeRsp& answer) {
    updateChanllengeTimes(answer.iLeftTimes, answer.iLeftBuyTimes);
    // The answer groups the bosses by mall; here they are joined into one list. Two malls with 2
    // and 3 bosses give 5 entries.
    bosses_.clear();
    for (const auto& mall : std::span(answer.astMallBoss, answer.bNumber))
        bosses_.insert(bosses_.end(), mall.astMallBoss, mall.astMallBoss + mall.bNumber);
}

void MallBossData::updateChanllengeTimes(int left, int leftToBuy) {
    leftTimes_ = left;
    leftBuyTimes_ = leftToBuy;
}

int MallBossData::getBuyCost() const {
    const auto& limits = config<TimesLimitConfigData>();
    // The limit less what is left gives the purchases already made: with a limit of 5 and 3 left,
    // the cost is looked up for 2.
    return limits.getCostByTypeAndTimes(dailyLimits::mallBosses,
                                        limits.getBuyTimesLimitByType(dailyLimits::mallBosses) - leftBuyTimes_);
}

int MallBossData::getStarByBossID(int bossId) const {
    return chosenFor(stars_, bossId);
}

int MallBossData::getBossIDByMallID(int mallId) const {
    return chosenFor(chosen_, mallId);
}
