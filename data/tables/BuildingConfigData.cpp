/*
 * Loads the building tables and works out levels, costs and allowed numbers from them. Load()
 * rewrites the main class of the buildings as it reads them, so the later questions see the
 * client's class. Questions that span several levels walk the rows whose key starts with the
 * building's id, and rely on their ascending order by level.
 */
#include "data/tables/BuildingConfigData.h"

#include "data/player/DataUtils.h"

namespace {

// The client shows some buildings as another class than the server.
bool takeClientClass(tagBuilding_Client& building) {
    constexpr uint8_t highestClass = 18;
    // With 0 here, the class from the server stands.
    if (!building.dwClientClass) return true;
    building.bMainClass = static_cast<uint8_t>(building.dwClientClass);
    // Class 13 behaves as a miracle and anything above 18 as landscape: 13 becomes 8, 20 becomes
    // 4, and 18 stays.
    if (building.bMainClass == 13) building.bMainClass = 8;
    if (building.bMainClass > highestClass) building.bMainClass = 4;
    return true;
}

}  // namespace

int BuildingConfigData::Load() {
    if (buildings_.load(takeClientClass)) return -1;
    if (tables::load(resources_, numbers_, upgrades_, clothes_, prestigeLevels_, prestigeItems_)) return -1;
    // The groups are made from the rows of prestigeItems_, so that table has to be loaded first.
    itemsByPrestige_ = tables::groups(prestigeItems_, &tagBuildingPrestigeItem_Client::dwLevel,
                                      &tagBuildingPrestigeItem_Client::dwSortValue);
    return 0;
}

std::vector<tagGeneralThing> BuildingConfigData::materialsOf(const tagBuilding_Client& building) {
    std::vector<tagGeneralThing> costs(building.astInput, building.astInput + building.bInputNum);
    // The filter works on a copy, so the table's row keeps its full list of costs. An item id of 0
    // marks an unused slot.
    std::erase_if(costs, [](const tagGeneralThing& cost) {
        return !cost.dwItemID || DataUtils::isSpecItemID(cost.dwItemID);
    });
    return costs;
}

// A building that can't be upgraded or has no upgrade rows is at its maximum on any level, an
// unknown one on none. With rows up to level 5, level 4 gives false and level 5 true.
bool BuildingConfigData::isMaxLevelBuilding(int id, int level) const {
    const tagBuilding_Client* building = getBuildingConfigByID(id);
    const auto levels = upgrades_.startingWith(id);
    // The test for empty must stay before back(), which needs at least one row.
    return building && (!building->bCanUpgrade || levels.empty() || levels.back().bLevel <= level);
}

int BuildingConfigData::getMaxBuildingLevel(int id) const {
    const tagBuilding_Client* building = getBuildingConfigByID(id);
    const auto levels = upgrades_.startingWith(id);
    if (!building || !building->bCanUpgrade || levels.empty()) return 1;
    return std::max<int>(levels.back().bLevel, 1);
}

int BuildingConfigData::getMaterialExp(int id, int level) const {
    const tagBuilding_Client* building = getBuildingConfigByID(id);
    // Level 1 takes its value from the building's own row; upgrade rows are asked only from level
    // 2 on.
    if (!building || level <= 1) return building ? building->dwComposeValue : 0;
    const tagBuildingUpgrade_Client* upgrade = getBuildingUpgradeByKey(id, level);
    return upgrade ? upgrade->dwMaterialExp : 0;
}

int BuildingConfigData::getBuildNum(int id, int level) const {
    const tagBuildingNumber_Client* number = numbers_.find(id, level);
    return number ? number->dwNum : 0;
}

int BuildingConfigData::getCurrentMaxNum(int id, int level) const {
    int allowed = 0;
    for (const auto& number : numbers_.startingWith(id)) {
        // Each row that is reached replaces the one before. With rows for levels 1, 5 and 9, level
        // 7 ends with the number of row 5.
        if (number.bLevel <= level) allowed = number.dwNum;
    }
    return allowed;
}

tagBuildingNumber_Client BuildingConfigData::getNextLevelMaxNum(int id, int level) const {
    for (const auto& number : numbers_.startingWith(id)) {
        if (number.bLevel > level) return number;
    }
    return {};
}

void BuildingConfigData::getCurOpenBuilding(int level, std::vector<tagBuilding_Client>& buildings) const {
    for (const auto& building : buildings_.byKey()) {
        const int mainClass = building.bMainClass;
        const bool isListed = mainClass == BUILDING_PRODUCTION || mainClass == BUILDING_CROP ||
                              mainClass == BUILDING_FARMLAND || mainClass == BUILDING_FRUIT_TREE;
        // Farmland is listed again at each level whose row allows some. If it needs level 3 and
        // has rows for 3 and 6, it appears at both.
        const bool isMoreAllowed = mainClass == BUILDING_FARMLAND && getBuildNum(building.dwID, level) > 0;
        if (isListed && (building.bNeedLevel == level || isMoreAllowed)) buildings.push_back(building);
    }
}
