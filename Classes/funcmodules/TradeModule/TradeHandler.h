#pragma once

#include <cstdint>

#include "net/MsgHander.h"

// The stall's requests out, its answers in. A position is a place in the stall's list.
class TradeHandler : public GamePlay::MsgHander {
public:
    TradeHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void RequestFetchStall(uint64_t uid);
    void RequestOnSelf(int itemId, int slotIndex, int number, int price, int advertisingState);
    void RequestOffShelf(int position);
    void RequestAdvertise(int position);
    void RequestFetchExchange();
    void RequestExchangeBuy(int position);
    void RequestExpandStall();
};
