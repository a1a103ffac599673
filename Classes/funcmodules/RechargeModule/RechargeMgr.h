#pragma once

#include <span>
#include <string>

#include "Classes/framework/IModuleMgr.h"

class RechargeDialog;

namespace PelkoProtocol {
struct CloudQualifiRsp;
struct RechargeCfgInfo;
}  // namespace PelkoProtocol

// Diamonds for money. "showRechargeDialog" opens the shop, "recharge" pays. The diamonds are the server's
// business: whatever becomes of a payment, the game asks for the balance afterwards and shows that.
class RechargeMgr : public IModuleMgr {
public:
    static RechargeMgr* GetInstance();
    RechargeMgr();
    ~RechargeMgr() override;
    bool Init() override;
    int GetModuleType() override { return RechargeModule; }

    void sendFetchRechargeInfo();  // its answer opens the shop
    void SendFetchVarnQuality();   // where there is a discount for the player, the payment service shows it

    void processFetchRechargeInfoResponse(bool cloudPay, std::span<const PelkoProtocol::RechargeCfgInfo> offers);
    void paymentAnswered();  // the player may tap another offer
    void onFetchVarnQuality(const PelkoProtocol::CloudQualifiRsp& answer);

private:
    void _onShowRechargeDialog(engine::Object*);
    void _onRecharge(engine::Object* payload);
    void _onUpdateMonthCardLeftDays(engine::Object*);

    engine::Ref<RechargeDialog> dialog_;
};
