/*
 * Turns five kinds of server message into changes of the player's data and asks the server for two
 * of them. The constructor lists the message ids, HanderMessage reads the id in the head, and
 * overloading picks the take function for the body. Where a message carries a result, isRefused
 * looks at it first, so a refused answer changes nothing. Attributes, the guild and own or shown
 * prosperity end up in DataManager and its user data; items, ships and medals go to their own
 * managers.
 */
#include "data/player/DataHandler.h"

#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/MedalModule/Medal.records.h"
#include "Classes/funcmodules/MedalModule/MedalMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/ParameterNumbers.h"
#include "data/player/DataManager.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/core/Log.h"
#include "net/MessageManager.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;
using GamePlay::MessageManager;

namespace {

// Whether the server has refused; then the player is told why.
bool isRefused(int messageId, int result) {
    // Zero is success and shows nothing; any other result opens the box and makes the caller
    // return early.
    if (result) MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(messageId, result);
    return result;
}

// Applies changed attributes one after the other. If the diamonds change while a step of the tutorial holds the
// screen, it stops there and returns false: that change and all later ones are ignored.
bool apply(std::span<const OneBaseInfo> changes) {
    // What came before the stop stays applied. With changes to gold, diamonds and level in this
    // order, a held diamond change leaves the gold changed and the level as it was.
    for (const auto& [id, value] : changes) {
        if (id == BASEINFO_TYPE_DIAMOND && GuideMgr::GetInstance()->CheckGuideAction(0, 0, 0, 0)) return false;
        DataManager::getInstance()->updateUserData(id, value);
        // Comes after the update, so that the attribute already holds the new value when the
        // medals are refreshed.
        if (id == BASEINFO_TYPE_MEDAL) MedalMgr::GetInstance()->refreshMedalValue();
    }
    return true;
}

void take(const BaseInfo_Notify& notice) {
    // The three parts go in this order, and a stop in one skips the rest: if the first list is cut
    // short, neither the expanded attributes nor the items of the same notice are taken.
    if (!apply({notice.astOneBaseInfo, notice.bUcNumber})) return;
    if (!apply({notice.astOneExpandBaseInfo, notice.bUcExpandNumber})) return;
    const ItemList& items = notice.stStorageList.stItemList;
    if (items.wNumber) storage()->updateStorage(items.wNumber, items.astItem);
}

void take(const Prosperity_Response& answer) {
    if (isRefused(Prosperity_Response::messageId, answer.iResult)) return;
    UserData* user = player();
    // The two calls fill separate arrays, so an answer about another town leaves the player's own
    // values alone.
    if (answer.ullUid == UserData::g_UserId) {
        user->updateProsperityValues(answer.prosperity);
    } else {
        user->updateCurProsValues(answer.prosperity);
    }
}

void take(const GeneralThing_Notify& notice) {
    // Only ships and ship parts matter here; for a part its id and value are passed on too, while
    // other kinds of item are ignored.
    switch (PelkoUtil::GetItemTypeByID(notice.iID)) {
        case ITEM_SHIP:
            sail()->_setNewIcon(true);
            sail()->setShipUpdate(true);
            break;
        case ITEM_SHIP_PART:
            sail()->_setNewIcon(true);
            sail()->setShipPartUpdate(true);
            sail()->addShipPart(notice.iID, notice.iValue);
            break;
        default:
            break;
    }
}

void take(const RoleSnapInfo_Response& answer) {
    if (isRefused(RoleSnapInfo_Response::messageId, answer.iResult)) return;
    // The guild part of the answer is read only when the command says that it is about a guild.
    if (answer.bCommand != ROLE_SNAP_INFO_GUILD) return;
    DataManager::getInstance()->SetCurGuildInfo(answer.stResponseParam.stRoleSnapInfoGuild_Response);
}

void take(const Medal_Notify& notice) {
    if (!config<SysParaConfigData>().getParaConfigByID(parameters::medals)) return;
    popups()->AddDialogQueue(CommDialogType::newItem, static_cast<int>(notice.dwMedalID), 1, "", nullptr, 1, true);
}

}  // namespace

DataHandler::DataHandler() {
    // Keep this list in step with the switch in HanderMessage: an id without a case there is
    // dropped without a log entry.
    messageIds = {BaseInfo_Notify::messageId, Prosperity_Response::messageId, GeneralThing_Notify::messageId,
                  RoleSnapInfo_Response::messageId, Medal_Notify::messageId};
}

void DataHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) return engine::log("Msg is NULL.\n");
    switch (msg->stHead.wMsgID) {
        case BaseInfo_Notify::messageId:
            return take(msg->body<BaseInfo_Notify>());
        case Prosperity_Response::messageId:
            return take(msg->body<Prosperity_Response>());
        case GeneralThing_Notify::messageId:
            return take(msg->body<GeneralThing_Notify>());
        case RoleSnapInfo_Response::messageId:
            return take(msg->body<RoleSnapInfo_Response>());
        case Medal_Notify::messageId:
            return take(msg->body<Medal_Notify>());
    }
}

void DataHandler::SendProsperityRequest(uint64_t uid) {
    // The lambda holds uid by reference, so it must run before this method returns and must not be
    // stored.
    MessageManager::GetInstance()->Ask<Prosperity_Request>([&](auto& request) { request.ullUid = uid; });
}

void DataHandler::SendRoleSnapInfoRequest(ROLE_SNAP_INFO_CMD command, uint64_t uid) {
    MessageManager::GetInstance()->Ask<RoleSnapInfo_Request>([&](auto& request) {
        request.bCommand = command;
        request.stRequestParam.ullRoleUid = uid;
    });
}
