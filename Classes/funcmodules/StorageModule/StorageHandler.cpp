#include "Classes/funcmodules/StorageModule/StorageHandler.h"

#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"

using namespace PelkoProtocol;

namespace {

constexpr int guideSellsGoods = 507;

template <class Fill>
void ask(STORAGE_CMD command, Fill&& fill) {
    GamePlay::MessageManager::GetInstance()->Ask<Storage_Request>([&](Storage_Request& request) {
        request.bCommand = command;
        fill(request.stRequestParam);
    });
}

}  // namespace

StorageHandler::StorageHandler() {
    messageIds = {Storage_Response::messageId, Storage_Notify::messageId};
}

void StorageHandler::SendStorageRequest(STORAGE_CMD command) {
    engine::log("SendStorageRequest %d", command);
    ask(command, [](StorageRequestParam&) {});
}

void StorageHandler::SendGoodsSaleRequest(const std::vector<Item>& items) {
    if (!items.empty() && GuideMgr::GetInstance()->CheckGuideAction(guideSellsGoods, items[0].iItemID, 0, 0))
        return;
    ask(STORAGE_SELL, [&items](StorageRequestParam& param) {
        ItemList& list = param.stGoodsSaleToShopRequest.stItemList;
        list.wNumber = static_cast<uint16_t>(std::min(items.size(), std::size(list.astItem)));
        std::copy_n(items.begin(), list.wNumber, list.astItem);
    });
    ProgressManager::GetInstance()->ShowProgress();
}

void StorageHandler::sendOpenGiftReq(int count, int giftId) {
    ask(STORAGE_OPEN_GIFT, [=](StorageRequestParam& param) {
        param.stOpenGiftRequest.iGiftID = giftId;
        param.stOpenGiftRequest.wGiftNum = static_cast<uint16_t>(count);
    });
    ProgressManager::GetInstance()->ShowProgress();
}

void StorageHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) {
        engine::log("Msg is NULL.\n");
    } else if (msg->stHead.wMsgID == Storage_Response::messageId) {
        OnResponse(msg->body<Storage_Response>());
    } else {
        OnUpdate(msg->body<Storage_Notify>());
    }
}

void StorageHandler::OnResponse(const Storage_Response& answer) {
    ProgressManager::GetInstance()->HideProgress();
    if (answer.wResult) {
        MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(Storage_Response::messageId, answer.wResult);
        return;
    }
    StorageMgr* storage = StorageMgr::GetInstance();
    const StorageResponseParam& param = answer.stResponseParam;
    switch (answer.bCommand) {
        case STORAGE_FETCH:
            storage->fetched(param.stStorageList);
            break;
        case STORAGE_UPGRADE:
            storage->upgraded(param.bLevel);
            break;
        case STORAGE_SELL:
            // Gold and counts come with notices of their own.
            engine::log("storageSale:%d", param.iSaleTotalGold);
            break;
        case STORAGE_SELL_ALL:
            break;
        case STORAGE_OPEN_GIFT:
            storage->fetchOpenGiftRsp(param.stItemList);
            break;
        default:
            engine::log("Error response command: %d.\n", answer.bCommand);
    }
}

void StorageHandler::OnUpdate(const Storage_Notify& notice) {
    if (notice.wResult) {
        MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(Storage_Notify::messageId, notice.wResult);
        return;
    }
    const ItemList& list = notice.stStorageList.stItemList;
    StorageMgr::GetInstance()->updateStorage(list.wNumber, list.astItem);
}
