#pragma once

#include "net/MsgHander.h"

// The guild's share of the sailing messages.
class GuildSailHandler : public GamePlay::MsgHander {
public:
    GuildSailHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
