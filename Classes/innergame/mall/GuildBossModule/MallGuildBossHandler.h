#pragma once

#include "net/MsgHander.h"

// Answers about the guild's important guests.
class MallGuildBossHandler : public GamePlay::MsgHander {
public:
    MallGuildBossHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;
};
