#pragma once

#include "Classes/funcmodules/MarketModule/Market.records.h"

// The market's requests out, its answers in.
struct MarketHandler {
    static void SendFetchMsg();
    static void SendRefreshMsg(bool isBought);
    static void SendOpenGridMsg(bool pay);
    static void SendBuyItemMsg(int index, const PelkoProtocol::MarketGrid& offer);
};
