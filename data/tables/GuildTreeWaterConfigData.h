/*
 * Loads one table and offers its rows as a list in the file's order, or one at a time by id, null
 * if missing.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// The ways to water the money tree.
class GuildTreeWaterConfigData {
public:
    int Load() { return tables::load(ways_); }
    std::span<const tagGuildTreeWater_Client> GetGuildTreeWaterCfg() const { return ways_.inFileOrder(); }
    const tagGuildTreeWater_Client* GetGuildTreeWaterCfgByWaterID(int id) const { return ways_.find(id); }

private:
    tables::Table<tagGuildTreeWater_Client> ways_;
};
