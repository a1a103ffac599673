#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MarketModule/Market.records.h"
#include "engine/core/Object.h"

class MarketDialog;

// The business market: a row of places, which are called grids, each with an offer for gold or for diamonds.
class MarketMgr : public engine::Object {
public:
    static MarketMgr* getInstance();
    MarketMgr();
    ~MarketMgr() override;
    void Init();

    const PelkoProtocol::BusinessMarket& getMarket() const { return market_; }
    const PelkoProtocol::MarketGrid* getGrid(int index) const;  // null when it isn't open yet

    void SendFetchMsg();
    void SendRefreshMsg(bool isBought);
    void SendOpenGridMsg(bool pay);  // with diamonds if `pay`, otherwise with a friend's help
    void SendBuyItemMsg(int index, const PelkoProtocol::MarketGrid& offer);

    void OnFetchResponse(const PelkoProtocol::BusinessMarket& market);
    void OnOpenGridResponse(const PelkoProtocol::BuyMarketGrid& grid);
    void OnBuyResponse(int index, int result);

    void toggleDialog(bool show);
    void updateDialog();

private:
    void loggedIn(engine::Object*);
    void loggedInAgain(engine::Object*);
    void tick();
    int64_t secondsLeft() const;

    engine::Ref<MarketDialog> dialog_;
    PelkoProtocol::BusinessMarket market_{};
    int64_t changesAt_ = 0;  // by the steady clock, in milliseconds
    Timer timer_;
    bool changedByItself_ = false;
};

inline MarketMgr* market() {
    return MarketMgr::getInstance();
}
