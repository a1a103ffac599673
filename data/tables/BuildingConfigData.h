#pragma once

#include "data/Table.h"
#include "data/tables/Buildings.records.h"

// What a building is: its `bMainClass`, which decides how it behaves.
enum BuildingKind {
    BUILDING_MANSION = 1,
    BUILDING_PRODUCTION = 2,
    BUILDING_CROP = 3,
    BUILDING_LANDSCAPE = 4,  // roads among them
    BUILDING_FARMLAND = 5,
    BUILDING_FRUIT_TREE = 6,
    BUILDING_MIRACLE = 8,  // 7 means the same
};

// The buildings, their pictures and levels, and the mansion's skins and prestige.
class BuildingConfigData {
public:
    int Load();

    const tagBuilding_Client* getBuildingConfigByID(int id) const { return buildings_.need(id); }
    // Where it is the question whether this is a building.
    const tagBuilding_Client* findBuilding(int id) const { return buildings_.find(id); }
    const tagBuildingResource_Client* getBuildingResourceByKey(int resId, int dir, int level) const {
        return resources_.find(resId, dir, level);
    }
    const tagBuildingUpgrade_Client* getBuildingUpgradeByKey(int id, int level) const {
        return upgrades_.find(id, level);
    }
    // What a production takes out of the warehouse: its costs without the player's attributes.
    static std::vector<tagGeneralThing> materialsOf(const tagBuilding_Client& building);
    bool isMaxLevelBuilding(int id, int level) const;
    int getMaxBuildingLevel(int id) const;
    // The experience that another building gains when this one is used up to improve it; 0 when it can't be.
    int getMaterialExp(int id, int level) const;

    // How many of a building may stand. `getBuildNum` asks the table's row for exactly that player
    // level, `getCurrentMaxNum` the last row up to it, and `getNextLevelMaxNum` gives the first row
    // above it, all 0 when there is none.
    int getBuildNum(int id, int level) const;
    int getCurrentMaxNum(int id, int level) const;
    tagBuildingNumber_Client getNextLevelMaxNum(int id, int level) const;
    // Appends the buildings that a player level brings.
    void getCurOpenBuilding(int level, std::vector<tagBuilding_Client>& buildings) const;

    const tagMainBuildingClothes_Client* getMainBuildingClothes(int id) const { return clothes_.find(id); }
    auto getConfigBuildClothes() const { return clothes_.byKey(); }

    const tagBuildingPrestigeLevel_Client* getReputatoinLevelByID(int level) const {
        return prestigeLevels_.find(level);
    }
    auto getBuildReputationLevel() const { return prestigeLevels_.byKey(); }
    const tagBuildingPrestigeItem_Client* getReputationItemWithBuyID(uint32_t id) const {
        return prestigeItems_.find(id);
    }
    // By prestige level, in the order in which they are shown.
    const tables::Groups<tagBuildingPrestigeItem_Client>& getReputationLevelToItems() const {
        return itemsByPrestige_;
    }

private:
    tables::Table<tagBuilding_Client> buildings_;
    tables::Table<tagBuildingResource_Client> resources_;
    tables::Table<tagBuildingNumber_Client> numbers_;
    tables::Table<tagBuildingUpgrade_Client> upgrades_;
    tables::Table<tagMainBuildingClothes_Client> clothes_;
    tables::Table<tagBuildingPrestigeLevel_Client> prestigeLevels_;
    tables::Table<tagBuildingPrestigeItem_Client> prestigeItems_;
    tables::Groups<tagBuildingPrestigeItem_Client> itemsByPrestige_;
};
