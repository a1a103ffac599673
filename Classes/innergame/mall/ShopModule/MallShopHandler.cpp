#include "Classes/innergame/mall/ShopModule/MallShopHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/MallMessages.records.h"

using namespace PelkoProtocol;

namespace {

// What was bought comes with a notice about the store.
const Answers<Mall_Response> answers{.rows = {{MALL_BUY_GOODS}}, .isWaitedFor = false, .isShared = true};

}  // namespace

MallShopHandler::MallShopHandler() {
    messageIds = {Mall_Response::messageId};
}

void MallShopHandler::HanderMessage(const CSMSG* msg) {
    answers.take(msg);
}

void MallShopHandler::SendMallShopBuyRequest(int commodityId, int payType, int count) {
    ask<Mall_Request>(MALL_BUY_GOODS, [=](Mall_Request& request) {
        request.stParam.stMallMarketBuyReq = {
            .iCommodityID = commodityId, .iPayType = payType, .wCommodityNum = static_cast<uint16_t>(count)};
    });
}
