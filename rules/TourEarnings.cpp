#include "rules/TourEarnings.h"

#include "data/tables/Planes.records.h"

// Rates are in ten-thousandths. Fractions are rounded up, both before the point's bonus is added and after it.
TourEarnings tourEarnings(const tagPlaneExplorePoint_Client& point, int64_t seconds, int loadBonus) {
    const auto divideUp = [](int64_t number, int64_t by) { return (number + by - 1) / by; };
    const auto earned = [&](int64_t rate, int64_t times) {
        const int64_t base = divideUp(rate * times * (100 + loadBonus), 10000 * 100);
        return divideUp(base * (100 + point.iBonusPercent), 100);
    };
    const int64_t minutes = seconds / 60, quarters = seconds / 900;
    return {.gold = earned(point.dwGoldRate, minutes),
            .experience = earned(point.dwExpRate, minutes),
            .hearts = earned(point.dwHeartRate, quarters),
            .reputation = earned(point.dwReputationRate, quarters),
            .reputationValue = earned(point.dwReputationValueRate, quarters)};
}
