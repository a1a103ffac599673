#pragma once

#include "data/Table.h"
#include "data/tables/Activities.records.h"

// What signing in brings on each day of the month.
class DailySignConfigData {
public:
    int Load();
    std::span<const tagSignInReward_Client> getDailySignConfig() const { return rewards_.inFileOrder(); }
    const tagSignInReward_Client* getDailySignConfigByID(int day) const { return rewards_.find(day); }

private:
    tables::Table<tagSignInReward_Client> rewards_;
};
