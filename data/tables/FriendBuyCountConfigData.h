/*
 * Loads one table and finds the row for a given count; a count without a row gives null.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// What more places for friends cost.
class FriendBuyCountConfigData {
public:
    int Load() { return tables::load(steps_); }
    const tagFriendBuyCount_Client* getFriendBuycountCfgByCount(int count) const { return steps_.find(count); }

private:
    tables::Table<tagFriendBuyCount_Client> steps_;
};
