/*
 * Carries the market's requests out and its answers back to `MarketMgr`. Each command has a row in
 * a table that picks its part of the answer and passes it on. The requests fill the matching part
 * of the parameters, and all but the fetch go through `send`.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"

using namespace PelkoProtocol;

namespace {

using MarketHandler = Answers<Business_Market_Response>;

const MarketHandler answers{
    .rows = {{BUSINESS_MARKET_FETCH,
              [](auto& answer) { market()->OnFetchResponse(answer.stResponseParam.stMarketInfo); }},
             {BUSINESS_MARKET_OPEN,
              [](auto& answer) { market()->OnOpenGridResponse(answer.stResponseParam.stOpenResult); }},
             {BUSINESS_MARKET_REFRESH,
              [](auto& answer) { market()->OnFetchResponse(answer.stResponseParam.stRefreshMarketInfo); }},
             {BUSINESS_MARKET_BUY, [](const Business_Market_Response& answer, const Asked& asked) {
                  // The grid's index is taken from the request that this answer belongs to; from
                  // the answer itself only the result is used.
                  const auto& bought = asked.request<Business_Market_Request>().stRequestParam.stBuyGrid;
                  market()->OnBuyResponse(bought.iGridIndex, answer.stResponseParam.chBuyResult);
              }}}};

template <class Fill>
void send(BUSINESS_MARKET_CMD command, Fill&& fill) {
    askAndWait<Business_Market_Request>(command,
                                        [&](Business_Market_Request& request) { fill(request.stRequestParam); });
}

}  // namespace

// Uses `ask` and not `askAndWait`, since the manager also fetches by itself, after a login or when
// the offers run out.
void MarketMgr::SendFetchMsg() {
    ask<Business_Market_Request>(BUSINESS_MARKET_FETCH,
                                 [](Business_Market_Request& request) { request.stRequestParam.bFetch = 1; });
}
void MarketMgr::SendRefreshMsg(bool isBought) {
    send(BUSINESS_MARKET_REFRESH, [=](auto& param) { param.bRefresh = isBought; });
}
void MarketMgr::SendOpenGridMsg(bool pay) {
    send(BUSINESS_MARKET_OPEN, [=](auto& param) { param.bOpen = pay; });
}
// Sends the offer's type, item and count along with the index, but not its price.
void MarketMgr::SendBuyItemMsg(int index, const MarketGrid& offer) {
    send(BUSINESS_MARKET_BUY, [&](auto& param) {
        param.stBuyGrid = {
            .iGridIndex = index, .chType = offer.chType, .iItemId = offer.iItemId, .iCount = offer.iCount};
    });
}
