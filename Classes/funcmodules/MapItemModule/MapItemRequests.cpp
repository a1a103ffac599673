// The town's requests.

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemHandler.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/CityData.h"
#include "data/player/UserData.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Log.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

// Hands fill just the command part of the Building_Request, so that a caller sets only the fields
// of its own command. It goes through askOnce, while askMansion below goes through askAndWait;
// that is the whole difference between the two.
template <class Fill>
void askBuilding(BUILDING_CMD command, Fill&& fill) {
    askOnce<Building_Request>(command, [&](Building_Request& request) { fill(request.stRequestCmd); });
}

// The game waits for the answer, so that a second press can't pay for the same thing again.
template <class Fill>
void askMansion(BUILDING_CMD command, Fill&& fill) {
    askAndWait<Building_Request>(command, [&](Building_Request& request) { fill(request.stRequestCmd); });
}

// The fields of the message are narrow: 16 bits for each coordinate and 8 for the direction. A
// fraction of the tile is cut off, not rounded, so 12.7 becomes 12. The casts need coordinates
// that aren't negative.
PosInfo position(Point tile, int direction) {
    PosInfo place;
    place.wXPos = static_cast<uint16_t>(tile.x);
    place.wYPos = static_cast<uint16_t>(tile.y);
    place.bDirect = static_cast<uint8_t>(direction);
    return place;
}

// Whether the player has pressed OK for such a building, and only the answer is missing.
bool isComing(int buildingId) {
    constexpr int64_t longestWait = 15'000;  // ms; then the answer is taken for lost
    return std::ranges::any_of(unanswered(), [buildingId](const Asked& asked) {
        // isFor has to be asked before the request is read as a Building_Request, since other
        // messages wait in the same list. Only the building's id is compared, not its tile or
        // direction, so a create request for another place matches as well.
        return asked.isFresh(longestWait) && asked.isFor(Building_Request::messageId, BUILDING_CREATE) &&
               static_cast<int>(asked.request<Building_Request>().stRequestCmd.stCreateReq.dwBuildingID) ==
                   buildingId;
    });
}

// Roads and the like, of which he may put down the next one before the answer.
bool isBuiltInRows(int buildingId) {
    // An id without a row counts as not built in rows, so the stricter rule of sendCreateReq holds
    // for it.
    const tagBuilding_Client* row = config<BuildingConfigData>().getBuildingConfigByID(buildingId);
    return row && row->bContinuousBuild;
}

// The tutorial takes a tile as one number, so sendCreateReq and sendMoveReq turn it into an index
// before they ask guideAllows.
int indexOf(Point tile) {
    return MapMgr::GetInstance()->getMapData()->ConvertTileToIndex(tile);
}

}  // namespace

// --- Buildings.

bool MapItemMgr::isLeaving(uint32_t uid) {
    // Unlike isComing this has no time limit: a building counts as leaving for as long as its
    // delete request is among the unanswered ones. Where it goes, sold or into the bag, makes no
    // difference here.
    return std::ranges::any_of(unanswered(), [uid](const Asked& asked) {
        return asked.isFor(Building_Request::messageId, BUILDING_DELETE) &&
               asked.request<Building_Request>().stRequestCmd.stDelteReq.dwBuildingSeq == uid;
    });
}

// Two presses of OK for the same building within 15 seconds send one request, while two pieces of
// road send two. bagSeq tells which entry of the bag is meant; a building from the shop comes with
// 0.
void MapItemMgr::sendCreateReq(int buildingId, Point tile, int direction, int from, int bagSeq) {
    // He may have moved it since he pressed OK. It is still the same building, and not to be paid twice.
    if (!isBuiltInRows(buildingId) && isComing(buildingId)) return;
    // Asked after the test for a repeated press, so that the tutorial doesn't get the same step
    // twice.
    if (!guideAllows(GUIDE_ASK_CREATE, buildingId, indexOf(tile), direction)) return;
    askBuilding(BUILDING_CREATE, [&](BuildingRequestCmd& param) {
        param.stCreateReq.bOpFrom = static_cast<uint8_t>(from);
        param.stCreateReq.dwBuildingID = static_cast<uint32_t>(buildingId);
        param.stCreateReq.stBuildingPos = position(tile, direction);
        param.stCreateReq.iKitbagSeq = bagSeq;
    });
}

void MapItemMgr::sendMoveReq(uint32_t uid, Point tile, int direction) {
    // A building that is about to be gone is not moved any more. Because of the order, the
    // tutorial isn't even asked about it.
    if (isLeaving(uid) || !guideAllows(GUIDE_ASK_MOVE, static_cast<int>(uid), indexOf(tile), direction)) return;
    askBuilding(BUILDING_MOVE, [&](BuildingRequestCmd& param) {
        param.stMoveReq.dwBuildingSeq = uid;
        param.stMoveReq.stBuildingPos = position(tile, direction);
    });
}

// The mansion is looked up by its building id, since the caller knows only the tile. It keeps its
// direction, and without a mansion on the map nothing is sent.
void MapItemMgr::SendMoveMainItem(Point tile) {
    if (const MapItem* mansion = getMapItemById(CityData::mansionId)) {
        sendMoveReq(mansion->getUID(), tile, mansion->getCurDir());
    }
}

// MapItemTouch passes 1 for a sale and 2 for the bag. From here on isLeaving finds the request,
// which holds back moves of the building and takes it out of the count of roads. Neither the
// tutorial nor the building's state is asked about here; that is up to the caller.
void MapItemMgr::sendDeleteReq(uint32_t uid, int from) {
    askBuilding(BUILDING_DELETE, [&](BuildingRequestCmd& param) {
        param.stDelteReq.bOpFrom = static_cast<uint8_t>(from);
        param.stDelteReq.dwBuildingSeq = uid;
    });
}

// The payment travels in a single byte, so it has to stay within 0 to 255. The tutorial gets it
// uncut, together with the building.
void MapItemMgr::sendBuildingUpgradeRequest(uint32_t uid, int payment) {
    if (!guideAllows(GUIDE_ASK_UPGRADE, static_cast<int>(uid), payment)) return;
    askMansion(BUILDING_UPGRADE, [&](BuildingRequestCmd& param) {
        param.stUpgradeReq.dwBuildingSeq = uid;
        param.stUpgradeReq.bConsumeItemID = static_cast<uint8_t>(payment);
    });
}

// The command says it all, so there is nothing to fill in.
void MapItemMgr::SendGetMainBuildingClothes() {
    askBuilding(BUILDING_FETCH_CLOTHES, [](BuildingRequestCmd&) {});
}

void MapItemMgr::SendMainBuildingClothesRequest(int skinId) {
    askMansion(BUILDING_SET_CLOTHES,
               [skinId](BuildingRequestCmd& param) { param.stSetMainBuildingClothesReq.iID = skinId; });
}

// The number of times travels in 16 bits, so a single request can't carry more than 65535.
void MapItemMgr::SendPrestigeExchangeRequest(int exchangeId, int times) {
    askMansion(BUILDING_EXCHANGE, [=](BuildingRequestCmd& param) {
        param.stPrestigeExchangeReq.dwExchangeID = static_cast<uint32_t>(exchangeId);
        param.stPrestigeExchangeReq.wExchangeTimes = static_cast<uint16_t>(times);
    });
}

void MapItemMgr::SendPrestigeTimeExchangeRequest() {
    askBuilding(BUILDING_EXCHANGE_TIMES, [](BuildingRequestCmd&) {});
}

// --- Production, fields and trees.

void MapItemMgr::sendBuildingProduceRequest(uint32_t uid, int command) {
    handler_->SendBuildingProduceRequest(uid, command, 0);
}

void MapItemMgr::sendReplenishment(uint32_t uid) {
    // Until the answer comes, it counts as tapped: for a second press, and for others that need the same goods.
    if (MapItem* const item = getMapItemBySeqId(uid)) item->setClicked(true);
    handler_->SendBuildingProduceRequest(uid, PRODUCE_SUPPLY, 1);
}

void MapItemMgr::sendFarmlandProduceRequset(uint32_t uid, int command, int cropId) {
    handler_->SendFarmlandProduceRequest(uid, command, cropId);
}

// Only PRODUCE_READY is sent at once. Supplies and outputs are added to production_, watering and
// picking of trees to farm_, as entries of building, command and value, which is the form that
// sendProductionBatch and sendFarmBatch take. Any other command is logged and dropped.
void MapItemHandler::SendBuildingProduceRequest(uint32_t uid, int command, int value) {
    const int id = static_cast<int>(uid);
    switch (command) {
        case PRODUCE_READY:
            ask<Produce_Request>(
                command, [uid](Produce_Request& request) { request.stRequestCmd.stReadyReq.dwBuildingSeq = uid; });
            break;
        case PRODUCE_SUPPLY:
        case PRODUCE_OUTPUT:
            // Supply and output have separate codes in the tutorial. If it takes the action over,
            // no entry is added.
            if (guideAllows(command == PRODUCE_SUPPLY ? GUIDE_ASK_SUPPLY : GUIDE_ASK_OUTPUT, id)) {
                production_.add({id, command, value});
            }
            break;
        case PRODUCE_FRUIT_WATER:
        case PRODUCE_FRUIT_PICK:
            farm_.add({id, command, 0});
            break;
        default:
            engine::log("Error Cmd SendBuildingProduceRequest: %d, %d", id, command);
    }
}

void MapItemHandler::SendFarmlandProduceRequest(uint32_t uid, int command, int cropId) {
    const int id = static_cast<int>(uid);
    // The commands for fields are a closed range, and the sum below relies on it: a command
    // outside would give the code of some unrelated step.
    if (command < PRODUCE_SEED || command > PRODUCE_HARVEST) {
        engine::log("Error Cmd SendFarmlandProduceRequest: %d, %d", id, command);
        return;
    }
    // The tutorial's codes run in parallel to the commands: PRODUCE_SEED gives GUIDE_ASK_SOW
    // itself, the command after it the next code, and so on. Whoever adds or reorders one of the
    // two lists has to do the same to the other.
    const auto code = static_cast<GuideCode>(GUIDE_ASK_SOW + command - PRODUCE_SEED);
    // The crop comes first here and the building second, unlike in the calls for supply, output
    // and moves, which begin with the building.
    if (guideAllows(code, cropId, id)) farm_.add({id, command, cropId});
}

// Puts all entries into one request, whatever their commands are, since each entry carries its
// own. There must not be more of them than astBatchOpReqInfo has room for.
void MapItemHandler::sendFarmBatch(const std::vector<BatchOpData>& entries) {
    GamePlay::MessageManager::GetInstance()->Ask<BatchOp_Request>([&entries](BatchOp_Request& request) {
        for (const BatchOpData& entry : entries) {
            // bNum is both the next free place and the count: the first entry goes to place 0 and
            // leaves bNum at 1. This needs a request that starts with bNum at 0.
            BatchOpReqInfo& info = request.astBatchOpReqInfo[request.bNum++];
            info.bCommand = static_cast<uint8_t>(entry.command);
            // All kinds of entries begin with the building's number, so it can be set through any of them.
            info.stBatchOpReqBaseInfo.stSeedReq.dwBuildingSeq = static_cast<uint32_t>(entry.uid);
            // Only sowing has a crop; for the other commands the field is left as it is.
            if (entry.command == PRODUCE_SEED) {
                info.stBatchOpReqBaseInfo.stSeedReq.dwCropsID = static_cast<uint32_t>(entry.value);
            }
        }
    });
}

// A batch request has one command for its whole list, so a mixed list is split in two. Supply 7,
// output 9, supply 8 becomes BATCH_SUPPLY with 7 and 8, then BATCH_OUTPUT with 9. Whatever isn't a
// supply counts as an output, which holds because only these two commands are put into
// production_.
void MapItemHandler::sendProductionBatch(const std::vector<BatchOpData>& entries) {
    std::vector<uint32_t> supplies, outputs;
    for (const BatchOpData& entry : entries) {
        (entry.command == PRODUCE_SUPPLY ? supplies : outputs).push_back(static_cast<uint32_t>(entry.uid));
    }
    if (!supplies.empty()) SendBatchBuildingOpRequest(BATCH_SUPPLY, supplies);
    if (!outputs.empty()) SendBatchBuildingOpRequest(BATCH_OUTPUT, outputs);
}

void MapItemHandler::SendBatchBuildingOpRequest(int command, const std::vector<uint32_t>& uids) {
    // A command outside the range is ignored without a log, and the batch flag stays as it was.
    if (command < BATCH_OUTPUT || command > BATCH_ACCEPT_HELP) return;
    MapItemMgr* items = townItems();
    ask<BatchBuildingOp_Request>(command, [&](BatchBuildingOp_Request& request) {
        request.bOpType = items->isBatchOp();
        // This leaves only the filling. The request is still sent, without a list, since accepting
        // help concerns no particular building.
        if (command == BATCH_ACCEPT_HELP) return;
        BatchBuildingOpReq& list = request.stBatchBuildingOpReqBaseInfo.stBuildingOutputReq;
        // If there are more buildings than the message has room for, the first ones go out and the
        // rest are left out; no second request follows.
        list.wNumber = static_cast<uint16_t>(std::min(uids.size(), std::size(list.buildingSeq)));
        std::copy_n(uids.begin(), list.wNumber, list.buildingSeq);
    });
    // The flag holds for one request, so it is cleared only after bOpType has been filled from it.
    items->setBatchOpStatus(false);
}

void MapItemMgr::sendBatchHarvestRequest() {
    ask<BatchHarvestReq>(1);
}

void MapItemMgr::sendBuildingAccelerateRequest(uint32_t key, int command) {
    // ACCELERATE_CONTRACT lies inside the range, so it has to be excluded by name.
    if (command < ACCELERATE_BUILDING || command > ACCELERATE_TOUR || command == ACCELERATE_CONTRACT) {
        engine::log("Error Cmd SendAccelerateRequest: %u, %d", key, command);
        return;
    }
    askAndWait<Accelerate_Request>(command, [=](Accelerate_Request& request) {
        AccelerateReqParam& param = request.stAccelerateReqParam;
        // What the key means depends on the command: a mall's id in 8 bits, a lot's id in 16 bits,
        // or else the number of a building. A new command for something that isn't a building
        // needs its own case, or its key is sent as a building's number.
        switch (command) {
            case ACCELERATE_MALL:
                param.stAccMallReqParam.bMallID = static_cast<uint8_t>(key);
                break;
            case ACCELERATE_PARKING_LOT:
            case ACCELERATE_PORT:
            case ACCELERATE_BERTH:
            case ACCELERATE_APRON:
                param.stAccParkinglotReqParam.wLotID = static_cast<uint16_t>(key);
                break;
            default:
                param.stAccConstrReqParam.iBuildingSeq = static_cast<int32_t>(key);
        }
    });
}

// --- Help, hearts and residents.

void MapItemMgr::sendFetchHelpInfoRequst(uint64_t ownerUid) {
    ask<Help_Request>(HELP_FETCH,
                      [ownerUid](Help_Request& request) { request.stRequestParam.stFetchHelp.ullUid = ownerUid; });
}

void MapItemMgr::sendVisitorHelpRequest(uint32_t uid, int command, int operation) {
    // Fetching and buying help have functions of their own, because they fill other parameters.
    if (command != HELP_ACCEPT && command != HELP_GIVE) return;
    askOnce<Help_Request>(command, [&](Help_Request& request) {
        HelpRequestParam& param = request.stRequestParam;
        if (command == HELP_ACCEPT) {
            param.stAcceptHelp.iBuildingSeq = static_cast<int32_t>(uid);
            param.stAcceptHelp.bOperate = static_cast<uint8_t>(operation);
        } else {
            // The owner is the player being visited, so giving help makes sense only during a
            // visit; at home visitedUid_ is 0. The operation is used for accepting alone.
            param.stGiveHelp.ullUid = visitedUid_;
            param.stGiveHelp.iBuildingSeq = static_cast<int32_t>(uid);
        }
    });
}

void MapItemMgr::sendBuyPruduceTimes(uint32_t uid) {
    askAndWait<Help_Request>(HELP_BUY, [uid](Help_Request& request) {
        request.stRequestParam.stBuyHelp.iSeq = static_cast<int32_t>(uid);
    });
}

void MapItemMgr::sendHeartOperationRequest(int npcId) {
    // Read once, so that the command and the parameters filled for it always agree. On a visit the
    // owner of the town has to be named too; at home the resident is enough.
    const bool isVisit = isVisitorScene();
    ask<CollectLove_Request>(isVisit ? COLLECT_LOVE_ON_VISIT : COLLECT_LOVE_AT_HOME, [&](auto& request) {
        if (isVisit) {
            request.stRequestParam.stCollectLoveActiveReq = {.ullUid = visitedUid_, .iNpcID = npcId};
        } else {
            request.stRequestParam.stCollectLovePassiveReq.iNpcID = npcId;
        }
    });
}

void MapItemMgr::sendNPCperateResquest(int npcId, int command) {
    if (command != NPC_ADD && command != NPC_REMOVE) return;
    // Adding and removing fill the same field, and only the command tells them apart.
    askOnce<NPCOperate_Request>(
        command, [npcId](NPCOperate_Request& request) { request.stRequestParam.stNPCAddReq.iNpcID = npcId; });
}

void MapItemMgr::processReSendDiamondRequest() {
    constexpr int patience = 100'000;  // ms
    // The request goes out 100 seconds after this call, unless removeReSendDiamondRequest stops
    // the timer before that.
    diamondTimer_.once(patience, [] { LoginMgr::GetInstance()->SendDiamondRequest(); });
}
void MapItemMgr::removeReSendDiamondRequest() {
    diamondTimer_.stop();
}
