#pragma once

#include <cstdint>

#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"

// The message board's requests out, its answers in.
struct MessageBoardHandler {
    static void SendFetchMsbRequest(uint64_t ownerUid, int offset);
    static void SendAddMsbRequest(uint64_t boardUid, int kind, const char* text, bool isMedia);
    static void SendDelMsbRequest(uint64_t ownerUid, int index);
    static void SendDelAllMsbRequest();
    static void SendVoiceNewFlag(int index);
};
