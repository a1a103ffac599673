#pragma once

#include "net/MsgHander.h"

// What the server answers about the tours.
class TourHandler : public GamePlay::MsgHander {
public:
    TourHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
