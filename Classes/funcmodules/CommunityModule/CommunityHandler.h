#pragma once

#include "Classes/funcmodules/CommunityModule/Community.records.h"

// Sends the requests about the community and receives their answers.
struct CommunityHandler {
    static void SendFetchCommunity();
    static void SendRecmmendCommunity(uint8_t gender);  // 0 female, 1 male, 2 both
    static void SendJoinCommunity();
    static void SendBiddingCommunity(uint32_t priceId);
    static void SendVoteCommunity(uint64_t uid);
    static void SendRankCommunity(uint8_t kind);  // COMMUNITY_RANK_TYPE
};
