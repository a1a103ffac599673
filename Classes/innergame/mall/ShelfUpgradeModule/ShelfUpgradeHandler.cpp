/*
 * Carries the shelf upgrade messages between the manager and the server. The ShelfUpgradeMgr
 * methods defined here send the requests, and the table hands each kind of answer to the manager
 * method that deals with it. Sending changes none of the manager's own state; that waits for the
 * answer.
 */
#include "Classes/framework/Answers.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

using ShelfUpgradeHandler = Answers<Mall_Response>;

// Each message type must read its own member of stParam.
const ShelfUpgradeHandler answers{
    .rows = {{MALL_FETCH_QUEUES,
              [](auto& answer) { upgrades()->OnFetchShelfListRep(answer.stParam.stGetQueueInfoRsp); }},
             {MALL_OPEN_QUEUE, [](auto& answer) { upgrades()->OnOpenShelfRep(answer.stParam.bOpenQueueRsp); }},
             {MALL_SPEED_UP_QUEUE,
              [](auto& answer) { upgrades()->OnAcceShelfRep(answer.stParam.bAccelerateQueueRsp); }},
             {MALL_UPGRADE_SHELF,
              [](auto& answer) { upgrades()->OnUpgradeShelfRep(answer.stParam.stUpgradeItemRsp); }}}};

}  // namespace

void ShelfUpgradeMgr::ownMallEntered(engine::Object*) {
    // The answer sets isFetched_ and ResetModuleData clears it, so the queues are fetched once per
    // login. Away from home nothing is asked, and a later event tries again.
    if (!isFetched_ && isAtHome()) askAndWait<Mall_Request>(MALL_FETCH_QUEUES);
}

void ShelfUpgradeMgr::SendOpenShelfReq(int queueId) {
    askAndWait<Mall_Request>(MALL_OPEN_QUEUE, [queueId](Mall_Request& request) {
        request.stParam.bOpenQueueReq = static_cast<uint8_t>(queueId);
    });
}

void ShelfUpgradeMgr::SendAcceShelfReq(int queueId) {
    askAndWait<Mall_Request>(MALL_SPEED_UP_QUEUE, [queueId](Mall_Request& request) {
        request.stParam.bAccelerateQueueReq = static_cast<uint8_t>(queueId);
    });
}

void ShelfUpgradeMgr::SendUpgradeShelfReq(int mallId, int itemType, int seq, int level) {
    askAndWait<Mall_Request>(MALL_UPGRADE_SHELF, [=](Mall_Request& request) {
        // Mall, type and level must fit into 8 bits and seq into 16, or the casts cut them: a
        // level of 256 would be sent as 0.
        request.stParam.stUpgradeItemReq = {.bMallID = static_cast<uint8_t>(mallId),
                                            .bItemType = static_cast<uint8_t>(itemType),
                                            .wItemSeq = static_cast<uint16_t>(seq),
                                            .bItemLevel = static_cast<uint8_t>(level)};
    });
}
