#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/TradeModule/TradeData.h"

class FriendTradeDialog;
class TradeBuyDialog;
class TradeDialog;
class TradeItemSaleDialog;
class TradeOffShellDialog;
struct StorageData;

// The player's stall, and those of friends. A position is a place in a stall's list.
class TradeMgr : public IModuleMgr {
public:
    static TradeMgr* GetInstance();
    TradeMgr();
    ~TradeMgr() override;
    bool Init() override;
    int GetModuleType() override { return TradeModule; }
    bool ResetModuleData() override;

    static bool isStallOpen();  // whether the player may have a stall yet
    TradeData* getTradeData() { return &data_; }
    // The player chooses what to offer, or goes from one friend's stall to the next.
    bool getTradeStatus() const { return isTrading_; }
    void setTradeStatus(bool isTrading) { isTrading_ = isTrading; }

    // --- Requests.
    void sendTradeReq(engine::Object* = nullptr);  // the player's own stall
    void RequestFetchStall(uint64_t uid);
    void RequestOnShelf(int itemId, int slotIndex, int number, int price, int advertisingState);
    void RequestOffShelf(int position);
    void RequestAdvertise(int position);
    void RequestFetchExchange();
    void RequestExchangeBuy(int position);  // in the town that is shown
    void RequestExpandStall();

    // --- Answers.
    void onFetchStall(const PelkoProtocol::Stall& stall);
    // `isHere`: the player is still in the town in which he asked for it.
    void onOnShelf(const PelkoProtocol::StallSlot& entry, bool isHere);
    void onOffShelf(uint16_t position);
    void onExchangeBuy(uint16_t position);
    void onExpandStall(int slots);
    void onFriendStall(const PelkoProtocol::Stall& stall);  // other goods while the player is there

    // --- Windows.
    void SetTocuhEnable(bool enable);  // of the player's own stall's list
    void ShowTradeDialog(bool show);
    void ShowFriendTradeDialog();  // the visited friend's stall
    void ShowTradeItemSaleDialog(const StorageData& entry, bool asPage);
    void ShowTradeOffShellDialog(const PelkoProtocol::StallSlot& entry, int position);
    void ShowTradeBuyDialog(const PelkoProtocol::StallSlot& entry, int position);

private:
    void refreshOwn();

    TradeData data_;
    bool isTrading_ = false;

    engine::Ref<TradeDialog> dialog_;
    engine::Ref<TradeItemSaleDialog> saleDialog_;
    engine::Ref<TradeOffShellDialog> offShellDialog_;
    engine::Ref<FriendTradeDialog> friendDialog_;
    engine::Ref<TradeBuyDialog> buyDialog_;
};

inline TradeMgr* trade() {
    return TradeMgr::GetInstance();
}
