/*
 * Loads two tables in one call and finds a row of either by id. Each lookup reads its own table,
 * and null means no row.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// The tasks of the guilds.
class GuildTaskConfigData {
public:
    int Load() { return tables::load(tasks_, offers_); }
    const tagGuildTask_Client* getGuildTaskInfoByTaskID(int id) const { return tasks_.find(id); }
    const tagGuildTaskOffer_Client* getGuildRewardTaskCfgById(int id) const { return offers_.find(id); }

private:
    tables::Table<tagGuildTask_Client> tasks_;
    tables::Table<tagGuildTaskOffer_Client> offers_;
};
