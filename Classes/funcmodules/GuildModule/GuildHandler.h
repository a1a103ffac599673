#pragma once

#include "net/MsgHander.h"

// The guild's messages. The chat's lines travel in them, too.
class GuildHandler : public GamePlay::MsgHander {
public:
    GuildHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
