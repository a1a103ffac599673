#pragma once

#include "net/MsgHander.h"

// Everything about malls as a whole. What happens in them goes to the handlers of its modules.
class MallDataHandler : public GamePlay::MsgHander {
public:
    MallDataHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
