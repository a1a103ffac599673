/*
 * Opens the recharge shop and keeps it current. The event that asks for the shop only sends a
 * request; the window opens when the offers arrive, gets the offers and the days left on the month
 * card, and is followed by the question whether the player qualifies for a discount. Two more
 * events start a payment and refresh the month card. None of the three is heard before Init() has
 * run.
 */
#include "Classes/funcmodules/RechargeModule/RechargeMgr.h"

#include <cstdlib>

#include "Classes/framework/Answers.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"
#include "Classes/funcmodules/RechargeModule/UI/RechargeDialog.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "platform/JavaBridge.h"

using namespace PelkoProtocol;

namespace {

const Answers<FetchCfg_Response> offers{
    .rows = {{FETCH_CFG_RECHARGE,
              [](const FetchCfg_Response& answer, const Asked& asked) {
                  const auto& shop = answer.stResponseParam.stFetchRechargeCfg_Response;
                  // The window would open on any answer that got through, so the answer has to
                  // pass this check first.
                  if (asked.isHere())
                      RechargeMgr::GetInstance()->processFetchRechargeInfoResponse(
                          shop.bIsUseCloudPayData, {shop.astRechargeCfgInfo, shop.bNumber});
              }}},
    .refused =
        [](const FetchCfg_Response&, const Asked&) {
            // Releases an open window from its waiting state before the refusal is told to the
            // player.
            RechargeMgr::GetInstance()->paymentAnswered();
            return Refusal::tell;
        },
    .isWaitedFor = false};

const Answers<Cloud_Response> qualifications{
    .rows = {{CLOUD_QUALIFICATION,
              [](auto& answer) {
                  RechargeMgr::GetInstance()->onFetchVarnQuality(answer.stResponseParam.stCloudQualifiRsp);
              }}},
    .isWaitedFor = false};

}  // namespace

RechargeMgr* RechargeMgr::GetInstance() {
    return singleton<RechargeMgr>();
}

RechargeMgr::RechargeMgr() = default;
RechargeMgr::~RechargeMgr() = default;

bool RechargeMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &RechargeMgr::_onShowRechargeDialog, "showRechargeDialog");
    events->addEvent(this, &RechargeMgr::_onRecharge, "recharge");
    events->addEvent(this, &RechargeMgr::_onUpdateMonthCardLeftDays, "UPDATEMONTHCARDLEFTDAYS");
    return IModuleMgr::Init();
}

void RechargeMgr::sendFetchRechargeInfo() {
    askOnce<FetchCfg_Request>(FETCH_CFG_RECHARGE);
}

void RechargeMgr::SendFetchVarnQuality() {
    constexpr int discounts = 173;
    // A parameter of 0 turns the question about discounts off.
    if (gameParameter(discounts)) askOnce<Cloud_Request>(CLOUD_QUALIFICATION);
}

// The offers are a view into the server's answer and not a copy, so they must not be used once
// that answer is gone.
void RechargeMgr::processFetchRechargeInfoResponse(bool cloudPay, std::span<const RechargeCfgInfo> offers) {
    // Comes first because dialog_ may still be empty; the lines below rely on the window being
    // there.
    madeOnce(dialog_)->show(true);
    dialog_->setOffers(cloudPay, offers);
    dialog_->RefreshMonthCard(static_cast<int>(DataManager::getInstance()->GetMonthCartLeftDays()));
    SendFetchVarnQuality();
    if (DataManager::getInstance()->isGuestMode()) popups()->showMessageNoticeDialog();
}

void RechargeMgr::paymentAnswered() {
    // With the window closed there is nothing waiting, and the call has no effect.
    if (auto* dialog = whileOpen(dialog_)) dialog->endWaiting();
}

void RechargeMgr::onFetchVarnQuality(const CloudQualifiRsp& answer) {
    // Any other value than 1 ends the matter without a word to the player.
    if (answer.iQualified == 1) Ovo_LaunchVarnSaveCurrencyView(answer.szDiscountType, answer.szDiscountURL);
}

void RechargeMgr::_onShowRechargeDialog(engine::Object*) {
    constexpr int shopIsOpen = 56;
    // Unless parameter 56 is 1 the event is ignored, and no window appears.
    if (gameParameter(shopIsOpen) == 1) sendFetchRechargeInfo();
}

void RechargeMgr::_onRecharge(engine::Object* payload) {
    // The cast gives null for a payload of another type, and the event is then ignored. The amount
    // comes as text: "30" becomes 30, and a text that does not start with a number becomes 0.
    if (const auto* wish = dynamic_cast<EventTypes::EventRechargeData*>(payload))
        PayForMoney(std::atoi(wish->amount.c_str()));
}

void RechargeMgr::_onUpdateMonthCardLeftDays(engine::Object*) {
    // The days are read from DataManager, not from the event. A closed window can be passed over,
    // since it gets the current number when it opens.
    if (auto* dialog = whileOpen(dialog_))
        dialog->RefreshMonthCard(static_cast<int>(DataManager::getInstance()->GetMonthCartLeftDays()));
}
