#pragma once

#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "net/MsgHander.h"

// The market's requests out, its answers in.
class MarketHandler : public GamePlay::MsgHander {
public:
    MarketHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchMsg();
    void SendRefreshMsg(bool isBought);
    void SendOpenGridMsg(bool pay);
    void SendBuyItemMsg(int index, const PelkoProtocol::MarketGrid& offer);
};
