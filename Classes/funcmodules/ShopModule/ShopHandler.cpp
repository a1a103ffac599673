/*
 * Sends purchases one at a time and hands the server's answers on to the shop or to the player's
 * data. The tables pair each command with what is done on success; a `refused` function also
 * decides whether the player hears of a refusal. The front of `purchases_` is the purchase under
 * way, and it stays there until continueBuying() drops it or the list is cleared.
 */
#include "Classes/funcmodules/ShopModule/ShopHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/player/DataManager.h"
#include "protocol/town/Land.records.h"

using namespace PelkoProtocol;

namespace {

// --- The market.

const Answers<Market_Response> purchaseAnswers{
    .rows = {{MARKET_BUY, [](auto& answer) { shop()->bought(answer.stMarketRespParam.stMarketBuyRespParam); }}},
    .refused = [](const Market_Response&, const Asked& asked) {
        // The id comes from the request that was sent, not from the answer.
        const auto& purchase = asked.request<Market_Request>().stMarketReqParam.stMarketBuyReqParam;
        shop()->purchaseRefused(purchase.iThingID);
        return Refusal::tell;
    }};

const Answers<Market_Response> limitAnswers{
    .rows = {{MARKET_LIMITED_GOODS,
              [](auto& answer) {
                  shop()->processLimitBuyedRsp(answer.stMarketRespParam.stGetLimitBuyedNumRspParam);
              }},
             {MARKET_LIMITED_PURCHASES,
              [](auto& answer) {
                  shop()->processLimitPurchaseRsp(answer.stMarketRespParam.stGetLimitPurchaseNumRspParam);
              }}},
    .refused =
        [](const Market_Response& answer, const Asked&) {
            // Refused counts of limited purchases are passed over in silence; a refusal of the
            // other count is told.
            return answer.bCommand == MARKET_LIMITED_PURCHASES ? Refusal::keepQuiet : Refusal::tell;
        },
    .isWaitedFor = false};

// --- Backgrounds and outfits.

Refusal backgroundRefused(const BackgroundEffectOp_Response& answer, const Asked& asked) {
    const auto& wish = asked.request<BackgroundEffectOp_Request>().stBackgroundEffectOpReqInfo;
    // A refused choice has a preview on the map to take back, a refused list has none.
    if (answer.bCommand == BACKGROUND_SELECT)
        shop()->endPreview(static_cast<int>(wish.stBackgroundEffectSelReq.dwID));
    return Refusal::tell;
}

const Answers<BackgroundEffectOp_Response> backgroundAnswers{
    .rows = {{BACKGROUND_FETCH,
              [](auto& answer) {
                  // The span points into the answer and covers its first wNumber entries, so
                  // ownsBackgrounds() has to copy what it keeps.
                  const auto& list = answer.stBackgroundEffectOpRspInfo.stBackgroundEffectFetchRsp;
                  shop()->ownsBackgrounds({list.backgroundID, list.wNumber});
              }},
             {BACKGROUND_SELECT,
              [](const auto& answer, const Asked& asked) {
                  // In a friend's town the background stays the friend's. The player's own is loaded when he comes
                  // home.
                  if (asked.isHere())
                      shop()->usesBackground(answer.stBackgroundEffectOpRspInfo.stBackgroundEffectSelRsp);
              }}},
    .refused = backgroundRefused,
    .isWaitedFor = false};

const Answers<BackgroundEffect_Notify> backgroundNotices{
    .rows = {{0, [](auto& notice) { shop()->givenBackground(notice.iBackgroundID); }}}, .isWaitedFor = false};

const Answers<AvatarOperate_Response> outfitAnswers{
    .rows = {{AVATAR_OP_FETCH,
              [](auto& answer) { player()->SetListGotAvatarId(answer.stResponseParam.stAvatarFetchRsp); }},
             {AVATAR_OP_DRESS,
              [](auto& answer) { shop()->wears(answer.stResponseParam.stAvatarDressRsp.iAvatarID); }}},
    .isWaitedFor = false};

const Answers<LeadingRoleInfo_Notify> outfitNotices{
    .rows = {{0, [](auto& notice) { player()->addNewAvatarId(notice.iActivationAvatarID); }}},
    .isWaitedFor = false};

}  // namespace

void ShopHandler::RequestBuyItems(const MarketBuyReqParam& purchase) {
    purchases_.push_back(purchase);
    // Sent at once only if the queue was empty: the first purchase makes the size 1 and leaves, a
    // second makes it 2 and waits.
    if (purchases_.size() == 1) sendFirst();
}

void ShopHandler::continueBuying() {
    // Drops the front whatever became of it: from A, B it removes A and sends B. An empty queue is
    // left alone.
    if (!purchases_.empty()) purchases_.pop_front();
    if (!purchases_.empty()) sendFirst();
}

void ShopHandler::sendFirst() {
    // Needs a purchase in the queue, which both callers check. The purchase is copied and not
    // taken out, since underWay() must still name it if the connection breaks.
    askAndWait<Market_Request>(MARKET_BUY, [this](Market_Request& request) {
        request.stMarketReqParam.stMarketBuyReqParam = purchases_.front();
    });
}
