#pragma once

#include "Classes/funcmodules/CommunityModule/Community.records.h"
#include "net/MsgHander.h"

// What the player asks of the community, and its answers.
class CommunityHandler : public GamePlay::MsgHander {
public:
    CommunityHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchCommunity();
    void SendRecmmendCommunity(uint8_t gender);  // 0 female, 1 male, 2 both
    void SendJoinCommunity();
    void SendBiddingCommunity(uint32_t priceId);
    void SendVoteCommunity(uint64_t uid);
    void SendRankCommunity(uint8_t kind);  // COMMUNITY_RANK_TYPE
};
