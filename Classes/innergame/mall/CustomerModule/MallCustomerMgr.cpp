/*
 * Sends the requests for more customers and acts on their answers. For diamonds, the fetched offer
 * becomes a question, and a yes sends the purchase. For love, the fetched letters open a window,
 * and later answers change that window only while it is open. The count of customers itself
 * doesn't pass through here on its way back.
 */
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/CustomerModule/UI/MallLoveExchangeDialog.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

MallCustomerMgr* MallCustomerMgr::GetInstance() {
    return singleton<MallCustomerMgr>();
}
MallCustomerMgr::MallCustomerMgr() = default;
MallCustomerMgr::~MallCustomerMgr() = default;

// Each EVENT_FETCH_MALL asks for the customers of the mall that is current when the event comes,
// not when Init runs.
bool MallCustomerMgr::Init() {
    const auto fetch = [this](engine::Object*) {
        sendFetchCustomerReq(static_cast<uint8_t>(malls()->getCurMallID()));
    };
    EventDispacher::getInstance()->addEvent(this, fetch, "EVENT_FETCH_MALL");
    return IModuleMgr::Init();
}

void MallCustomerMgr::sendFetchCustomerReq(uint8_t mallId) {
    // Uses ask and not askAndWait, unlike the requests that the player starts himself.
    ask<Mall_Request>(MALL_FETCH_CUSTOMERS, [=](auto& request) { request.stParam.bCustomerInfoReq = mallId; });
}

// --- For diamonds.

void MallCustomerMgr::sendFetchBuyCustomerInfoReq(uint8_t mallId) {
    askAndWait<Mall_Request>(MALL_FETCH_CUSTOMER_OFFER,
                             [=](auto& request) { request.stParam.bBuyCustomerInfoReq = mallId; });
}

void MallCustomerMgr::sendBuyCustomerReq(uint8_t mallId, int offerId) {
    askAndWait<Mall_Request>(MALL_BUY_CUSTOMERS, [=](auto& request) {
        request.stParam.stBuyCustomerReq = {.iID = offerId, .bMallID = mallId};
    });
}

// Turns the answer into a question with price and number: an offer of 50 diamonds for 200
// customers puts 50 and 200 into the text. When dwLeastBuyCustomerNum is 0, the player is only
// told that there is no more today.
void MallCustomerMgr::offerCustomers(const BuyCustomerInfoRsp& offer) {
    constexpr int textBuy = 393;
    if (!offer.dwLeastBuyCustomerNum) return tell(noMoreToday);
    const BuyCustomerItem& item = offer.stBuyCustomerItem;
    const auto mallId = static_cast<uint8_t>(malls()->getCurMallID());
    // The mall and the offer's id are copied into the callback, since the player may answer after
    // this function has returned and offer is only a reference.
    askThen(gameText(textBuy, {item.iDiamond, item.iCustomerCount}),
            [this, mallId, id = item.iID] { sendBuyCustomerReq(mallId, id); });
}

// --- For love.

void MallCustomerMgr::sendFetchLoveExchangeInfoReq() {
    askAndWait<Mall_Request>(MALL_FETCH_LOVE_OFFERS);
}

void MallCustomerMgr::sendRefreshLoveExchangeReq(MALL_LOVE_REFRESH kind) {
    askAndWait<Mall_Request>(MALL_REFRESH_LOVE_OFFERS, [=](auto& request) {
        request.stParam.stRefreshLoveImpelReq.bRefreshType = static_cast<uint8_t>(kind);
    });
}

// The letter is named by its place in the list, counted from 0, and not by its iLoveImpelID.
void MallCustomerMgr::sendLoveExchangeCustomerReq(uint8_t mallId, int index) {
    askAndWait<Mall_Request>(MALL_BUY_CUSTOMER_FOR_LOVE, [=](auto& request) {
        request.stParam.stLoveBuyCustomerReq = {.bMallID = mallId, .iLoveImpelIndex = index};
    });
}

void MallCustomerMgr::showLoveExchange(const FetchLoveImpelInfoRsp& letters) {
    // Without letters there is nothing to choose from, so the window stays away.
    if (!letters.bNumber) return;
    // The window is shown before it is filled, because fill writes into the list that the window's
    // _initUI creates.
    madeOnce(letters_)->show(true);
    letters_->fill(letters);
}

void MallCustomerMgr::refreshLoveExchange(const RefreshLoveImpelRsp& letters) {
    if (auto* window = whileOpen(letters_)) window->refill(letters);
}

void MallCustomerMgr::exchanged(const LoveBuyCustomerRsp& answer) {
    if (auto* window = whileOpen(letters_))
        window->exchanged(answer.iLoveImpelIndex, answer.iLoveBuyConsumerRemTimes);
}

int MallCustomerMgr::getLeftExchangeTime() const {
    const auto* const window = whileOpen(letters_);
    return window ? window->getLeftExchangeTime() : 0;
}
