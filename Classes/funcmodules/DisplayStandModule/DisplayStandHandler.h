#pragma once

#include "net/MsgHander.h"

// What the server answers about display stands.
class DisplayStandHandler : public GamePlay::MsgHander {
public:
    DisplayStandHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
