/*
 * Loads one table, finds a medal by its unsigned id, and can copy out the ids of all medals for
 * callers that need no other field.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// The medals.
class MedalConfigData {
public:
    int Load() { return tables::load(medals_); }
    const tagMedal_Client* getMedalCfgByID(uint32_t id) const { return medals_.find(id); }
    // Appends them in ascending order.
    void getAllMedalID(std::vector<uint32_t>& ids) const {
        for (const auto& medal : medals_.byKey()) ids.push_back(medal.dwID);
    }

private:
    tables::Table<tagMedal_Client> medals_;
};
