/*
 * Asks for the shop's offers and for the discount qualification, and passes both answers on to
 * RechargeMgr, which opens the window and decides what to do with the discount.
 */
#include "Classes/funcmodules/RechargeModule/RechargeHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"
#include "Classes/funcmodules/RechargeModule/RechargeMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<FetchCfg_Response> offers{
    .rows = {{FETCH_CFG_RECHARGE,
              [](const FetchCfg_Response& answer, const Asked& asked) {
                  // The offers are passed on as a view of the first bNumber entries of the answer,
                  // not as a copy.
                  const auto& shop = answer.stResponseParam.stFetchRechargeCfg_Response;
                  // Handling the offers opens the shop window, so they are ignored unless isHere()
                  // holds.
                  if (asked.isHere())
                      RechargeMgr::GetInstance()->processFetchRechargeInfoResponse(
                          shop.bIsUseCloudPayData, {shop.astRechargeCfgInfo, shop.bNumber});
              }}},
    .isWaitedFor = false};

const Answers<Cloud_Response> discounts{
    .rows = {{CLOUD_QUALIFICATION,
              [](auto& answer) {
                  RechargeMgr::GetInstance()->onFetchVarnQuality(answer.stResponseParam.stCloudQualifiRsp);
              }}},
    .isWaitedFor = false};

}  // namespace

void RechargeHandler::SendFetchRechargeInfoRequest() {
    askOnce<FetchCfg_Request>(FETCH_CFG_RECHARGE);
}

void RechargeHandler::SendFetchVarnQuelify() {
    askOnce<Cloud_Request>(CLOUD_QUALIFICATION);
}
