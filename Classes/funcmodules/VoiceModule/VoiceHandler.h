#pragma once

#include "net/MsgHander.h"

// Asks the server for the file store's key, and for a name for each voice that goes there.
class VoiceHandler : public GamePlay::MsgHander {
public:
    VoiceHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void sendMediaAuthKeyReq();
    void sendMediaFileKeyReq(int sequence);
};
