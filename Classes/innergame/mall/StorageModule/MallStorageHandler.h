#pragma once

// Goods in store: asked for once, sold, and told by notices.
struct MallStorageHandler {
    static void SendFetchStorageRequest();
    static void SendStorageSaleRequest(int goodsId, int count);
};
