#pragma once

#include <cstdint>

#include "net/MsgHander.h"

// Asks the server to pass something on to a friend, and tells it what was shared.
class ShareHandler : public GamePlay::MsgHander {
public:
    ShareHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendShareRequest(int feedType, uint64_t uid, int textIndex);
    void SendReportRequest(int kind);  // 1 to all friends, 2 to one
};
