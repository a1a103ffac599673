#pragma once

#include "net/MsgHander.h"

// Asks for more floor.
class MallMapHandler : public GamePlay::MsgHander {
public:
    MallMapHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
    void sendMallExpandReq(int mallId);
};
