#pragma once

#include <vector>

#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "net/MsgHander.h"

// The warehouse's requests out, its answers in.
class StorageHandler : public GamePlay::MsgHander {
public:
    StorageHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendStorageRequest(PelkoProtocol::STORAGE_CMD command);
    void SendGoodsSaleRequest(const std::vector<PelkoProtocol::Item>& items);
    void sendOpenGiftReq(int count, int giftId);
};
