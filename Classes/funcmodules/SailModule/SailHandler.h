#pragma once

#include "net/MsgHander.h"

// The answers about ports, the dock and voyages. Their requests are SailMgr's.
class SailHandler : public GamePlay::MsgHander {
public:
    SailHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
