/*
 * Loads the tables about ships, harbours and sea maps and answers the questions that a plain
 * lookup by key can't. Most of these are scans whose result depends on the order of the rows, by
 * key or as in the file. Guild points are the exception: Load gathers their ids into a sorted set,
 * which the two searches for a preceding point rely on.
 */
#include "data/tables/SailConfigData.h"

#include <ranges>

#include "data/FromGame.h"

int SailConfigData::Load() {
    if (tables::load(levels_, parts_, stages_, maps_, docks_, ports_, points_)) return -1;
    guildPoints_.clear();
    for (const auto& point : points_.byKey()) {
        if (point.wGuildShow) guildPoints_.insert(point.dwID);
    }
    return tables::load(events_, scales_, lucks_, berths_, moorings_);
}

// The given ship supplies just the grade; an unknown one gives null.
const tagSailUpStage_Client* SailConfigData::getSailUpStageInfoByResIDAndID(int picId, uint32_t shipId) const {
    const tagSailUpStage_Client* given = getSailUpStageInfoByID(shipId);
    for (const auto& ship : stages_.byKey()) {
        if (given && ship.iPicID == picId && ship.iGrade == given->iGrade) return &ship;
    }
    return nullptr;
}

bool SailConfigData::isShipCanChange(uint32_t shipId) const {
    const tagSailUpStage_Client* ship = getSailUpStageInfoByID(shipId);
    return ship && ship->iCanChange;
}

std::map<uint32_t, tagSailUpStage_Client> SailConfigData::getSailUpStageInfo() const {
    std::map<uint32_t, tagSailUpStage_Client> ships;
    for (const auto& ship : stages_.byKey()) {
        if (ship.iCanChange) ships.emplace(ship.dwID, ship);
    }
    return ships;
}

// The first larger number in file order wins: with docks listed as 3, 4, 5, a player who has 3
// gets the row for 4. Null past the last.
const tagSailDock_Client* SailConfigData::getNextDockCostByNum(int number) const {
    for (const auto& dock : docks_.inFileOrder()) {
        if (dock.iDockNum > number) return &dock;
    }
    return nullptr;
}

int SailConfigData::getPortCountInMap(int blockSize) const {
    return std::ranges::count_if(ports_.byKey(), [=](const auto& port) { return port.iNeedBlock <= blockSize; });
}

// Goes from the highest key down, so of several berths that fit both limits the one with the
// highest key gives the count.
int SailConfigData::getMoorCountByMapBlock(int level, int blockSize) const {
    for (const auto& berth : berths_.byKey() | std::views::reverse) {
        if (berth.wNeedLevel <= level && berth.iNeedBlock <= blockSize) return berth.iMoorNum;
    }
    return 0;
}

void SailConfigData::getWorldMap(std::vector<uint32_t>& ids) const {
    for (const auto& map : maps_.byKey()) {
        if (fromGame.isMapPointOpen(map.iMapPointID)) ids.push_back(map.dwID);
    }
}

uint32_t SailConfigData::getGuildShowPointByID(uint32_t id) const {
    constexpr uint32_t lastTownPoint = 1000;
    // upper_bound finds the first id above the given one, so the entry before it is the last not
    // above. With points 900, 1005 and 1010, id 1007 gives 1005, while 1003 lands on 900 and gives
    // 0.
    const auto next = guildPoints_.upper_bound(id);
    if (next == guildPoints_.begin()) return 0;
    const uint32_t point = *std::prev(next);
    return point > lastTownPoint ? point : 0;
}

const tagSailExplorePoint_Client* SailConfigData::getPrePointByShowID(uint32_t id) const {
    // Subtracting 1 turns "not above" into "below". Id 0 is handled apart because the unsigned
    // value would wrap to the largest one.
    const uint32_t point = id ? getGuildShowPointByID(id - 1) : 0;
    return point ? getExplorePointConfigByID(point) : nullptr;
}

const tagGuildSailScale_Client* SailConfigData::getSailScaleConfigByNum(int number) const {
    const tagGuildSailScale_Client* smallest = nullptr;
    for (const auto& scale : scales_.byKey()) {
        if (scale.iNum >= number && (!smallest || scale.iNum < smallest->iNum)) smallest = &scale;
    }
    return smallest;
}
