/*
 * Loads one table and offers it in two ways: all rows in the file's order, or a single row by id,
 * null if missing.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// The diamonds that many friends bring.
class FriendRewardDiamondConfigData {
public:
    int Load() { return tables::load(rewards_); }
    std::span<const tagFriendRewardDiamond_Client> getFriendsRewardCfgAll() const {
        return rewards_.inFileOrder();
    }
    const tagFriendRewardDiamond_Client* getFriendRewardCfgByID(int id) const { return rewards_.find(id); }

private:
    tables::Table<tagFriendRewardDiamond_Client> rewards_;
};
