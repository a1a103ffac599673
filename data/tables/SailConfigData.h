#pragma once

#include <set>

#include "data/Table.h"
#include "data/tables/Ships.records.h"

// The key of tables that have a row for each level of each ship.
struct ShipUpgradeIdx {
    uint32_t dwShipID = 0;
    uint16_t wLevel = 0;
};

// Ships, docks, ports, berths and the maps that ships sail to.
class SailConfigData {
public:
    int Load();

    const tagSailUpgrade_Client* getSailShipUpgradeInfo(ShipUpgradeIdx index) const {
        return levels_.find(index.dwShipID, index.wLevel);
    }
    const tagSailUpgrade_Client* getSailShipUpgradeInfo(int shipId, int level) const {
        return getSailShipUpgradeInfo({static_cast<uint32_t>(shipId), static_cast<uint16_t>(level)});
    }
    const tagSailShipPart_Client* getSailPartInfoByID(uint32_t id) const { return parts_.find(id); }
    const tagSailUpStage_Client* getSailUpStageInfoByID(uint32_t id) const { return stages_.find(id); }
    // The ship with that picture in the grade of the given ship.
    const tagSailUpStage_Client* getSailUpStageInfoByResIDAndID(int picId, uint32_t shipId) const;
    bool isShipCanChange(uint32_t shipId) const;
    // The ships that can change their looks, by id.
    std::map<uint32_t, tagSailUpStage_Client> getSailUpStageInfo() const;

    // The price of the next dock for a player who has `number` of them.
    const tagSailDock_Client* getNextDockCostByNum(int number) const;
    const tagSailPort_Client* getPortConfigByID(uint32_t id) const { return ports_.find(id); }
    // How many ports and berths a town has, by its size and the player's level.
    int getPortCountInMap(int blockSize) const;
    int getMoorCountByMapBlock(int level, int blockSize) const;
    const tagSailSeaPort_Client* getSailSeaPortConfigByID(int id) const { return berths_.find(id); }
    const tagSailMoor_Client* getSailMoorConfigInfo(ShipUpgradeIdx index) const {
        return moorings_.find(index.dwShipID, index.wLevel);
    }

    const tagSailWorldMap_Client* getWorldMapConfigByID(uint32_t id) const { return maps_.find(id); }
    // Appends the maps that are open to the player.
    void getWorldMap(std::vector<uint32_t>& ids) const;
    const tagSailExplorePoint_Client* getExplorePointConfigByID(uint32_t id) const { return points_.find(id); }
    const tagSailEventDesc_Client* getEventDescConfigByID(uint32_t id) const { return events_.find(id); }
    const tagSailLuck_Client* getLuckDescConfigByID(int id) const { return lucks_.find(id); }

    // The points that guilds sail to. The next two functions count only those with ids above 1000.
    const std::set<uint32_t>& getGuildSailPoints() const { return guildPoints_; }
    // The last guild point whose id is not above `id`, or 0.
    uint32_t getGuildShowPointByID(uint32_t id) const;
    // The last guild point whose id is below `id`, or null.
    const tagSailExplorePoint_Client* getPrePointByShowID(uint32_t id) const;
    // The smallest picture of a guild's fleet that has room for that many ships.
    const tagGuildSailScale_Client* getSailScaleConfigByNum(int number) const;

private:
    tables::Table<tagSailUpgrade_Client> levels_;
    tables::Table<tagSailShipPart_Client> parts_;
    tables::Table<tagSailUpStage_Client> stages_;
    tables::Table<tagSailWorldMap_Client> maps_;
    tables::Table<tagSailDock_Client> docks_;
    tables::Table<tagSailPort_Client> ports_;
    tables::Table<tagSailExplorePoint_Client> points_;
    tables::Table<tagSailEventDesc_Client> events_;
    tables::Table<tagGuildSailScale_Client> scales_;
    tables::Table<tagSailLuck_Client> lucks_;
    tables::Table<tagSailSeaPort_Client> berths_;
    tables::Table<tagSailMoor_Client> moorings_;
    std::set<uint32_t> guildPoints_;
};
