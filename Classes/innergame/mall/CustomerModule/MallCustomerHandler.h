#pragma once

#include "net/MsgHander.h"

// How many customers there are, and how more of them come.
class MallCustomerHandler : public GamePlay::MsgHander {
public:
    MallCustomerHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
