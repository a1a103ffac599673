#pragma once

#include "net/MsgHander.h"

// Bottles are asked for here, and here they arrive.
class BottleHandler : public GamePlay::MsgHander {
public:
    BottleHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendRequestBottle(int type);  // 0 one player, 1 many, for gold
};
