#pragma once

#include <vector>

#include "Classes/funcmodules/StorageModule/Storage.records.h"

// Sends the warehouse's requests, and receives the answers.
struct StorageHandler {
    static void SendStorageRequest(PelkoProtocol::STORAGE_CMD command);
    static void SendGoodsSaleRequest(const std::vector<PelkoProtocol::Item>& items);
    static void sendOpenGiftReq(int count, int giftId);
};
