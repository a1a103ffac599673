#pragma once

#include "net/MsgHander.h"

// Buys goods for the store.
class MallShopHandler : public GamePlay::MsgHander {
public:
    MallShopHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendMallShopBuyRequest(int commodityId, int payType, int count);
};
