/*
 * Loads one table and finds a row by type and id together. It scans in the file's order, so the
 * first row that matches both wins.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// What guild members do together.
class GuildActConfigData {
public:
    int Load() { return tables::load(activities_); }
    const tagGuildActivity_Client* GetGuildActCfgByTypeID(int type, int id) const {
        for (const auto& activity : activities_.inFileOrder()) {
            if (activity.dwType == type && activity.dwID == id) return &activity;
        }
        return nullptr;
    }

private:
    tables::Table<tagGuildActivity_Client> activities_;
};
