#pragma once

#include "net/MsgHander.h"

// Asks for the offers of the diamond shop, and whether there is a discount.
class RechargeHandler : public GamePlay::MsgHander {
public:
    RechargeHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchRechargeInfoRequest();
    void SendFetchVarnQuelify();
};
