#pragma once

#include "net/MsgHander.h"

namespace PelkoProtocol {
struct MallKitBagData;
}

// The bag: asked for once, sold from, and told by notices.
class MallBagHandler : public GamePlay::MsgHander {
public:
    MallBagHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchMallBagReq();
    void SendMallBagSaleReq(const PelkoProtocol::MallKitBagData& entry);
};
