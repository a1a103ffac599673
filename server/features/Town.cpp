/*
 * Answers a player's requests about his town: it sends the whole town when he comes in, and
 * creates, moves and removes buildings or enlarges the land. Handlers are reached through the
 * table at the end, and each opens the player's Town from the call. Those that change something
 * make all their checks first, so a refusal leaves town, bag and belongings as they were. Handlers
 * that spend or earn go through Belongings and call tellChanges once, after their last change to
 * it.
 */
#include "server/Town.h"

#include <algorithm>

#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Land.records.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Bottles.h"
#include "server/Days.h"
#include "server/Hearts.h"
#include "server/Help.h"
#include "server/Lesson.h"
#include "server/Medals.h"
#include "server/MessageBoard.h"
#include "server/Parking.h"
#include "server/Quests.h"
#include "server/Sea.h"
#include "server/Stage.h"
#include "server/Tables.h"

using namespace PelkoProtocol;
using server::Town;

namespace server::town {

constexpr uint16_t busy = 12801;
// Values of bOpFrom in create. Only fromBag is tested for, so any other value is handled as a
// purchase.
enum Origin { fromShop = 1, fromBag = 2 };
enum Removal { sold = 1, recycled = 2 };

void town(Call& call, const Loginout_Request&, Loginout_Response& response) {
    server::tellStage(call);
    Town town(call);
    server::tellHearts(call, town.all());
    server::tellHelp(call, town.all().stCollectLoveRemainTimes);
    server::tellSailing(call, town.all());
    town.all().stCollectLoveRemainTimes.wPlaneLeftTimes = static_cast<uint16_t>(server::boardingsLeft(call));
    server::tellThefts(call, town.all().stCollectLoveRemainTimes);
    auto& told = response.stLoginoutResponseParam.stGetBldInfoResponse.stLoveAndBuildingAllInfo;
    // The town is copied here. What was written to town.all() above reaches the answer through
    // this copy, while everything set on told below stays in the answer and doesn't change the
    // town.
    told = town.all();
    told.bBottleLeastCount = static_cast<uint8_t>(server::bottlesLeft(call));
    told.bNewMessage = server::hasNewMessages(call);
    server::tellDailyRewards(call, told.stBuildingAllInfo);
    // Nobody new ever joins from the platform. So its rewards count as taken: none is offered that can't be had.
    told.stRewardInfo.wPlatformFriendReward =
        static_cast<uint16_t>(server::tables().friendRewards.getFriendsRewardCfgAll().size());
    told.wMBWhisperRemainTimers = static_cast<uint16_t>(server::privateMessagesLeft(call));
    BuildingInfo& map = told.stBuildingAllInfo.stBuildingInfo;
    // Overwrites the copied entries with what town.told makes of each building. Transform doesn't
    // check the size of the target array, so buildings() must not yield more entries than it
    // holds.
    std::ranges::transform(town.buildings(), map.astOneBuildingInfo,
                           [&](const auto& building) { return town.told(building); });
    // Comes last because it works on the answer's map, which the lines above would otherwise
    // overwrite.
    if (server::isLearning(call.player)) server::prepareLesson(map);
}

// --- Buildings.

bool isOpenInShop(Town& town, int level, const tagBuilding_Client& row) {
    // Counts the buildings of this kind already in town. With a limit of 3, two standing ones
    // allow another and three don't; a limit of 0 means there is none.
    const auto standing =
        std::ranges::count(town.buildings(), static_cast<uint32_t>(row.dwID), &OneBuildingInfo::dwID);
    const int most = server::tables().buildings.getCurrentMaxNum(row.dwID, level);
    return row.bMainClass != BUILDING_MANSION && row.bMainClass != BUILDING_CROP && level >= row.bNeedLevel &&
           (!most || standing < most);
}

// Takes the whole price or nothing. With 800 gold and 1 diamond, a price of 500 gold and 2
// diamonds returns false and the gold stays at 800, because all three costs are compared before
// the first is taken.
bool pay(Belongings& belongings, const tagBuilding_Client& row) {
    const std::pair<int, int> costs[] = {
        {server::gold, row.iGold}, {server::diamonds, row.iDiamond}, {server::hearts, row.iHeart}};
    if (std::ranges::any_of(costs, [&](auto cost) { return belongings.count(cost.first) < cost.second; })) {
        return false;
    }
    for (auto [id, count] : costs) belongings.add(id, -count);
    return true;
}

void create(Call& call, const Building_Request& request, Building_Response& response) {
    const BuildingCreateReq& wish = request.stRequestCmd.stCreateReq;
    Town town(call);
    Belongings belongings(call);
    const tagBuilding_Client* row = server::buildingRow(wish.dwBuildingID);
    Bag bag(call);
    const bool isStored = wish.bOpFrom == fromBag;
    KitBagData* const entry = isStored ? bag.find(wish.iKitbagSeq) : nullptr;
    // A copy, so level and experience are still at hand after the bag entry is taken out. A
    // purchase starts at level 1.
    const KitBagData wanted = entry ? *entry : KitBagData{.dwBuildingID = wish.dwBuildingID, .bBuildingLevel = 1};
    // Set ahead of the checks, so each early return without a reason of its own reports a refusal.
    response.wResult = refused;
    // The order matters: row is tested before it is dereferenced for the shop check. The kinds can
    // differ only for a bag entry, when the request names another building than the entry holds.
    if (!row || (isStored && !entry) || wanted.dwBuildingID != wish.dwBuildingID ||
        !Ground(town.map()).isFree(server::areaOf(wish.dwBuildingID, wish.stBuildingPos)) ||
        (!isStored && !isOpenInShop(town, attribute(call.player, server::level), *row))) {
        return;
    }
    if (const uint16_t why = whyNotInTown(town, belongings, wanted)) {
        response.wResult = why;
        return;
    }
    // Paying is the last step that can fail, so it follows all other checks and nothing is taken
    // for a building that can't stand.
    if (isStored) {
        bag.remove(*entry, 1);
    } else if (!pay(belongings, *row)) {
        return;
    }
    // Must run before town.add, since it values one more building than the town has now. The
    // remove handler asks after taking the building out, so with the same neighbours both get the
    // same amount and cancel out.
    belongings.add(server::greenPoints, greenPointsOfOneMore(town, wanted.dwBuildingID, wanted.bBuildingLevel));
    OneBuildingInfo& building =
        *town.add({.dwID = wanted.dwBuildingID, .stPos = wish.stBuildingPos, .wLevel = wanted.bBuildingLevel});
    // Only a production building from the shop has to be built first. Others, and those from the
    // bag, start idle with no time to wait.
    const bool isBuilt = !isStored && row->bMainClass == BUILDING_PRODUCTION;
    town.work(building, isBuilt ? STATE_BUILDING : server::idleState(*row), isBuilt ? row->dwBuildTime : 0);
    town.setExperience(building.dwSeq, wanted.iBuildingExp);
    belongings.tellChanges();
    // Buildings from the bag are left out, or storing and placing the same house would count
    // again. The quest below counts both.
    if (!isStored) server::countHousesForMedals(call, row->dwID);
    didWork(call, QuestWork::build, static_cast<int>(building.dwID));

    response.wResult = 0;
    BuildingCreateRsp& answer = response.stResponseCmd.stCreateRsp;
    answer.bOpFrom = wish.bOpFrom;
    answer.stBuildingDetail = town.told(building);
    answer.stBuildingExtraProp = {.iSeq = static_cast<int32_t>(building.dwSeq), .iExp = wanted.iBuildingExp};
}

void move(Call& call, const Building_Request& request, Building_Response& response) {
    const BuildingMoveReq& wish = request.stRequestCmd.stMoveReq;
    Town town(call);
    OneBuildingInfo* building = town.find(wish.dwBuildingSeq);
    // Unlike create, this passes the building's own number to Ground: it already stands on the
    // map, and a move by one square can overlap its present place.
    if (!building || !Ground(town.map(), building->dwSeq)
                          .isFree(server::areaOf(building->dwID, wish.stBuildingPos, building->wLevel))) {
        response.wResult = refused;
        return;
    }
    building->stPos = wish.stBuildingPos;
    response.stResponseCmd.stMoveRsp.stBuildingDetail = town.told(*building);
}

void remove(Call& call, const Building_Request& request, Building_Response& response) {
    const BuildingDeleteReq& wish = request.stRequestCmd.stDelteReq;
    Town town(call);
    OneBuildingInfo* building = town.find(wish.dwBuildingSeq);
    if (!building) {
        response.wResult = isDoneAlready;  // he has both sold it and put it into the bag
        return;
    }
    const tagBuilding_Client* row = server::buildingRow(building->dwID);
    if (!row || row->bMainClass == BUILDING_MANSION ||
        !(wish.bOpFrom == sold ? row->bCanSell : row->bCanRecycle)) {
        response.wResult = refused;
        return;
    }
    // The bag receives only kind, level and experience, so work in progress would be lost. Selling
    // doesn't ask for an idle building.
    if (wish.bOpFrom == recycled) {
        if (!isIdle(static_cast<ProduceState>(building->bState))) {
            response.wResult = busy;
            return;
        }
        Bag(call).add(building->dwID, static_cast<uint8_t>(building->wLevel), town.experienceOf(building->dwSeq));
    }
    Belongings belongings(call);
    if (wish.bOpFrom == sold) belongings.add(server::gold, row->dwSellPrice);
    // Copied because building points into the town and must not be read once it is removed, while
    // kind, level and number are still needed below.
    const OneBuildingInfo gone = *building;
    town.remove(*building);
    belongings.add(server::greenPoints, -greenPointsOfOneMore(town, gone.dwID, gone.wLevel));
    belongings.tellChanges();
    server::forgetHelp(call, static_cast<int>(gone.dwSeq));
    response.stResponseCmd.stDelteRsp = {.bOpFrom = wish.bOpFrom, .dwBuildingSeq = wish.dwBuildingSeq};
}

// --- Land.

constexpr int largestSide = 50;  // land of this size only grows by single pieces beside it

// The id is looked up among the sizes first, then among the single pieces. An id in neither table
// leaves both pointers null, which makes isNext false and ends in a refusal.
void expand(Call& call, const ExpandMap_Request& request, ExpandMap_Response& response) {
    const int id = request.stRequestParam.stExpandMapExpandParam.iMarketID;
    const auto* size = server::tables().land.getExpandConfigByID(id);
    const auto* piece = server::tables().land.getExpandGridConfigByID(id);
    Belongings belongings(call);
    BuildingInfo& map = Town(call).map();
    const int diamonds = size ? size->iDiamond : piece ? piece->iDiamond : 0;
    const int hearts = size ? size->iHeart : piece ? piece->iHeart : 0;
    // A size needing width 30 and giving 34 is accepted from 30 to 33 and refused at 34, so it
    // can't be paid for twice. Pieces go strictly in order: after index 4 only 5 is accepted.
    const bool isNext =
        size ? map.wMapWidth >= size->wNeedWidth && map.wMapWidth < size->wWidth
             : piece && map.wMapWidth >= largestSide && piece->dwGridIndex == map.iExpandMapMaxIndex + 1;
    if (!isNext || belongings.count(server::diamonds) < diamonds || belongings.count(server::hearts) < hearts) {
        response.wResult = refused;
        return;
    }
    if (size) {
        map.wMapWidth = size->wWidth;
        map.wMapLength = size->wHeight;
    } else {
        map.iExpandMapMaxIndex = piece->dwGridIndex;
    }
    belongings.add(server::diamonds, -diamonds);
    belongings.add(server::hearts, -hearts);
    belongings.tellChanges();
    didWork(call, QuestWork::enlargeTown);
    response.stResponseParam.stExpandResponseParam = {.iMarketID = id,
                                                      .iNewLength = map.wMapLength,
                                                      .iNewWidth = map.wMapWidth,
                                                      .iExpandMapMaxIndex = map.iExpandMapMaxIndex};
}

// Pairs each command number with its handler. A new handler has to be listed here too.
const Answer answers[] = {{LOGINOUT_TOWN, town},
                          {BUILDING_CREATE, create},
                          {BUILDING_MOVE, move},
                          {BUILDING_DELETE, remove},
                          {1, expand}};

}  // namespace server::town
