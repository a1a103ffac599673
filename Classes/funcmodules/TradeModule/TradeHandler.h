#pragma once

#include <cstdint>

// Sends the stall's requests, and receives the answers. A position is a place in the stall's list.
struct TradeHandler {
    static void RequestFetchStall(uint64_t uid);
    static void RequestOnSelf(int itemId, int slotIndex, int number, int price, int advertisingState);
    static void RequestOffShelf(int position);
    static void RequestAdvertise(int position);
    static void RequestFetchExchange();
    static void RequestExchangeBuy(int position);
    static void RequestExpandStall();
};
