#pragma once

#include "net/MsgHander.h"
#include "protocol/Player.records.h"

// Applies what the server says about the player's attributes, prosperity and new things.
class DataHandler : public GamePlay::MsgHander {
public:
    DataHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendProsperityRequest(uint64_t uid);
    void SendRoleSnapInfoRequest(PelkoProtocol::ROLE_SNAP_INFO_CMD command, uint64_t uid);
};
