/*
 * Sends the request to buy a commodity through askAndWait and registers the message number that
 * its answer carries.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

using namespace PelkoProtocol;

namespace {

using MallShopHandler = Answers<Mall_Response>;

// What was bought comes with a notice about the store.
const MallShopHandler answers{{{MALL_BUY_GOODS}}};

}  // namespace

void MallShopMgr::SendMallShopRequest(int commodityId, int payType, int count) {
    // Captures by value, so the three numbers stay valid whenever the request gets filled in.
    askAndWait<Mall_Request>(MALL_BUY_GOODS, [=](Mall_Request& request) {
        request.stParam.stMallMarketBuyReq = {
            .iCommodityID = commodityId, .iPayType = payType, .wCommodityNum = static_cast<uint16_t>(count)};
    });
}
