#pragma once

#include <cstdint>
#include <vector>

#include "Classes/funcmodules/PushModule/Push.records.h"

// The requests about pushes out, their answers in.
struct PushHandler {
    static void SendPushMsgReq(int pushId, const std::vector<uint64_t>& uids);  // the first 20 of them
    static void SendPushSetReq(int pushId, PelkoProtocol::PUSHRIGHT_VALUE right);
    static void SendFetchPushReq();
};
