/*
 * Computes what a plane earns from the rates in the row of its grade and level. A full stay goes
 * through the same calculation, with the seconds taken from the plane's quality row.
 */
#include "rules/PlaneEarnings.h"

namespace {

// Rates are in ten-thousandths. Fractions are rounded up.
int earned(int rate, int64_t times) {
    // A rate of 2500 over 5 minutes makes 12500, which gives 2.
    constexpr int64_t whole = 10000;
    return static_cast<int>((rate * times + whole - 1) / whole);
}

}  // namespace

PlaneEarnings planeEarnings(int planeId, int level, int64_t seconds, const PlaneConfigData& planes) {
    const auto* quality = planes.getQualityCfgByID(planeId);
    const auto* row = quality ? planes.getLevelCfgByID(quality->dwGrade, level) : nullptr;
    if (!row || seconds <= 0) return {};
    // Unfinished minutes and quarters don't count: 1700 seconds are 28 minutes and 1 quarter.
    const int64_t minutes = seconds / 60, quarters = minutes / 15;
    return {.gold = earned(row->dwGoldRate, minutes),
            .experience = earned(row->dwExpRate, minutes),
            .hearts = earned(row->dwHeartRate, quarters),
            .silver = earned(row->dwSilverRate, minutes)};
}

PlaneEarnings planeEarningsOfStay(int planeId, int level, const PlaneConfigData& planes) {
    const auto* quality = planes.getQualityCfgByID(planeId);
    return quality ? planeEarnings(planeId, level, quality->dwStayTime, planes) : PlaneEarnings{};
}
