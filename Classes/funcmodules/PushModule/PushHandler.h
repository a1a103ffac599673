#pragma once

#include <cstdint>
#include <vector>

#include "Classes/funcmodules/PushModule/Push.records.h"

// Sends the requests about pushes, and receives the answers.
struct PushHandler {
    static void SendPushMsgReq(int pushId, const std::vector<uint64_t>& uids);  // the first 20 of them
    static void SendPushSetReq(int pushId, PelkoProtocol::PUSHRIGHT_VALUE right);
    static void SendFetchPushReq();
};
