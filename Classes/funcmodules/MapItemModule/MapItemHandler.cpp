/*
 * Turns the server's answers about buildings, production, speed-ups, help, hearts and residents
 * into calls on the town's items. Constant tables lead from the command of an answer to the
 * function that takes it, and some also say what a refusal does. Counts that belong to the account
 * are mostly stored wherever the player is, but changes to buildings and residents in the help and
 * heart answers wait for `isHere`. The results of a field batch take a slower path: MapItemHandler
 * queues them, and a timer shows them one by one through the same production calls as single
 * answers.
 */
#include "Classes/funcmodules/MapItemModule/MapItemHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/SpeedUp.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "protocol/ProduceState.h"

using namespace PelkoProtocol;

namespace {

constexpr int askAgain = 10000, mostRetries = 2;  // the error of a busy server, and how often to ask it again
constexpr int alreadyHelped = 10103, helpNotWanted = 11203;  // errors that come with the building's state
constexpr size_t farmBatch = 6, productionBatch = 100;

// The handler belongs to the town's items, which make it in `Init` and drop it in `Finalize`. The
// answers below that touch its retry counters can be taken only between those two calls.
MapItemHandler* handler() {
    return townItems()->getHandler();
}
// Copies the first `wNumber` entries, so the result outlives the answer. A count of 0 gives an
// empty vector; a count above the array's length would read past its end.
std::vector<Item> listed(const ItemList& list) {
    return {list.astItem, list.astItem + list.wNumber};
}

template <class Arms>
MapItemMgr::Produced producedBy(int command, const Arms& arms) {
    // The uid is read through the seed answer whatever the command is, so that field has to hold
    // the building for watering, harvest and picking too.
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
        // Watering a tree ends here: its answer brings no crop, time or items, so the uid and the
        // command are all that is passed on.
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

// --- Buildings.

const Answers<Building_Response> buildingAnswers{
    .rows = {{BUILDING_CREATE, [](auto& a) { townItems()->processCreateResponse(a.stResponseCmd.stCreateRsp); }},
             {BUILDING_MOVE,
              [](auto& a) { townItems()->processMoveResponse(a.stResponseCmd.stMoveRsp.stBuildingDetail); }},
             {BUILDING_DELETE,
              [](auto& a) {
                  const auto& removed = a.stResponseCmd.stDelteRsp;
                  townItems()->processDeleteResponse(removed.dwBuildingSeq, removed.bOpFrom);
              }},
             {BUILDING_UPGRADE,
              [](auto& a) { townItems()->processUpgradeResponse(a.stResponseCmd.stUpgradeRsp.dwBuildingSeq); }},
             {BUILDING_FETCH_CLOTHES,
              [](auto& a, auto& asked) {
                  if (!asked.isHere()) return;  // a friend's mansion has skins of its own
                  townItems()->OnGetMainBuildingClothes(
                      a.stResponseCmd.stFetchMainBuildingClothesRsp.stClothesInfo);
              }},
             {BUILDING_SET_CLOTHES,
              [](auto& a, auto& asked) {
                  if (asked.isHere())
                      townItems()->processSetMainBuildingClothes(a.stResponseCmd.stSetMainBuildingClothesRsp.iID);
              }},
             {BUILDING_EXCHANGE,
              [](auto& a) { townItems()->processPrestigeExchange(a.stResponseCmd.stPrestigeExchangeRsp); }},
             {BUILDING_EXCHANGE_TIMES,
              [](auto& a) {
                  townItems()->processPrestigeExchangeTimes(a.stResponseCmd.stPrestigeExchangeTimeRsp);
              }}},
    .refused = [](auto&, auto&) {
        // No building is named here, so the town's items have to know by themselves which
        // operation was under way.
        townItems()->refusedBuildingOperation();
        return Refusal::tell;
    }};

// --- Production.

void takeProduced(const Produce_Response& answer) {
    townItems()->processProduceResponse(producedBy(answer.bCommand, answer.stResponseCmd));
}

// Supply and output use `supplied` and `collected`, which the building batches share; the other
// commands use `producedBy`, which the field batches share. A new field in one of these converters
// thus reaches both paths. For a refusal the building is read through the supply answer, whatever
// was asked.
const Answers<Produce_Response> produceAnswers{
    .rows = {{PRODUCE_SUPPLY,
              [](auto& a) { townItems()->processProduceResponse(supplied(a.stResponseCmd.stSupplyRsp)); }},
             {PRODUCE_OUTPUT,
              [](auto& a) { townItems()->processProduceResponse(collected(a.stResponseCmd.stOutputRsp)); }},
             {PRODUCE_SEED, takeProduced},
             {PRODUCE_IRRIGATE, takeProduced},
             {PRODUCE_HARVEST, takeProduced},
             {PRODUCE_FRUIT_WATER, takeProduced},
             {PRODUCE_FRUIT_PICK, takeProduced}},
    .refused = [](auto& a, auto&) {
        townItems()->processErrorResponse(a.stResponseCmd.stSupplyRsp.dwBuildingSeq);
        return Refusal::tell;
    }};

// Each entry is handled like the answer to a single supply, so a building can't tell whether it
// was supplied alone or in a batch. A list of 0 entries does nothing.
void takeBatchOfSupplies(const BatchBuildingOp_Response& answer) {
    const BatchBuildingSupplyRsp& list = answer.stBatchBuildingOpRsqBaseInfo.stBatchBuildingSupplyRsp;
    for (const auto& one : std::span(list.astBuildingSupplyRsp, list.wNumber)) {
        townItems()->processProduceResponse(supplied(one));
    }
}

void takeBatchOfOutputs(const BatchBuildingOp_Response& answer) {
    const BatchBuildingOutputRsp& list = answer.stBatchBuildingOpRsqBaseInfo.stBatchBuildingOutputRsp;
    for (const auto& one : std::span(list.astBuildingOutputRsp, list.wNumber)) {
        townItems()->processProduceResponse(collected(one));
    }
    // One flag covers the whole batch, so the player is told once, after the goods that did fit
    // have been shown, and not once for each building.
    if (list.bIsStorageFull) tell(texts::warehouseFull);
}

const Answers<BatchBuildingOp_Response> batchAnswers{
    .rows = {{BATCH_SUPPLY, takeBatchOfSupplies},
             {BATCH_OUTPUT, takeBatchOfOutputs},
             {BATCH_ACCEPT_HELP, [](auto&) { townItems()->prossAcceptAllHelpResponse(); }}},
    .isWaitedFor = false};

// --- What the player paid to finish at once.

void takeFinished(const AccelerateRspParam& finished) {
    // The answer holds the building as a signed number, while items are looked up by an unsigned
    // uid, hence the cast.
    townItems()->processAccelerateResponse(static_cast<uint32_t>(finished.stAccConstrRspParam.iBuildingSeq));
}

const Answers<Accelerate_Response> accelerateAnswers{{{ACCELERATE_BUILDING, spedUp<takeFinished>},
                                                      {ACCELERATE_PRODUCTION, spedUp<takeFinished>},
                                                      {ACCELERATE_CROP, spedUp<takeFinished>},
                                                      {ACCELERATE_FRUIT, spedUp<takeFinished>}}};

// --- Help.

// For a busy server: sends the same request again, but only `mostRetries` times in a row. False when it didn't.
// Its answer still belongs to the town where the player was when he asked.
template <class Request>
bool retries(const Asked& asked, int& count) {
    // Without a command there was no request, as with an answer that the server sends by itself,
    // and nothing can be repeated.
    const auto& request = asked.request<Request>();
    if (!request.bCommand || count == mostRetries) return false;
    // With `mostRetries` at 2, the first busy answer takes the count from 0 to 1, the second from
    // 1 to 2, and the third finds 2 and gives up. The count is set back to 0 by the functions that
    // take an accepted answer, not here.
    ++count;
    // The lambda holds references to `request` and `asked`, so it may run only while this call
    // lasts. `rememberRequest` passes the old circumstances on, so that `isHere` still compares
    // with the first town and not with the present one.
    GamePlay::MessageManager::GetInstance()->Ask<Request>([&](Request& again) {
        again = request;
        rememberRequest(asked);
    });
    return true;
}

void takeHelpGiven(const Help_Response& answer, const Asked& asked) {
    constexpr int hasBeenHelped = 4;
    const GiveHelpRsp& help = answer.stResponseParam.stGiveHelp;
    // Errors 10103 and 11203 for given help also lead here after the player was told. The friend's
    // status and the remaining times then stay as they are, but the building still takes over the
    // state that came with the error.
    handler()->helpRetries = 0;
    if (!answer.wResult) {
        // An answer without a request tells that a friend has helped the player.
        if (asked.request<Help_Request>().bCommand)
            friends()->SetFriendStatusByUid(asked.place().owner, true, hasBeenHelped);
        player()->setProduceLeftTimes(help.iRemHelpTimes);
    }
    if (!asked.isHere()) return;
    townItems()->prossVisitorHelpResponse(static_cast<uint32_t>(help.iBuildingSeq), help.bBuildingState,
                                          help.bHelpState, help.ullUid);
}

// All the counts are stored and the dialog is refreshed before the player's place is looked at,
// since a purchase counts in any town. A building number of -1 means that the help was bought for
// no building; otherwise it is given to that building at once with a new request.
void takeHelpBought(const Help_Response& answer, const Asked& asked) {
    const BuyHelpRsp& bought = answer.stResponseParam.stBuyHelp;
    handler()->helpRetries = 0;
    player()->setProduceLeftTimes(bought.wHelpRemainTimes);
    player()->setProduceBuyLeftTimes(bought.wHelpBuyRemainTimes);
    player()->setBuyHelpTimes(bought.wHelpBuyTimes);
    player()->setTotalHelpBuyTimes(bought.wToltalHelpBuyTimes);
    friends()->RefreshFriendsBuyHelpDialog();
    // A player who has left that town keeps the help that he bought for another building.
    if (bought.iSeq == -1 || !asked.isHere()) return;
    townItems()->sendVisitorHelpRequest(static_cast<uint32_t>(bought.iSeq), HELP_GIVE, 0);
}

void takeHelpAccepted(const Help_Response& answer, const Asked& asked) {
    const auto& accepted = answer.stResponseParam.stAcceptHelp;
    handler()->helpRetries = 0;
    if (!asked.isHere()) return;
    // Any operation other than ACCEPT_HELP leaves the building without help. The two zeros stand
    // where `takeHelpGiven` passes the building's state and the helper's id.
    townItems()->prossVisitorHelpResponse(static_cast<uint32_t>(accepted.iBuildingSeq), 0,
                                          accepted.bOperate == ACCEPT_HELP ? HELP_ACCEPTED : HELP_NONE, 0);
}

const Answers<Help_Response> helpAnswers{
    .rows = {{HELP_FETCH, [](auto&) { handler()->helpRetries = 0; }},
             {HELP_ACCEPT, takeHelpAccepted},
             {HELP_GIVE, takeHelpGiven},
             {HELP_BUY, takeHelpBought}},
    .refused = [](auto& answer, auto& asked) {
        // Buying isn't repeated: it may have worked, and the player would pay twice.
        if (answer.wResult == askAgain && answer.bCommand != HELP_BUY) {
            // The result of `retries` is ignored on purpose of silence: when the retries are used
            // up, the player still sees no message.
            retries<Help_Request>(asked, handler()->helpRetries);
            return Refusal::keepQuiet;
        }
        // These two errors are accepted only for HELP_GIVE, because `takeHelpGiven` is written to
        // cope with an answer whose result isn't 0.
        const bool tellsState = answer.wResult == alreadyHelped || answer.wResult == helpNotWanted;
        return tellsState && answer.bCommand == HELP_GIVE ? Refusal::tellAndAccept : Refusal::tell;
    }};

// --- Hearts and residents.

void takeHeartsAtHome(const CollectLove_Response& answer, const Asked& asked) {
    const CollectLovePassiveRsp& heart = answer.stResponseParam.stCollectLovePassiveRsp;
    handler()->heartRetries = 0;
    // The cost is one for each item received: with 5 times left and 2 items, 3 remain. This comes
    // before the check of the place, since the count belongs to the account.
    player()->setMyHeartLeftTimes(player()->getMyHeartLeftTimes() - heart.stItemList.wNumber);
    if (!asked.isHere()) return;  // the same residents live in other towns
    PeopleMgr::getInstance()->prossHeartOperation(heart.iNpcID, heart.stItemList);
    player()->resetNPCHeartInfo(heart.iNpcID, false);
}

void takeHeartsOfFriend(const CollectLove_Response& answer, const Asked& asked) {
    constexpr int hasHearts = 5;
    const CollectLoveActiveRsp& heart = answer.stResponseParam.stCollectLoveActiveRsp;
    handler()->heartRetries = 0;
    // Unlike at home, nothing at all is changed once the player has left: the count of hearts to
    // collect belongs to the town on show.
    if (!asked.isHere()) return;
    PeopleMgr::getInstance()->prossHeartOperation(heart.iNpcID, heart.stItemList);
    player()->resetNPCHeartInfo(heart.iNpcID, true);
    // One answer uses up one time, however many items it brings. With 1 left this gives 0, and the
    // block below then clears the friend's mark for hearts; with 3 left it gives 2 and nothing
    // more happens.
    const int left = player()->getCanCollectHeartTimes() - 1;
    player()->setCanCollectHeartTimes(left);
    if (left <= 0) {
        friends()->SetFriendStatusByUid(heart.ullUid, false, hasHearts);
        // At most one of the two follows: the share to the friend goes first, and the tip with its
        // sound is for players who aren't super mayors.
        if (heart.bNeedFeed == 1) {
            ShareMgr::GetInstance()->ShareToOneFriendDiamond(heart.ullUid);
        } else if (!player()->isSuperMayor()) {
            SoundManager::GetInstance()->PlayEffect("sound/LoveTip.mp3");
            popups()->AddDialogQueue(CommDialogType::heart, 0, 0, "", nullptr, 1, true);
        }
    }
}

const Answers<CollectLove_Response> heartAnswers{
    .rows = {{COLLECT_LOVE_AT_HOME, takeHeartsAtHome}, {COLLECT_LOVE_ON_VISIT, takeHeartsOfFriend}},
    .refused = [](auto& answer, auto& asked) {
        const bool isBusy = answer.wResult == askAgain;
        // While a retry is on its way, the resident isn't told of a refusal. Once the retries are
        // used up, the code goes on and releases him, still without a message for a busy server.
        if (isBusy && retries<CollectLove_Request>(asked, handler()->heartRetries)) return Refusal::keepQuiet;
        const auto& wish = asked.template request<CollectLove_Request>();
        const bool atHome = wish.bCommand == COLLECT_LOVE_AT_HOME;
        if (asked.isHere())
            PeopleMgr::getInstance()->heartsRefused(atHome ? wish.stRequestParam.stCollectLovePassiveReq.iNpcID
                                                           : wish.stRequestParam.stCollectLoveActiveReq.iNpcID);
        return isBusy ? Refusal::keepQuiet : Refusal::tell;
    }};

void takeResident(const NPCOperate_Response& answer) {
    // The resident's id is read through the answer for adding, also when he was removed, so both
    // answers must keep it there.
    townItems()->prossNPCOperateResponse(answer.stResponseParam.stNPCAddRsp.iNpcID, answer.bCommand);
}

const Answers<NPCOperate_Response> residentAnswers{.rows = {{NPC_ADD, takeResident}, {NPC_REMOVE, takeResident}},
                                                   .isWaitedFor = false};

// This notice has no command of its own, hence the row 0. The resident is made active in the
// player's data first and then handled as if the player had just added him.
const Answers<NPCInfo_Notify> newResidents{.rows = {{0,
                                                     [](auto& notice) {
                                                         player()->activeNpcByID(notice.iActivationNpcID);
                                                         townItems()->prossNPCOperateResponse(
                                                             notice.iActivationNpcID, NPC_ADD);
                                                     }}},
                                           .isWaitedFor = false};

// Each step of a batch has a result of its own.
const Answers<BatchOp_Response> stepAnswers{
    .rows = {{0, [](auto& answer) { handler()->OnBatchOpResponse(answer); }}},
    .refused = [](auto&, auto&) { return Refusal::tellAndAccept; },
    .isWaitedFor = false};

}  // namespace

// Both queues keep `this` in their callbacks, so a handler must stay at its address for as long as
// it lives.
MapItemHandler::MapItemHandler()
    : farm_(farmBatch, 200, [this](const auto& entries) { sendFarmBatch(entries); }),
      production_(productionBatch, 0, [this](const auto& entries) { sendProductionBatch(entries); }) {}

void MapItemHandler::OnBatchOpResponse(const BatchOp_Response& answer) {
    for (const BatchOpRspInfo& info : std::span(answer.astBatchOpRspInfo, answer.bNum)) {
        // This takes the commands between seeding and picking as one unbroken range, so it depends
        // on their order in the protocol. Entries outside it are dropped without a message.
        if (info.bCommand < PRODUCE_SEED || info.bCommand > PRODUCE_FRUIT_PICK) continue;
        results_.push_back(
            {info.wResult, producedBy(info.bCommand, info.stBatchOpRsqBaseInfo), UserData::g_UserId});
    }
    // While the timer runs, new results just join the end of the queue. Otherwise the first is
    // shown at once and the timer takes the rest: of three results, two come with the next ticks
    // and a third tick stops the timer.
    if (results_.empty() || resultTimer_.isRunning()) return;
    showNextResult();
    resultTimer_.every(100, [this] { showNextResult(); });
}

void MapItemHandler::showNextResult() {
    if (results_.empty()) return resultTimer_.stop();
    // The result leaves the queue before it is handled, so calls made from here may add new
    // results without disturbing it.
    const Result result = std::move(results_.front());
    results_.pop_front();
    if (result.player != UserData::g_UserId) return;  // another account's town by now
    if (result.code) {
        // The item hears of the failure before the message box opens, and the remaining results go
        // on regardless.
        townItems()->processErrorResponse(result.produced.uid);
        MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(BatchOp_Response::messageId, result.code);
    } else {
        townItems()->processProduceResponse(result.produced);
    }
}
