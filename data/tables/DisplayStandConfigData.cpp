/*
 * Answers questions about the display stand by walking the rows of its tables.
 */
#include "data/tables/DisplayStandConfigData.h"

std::map<int, const tagDisplayExpand_Client*> DisplayStandConfigData::getDisplayStandLibData() const {
    std::map<int, const tagDisplayExpand_Client*> grid;
    for (const auto& place : places_.inFileOrder()) grid[place.dwLibID] = &place;
    return grid;
}

const tagDisplayExpand_Client* DisplayStandConfigData::getLastShowItemByMax(int place) const {
    // When the very next number is missing, this counts as the last place and nothing further is
    // searched.
    if (!getDisplayStandDataByKey(place + 1)) return nullptr;
    for (const auto& next : places_.byKey()) {
        if (next.dwID > place && next.dwMapSize) return &next;
    }
    return nullptr;
}

const tagDisplayPraiseCfg_Client* DisplayStandConfigData::getLikeRewardByLevel(uint32_t level) const {
    const tagDisplayPraiseCfg_Client* reward = nullptr;
    for (const auto& row : praises_.inFileOrder()) {
        // The last fitting row in the file wins, so its levels must ascend: with 1, 10 and 20,
        // level 15 gets row 10.
        if (row.dwLevel <= level) reward = &row;
    }
    return reward;
}
