#include "Classes/funcmodules/AdsModule/AdsHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/TokenRefreshHelper.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

namespace {

void takeTime(const TimeSync_Response& answer) {
    DataManager::getInstance()->setServerTime(answer.dwTimestamp);
    TokenRefreshHelper::getInstance()->processTokenRefresh(0);
    engine::log("ServerTime %d", static_cast<int>(answer.dwTimestamp));
    fire("systemtimecomplete");
}

const Answers<TimeSync_Response> times{.rows = {{0, takeTime}}, .isWaitedFor = false};

// The login module takes the other sub-commands.
const Answers<Loginout_Response> notices{
    .rows = {{LOGINOUT_NOTICE,
              [](auto& answer) {
                  AdsMgr::getInstance()->SetAdsData(answer.stLoginoutResponseParam.stGetNoticeResponse);
              }},
             {LOGINOUT_AD_URL,
              [](auto& answer) {
                  AdsMgr::getInstance()->fullScreenPageCame(answer.stLoginoutResponseParam.stGetAdUrlResponse);
              }}},
    .refused = [](auto&, auto&) { return Refusal::keepQuiet; },
    .isWaitedFor = false,
    .isShared = true};

}  // namespace

AdsHandler::AdsHandler() {
    messageIds = {TimeSync_Response::messageId, Loginout_Response::messageId};
}

void AdsHandler::HanderMessage(const CSMSG* msg) {
    times.take(msg) || notices.take(msg);
}

void AdsHandler::SendTimeSyncReq() {
    GamePlay::MessageManager::GetInstance()->Ask<TimeSync_Request>();
}
void AdsHandler::SendFetchAsdInfo() {
    ask<Loginout_Request>(LOGINOUT_NOTICE);
}
void AdsHandler::SendFetchFullScreenPirnReq() {
    ask<Loginout_Request>(LOGINOUT_AD_URL);
}
