/*
 * Loads seven tables about cars, lots and garages and derives answers from their rows. A car's
 * levels are entries of arrays inside its row, while its grades are rows of their own, matched by
 * model and grade.
 */
#include "data/tables/ParkingConfigData.h"

int ParkingConfigData::Load() {
    return tables::load(cars_, lots_, garages_, stealRanks_, parts_, qualities_, skins_);
}

const tagCarLevel* ParkingConfigData::getCarInfoByCarLevel(int id, int level) const {
    const tagCar_Client* car = getCarConfigByID(id);
    return car && level >= 0 && level < std::ssize(car->astLevel) ? &car->astLevel[level] : nullptr;
}

std::vector<std::pair<int, tagCarEffect>> ParkingConfigData::getEffectInfo(int level, int id) const {
    std::vector<std::pair<int, tagCarEffect>> effects;
    const tagCar_Client* car = getCarConfigByID(id);
    if (!car) return effects;
    const bool isLevel = level >= 0 && level < std::ssize(car->astEffect);
    // The present level's effect counts as known, so it is not reported again from a higher level.
    // A level outside the array starts with 0.
    std::vector<int> known = {isLevel ? car->astEffect[level].dwAniRes : 0};
    for (int i = std::max(level + 1, 0); i < car->bMaxLevel; ++i) {
        const tagCarEffect& effect = car->astEffect[i];
        // With dwAniRes 5, 5, 0, 7, 7 and a bMaxLevel of 5, level 0 gives only index 3: the second
        // 5 is known, 0 is no effect, and the last 7 repeats.
        if (effect.dwAniRes <= 0 || std::ranges::count(known, effect.dwAniRes)) continue;
        known.push_back(effect.dwAniRes);
        effects.emplace_back(i, effect);
    }
    return effects;
}

int ParkingConfigData::getCostByGarageID(int id) const {
    const tagGarage_Client* garage = garages_.find(id);
    return garage ? garage->dwCost : 0;
}

const tagCarQuality_Client* ParkingConfigData::getCarQuality(int id) const {
    const tagCarQuality_Client* quality = getCarInfoByCarID(id);
    // A dwNextID of 0 marks the last grade.
    return quality && quality->dwNextID ? quality : nullptr;
}

const tagCarQuality_Client* ParkingConfigData::getCarDataByResIDAndID(int resId, int id) const {
    const tagCarQuality_Client* given = getCarInfoByCarID(id);
    for (const auto& quality : qualities_.byKey()) {
        // The given car supplies only its grade. If its id is unknown, no row matches and the
        // result is null.
        if (given && quality.dwResID == resId && quality.dwGrade == given->dwGrade) return &quality;
    }
    return nullptr;
}

bool ParkingConfigData::isCarCanChange(int id) const {
    const tagCarQuality_Client* quality = getCarInfoByCarID(id);
    return quality && quality->dwCanChange;
}

std::map<int, tagCarQuality_Client> ParkingConfigData::getAllCarDrawing() const {
    std::map<int, tagCarQuality_Client> drawings;
    for (const auto& quality : qualities_.byKey()) {
        if (quality.dwCanChange) drawings.emplace(quality.dwID, quality);
    }
    return drawings;
}
