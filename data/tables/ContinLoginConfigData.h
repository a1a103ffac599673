#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// What each day of a run of logins brings.
class ContinLoginConfigData {
public:
    int Load();
    std::span<const tagContinLoginReward_Client> getContinLoginConfig() const { return rewards_.inFileOrder(); }
    const tagContinLoginReward_Client* getContinLoginCfgById(int day) const { return rewards_.find(day); }

private:
    tables::Table<tagContinLoginReward_Client> rewards_;
};
