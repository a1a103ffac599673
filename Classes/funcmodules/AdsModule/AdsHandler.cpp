#include "Classes/funcmodules/AdsModule/AdsHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/framework/TokenRefreshHelper.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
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

// The answer comes through `LoginHandler`, which receives all of these commands.
void askFor(LOGINOUT_CMD command) {
    GamePlay::MessageManager::GetInstance()->Ask<Loginout_Request>(
        [=](Loginout_Request& request) { request.bCommand = command; });
}

}  // namespace

void AdsHandler::SendTimeSyncReq() {
    GamePlay::MessageManager::GetInstance()->Ask<TimeSync_Request>();
}
void AdsHandler::SendFetchAsdInfo() {
    askFor(LOGINOUT_NOTICE);
}
void AdsHandler::SendFetchFullScreenPirnReq() {
    askFor(LOGINOUT_AD_URL);
}
