#pragma once

#include <cstdint>
#include <vector>

#include "Classes/funcmodules/PushModule/Push.records.h"
#include "net/MsgHander.h"

// The requests about pushes out, their answers in.
class PushHandler : public GamePlay::MsgHander {
public:
    PushHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendPushMsgReq(int pushId, const std::vector<uint64_t>& uids);  // the first 20 of them
    void SendPushSetReq(int pushId, PelkoProtocol::PUSHRIGHT_VALUE right);
    void SendFetchPushReq();
};
