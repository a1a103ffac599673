#include "Classes/funcmodules/TownCopyModule/TownCopyHandler.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"
#include "protocol/town/TownCopy.records.h"

using namespace PelkoProtocol;

namespace {

enum TownCopyCommand { COPY_FETCH = 100, COPY_PLACE = 101, COPY_SAVE = 102 };

template <class Fill>
void ask(TownCopyCommand command, Fill&& fill) {
    GamePlay::MessageManager::GetInstance()->Ask<TownCopy_Request>([&](TownCopy_Request& request) {
        request.bCommand = command;
        fill(request.stParam);
    });
    ProgressManager::GetInstance()->ShowProgress();
}

}  // namespace

TownCopyHandler::TownCopyHandler() {
    messageIds = {TownCopy_Response::messageId};
}

void TownCopyHandler::SendFetchCopyList() {
    ask(COPY_FETCH, [](TownCopyRequest&) {});
}

void TownCopyHandler::SendCopySaveRequest(uint8_t slot, uint16_t x, uint16_t y, uint8_t width, uint8_t length) {
    ask(COPY_SAVE, [=](TownCopyRequest& param) {
        param.stSave.bMapIndex = slot;
        param.stSave.stPosInfo.wXPos = x;
        param.stSave.stPosInfo.wYPos = y;
        param.stSave.bWidth = width;
        param.stSave.bLength = length;
    });
}

void TownCopyHandler::SendPlaceRequest(uint16_t x, uint16_t y, uint8_t slot, uint32_t shopIndex) {
    ask(COPY_PLACE, [=](TownCopyRequest& param) {
        param.stPlace.stPosInfo.wXPos = x;
        param.stPlace.stPosInfo.wYPos = y;
        param.stPlace.bMapIndex = slot;
        param.stPlace.dwMapIDFromShop = shopIndex;
    });
}

void TownCopyHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) {
        engine::log("Msg is NULL.\n");
        return;
    }
    ProgressManager::GetInstance()->HideProgress();
    const auto& answer = msg->body<TownCopy_Response>();
    if (answer.dwResult) {
        MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(TownCopy_Response::messageId,
                                                                 static_cast<int>(answer.dwResult));
        return;
    }
    TownCopyMgr* copies = TownCopyMgr::GetInstance();
    switch (answer.bCommand) {
        case COPY_FETCH:
            copies->onFetchCopyListRsp(answer.stParam.stFetch);
            break;
        case COPY_PLACE:
            copies->onTownCopyPlaceRsp(answer.stParam.stPlace);
            break;
        case COPY_SAVE:
            copies->onSaveRsp(answer.stParam.stSave.stTownCopy);
            break;
        default:
            break;
    }
}
