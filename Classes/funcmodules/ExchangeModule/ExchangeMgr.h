#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeOffers.h"

class ExchangeConfirmDialog;
class ExchangeDialog;

// What the player can exchange for something else: at the port, the airport and the display stand. Those are the
// types 0, 1 and 2.
class ExchangeMgr : public IModuleMgr {
public:
    static ExchangeMgr* GetInstance();
    ExchangeMgr();
    ~ExchangeMgr() override;
    int GetModuleType() override { return ExchangeModule; }
    bool ResetModuleData() override;

    // --- Offers.

    bool areKnown(int type) const { return offers_.areKnown(type); }
    std::vector<ExchangeData> GetExchangeList(int kind, bool affordableOnly, int type) const;
    int GetExchangedTimes(int id, int type) const { return offers_.timesOf(id, type); }
    int getCanExchangeNum(int id, int type) const;  // how often the player can pay for it
    bool CanExchangeByID(int id, int type) const { return getCanExchangeNum(id, type) > 0; }

    bool IsSee(int id, int type) { return seen_.has(id, type); }
    bool See(int id, int type) { return seen_.add(id, type); }
    void ResetSee() { seen_.forget(); }  // another account has seen other offers
    bool CheckHasNewByAll();             // offers that the player has not seen
    bool CheckHasNewByType(int type, int kind);

    // --- Requests, and what the server says to them.

    void SendFetchExchangeTimes(int type);
    void SendExchangeReq(int id, int count, int type);
    // Opens the confirmation. If the item can be owned only once, the server is asked first whether the player has
    // it.
    void chooseOffer(int id, int type);

    void timesCame(const PelkoProtocol::SailExchangedTimesRsp& times);
    void exchanged(const PelkoProtocol::SailExchangeRsp& answer, int count);  // `count`: how often at once
    void onlyCheckCame(int onlyItemId, bool isOwned);
    void onlyCheckFailed(int onlyItemId) { checked_.erase(onlyItemId); }
    void forgetChoices() { checked_.clear(); }  // when the window in which they were made has closed

    // --- Windows.

    void ShowExchangeDialog(bool show, int type);
    void ShowExchangeConfirmDialog(int id, int type);
    void SetExchangeDialogSelected(int kind);
    // For the guide.
    ExchangeDialog* getExchangeDialogForGuide();                // null before its first use
    ExchangeConfirmDialog* getExchangeConfirmDialogForGuide();  // null while it is hidden

private:
    struct Offer {
        int id = 0, type = 0;
    };
    void showAnew(int type);

    ExchangeOffers offers_;
    SeenOffers seen_;
    // Offers that wait until the server has said whether the player owns their item.
    std::map<int, Offer> checked_;
    engine::Ref<ExchangeDialog> dialog_;
    engine::Ref<ExchangeConfirmDialog> confirmDialog_;
};

inline ExchangeMgr* exchange() {
    return ExchangeMgr::GetInstance();
}
