#pragma once

#include "net/MsgHander.h"

// The requests about saved layouts out, their answers in.
class TownCopyHandler : public GamePlay::MsgHander {
public:
    TownCopyHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchCopyList();
    void SendCopySaveRequest(uint8_t slot, uint16_t x, uint16_t y, uint8_t width, uint8_t length);
    void SendPlaceRequest(uint16_t x, uint16_t y, uint8_t slot, uint32_t shopIndex);
};
