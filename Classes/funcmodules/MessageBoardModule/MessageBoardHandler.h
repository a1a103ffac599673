#pragma once

#include <cstdint>

#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"
#include "net/MsgHander.h"

// The message board's requests out, its answers in.
class MessageBoardHandler : public GamePlay::MsgHander {
public:
    MessageBoardHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchMsbRequest(uint64_t ownerUid, int offset);
    void SendAddMsbRequest(uint64_t boardUid, int kind, const char* text, bool isMedia);
    void SendDelMsbRequest(uint64_t ownerUid, int index);
    void SendDelAllMsbRequest();
    void SendVoiceNewFlag(int index);
};
