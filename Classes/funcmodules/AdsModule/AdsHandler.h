#pragma once

#include "net/MsgHander.h"

class AdsHandler : public GamePlay::MsgHander {
public:
    AdsHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendTimeSyncReq();
    void SendFetchAsdInfo();
    void SendFetchFullScreenPirnReq();
};
