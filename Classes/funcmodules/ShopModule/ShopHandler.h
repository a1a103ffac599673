#pragma once

#include <deque>

#include "Classes/funcmodules/ShopModule/Shop.records.h"

// Only one purchase is under way at a time: its answer says what the player has then, and the next purchase is
// judged by that.
class ShopHandler {
public:
    void RequestBuyItems(const PelkoProtocol::MarketBuyReqParam& purchase);
    // Goes on after a new login. The first purchase may have reached the server before the connection was lost, so
    // it isn't repeated; the next one is sent.
    void continueBuying();
    void ClearBuyMsgList() { purchases_.clear(); }
    int underWay() const { return purchases_.empty() ? 0 : purchases_.front().iThingID; }

private:
    void sendFirst();

    std::deque<PelkoProtocol::MarketBuyReqParam> purchases_;  // the first one is on its way
};
