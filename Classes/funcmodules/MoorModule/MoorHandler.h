#pragma once

#include "Classes/funcmodules/MoorModule/MoorData.h"
#include "net/MsgHander.h"

// A ship that is to lie at a friend's berth.
struct Mooring {
    uint32_t ship = 0;
    uint64_t owner = 0;  // of the berth
    uint16_t berth = 0;
    std::vector<int> crew;
};

class MoorHandler : public GamePlay::MsgHander {
public:
    MoorHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendMoorReq(const Mooring& mooring);
    void SendBackHomeReq(uint32_t ship);
    void SendExpelReq(uint16_t berth);
    void SendFetchProfitReq(uint16_t berth, const std::vector<MoorRewardData>& choice);
    void SendExpandReq(uint8_t berth);
    void SendFetchMoorPosReq(uint64_t uid);
    void SendAddMoorTimesReq();
};
