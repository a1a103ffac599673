/*
 * Loads the airport tables in two groups and builds two indexes from the quality rows in between.
 * One finds a plane by model and grade, the other holds each model's lowest grade.
 */
#include "data/tables/PlaneConfigData.h"

int PlaneConfigData::Load() {
    if (tables::load(aprons_, resources_, qualities_)) return -1;
    planesByModel_.clear();
    lowestGrades_.clear();
    for (const auto& plane : qualities_.inFileOrder()) {
        // When two rows share model and grade, the later one in the file wins.
        planesByModel_[{plane.dwResID, plane.dwGrade}] = plane.dwID;
        // Only a model's first row inserts its grade; later rows can lower it. Grades 3, 1, 2 end
        // as 1.
        int& lowest = lowestGrades_.try_emplace(plane.dwResID, plane.dwGrade).first->second;
        lowest = std::min(lowest, plane.dwGrade);
    }
    return tables::load(levels_, parts_, capacities_, apronResources_, flights_, flightSkins_, points_, loads_,
                        refreshes_);
}

const tagPlaneQuality_Client* PlaneConfigData::getQualityCfgByResID(int resId) const {
    for (const auto& plane : qualities_.byKey()) {
        if (plane.dwResID == resId) return &plane;
    }
    return nullptr;
}

int PlaneConfigData::getChangeDataPlaneID(int resId, int grade) const {
    const auto found = planesByModel_.find({resId, grade});
    return found == planesByModel_.end() ? 0 : found->second;
}

int PlaneConfigData::GetMinQualityByResID(int resId) const {
    const auto found = lowestGrades_.find(resId);
    return found == lowestGrades_.end() ? 0 : found->second;
}

int PlaneConfigData::getRefreshPointByTimes(int times) const {
    if (const tagRefreshPoint_Client* price = refreshes_.find(times)) return price->dwPrice;
    const auto prices = refreshes_.byKey();
    // With rows for 1 to 5, a times of 9 gets the price of row 5.
    return prices.empty() ? -1 : prices.back().dwPrice;
}
