#include "data/player/DailyTimes.h"

#include "Classes/framework/EventDispacher.h"
#include "data/ConfigMgr.h"
#include "data/tables/TimesLimitConfigData.h"

namespace {

// Rows of the table of daily limits.
constexpr int parking = 1, helping = 2, dancing = 9;

}  // namespace

void DailyTimes::setProduceLeftTimes(int times) {
    helpLeft_ = std::max(times, 0);
    fire("changeHelpTimes");
}

int DailyTimes::getHelpTimesCost() const {
    return config<TimesLimitConfigData>().getCostByTypeAndTimes(helping, helpPurchases_);
}

int DailyTimes::getParkTimesCost() const {
    const auto& limits = config<TimesLimitConfigData>();
    return limits.getCostByTypeAndTimes(parking, mostParking_ - limits.getFreeTimesLimitByType(parking));
}

bool DailyTimes::isAllParkTimesOut() const {
    const auto& limits = config<TimesLimitConfigData>();
    const int used = mostParking_ - parkingLeft_;
    return used >= limits.getFreeTimesLimitByType(parking) + limits.getBuyTimesLimitByType(parking);
}

int DailyTimes::getDanceTimesCost() const {
    return config<TimesLimitConfigData>().getCostByTypeAndTimes(dancing, dancePurchases_);
}

void DailyTimes::beginDay() {
    const auto free = [](int type) { return config<TimesLimitConfigData>().getFreeTimesLimitByType(type); };
    setProduceLeftTimes(free(helping));
    UpdateParkingTimes(free(parking), 0);
    danceLeft_ = free(dancing);
    helpPurchases_ = dancePurchases_ = 0;
    sailLeft_ = free(FREE_VOYAGES);
    boardingLeft_ = free(FREE_FLIGHTS);
    carStealLeft_ = free(FREE_THEFTS);
    ownHeartsLeft_ = otherHeartsLeft_ = free(FREE_HEARTS);
    privateMessagesLeft_ = free(FREE_PRIVATE_MESSAGES);
}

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
