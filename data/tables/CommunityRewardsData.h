/*
 * Loads the prizes and finds the one whose range of ranks holds a given rank.
 */
#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// The prizes of the mayors' contest.
class CommunityRewardsData {
public:
    int Load() { return tables::load(rewards_); }
    std::span<const tagCommunityAward_Client> GetCommunityRewardsCfg() const { return rewards_.inFileOrder(); }
    // Null when the rank brings nothing.
    const tagCommunityAward_Client* GetCommunityRewardsCfgByRank(int rank) const {
        for (const auto& reward : rewards_.byKey()) {
            // Both ends belong to the range. With rows for 1 to 1 and 2 to 5, rank 5 gets the
            // second and rank 6 null.
            if (reward.bRankFrom <= rank && rank <= reward.bRankTo) return &reward;
        }
        return nullptr;
    }

private:
    tables::Table<tagCommunityAward_Client> rewards_;
};
