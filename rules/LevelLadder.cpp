/*
 * Builds ladders of levels from four kinds of tables and does the arithmetic of climbing them.
 * Each builder pairs a top level with a function that looks up one level's need when asked, and
 * LevelLadder::of picks the builder by the item's type. Both after and between go up level by
 * level through need, where a negative number stands for a missing row and ends the walk.
 */
#include "rules/LevelLadder.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "protocol/Items.records.h"

namespace {

constexpr int unknown = -1;

}  // namespace

LevelLadder carLadder(const ParkingConfigData& cars, int id) {
    const tagCar_Client* car = cars.getCarConfigByID(id);
    if (!car) return {};
    return {car->bMaxLevel - 1, [&cars, id](int level) {
                const tagCar_Client* row = cars.getCarConfigByID(id);
                // Only the lower bound is checked here. LevelLadder::need keeps the upper one,
                // since it doesn't ask for the top level or above.
                return row && level >= 0 ? row->astExp[level].dwNeedExp : unknown;
            }};
}

LevelLadder planeLadder(const PlaneConfigData& planes, int id) {
    const auto* plane = planes.getQualityCfgByID(id);
    if (!plane) return {};
    // The rows stand under the plane's grade, not its id, so planes of one grade share their
    // needs.
    return {plane->dwMaxLevel, [&planes, grade = plane->dwGrade](int level) {
                const auto* row = planes.getLevelCfgByID(grade, level);
                return row ? row->dwNeedExp : unknown;
            }};
}

LevelLadder shipLadder(const SailConfigData& ships, int id) {
    const auto* ship = ships.getSailUpStageInfoByID(id);
    if (!ship) return {};
    return {ship->wMaxLevel, [&ships, id](int level) {
                const auto* row = ships.getSailShipUpgradeInfo(id, level);
                return row ? row->iExp : unknown;
            }};
}

// A row tells what it takes to reach its level, so the need of a level stands in the next one's row.
LevelLadder buildingLadder(const BuildingConfigData& buildings, int id) {
    return {buildings.getMaxBuildingLevel(id), [&buildings, id](int level) {
                const auto* next = buildings.getBuildingUpgradeByKey(id, level + 1);
                return next ? next->dwNeedExp : unknown;
            }};
}

LevelLadder LevelLadder::of(int id) {
    switch (config<ItemTypeConfigData>().getItemTypeByValue(id)) {
        case PelkoProtocol::ITEM_CAR:
            return carLadder(config<ParkingConfigData>(), id);
        case PelkoProtocol::ITEM_PLANE:
            return planeLadder(config<PlaneConfigData>(), id);
        case PelkoProtocol::ITEM_SHIP:
            return shipLadder(config<SailConfigData>(), id);
        case PelkoProtocol::ITEM_BUILDING:
            return buildingLadder(config<BuildingConfigData>(), id);
        default:
            return {};
    }
}

std::optional<LevelPoint> LevelLadder::after(LevelPoint from, int64_t gain) const {
    LevelPoint at{from.level, from.experience + gain};
    // With needs of 100, 150 and 200, a gain of 200 on level 0 with 80 makes 280, then 180 on
    // level 1, then 30 on level 2.
    while (at.level < top_) {
        const int64_t needed = need(at.level);
        if (needed < 0) return std::nullopt;
        // Exactly the needed experience already fills the level.
        if (at.experience < needed) return at;
        at.experience -= needed;
        ++at.level;
    }
    return LevelPoint{at.level, 0};
}

int64_t LevelLadder::between(LevelPoint from, LevelPoint to) const {
    // From level 1 with 40 to level 3 with 10, needs of 100 and 150 give 10 - 40 + 100 + 150 =
    // 220.
    int64_t sum = to.experience - from.experience;
    for (int level = from.level; level < to.level; ++level) {
        const int64_t needed = need(level);
        if (needed < 0) return 0;
        sum += needed;
    }
    return std::max<int64_t>(sum, 0);
}
