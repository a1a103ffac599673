#pragma once

#include "net/MsgHander.h"

// Goods in store: asked for once, sold, and told by notices.
class MallStorageHandler : public GamePlay::MsgHander {
public:
    MallStorageHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchStorageRequest();
    void SendStorageSaleRequest(int goodsId, int count);
};
