#include "idstorage/IDStorageHandler.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "idstorage/IDStorageMgr.h"
#include "net/MessageManager.h"

using namespace PelkoProtocol;

namespace {

constexpr int fetchAll = 1;

}  // namespace

IDStorageHandler::IDStorageHandler() {
    messageIds = {IDStorage_Response::messageId, IDStorage_Notify::messageId};
}

void IDStorageHandler::SendFetchIDStorageRequest() {
    GamePlay::MessageManager::GetInstance()->Ask<IDStorage_Request>(
        [](IDStorage_Request& request) { request.bCommand = fetchAll; });
}

void IDStorageHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) return;
    if (msg->stHead.wMsgID == IDStorage_Notify::messageId) {
        return IDStorageMgr::GetInstance()->onNotify(msg->body<IDStorage_Notify>());
    }
    const auto& answer = msg->body<IDStorage_Response>();
    if (answer.wResult) {
        return MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(IDStorage_Response::messageId,
                                                                        answer.wResult);
    }
    if (answer.bCommand == fetchAll) {
        IDStorageMgr::GetInstance()->onFetchResponse(answer.stResponseParam.stFetchIDStorageRsp);
    }
}
