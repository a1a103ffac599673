/*
 * Moves buildings, fields and trees through their cycles of production and hands out what they
 * yield. Work holds the steps: each finds the building in the expected state, checks what the step
 * costs, and only then changes belongings and state. A step returns 0 or the number of a refusal,
 * which the functions for requests put into their answers. A building goes from wanting supply
 * through producing to ready output and back; a field from empty through dry, growing and ripe to
 * empty; a tree from ripe back to dry. The functions for requests create one Work each, so all
 * steps of a request share the same town and belongings.
 */
#include <algorithm>

#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Produce.records.h"
#include "server/Attributes.h"
#include "server/Help.h"
#include "server/Medals.h"
#include "server/Quests.h"
#include "server/Renown.records.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Town;

namespace server::production {

// Numbers of refusals. The table of errors has the texts that the player reads.
constexpr uint16_t noRoom = 4, noMaterials = 5;

// The steps of work that buildings, fields and trees need. Requests for one building and for many use this class.
class Work {
public:
    // Keeps a reference to the call, so a Work must not outlive it.
    explicit Work(Call& call) : call_(call), town_(call), belongings_(call) {}
    // Tells the changes of all steps together when the Work ends, also when a function returns
    // early.
    ~Work() { belongings_.tellChanges(); }

    // No free place, or fewer than none, counts as full.
    bool isFull() const { return belongings_.room() <= 0; }
    Town& town() { return town_; }

    // Starts production in a building that wants supply. On a refusal secondsLeft isn't written.
    uint16_t supply(uint32_t uid, bool withGold, uint32_t& secondsLeft) {
        OneBuildingInfo* building = inState(uid, STATE_WANTS_SUPPLY);
        const tagBuilding_Client* row = building ? server::buildingRow(building->dwID) : nullptr;
        // A building that is producing already gives isDoneAlready here; any other state, or an
        // unknown building, gives refused.
        if (!row) return whyNot(uid, STATE_PRODUCING);
        // takeMaterials takes everything or nothing, so a refusal here leaves both the belongings
        // and the building unchanged.
        if (const uint16_t problem = takeMaterials(*row, withGold)) return problem;
        town_.work(*building, STATE_PRODUCING, row->dwProduceTime);
        secondsLeft = static_cast<uint32_t>(town_.secondsLeft(*building));
        return 0;
    }

    // Takes the goods of a building, the crop of a field or the fruit of a tree.
    uint16_t collect(uint32_t uid, ProduceState ready, ProduceState next, ItemList& gained) {
        OneBuildingInfo* building = inState(uid, ready);
        // A field is only the ground: its yield is in the row of the crop, whose number is in
        // dwAttachID. Buildings and trees have their yield in their own row.
        const tagBuilding_Client* row =
            building ? server::buildingRow(ready == STATE_FIELD_RIPE ? building->dwAttachID : building->dwID)
                     : nullptr;
        if (!row) return whyNot(uid, next);
        // One free place is enough to pass, even if the output is three pieces. The check stands
        // before the loop, so a yield is never handed out in part.
        if (isFull()) return noRoom;
        for (const auto& output : std::span(row->astOutput, row->bOutputNum)) {
            if (output.dwItemNum <= 0) continue;
            belongings_.add(output.dwItemID, output.dwItemNum);
            // An output can also be an attribute, such as a number kept for the player, instead of
            // goods. It is added and told like the others but doesn't count as work for quests.
            if (!server::isAttribute(output.dwItemID))
                didWork(call_, ready == STATE_OUTPUT_READY ? QuestWork::produce : QuestWork::harvest,
                        output.dwItemID, output.dwItemNum);
            gained.astItem[gained.wNumber++] = {.iItemID = output.dwItemID, .iItemNumber = output.dwItemNum};
        }
        constexpr int bread = 213002;
        // Harvests are counted once per field, not per piece. Fruit from trees isn't counted here,
        // as its state is STATE_TREE_RIPE.
        if (ready == STATE_FIELD_RIPE) {
            server::countForMedals(call_, server::harvests);
            ++call_.player.state<TownDeeds>().dwHarvests;
        }
        if (row->astOutput[0].dwItemID == bread) server::countForMedals(call_, server::bakes);
        // Help belongs to the production that has just been collected, so the next one begins
        // without it.
        if (ready == STATE_OUTPUT_READY) server::forgetHelp(call_, static_cast<int>(uid));
        // Without this an empty field would still name its old crop. The row was looked up before
        // and remains usable.
        building->dwAttachID = 0;
        // The next state waits for the player and not for the clock, so its time is 0.
        town_.work(*building, next, 0);
        return 0;
    }

    // Plants a crop in an empty field. The field is then dry and needs water before it grows.
    uint16_t sow(uint32_t uid, uint32_t cropId) {
        OneBuildingInfo* field = inState(uid, STATE_FIELD_EMPTY);
        const tagBuilding_Client* crop = server::buildingRow(cropId);
        if (!field) return whyNot(uid, STATE_FIELD_DRY);
        // The number of the crop comes from the request, so it must name a row of the class for
        // crops and not just any building. The player also needs the level of that row.
        if (!crop || crop->bMainClass != BUILDING_CROP || belongings_.count(server::level) < crop->bNeedLevel) {
            return refused;
        }
        // Checked before gold is taken: with 30 gold and a price of 40 nothing changes.
        if (belongings_.count(server::gold) < crop->iGold) return tooLittleGold;
        belongings_.add(server::gold, -crop->iGold);
        // water and collect find the time of growth and the yield through this number.
        field->dwAttachID = cropId;
        town_.work(*field, STATE_FIELD_DRY, 0);
        didWork(call_, QuestWork::sow, static_cast<int>(cropId));
        return 0;
    }

    // Waters a field or a tree, which then begins to grow.
    uint16_t water(uint32_t uid, ProduceState dry, ProduceState growing, uint32_t* secondsLeft = nullptr) {
        OneBuildingInfo* building = inState(uid, dry);
        // As in collect, the time of growth comes from the row of the crop for a field, and from
        // the tree's own row for a tree.
        const tagBuilding_Client* row =
            building ? server::buildingRow(dry == STATE_FIELD_DRY ? building->dwAttachID : building->dwID)
                     : nullptr;
        if (!row) return whyNot(uid, growing);
        town_.work(*building, growing, row->dwProduceTime);
        if (secondsLeft) *secondsLeft = static_cast<uint32_t>(town_.secondsLeft(*building));
        return 0;
    }

    // Ends the running time of a building for diamonds, whether it is being built or is producing.
    uint16_t finishNow(uint32_t uid) {
        const auto& costs = server::tables().haste;
        OneBuildingInfo* building = town_.find(uid);
        const int seconds = building ? town_.secondsLeft(*building) : 0;
        // Without time left there is nothing to pay for. An existing building is then done
        // already, while an unknown one is refused.
        if (!seconds) return building ? isDoneAlready : refused;
        // The price depends on the seconds that are left now, and building has other prices than
        // production.
        const int price = building->bState == STATE_BUILDING ? costs.GetBuildingCostByTime(seconds)
                                                             : costs.GetProductingCostByTime(seconds);
        if (belongings_.count(server::diamonds) < price) return tooFewDiamonds;
        belongings_.add(server::diamonds, -price);
        town_.finish(*building);
        return 0;
    }

    // Does one step of work. It is a template because requests for one building and for many have the same steps,
    // but in different records.
    template <class Request, class Response>
    uint16_t step(int command, const Request& request, Response& answer) {
        // The records of all steps begin with the building's number, so it can be read from any of them.
        const uint32_t uid = request.stSeedReq.dwBuildingSeq;
        // Set before the step is tried, so a refusal names its building too.
        answer.stSeedRsp.dwBuildingSeq = uid;
        switch (command) {
            case PRODUCE_SEED:
                answer.stSeedRsp.dwCropsID = request.stSeedReq.dwCropsID;
                return sow(uid, request.stSeedReq.dwCropsID);
            case PRODUCE_IRRIGATE:
                return water(uid, STATE_FIELD_DRY, STATE_FIELD_GROWING, &answer.stIrrigateRsp.dwLeftTime);
            case PRODUCE_HARVEST:
                return collect(uid, STATE_FIELD_RIPE, STATE_FIELD_EMPTY, answer.stHarvestRsp.stItemList);
            case PRODUCE_FRUIT_WATER:
                return water(uid, STATE_TREE_DRY, STATE_TREE_GROWING);
            case PRODUCE_FRUIT_PICK:
                return collect(uid, STATE_TREE_RIPE, STATE_TREE_DRY, answer.stFruitPickRsp.stItemList);
            // Also reached by PRODUCE_SUPPLY and PRODUCE_OUTPUT if they come in a request for
            // many, since only produce handles those.
            default:
                return refused;
        }
    }

private:
    // Gives null both for an unknown building and for one in another state, so callers ask whyNot
    // for the difference.
    OneBuildingInfo* inState(uint32_t uid, ProduceState state) {
        OneBuildingInfo* building = town_.find(uid);
        return building && building->bState == state ? building : nullptr;
    }

    // Why a step that leads to the state `next` isn't done. On a slow line the player may have tapped twice.
    uint16_t whyNot(uint32_t uid, ProduceState next) { return inState(uid, next) ? isDoneAlready : refused; }

    // Works in two rounds: the first only adds up what is missing and its price, the second takes.
    // A refusal for any material therefore costs the player nothing.
    uint16_t takeMaterials(const tagBuilding_Client& row, bool withGold) {
        int price = 0;
        for (const auto& input : std::span(row.astInput, row.bInputNum)) {
            const int missing = std::max(input.dwItemNum - belongings_.count(input.dwItemID), 0);
            const auto* material = server::tables().materials.getMaterialConfigByID(input.dwItemID);
            // Gold helps only if the player agreed to it and the material has a price above 0.
            if (missing && (!withGold || !material || material->iSupplyPrice <= 0)) return noMaterials;
            // If 5 are needed, 3 are there and one costs 10 gold, 2 are missing and 20 is added to
            // the price.
            if (missing) price += missing * material->iSupplyPrice;
        }
        if (price > belongings_.count(server::gold)) return tooLittleGold;
        for (const auto& input : std::span(row.astInput, row.bInputNum)) {
            // Takes no more than there is: in the example above the 3 pieces, while the gold below
            // pays for the other 2.
            belongings_.add(input.dwItemID, -std::min(input.dwItemNum, belongings_.count(input.dwItemID)));
        }
        belongings_.add(server::gold, -price);
        return {};
    }

    Call& call_;
    Town town_;
    Belongings belongings_;
};

void produce(Call& call, const Produce_Request& request, Produce_Response& response) {
    Work work(call);
    ProduceResponseCmd& answer = response.stResponseCmd;
    // The number of the building is read through the record of PRODUCE_READY for all commands.
    // PRODUCE_READY itself does nothing but send the number back.
    const uint32_t uid = request.stRequestCmd.stReadyReq.dwBuildingSeq;
    answer.stReadyRsp.dwBuildingSeq = uid;
    if (request.bCommand == PRODUCE_SUPPLY) {
        response.wResult = work.supply(uid, request.stRequestCmd.stSupplyReq.bIsUseGoldSupply != 0,
                                       answer.stSupplyRsp.dwLeftTime);
    } else if (request.bCommand == PRODUCE_OUTPUT) {
        response.wResult =
            work.collect(uid, STATE_OUTPUT_READY, STATE_WANTS_SUPPLY, answer.stOutputRsp.stItemList);
    } else if (request.bCommand != PRODUCE_READY) {
        response.wResult = work.step(request.bCommand, request.stRequestCmd, answer);
    }
}

// Each wish gets an answer with its own result, in the same order. A refused step doesn't stop
// those after it, and later steps see the belongings that earlier ones left.
void farmSteps(Call& call, const BatchOp_Request& request, BatchOp_Response& response) {
    Work work(call);
    for (const BatchOpReqInfo& wish : std::span(request.astBatchOpReqInfo, request.bNum)) {
        BatchOpRspInfo& answer = response.astBatchOpRspInfo[response.bNum++];
        answer.bCommand = wish.bCommand;
        answer.wResult = work.step(wish.bCommand, wish.stBatchOpReqBaseInfo, answer.stBatchOpRsqBaseInfo);
    }
}

void outputAll(Call& call, const BatchBuildingOp_Request& request, BatchBuildingOp_Response& response) {
    Work work(call);
    BatchBuildingOutputRsp& answer = response.stBatchBuildingOpRsqBaseInfo.stBatchBuildingOutputRsp;
    const BatchBuildingOpReq& wish = request.stBatchBuildingOpReqBaseInfo.stBuildingOutputReq;
    for (uint32_t uid : std::span(wish.buildingSeq, wish.wNumber)) {
        // Asked again before every building, because each one collected takes up room. What was
        // collected before the storage was full stays in the answer.
        answer.bIsStorageFull = work.isFull();
        if (answer.bIsStorageFull) return;
        // The place is kept only if the step succeeds; after a refusal the next building writes to
        // the same place.
        ProduceOutputRsp& one = answer.astBuildingOutputRsp[answer.wNumber];
        one.dwBuildingSeq = uid;
        const uint16_t problem = work.collect(uid, STATE_OUTPUT_READY, STATE_WANTS_SUPPLY, one.stItemList);
        if (!problem) ++answer.wNumber;
        // One success makes the whole request succeed. If the first of three is refused and the
        // second succeeds, the result is 0 with one entry, whatever the third does; if all are
        // refused, the last reason is told.
        response.wResult = answer.wNumber ? 0 : problem;
    }
}

// Supplies many buildings at once. Gold pays for missing materials; the game has asked the player before.
void supplyAll(Call& call, const BatchBuildingOp_Request& request, BatchBuildingOp_Response& response) {
    Work work(call);
    BatchBuildingSupplyRsp& answer = response.stBatchBuildingOpRsqBaseInfo.stBatchBuildingSupplyRsp;
    const BatchBuildingOpReq& wish = request.stBatchBuildingOpReqBaseInfo.stBuildingSupplyReq;
    for (uint32_t uid : std::span(wish.buildingSeq, wish.wNumber)) {
        ProduceSupplyRsp& one = answer.astBuildingSupplyRsp[answer.wNumber];
        one.dwBuildingSeq = uid;
        // Earlier buildings use up materials and gold first, so a later one can be refused while
        // the earlier ones go on producing. Result and places work as in outputAll.
        const uint16_t problem = work.supply(uid, true, one.dwLeftTime);
        if (!problem) ++answer.wNumber;
        response.wResult = answer.wNumber ? 0 : problem;
    }
}

// Harvests all fields. This request has no answer of its own, so each field is told as a single harvest.
void harvestAll(Call& call, const BatchHarvestReq&) {
    Work work(call);
    // The answer is set up by hand as a BatchOp_Response. Its body must be constructed before it
    // is used, with the same message number as in the head.
    call.answer.stHead.wMsgID = BatchOp_Response::messageId;
    call.answer.stBody.construct(BatchOp_Response::messageId);
    auto& response = call.answer.body<BatchOp_Response>();
    call.isAnswered = true;
    for (const OneBuildingInfo& building : work.town().buildings()) {
        if (building.bState != STATE_FIELD_RIPE) continue;
        // A full message is sent and emptied before the next field is added. If it had room for
        // 10, then 23 ripe fields would give two notices of 10 and a last answer with 3.
        if (response.bNum == std::size(response.astBatchOpRspInfo)) {
            call.notify(call.answer);
            response = {};
        }
        BatchOpRspInfo& one = response.astBatchOpRspInfo[response.bNum++];
        one.bCommand = PRODUCE_HARVEST;
        one.stBatchOpRsqBaseInfo.stHarvestRsp.dwBuildingSeq = building.dwSeq;
        one.wResult = work.collect(building.dwSeq, STATE_FIELD_RIPE, STATE_FIELD_EMPTY,
                                   one.stBatchOpRsqBaseInfo.stHarvestRsp.stItemList);
        if (one.wResult) return;  // the warehouse is full, and one message about it is enough
    }
    // The list is empty here only if no field was ripe, since emptying it above is directly
    // followed by a new entry. The one entry then carries the reason as a harvest without a
    // building.
    if (!response.bNum) {
        constexpr uint16_t nothingIsRipe = 60016;
        response.bNum = 1;
        response.astBatchOpRspInfo[0] = {.bCommand = PRODUCE_HARVEST, .wResult = nothingIsRipe};
    }
}

// Serves buildings, production, crops and fruit alike; finishNow chooses the price by the state of
// the building and not by the command.
void accelerate(Call& call, const Accelerate_Request& request, Accelerate_Response& response) {
    const int32_t uid = request.stAccelerateReqParam.stAccConstrReqParam.iBuildingSeq;
    // This Work lives only until the end of the statement, so the changes are told before the
    // number is written to the answer.
    response.wResult = Work(call).finishNow(static_cast<uint32_t>(uid));
    response.stAccelerateRspParam.stAccConstrRspParam.iBuildingSeq = uid;
}

// With anyCommand the function looks at the command itself: produce in the request, farmSteps in
// each of its wishes. harvestAll stands without a command and takes no response, because it makes
// its own.
const Answer answers[] = {{server::anyCommand, produce},
                          {server::anyCommand, farmSteps},
                          {BATCH_OUTPUT, outputAll},
                          {BATCH_SUPPLY, supplyAll},
                          Answer(harvestAll),
                          {ACCELERATE_BUILDING, accelerate},
                          {ACCELERATE_PRODUCTION, accelerate},
                          {ACCELERATE_CROP, accelerate},
                          {ACCELERATE_FRUIT, accelerate}};

}  // namespace server::production
