#include "Classes/innergame/mall/ShopModule/MallShopHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/MallMessages.records.h"

using namespace PelkoProtocol;

namespace {

// What was bought comes with a notice about the store.
const Answers<Mall_Response> answers{{{MALL_BUY_GOODS}}};

}  // namespace

void MallShopHandler::SendMallShopBuyRequest(int commodityId, int payType, int count) {
    askAndWait<Mall_Request>(MALL_BUY_GOODS, [=](Mall_Request& request) {
        request.stParam.stMallMarketBuyReq = {
            .iCommodityID = commodityId, .iPayType = payType, .wCommodityNum = static_cast<uint16_t>(count)};
    });
}
