#pragma once

// Sends the requests about saved layouts, and receives the answers.
struct TownCopyHandler {
    static void SendFetchCopyList();
    static void SendCopySaveRequest(uint8_t slot, uint16_t x, uint16_t y, uint8_t width, uint8_t length);
    static void SendPlaceRequest(uint16_t x, uint16_t y, uint8_t slot, uint32_t shopIndex);
};
