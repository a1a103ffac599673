#pragma once

// Requests about the goods in store: they are fetched once, and sold. Notices tell every change.
struct MallStorageHandler {
    static void SendFetchStorageRequest();
    static void SendStorageSaleRequest(int goodsId, int count);
};
