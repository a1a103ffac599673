#pragma once

#include "net/MsgHander.h"

class ExchangeHandler : public GamePlay::MsgHander {
public:
    ExchangeHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendExchangeReq(int id, int count, int type);
    void SendFetchExchangeTimes(int type);
    void SendGetOnlyCheck(int itemId);  // whether the player has one
};
