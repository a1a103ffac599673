#pragma once

#include <vector>

#include "Classes/funcmodules/StorageModule/Storage.records.h"

// The warehouse's requests out, its answers in.
struct StorageHandler {
    static void SendStorageRequest(PelkoProtocol::STORAGE_CMD command);
    static void SendGoodsSaleRequest(const std::vector<PelkoProtocol::Item>& items);
    static void sendOpenGiftReq(int count, int giftId);
};
