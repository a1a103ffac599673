/*
 * Asks the server to expand the current mall and takes in its answer. The answer names the mall
 * and its new expansion order, which go to the mall data first and then, if the asker is still
 * here, to the map.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"

using namespace PelkoProtocol;

namespace {

using MallMapHandler = Answers<Mall_Response>;

const MallMapHandler answers{.rows = {{MALL_EXPAND, [](const Mall_Response& answer, const Asked& asked) {
                                           const ExpandMallRsp& mall = answer.stParam.stExpandMallRsp;
                                           // Stored whether or not the asker is still here, so the
                                           // data keeps up with the server.
                                           malls()->updateMallExpandOrder(mall.bMallID, mall.bExpandOrder);
                                           if (asked.isHere())
                                               mallMap()->processMallExpandReq(mall.bMallID, mall.bExpandOrder);
                                       }}}};

}  // namespace

void MallMapMgr::sendMallExpandReq() {
    askAndWait<Mall_Request>(MALL_EXPAND, [](auto& request) {
        request.stParam.stExpandMallReq.bMallID = static_cast<uint8_t>(malls()->getCurMallID());
    });
}
