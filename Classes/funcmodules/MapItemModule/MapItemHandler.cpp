#include "Classes/funcmodules/MapItemModule/MapItemHandler.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ParkingModule/ParkingMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/SailModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "protocol/ProduceState.h"

using namespace PelkoProtocol;

namespace {

constexpr int askAgain = 10000, mostRetries = 2;             // a result, and how often it is worth it
constexpr int alreadyHelped = 10103, helpNotWanted = 11203;  // results that still tell how the building stands
constexpr size_t farmBatch = 6, productionBatch = 100;

MapItemMgr* items() {
    return MapItemMgr::getInstance();
}
UserData* user() {
    return DataManager::getInstance()->getUserData();
}

// Whether there was an error, of which the player has then been told.
bool isRefused(int messageId, int result) {
    if (result) MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(messageId, result);
    return result != 0;
}

std::vector<Item> listed(const ItemList& list) {
    return {list.astItem, list.astItem + list.wNumber};
}

template <class Arms>
MapItemMgr::Produced producedBy(int command, const Arms& arms) {
    MapItemMgr::Produced produced{.uid = arms.stSeedRsp.dwBuildingSeq, .command = command};
    switch (command) {
        case PRODUCE_SEED:
            produced.cropId = static_cast<int>(arms.stSeedRsp.dwCropsID);
            break;
        case PRODUCE_IRRIGATE:
            produced.secondsLeft = static_cast<int>(arms.stIrrigateRsp.dwLeftTime);
            break;
        case PRODUCE_HARVEST:
            produced.items = listed(arms.stHarvestRsp.stItemList);
            produced.isFoison = arms.stHarvestRsp.bIsFoison;
            break;
        case PRODUCE_FRUIT_PICK:
            produced.items = listed(arms.stFruitPickRsp.stItemList);
            break;
        default:
            break;
    }
    return produced;
}

MapItemMgr::Produced supplied(const ProduceSupplyRsp& answer) {
    return {.uid = answer.dwBuildingSeq,
            .command = PRODUCE_SUPPLY,
            .secondsLeft = static_cast<int>(answer.dwLeftTime)};
}

MapItemMgr::Produced collected(const ProduceOutputRsp& answer) {
    return {.uid = answer.dwBuildingSeq,
            .command = PRODUCE_OUTPUT,
            .items = listed(answer.stItemList),
            .isFoison = answer.bIsFoison != 0};
}

}  // namespace

MapItemHandler::MapItemHandler()
    : farm_(new ProduceQueue(farmBatch, 200, [this](const auto& entries) { sendFarmBatch(entries); })),
      production_(
          new ProduceQueue(productionBatch, 0, [this](const auto& entries) { sendProductionBatch(entries); })) {
    messageIds = {
        Building_Response::messageId,   Building_Notify::messageId,     Produce_Response::messageId,
        Accelerate_Response::messageId, Help_Response::messageId,       CollectLove_Response::messageId,
        NPCInfo_Notify::messageId,      NPCOperate_Response::messageId, BatchBuildingOp_Response::messageId,
        BatchOp_Response::messageId};
}

MapItemHandler::~MapItemHandler() {
    farm_->clear();
    production_->clear();
    TimerManager::getInstance()->removeTimer(resultTimer_);
}

void MapItemHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) return engine::log("Msg is NULL.\n");
    switch (msg->stHead.wMsgID) {
        case Building_Response::messageId:
            OnBuildingResponse(msg->body<Building_Response>());
            break;
        case Building_Notify::messageId:
            break;
        case Produce_Response::messageId:
            OnProduceResponse(msg->body<Produce_Response>());
            break;
        case Accelerate_Response::messageId:
            OnAccelerateResponse(msg->body<Accelerate_Response>());
            break;
        case Help_Response::messageId:
            OnHelpResponse(msg->body<Help_Response>());
            break;
        case CollectLove_Response::messageId:
            OnCollectLoveResponse(msg->body<CollectLove_Response>());
            break;
        // Nobody waits for these with the overlay.
        case NPCInfo_Notify::messageId: {
            const int npcId = msg->body<NPCInfo_Notify>().iActivationNpcID;
            user()->activeNpcByID(npcId);
            return items()->prossNPCOperateResponse(npcId, NPC_ADD);
        }
        case NPCOperate_Response::messageId:
            return OnNPCOperateResponse(msg->body<NPCOperate_Response>());
        case BatchBuildingOp_Response::messageId:
            return OnBatchBuildingOpResponse(msg->body<BatchBuildingOp_Response>());
        case BatchOp_Response::messageId:
            return OnBatchOpResponse(msg->body<BatchOp_Response>());
        default:
            return;
    }
    ProgressManager::GetInstance()->HideProgress();
}

// --- Buildings.

void MapItemHandler::OnBuildingResponse(const Building_Response& answer) {
    if (isRefused(Building_Response::messageId, answer.wResult)) return items()->refusedBuildingOperation();
    const BuildingResponseCmd& param = answer.stResponseCmd;
    switch (answer.bCommand) {
        case BUILDING_CREATE:
            return items()->processCreateResponse(param.stCreateRsp);
        case BUILDING_MOVE:
            return items()->processMoveResponse(param.stMoveRsp.stBuildingDetail);
        case BUILDING_DELETE:
            return items()->processDeleteResponse(param.stDelteRsp.dwBuildingSeq, param.stDelteRsp.bOpFrom);
        case BUILDING_UPGRADE:
            return items()->processUpgradeResponse(param.stUpgradeRsp.dwBuildingSeq);
        case BUILDING_FETCH_CLOTHES:
            return items()->OnGetMainBuildingClothes(param.stFetchMainBuildingClothesRsp.stClothesInfo);
        case BUILDING_SET_CLOTHES:
            return items()->processSetMainBuildingClothes(param.stSetMainBuildingClothesRsp.iID);
        case BUILDING_EXCHANGE:
        case BUILDING_EXCHANGE_TIMES:
            return;  // for the mansion's reputation page
        default:
            engine::log("Error response command: %d.\n", answer.bCommand);
    }
}

// --- Production.

void MapItemHandler::OnProduceResponse(const Produce_Response& answer) {
    const ProduceResponseCmd& param = answer.stResponseCmd;
    if (answer.wResult) items()->processErrorResponse(param.stSupplyRsp.dwBuildingSeq);
    if (isRefused(Produce_Response::messageId, answer.wResult)) return;
    if (answer.bCommand == PRODUCE_SUPPLY) {
        items()->processProduceResponse(supplied(param.stSupplyRsp));
    } else if (answer.bCommand == PRODUCE_OUTPUT) {
        items()->processProduceResponse(collected(param.stOutputRsp));
    } else if (answer.bCommand >= PRODUCE_SEED && answer.bCommand <= PRODUCE_FRUIT_PICK) {
        items()->processProduceResponse(producedBy(answer.bCommand, param));
    } else {
        engine::log("Error Cmd _OnProduceResponse: %d", answer.bCommand);
    }
}

void MapItemHandler::OnBatchOpResponse(const BatchOp_Response& answer) {
    isRefused(BatchOp_Response::messageId, answer.wResult);  // each step has a result of its own
    for (const BatchOpRspInfo& info : std::span(answer.astBatchOpRspInfo, answer.bNum)) {
        if (info.bCommand < PRODUCE_SEED || info.bCommand > PRODUCE_FRUIT_PICK) continue;
        results_.push_back(
            {info.wResult, producedBy(info.bCommand, info.stBatchOpRsqBaseInfo), UserData::g_UserId});
    }
    if (results_.empty() || resultTimer_ > 0) return;
    showNextResult();
    resultTimer_ = TimerManager::getInstance()->registerTimer(
        100, timerOwner_.get(), [this](engine::Object*) { showNextResult(); }, nullptr, 0);
}

void MapItemHandler::showNextResult() {
    if (results_.empty()) {
        TimerManager::getInstance()->removeTimer(std::exchange(resultTimer_, -1));
        return;
    }
    const Result result = std::move(results_.front());
    results_.pop_front();
    if (result.player != UserData::g_UserId) return;  // another account's town by now
    if (result.code) {
        items()->processErrorResponse(result.produced.uid);
        isRefused(0, result.code);
    } else {
        items()->processProduceResponse(result.produced);
    }
}

void MapItemHandler::OnBatchBuildingOpResponse(const BatchBuildingOp_Response& answer) {
    constexpr int warehouseFull = 43;
    if (isRefused(BatchBuildingOp_Response::messageId, answer.wResult)) return;
    const BatchBuildingOpRsqBaseInfo& param = answer.stBatchBuildingOpRsqBaseInfo;
    if (answer.bCommand == BATCH_SUPPLY) {
        const BatchBuildingSupplyRsp& list = param.stBatchBuildingSupplyRsp;
        for (const auto& one : std::span(list.astBuildingSupplyRsp, list.wNumber)) {
            items()->processProduceResponse(supplied(one));
        }
    } else if (answer.bCommand == BATCH_OUTPUT) {
        const BatchBuildingOutputRsp& list = param.stBatchBuildingOutputRsp;
        for (const auto& one : std::span(list.astBuildingOutputRsp, list.wNumber)) {
            items()->processProduceResponse(collected(one));
        }
        if (list.bIsStorageFull) MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(warehouseFull));
    } else if (answer.bCommand == BATCH_ACCEPT_HELP) {
        items()->prossAcceptAllHelpResponse();
    }
}

void MapItemHandler::OnAccelerateResponse(const Accelerate_Response& answer) {
    if (isRefused(Accelerate_Response::messageId, answer.wResult)) return;
    SoundManager::GetInstance()->PlayEffect("sound/SpeedUp.mp3");
    const AccelerateRspParam& param = answer.stAccelerateRspParam;
    switch (answer.bCommand) {
        case ACCELERATE_BUILDING:
        case ACCELERATE_PRODUCTION:
        case ACCELERATE_CROP:
        case ACCELERATE_FRUIT:
            return items()->processAccelerateResponse(
                static_cast<uint32_t>(param.stAccConstrRspParam.iBuildingSeq));
        case ACCELERATE_PARKING_LOT:
            return ParkingMgr::getInstance()->OnAccelerateBuildResponse(param.stAccParkinglotRspParam.wLotID);
        case ACCELERATE_PORT:
            return SailMgr::getInstance()->onAcceleratePortRsp(param.stAccPortRspParam);
        case ACCELERATE_MALL:
            return MallDataMgr::getInstance()->updateOneMallAfterQuickBuild(param.stAccMallRspParam.bMallID);
        case ACCELERATE_BERTH:
            return MoorMgr::GetInstance()->OnMoorAccelerateRsp(param.stAccMoorPosRspParam.wLotID);
        case ACCELERATE_APRON:
            return PlaneMgr::getInstance()->ProcessPlaneAccRsp(param.stAccApronRspParam.wIdx);
        case ACCELERATE_TOUR:
            return PlaneMgr::getInstance()->ProcessTourAccRsp(static_cast<int>(param.stAccFlightRspParam.dwIdx));
        default:
            return;
    }
}

// --- Help.

bool MapItemHandler::retryHelp(const Help_Response& answer) {
    if (answer.wResult != askAgain) return false;
    if (helpRetries_ >= mostRetries) return true;
    ++helpRetries_;
    const HelpResponseParam& param = answer.stResponseParam;
    if (answer.bCommand == HELP_FETCH) {
        SendFetchHelpInfoRequst(param.stFetchHelp.ullUid);
    } else if (answer.bCommand == HELP_ACCEPT) {
        SendVisitorHelpRequest(static_cast<uint32_t>(param.stAcceptHelp.iBuildingSeq), HELP_ACCEPT, 0,
                               param.stAcceptHelp.bOperate);
    } else if (answer.bCommand == HELP_GIVE) {
        // The answer names the helper; the request, whose building it is.
        const uint64_t owner = items()->getVisitorId();
        if (owner) {
            SendVisitorHelpRequest(static_cast<uint32_t>(param.stGiveHelp.iBuildingSeq), HELP_GIVE, owner, 0);
        }
    }
    return true;
}

void MapItemHandler::OnHelpResponse(const Help_Response& answer) {
    if (retryHelp(answer)) return;
    const HelpResponseParam& param = answer.stResponseParam;
    const bool tellsState =
        answer.bCommand == HELP_GIVE && (answer.wResult == alreadyHelped || answer.wResult == helpNotWanted);
    if (isRefused(Help_Response::messageId, answer.wResult) && !tellsState) return;
    if (answer.bCommand == HELP_GIVE) {
        OnHelpGiven(param.stGiveHelp, answer.wResult == 0);
    } else if (answer.bCommand == HELP_BUY) {
        OnHelpBought(param.stBuyHelp);
    } else if (answer.bCommand == HELP_ACCEPT) {
        const int state = param.stAcceptHelp.bOperate == ACCEPT_HELP ? HELP_ACCEPTED : HELP_NONE;
        items()->prossVisitorHelpResponse(static_cast<uint32_t>(param.stAcceptHelp.iBuildingSeq), 0, state, 0);
    }
    helpRetries_ = 0;
}

void MapItemHandler::OnHelpGiven(const GiveHelpRsp& help, bool isDone) {
    constexpr int hasBeenHelped = 4;
    if (isDone) {
        FriendsMgr::GetInstance()->SetFriendStatusByUid(items()->getVisitorId(), true, hasBeenHelped);
        user()->setProduceLeftTimes(help.iRemHelpTimes);
    }
    items()->prossVisitorHelpResponse(static_cast<uint32_t>(help.iBuildingSeq), help.bBuildingState,
                                      help.bHelpState, help.ullUid);
}

void MapItemHandler::OnHelpBought(const BuyHelpRsp& bought) {
    user()->setProduceLeftTimes(bought.wHelpRemainTimes);
    user()->setProduceBuyLeftTimes(bought.wHelpBuyRemainTimes);
    user()->setBuyHelpTimes(bought.wHelpBuyTimes);
    user()->setTotalHelpBuyTimes(bought.wToltalHelpBuyTimes);
    FriendsMgr::GetInstance()->RefreshFriendsBuyHelpDialog();
    if (bought.iSeq == -1) return;
    SendVisitorHelpRequest(static_cast<uint32_t>(bought.iSeq), HELP_GIVE,
                           DataManager::getInstance()->getCurrentUid(), 0);
}

// --- Hearts and residents.

bool MapItemHandler::retryHeart(const CollectLove_Response& answer) {
    if (answer.wResult != askAgain) return false;
    if (heartRetries_ >= mostRetries) return true;
    ++heartRetries_;
    const CollectLoveResponseParam& param = answer.stResponseParam;
    if (answer.bCommand == COLLECT_LOVE_AT_HOME) {
        SendHeartOperationRequest(param.stCollectLovePassiveRsp.iNpcID, 0, answer.bCommand);
    } else {
        SendHeartOperationRequest(param.stCollectLoveActiveRsp.iNpcID, param.stCollectLoveActiveRsp.ullUid,
                                  answer.bCommand);
    }
    return true;
}

void MapItemHandler::OnCollectLoveResponse(const CollectLove_Response& answer) {
    if (retryHeart(answer) || isRefused(CollectLove_Response::messageId, answer.wResult)) return;
    if (answer.bCommand == COLLECT_LOVE_AT_HOME) {
        const CollectLovePassiveRsp& heart = answer.stResponseParam.stCollectLovePassiveRsp;
        user()->setMyHeartLeftTimes(user()->getMyHeartLeftTimes() - heart.stItemList.wNumber);
        PeopleMgr::getInstance()->prossHeartOperation(UserData::g_UserId, heart.iNpcID, heart.stItemList);
        user()->resetNPCHeartInfo(heart.iNpcID, false);
    } else if (answer.bCommand == COLLECT_LOVE_ON_VISIT) {
        OnHeartOfFriend(answer.stResponseParam.stCollectLoveActiveRsp);
    }
    heartRetries_ = 0;
}

void MapItemHandler::OnHeartOfFriend(const CollectLoveActiveRsp& heart) {
    constexpr int hasHearts = 5;
    user()->resetNPCHeartInfo(heart.iNpcID, true);
    const int left = user()->getCanCollectHeartTimes() - 1;
    user()->setCanCollectHeartTimes(left);
    if (left <= 0) {
        FriendsMgr::GetInstance()->SetFriendStatusByUid(heart.ullUid, false, hasHearts);
        if (heart.bNeedFeed == 1) {
            ShareMgr::GetInstance()->ShareToOneFriendDiamond(heart.ullUid);
        } else if (!user()->isSuperMayor()) {
            SoundManager::GetInstance()->PlayEffect("sound/LoveTip.mp3");
            CommDialogMgr::GetInstance()->AddDialogQueue(CommDialogType::heart, 0, 0, "", nullptr, 1, false);
        }
    }
    PeopleMgr::getInstance()->prossHeartOperation(heart.ullUid, heart.iNpcID, heart.stItemList);
}

void MapItemHandler::OnNPCOperateResponse(const NPCOperate_Response& answer) {
    if (isRefused(NPCOperate_Response::messageId, answer.wResult)) return;
    if (answer.bCommand != NPC_ADD && answer.bCommand != NPC_REMOVE) return;
    items()->prossNPCOperateResponse(answer.stResponseParam.stNPCAddRsp.iNpcID, answer.bCommand);
}
