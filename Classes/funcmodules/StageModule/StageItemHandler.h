#pragma once

#include "net/MsgHander.h"

// The stage's requests out, its answers in.
class StageItemHandler : public GamePlay::MsgHander {
public:
    StageItemHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchDanceRequest();
    void SendDanceRequest(uint64_t owner, int password);
    void SendKickDancerRequest(uint64_t dancer);
    void SendGetDancingRewardRequest();
    void SendSetDancingPasswordRequest(int password);
    void SendLeaveDancingRequest();
    void SendBuyDancingTimeRequest(int password, uint8_t beginDance);
};
