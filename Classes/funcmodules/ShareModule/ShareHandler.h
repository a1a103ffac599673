#pragma once

#include <cstdint>

// Asks the server to pass something on to a friend, and tells it what was shared.
struct ShareHandler {
    static void SendShareRequest(int feedType, uint64_t uid, int textIndex);
    static void SendReportRequest(int kind);  // 1 to all friends, 2 to one
};
