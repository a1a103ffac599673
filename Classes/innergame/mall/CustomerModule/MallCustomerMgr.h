#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/innergame/mall/MallService.records.h"

class MallLoveExchangeDialog;

// More customers, for diamonds or love.
class MallCustomerMgr : public IModuleMgr {
public:
    static MallCustomerMgr* GetInstance();
    MallCustomerMgr();
    ~MallCustomerMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallCustomerModule; }

    void sendFetchCustomerReq(uint8_t mallId);         // how many there are now
    void sendFetchBuyCustomerInfoReq(uint8_t mallId);  // its answer makes the offer
    void sendBuyCustomerReq(uint8_t mallId, int offerId);

    // --- Love letters.

    void sendFetchLoveExchangeInfoReq();                                     // its answer opens the window
    void sendRefreshLoveExchangeReq(PelkoProtocol::MALL_LOVE_REFRESH kind);  // asks for other letters
    void sendLoveExchangeCustomerReq(uint8_t mallId, int index);             // writes the letter at this place
    int getLeftExchangeTime() const;                                         // 0 while the window is closed

    // --- Answers.
    void offerCustomers(const PelkoProtocol::BuyCustomerInfoRsp& offer);
    void showLoveExchange(const PelkoProtocol::FetchLoveImpelInfoRsp& letters);
    void refreshLoveExchange(const PelkoProtocol::RefreshLoveImpelRsp& letters);
    void exchanged(const PelkoProtocol::LoveBuyCustomerRsp& answer);

private:
    engine::Ref<MallLoveExchangeDialog> letters_;
};

inline MallCustomerMgr* mallCustomers() {
    return MallCustomerMgr::GetInstance();
}
