#include "Classes/funcmodules/AdsModule/AdsHandler.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/TokenRefreshHelper.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

AdsHandler::AdsHandler() {
    messageIds = {TimeSync_Response::messageId};
}

void AdsHandler::SendTimeSyncReq() {
    GamePlay::MessageManager::GetInstance()->Ask<TimeSync_Request>();
}

void AdsHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) return engine::log("Msg is NULL.\n");
    const uint32_t now = msg->body<TimeSync_Response>().dwTimestamp;
    DataManager::getInstance()->setServerTime(now);
    TokenRefreshHelper::getInstance()->processTokenRefresh(0);
    engine::log("ServerTime %d", static_cast<int>(now));
    EventDispacher::getInstance()->dispatchEvent("systemtimecomplete");
}
