#pragma once

#include "Classes/funcmodules/MoorModule/MoorData.h"

// A ship that is to lie at a friend's berth.
struct Mooring {
    uint32_t ship = 0;
    uint64_t owner = 0;  // of the berth
    uint16_t berth = 0;
    std::vector<int> crew;
};

struct MoorHandler {
    static void SendMoorReq(const Mooring& mooring);
    static void SendBackHomeReq(uint32_t ship);
    static void SendExpelReq(uint16_t berth);
    static void SendFetchProfitReq(uint16_t berth, const std::vector<MoorRewardData>& choice);
    static void SendExpandReq(uint8_t berth);
    static void SendFetchMoorPosReq(uint64_t uid);
    static void SendAddMoorTimesReq();
};
