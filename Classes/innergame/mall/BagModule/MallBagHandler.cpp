/*
 * Links the bag's messages to MallBagMgr, in both directions. Answers and notices are unpacked
 * into spans for the manager, whose two sending methods are defined here.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"

using namespace PelkoProtocol;

namespace {

using MallBagHandler = Answers<Mall_Response>;

// The answer to a sale has no step of its own; the manager's entries change through the notices.
const MallBagHandler answers{
    .rows = {{MALL_FETCH_BAG,
              [](auto& answer) {
                  const MallKitBagDataList& bag = answer.stParam.stFetchMallKitbagRsp.stMallKitBagDataList;
                  // The array has a fixed size, and wNumber tells how many of its first places are
                  // passed on.
                  MallBagMgr::GetInstance()->OnFetchBagRsp({bag.astMallKitBagData, bag.wNumber});
              }},
             {MALL_SELL_FROM_BAG}}};

const Answers<MallKitbag_Notify> notices{
    .rows = {{0,
              [](auto& changes) {
                  MallBagMgr::GetInstance()->OnUpdateDataNotify({changes.astMallKitBagData, changes.wNumber});
              }}},
    .isWaitedFor = false};

}  // namespace

void MallBagMgr::SendFetchBagRequest() {
    if (!isFetched_) askOnce<Mall_Request>(MALL_FETCH_BAG);
}

void MallBagMgr::SendMallBagSaleRequest(const Entry& entry) {
    askAndWait<Mall_Request>(MALL_SELL_FROM_BAG, [&entry](Mall_Request& request) {
        MallKitBagDataList& sold = request.stParam.stKitbagSaleToShopReq.stMallKitBagDataList;
        // A sale is for a single piece: from an entry with dwOrnamentNum 5, the copy that is sent
        // says 1.
        sold.wNumber = 1;
        sold.astMallKitBagData[0] = entry;
        sold.astMallKitBagData[0].dwOrnamentNum = 1;
    });
}
