#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// The server's activities.
class ActivitiesConfigData {
public:
    int Load();
    auto getActMap() const { return activities_.byKey(); }
    const tagActivities_Client* getActCfgById(int id) const { return activities_.find(id); }
    // Only those of the server that the player is on.
    std::vector<tagActivities_Client> getActCfgByType(int type) const;

private:
    tables::Table<tagActivities_Client> activities_;
};
