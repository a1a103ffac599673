/*
 * Keeps no state between calls: each request gets the owner, index, offset or text it needs from
 * its caller as arguments.
 */
#pragma once

#include <cstdint>

#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"

// Sends the message board's requests, and receives the answers.
struct MessageBoardHandler {
    static void SendFetchMsbRequest(uint64_t ownerUid, int offset);
    static void SendAddMsbRequest(uint64_t boardUid, int kind, const char* text, bool isMedia);
    static void SendDelMsbRequest(uint64_t ownerUid, int index);
    static void SendDelAllMsbRequest();
    static void SendVoiceNewFlag(int index);
};
