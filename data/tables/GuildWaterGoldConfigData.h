#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// The gold that watering the money tree brings.
class GuildWaterGoldConfigData {
public:
    int Load() { return tables::load(golds_); }
    const tagGuildWaterGold_Client* GetGuildWaterGoldCfgByExp(int exp) const { return golds_.find(exp); }

private:
    tables::Table<tagGuildWaterGold_Client> golds_;
};
