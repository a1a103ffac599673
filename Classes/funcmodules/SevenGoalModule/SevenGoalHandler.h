#pragma once

#include "net/MsgHander.h"

class SevenGoalHandler : public GamePlay::MsgHander {
public:
    SevenGoalHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void sendFetchSevenGoalInfoReq();
    void sendFetchGoalRewardReq(int day);
    void sendFetchSubGoalRewardReq(int subGoalId);
};
