#pragma once

#include "Classes/funcmodules/MarketModule/Market.records.h"

// Sends the market's requests, and receives the answers.
struct MarketHandler {
    static void SendFetchMsg();
    static void SendRefreshMsg(bool isBought);
    static void SendOpenGridMsg(bool pay);
    static void SendBuyItemMsg(int index, const PelkoProtocol::MarketGrid& offer);
};
