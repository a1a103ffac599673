#pragma once

// Buys goods for the store.
struct MallShopHandler {
    static void SendMallShopBuyRequest(int commodityId, int payType, int count);
};
