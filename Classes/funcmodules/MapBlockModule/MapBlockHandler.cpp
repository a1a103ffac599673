#include "Classes/funcmodules/MapBlockModule/MapBlockHandler.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"

using namespace PelkoProtocol;

namespace {

constexpr uint8_t expand = 1;  // the messages' one command

}  // namespace

void MapBlockHandler::SendExpandRequest(int marketId) {
    GamePlay::MessageManager::GetInstance()->Ask<ExpandMap_Request>([marketId](ExpandMap_Request& request) {
        request.bCommand = expand;
        request.stRequestParam.stExpandMapExpandParam.iMarketID = marketId;
    });
    ProgressManager::GetInstance()->ShowProgress();
}

void MapBlockHandler::HanderMessage(const CSMSG* msg) {
    if (msg) {
        OnResponse(msg->body<ExpandMap_Response>());
    } else {
        engine::log("Msg is NULL.\n");
    }
}

void MapBlockHandler::OnResponse(const ExpandMap_Response& answer) {
    ProgressManager::GetInstance()->HideProgress();
    if (answer.wResult) {
        MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(ExpandMap_Response::messageId, answer.wResult);
    } else if (answer.bCommand == expand) {
        const auto& param = answer.stResponseParam.stExpandResponseParam;
        OnExpand(param.iNewLength, param.iNewWidth, param.iExpandMapMaxIndex);
    }
}

void MapBlockHandler::OnExpand(int length, int width, int lastBlock) {
    MapBlockMgr::GetInstance()->resetData(length, width, lastBlock);
    MapBlockMgr::GetInstance()->showExpandDialog();
    MapItemMgr::getInstance()->updateOutSideItemsPosByMapBlockChanged();
    EventDispacher::getInstance()->dispatchEvent("EVENT_EXPANDMAP");
}
