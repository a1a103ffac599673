#pragma once

// Asks the server for the file store's key, and for a name for each voice that goes there.
struct VoiceHandler {
    static void sendMediaAuthKeyReq();
    static void sendMediaFileKeyReq(int sequence);
};
