/*
 * Keeps count of what the player may still do today, and what further times cost. beginDay fills
 * the counters from the free limits in the table, while the two initTimes overwrite them with the
 * server's numbers. The costs are looked up by how many times have been bought, which is why the
 * purchases are kept beside the times left.
 */
#include "data/player/DailyTimes.h"

#include "data/ConfigMgr.h"
#include "data/DailyLimits.h"
#include "data/tables/TimesLimitConfigData.h"
#include "engine/core/Events.h"

void DailyTimes::setProduceLeftTimes(int times) {
    // Less than nothing left counts as 0. The event is fired after the change, so that whoever
    // handles it reads the new number.
    helpLeft_ = std::max(times, 0);
    fire("changeHelpTimes");
}

int DailyTimes::getHelpTimesCost() const {
    return config<TimesLimitConfigData>().getCostByTypeAndTimes(dailyLimits::help, helpPurchases_);
}

int DailyTimes::getParkTimesCost() const {
    const auto& limits = config<TimesLimitConfigData>();
    // Parking has no counter of purchases: what the maximum has above the free times stands for
    // them. With 5 free and a maximum of 7 the cost is that for 2.
    return limits.getCostByTypeAndTimes(dailyLimits::parking,
                                        mostParking_ - limits.getFreeTimesLimitByType(dailyLimits::parking));
}

// True once the free and the buyable times are all used. With 5 free, 3 to buy and a maximum of 8,
// that is so when none are left, but not yet with one left, as 7 is less than 8.
bool DailyTimes::isAllParkTimesOut() const {
    const auto& limits = config<TimesLimitConfigData>();
    const int used = mostParking_ - parkingLeft_;
    return used >= limits.getFreeTimesLimitByType(dailyLimits::parking) +
                       limits.getBuyTimesLimitByType(dailyLimits::parking);
}

int DailyTimes::getDanceTimesCost() const {
    return config<TimesLimitConfigData>().getCostByTypeAndTimes(dailyLimits::dancing, dancePurchases_);
}

void DailyTimes::beginDay() {
    const auto free = [](int type) { return config<TimesLimitConfigData>().getFreeTimesLimitByType(type); };
    boughtHelpLeft_ = config<TimesLimitConfigData>().getBuyTimesLimitByType(dailyLimits::help);
    setProduceLeftTimes(free(dailyLimits::help));
    UpdateParkingTimes(free(dailyLimits::parking), 0);
    danceLeft_ = free(dailyLimits::dancing);
    // Back to 0, so that prices start from the beginning again. allHelpPurchases_ is a total and
    // isn't reset.
    helpPurchases_ = dancePurchases_ = 0;
    sailLeft_ = free(dailyLimits::voyagesOfFriends);
    boardingLeft_ = free(dailyLimits::flightsOfFriends);
    carStealLeft_ = free(dailyLimits::thefts);
    // One limit serves both counters here, though the server reports them separately.
    ownHeartsLeft_ = otherHeartsLeft_ = free(dailyLimits::hearts);
    privateMessagesLeft_ = free(dailyLimits::privateMessages);
}

// The login tells only about parking and dancing. The other counters come with the town, in the
// overload below.
void DailyTimes::initTimes(const PelkoProtocol::LoginResponse& login) {
    UpdateParkingTimes(login.wMaxParkingTimes, login.wParkingTimes);
    danceLeft_ = login.wLeftDanceTimes;
    dancePurchases_ = login.wLeftDanceBuyTimes;
}

void DailyTimes::initTimes(const PelkoProtocol::LoveAndBuildingAllInfo& town) {
    const PelkoProtocol::CollectLoveRemainTimes& times = town.stCollectLoveRemainTimes;
    setProduceLeftTimes(times.wHelpRemainTimes);
    boughtHelpLeft_ = times.wHelpBuyRemainTimes;
    helpPurchases_ = times.wHelpBuyTimes;
    allHelpPurchases_ = times.wTotalHelpBuyTimes;
    sailLeft_ = times.wSailLeftTimes;
    boardingLeft_ = times.wPlaneLeftTimes;
    carStealLeft_ = times.wCarStealLeftTimes;
    ownHeartsLeft_ = times.wPassiveCollectRemainTimes;
    otherHeartsLeft_ = times.wActiveCollectRemainTimes;
    privateMessagesLeft_ = town.wMBWhisperRemainTimers;
}
