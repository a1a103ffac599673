#pragma once

#include "net/MsgHander.h"

// The lottery's requests out, its answers in.
class LotteryHandler : public GamePlay::MsgHander {
public:
    LotteryHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void FetchLotteryRequest();
    void SendLotteryRequest(int lotteryId, int times);
};
