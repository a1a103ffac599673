/*
 * Routes the answers and notices about mall customers. Plain numbers go into the mall data and
 * then to the HUD, while offers and love letters go to the customer manager, which asks the player
 * or updates the letter window.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"

using namespace PelkoProtocol;

namespace {

// Stores the numbers before the HUD is told to update, so that it can't draw the old ones.
void showNumbers(const MallCustomerInfo& customers) {
    malls()->updateCurCustomerInfo(customers);
    mallHud()->updateCutomerUI();
}

using MallCustomerHandler = Answers<Mall_Response>;

const MallCustomerHandler answers{
    .rows = {{MALL_FETCH_CUSTOMERS, [](auto& answer) { showNumbers(answer.stParam.stCustomerInfoRsp); }},
             {MALL_NOTIFY_CUSTOMERS, [](auto& notice) { showNumbers(notice.stParam.stNotifyCustomerInfoRsp); }},
             {MALL_FETCH_CUSTOMER_OFFER,
              [](const Mall_Response& answer, const Asked& asked) {
                  // An offer opens something new, so isHere() must hold for the request. Refreshed
                  // and written letters need no such check, because the manager drops them when
                  // the window is closed.
                  if (asked.isHere()) mallCustomers()->offerCustomers(answer.stParam.stBuyCustomerInfoRsp);
              }},
             {MALL_BUY_CUSTOMERS},  // their number comes with a notice
             {MALL_FETCH_LOVE_OFFERS,
              [](const Mall_Response& answer, const Asked& asked) {
                  if (asked.isHere()) mallCustomers()->showLoveExchange(answer.stParam.stFetchLoveImpelInfoRsp);
              }},
             {MALL_REFRESH_LOVE_OFFERS,
              [](auto& answer) { mallCustomers()->refreshLoveExchange(answer.stParam.stRefreshLoveImpelRsp); }},
             {MALL_BUY_CUSTOMER_FOR_LOVE,
              [](auto& answer) { mallCustomers()->exchanged(answer.stParam.stLoveBuyCustomerRsp); }}}};

}  // namespace
