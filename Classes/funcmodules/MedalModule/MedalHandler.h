#pragma once

#include "net/MsgHander.h"

class MedalHandler : public GamePlay::MsgHander {
public:
    MedalHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void sendFetchMedalRequest(uint64_t uid);
    void sendRewardRequest(uint32_t medalId);
};
