#pragma once

#include "net/MsgHander.h"

// What the server answers about the hangar and the aprons.
class PlaneHandler : public GamePlay::MsgHander {
public:
    PlaneHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
