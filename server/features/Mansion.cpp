// The mansion: how it grows, what it wears, who lives around it, and what its prestige buys.
#include <algorithm>

#include "data/ParameterNumbers.h"
#include "protocol/town/Building.records.h"
#include "protocol/town/Land.records.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Friends.h"
#include "server/Medals.h"
#include "server/Parking.h"
#include "server/Quests.h"
#include "server/Renown.h"
#include "server/Renown.records.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;
using server::Town;

namespace server::mansion {

// --- Growing. Whoever pays with diamonds needn't fulfil the conditions.

void upgrade(Call& call, const Building_Request& request, Building_Response& response) {
    enum Payment { withCards = 0, withGold = 1, withDiamonds = 4 };
    // Nothing is paid or changed until every check has passed. The result starts as refused, so
    // each early return below answers with that, and only the end of the function sets it to 0.
    const BuildingUpgradeReq& wish = request.stRequestCmd.stUpgradeReq;
    Town town(call);
    Belongings belongings(call);
    OneBuildingInfo* mansion = town.find(wish.dwBuildingSeq);
    // The seq number comes from the request and may belong to some other building or to none. In
    // both cases present and next stay null, which is what the check below refuses.
    const bool isMansion = mansion && mansion->dwID == server::mansionId;
    const auto& levels = server::tables().buildings;
    const auto* present = isMansion ? levels.getBuildingUpgradeByKey(server::mansionId, mansion->wLevel) : nullptr;
    // At the highest level of the table there is no next row, so the mansion can't grow further.
    const auto* next =
        isMansion ? levels.getBuildingUpgradeByKey(server::mansionId, mansion->wLevel + 1) : nullptr;
    response.wResult = refused;
    // The ground is tested with the area of the next level, since a bigger mansion may cover more
    // of it.
    if (!present || !next ||
        !Ground(town.map(), mansion->dwSeq)
             .isFree(server::areaOf(mansion->dwID, mansion->stPos, mansion->wLevel + 1))) {
        return;
    }
    // From some level on, the mansion only grows with cards.
    const bool needsCards =
        mansion->wLevel + 1 >= server::tables().parameters.getParaConfigByID(parameters::buildingCardLevel);
    // The level to be reached counts, not the present one: with a parameter of 10, a mansion of
    // level 9 can already be upgraded with cards only.
    if (needsCards && wish.bConsumeItemID != withCards) return;
    const bool paysDiamonds = wish.bConsumeItemID == withDiamonds;
    // Diamonds replace the gold entirely. Any other way of payment costs the gold of the next
    // level.
    const int gold = paysDiamonds ? 0 : next->iGold, diamonds = paysDiamonds ? next->iDiamond : 0;
    // Cards come on top of the gold, and their number is the row's diamond price: a row with 5000
    // gold and 20 diamonds costs 5000 gold and 20 cards here.
    const int cards = wish.bConsumeItemID == withCards ? next->iDiamond : 0;
    const bool mayGrow = paysDiamonds || (belongings.count(server::level) >= next->bNeedLevel &&
                                          server::friendCount(call) >= next->dwNeedFriends);
    if (!mayGrow || belongings.count(server::gold) < gold || belongings.count(server::diamonds) < diamonds ||
        belongings.count(server::buildingCards) < cards) {
        return;
    }
    // Two of these three amounts can be 0, depending on the payment. All were checked above, so
    // none of the counts falls below zero.
    belongings.add(server::gold, -gold);
    belongings.add(server::diamonds, -diamonds);
    belongings.add(server::buildingCards, -cards);
    belongings.tellChanges();
    ++mansion->wLevel;
    didWork(call, QuestWork::mansionLevel);
    constexpr int firstSkin = 591001;
    // This compares the level just reached, so it has to come after the increment. Equality gives
    // the look once, on the step to that very level.
    if (mansion->wLevel == server::tables().parameters.getParaConfigByID(parameters::mansionSkinLevel)) {
        server::addMansionLook(call, firstSkin);
    }
    response.wResult = 0;
    response.stResponseCmd.stUpgradeRsp = {.dwBuildingSeq = wish.dwBuildingSeq,
                                           .bConsumeItemID = wish.bConsumeItemID};
}

// --- The mansion's looks.

void clothes(Call& call, const Building_Request&, Building_Response& response) {
    response.stResponseCmd.stFetchMainBuildingClothesRsp.stClothesInfo =
        Town(call).all().stBuildingAllInfo.stMainBuildingClothesInfo;
}

// Adds the green points of a mansion's look, or takes them away again with the sign -1.
void countBonus(Belongings& belongings, const tagMainBuildingClothes_Client* row, int sign) {
    constexpr int moreGreen = 14;
    // Taking everything off passes a null row, which simply counts for nothing.
    if (!row) return;
    for (const auto& bonus : std::span(row->astAttr, static_cast<size_t>(row->dwAttrNum))) {
        if (bonus.dwAttrID == moreGreen) belongings.add(server::greenPoints, sign * bonus.iValue);
    }
}

void dress(Call& call, const Building_Request& request, Building_Response& response) {
    // Skin 0 means wearing no look at all. It needs no table row, no ownership and no level.
    const int skin = request.stRequestCmd.stSetMainBuildingClothesReq.iID;
    Town town(call);
    auto& wardrobe = town.all().stBuildingAllInfo.stMainBuildingClothesInfo;
    const auto& buildings = server::tables().buildings;
    const auto* const row = skin ? buildings.getMainBuildingClothes(skin) : nullptr;
    const std::span owned(wardrobe.astBuildingClothesList, static_cast<size_t>(wardrobe.nClothesNumber));
    // A look other than 0 must exist in the table, be among the owned ones and suit the player's
    // level.
    const bool mayWear = !skin || (row && std::ranges::count(owned, skin, &BuildingClothes::iClothesID) &&
                                   attribute(call.player, server::level) >= row->dwNeedLevel);
    if (!mayWear) {
        response.wResult = refused;
        return;
    }
    Belongings belongings(call);
    // The old look's points go before the new ones come, and wardrobe.iClothesID must still hold
    // the old look here. Changing from 30 points to 50 adds 20 in total, and putting on the same
    // look again adds 0.
    countBonus(belongings, buildings.getMainBuildingClothes(wardrobe.iClothesID), -1);
    countBonus(belongings, row, 1);
    belongings.tellChanges();
    response.stResponseCmd.stSetMainBuildingClothesRsp.iID = wardrobe.iClothesID = skin;
}

// --- What the mansion's prestige buys.

// How often the player has bought each thing, kept in the form in which the game gets it.
PrestigeExchangeTimeRsp& exchangesOf(Call& call) {
    return call.player.state<PrestigeExchangeTimeRsp>();
}

PrestigeExchangedInfo* exchange(PrestigeExchangeTimeRsp& made, uint32_t id) {
    PrestigeExchangedInfo* const end = made.astPrestigeExchangedInfo + made.wNumber;
    PrestigeExchangedInfo* const found =
        std::ranges::find(made.astPrestigeExchangedInfo, end, id, &PrestigeExchangedInfo::dwExchangedID);
    // A first purchase takes the place just behind the used ones. found already points there, so
    // it stays right when the number grows.
    if (found == end && made.wNumber < std::size(made.astPrestigeExchangedInfo)) {
        *found = {.dwExchangedID = id, .wExchangedTimes = 0};
        ++made.wNumber;
    }
    return found;
}

void exchanges(Call& call, const Building_Request&, Building_Response& response) {
    auto& told = response.stResponseCmd.stPrestigeExchangeTimeRsp;
    told = exchangesOf(call);
    // Only the copy in the answer gets the time; the player's stored record stays as it was.
    told.dwServerTimestamp = call.now;
}

int prestigeLevel(int value) {
    const auto levels = server::tables().buildings.getBuildReputationLevel();
    // Takes the first row whose dwNeedPrestige isn't below the value, so the rows must be in
    // rising order. With rows 1, 2 and 3 at 100, 300 and 600, a value of 100 gives 1 and 101 gives
    // 2. Above the last row the number of rows is the level, here 3.
    const auto found =
        std::ranges::find_if(levels, [value](const auto& level) { return level.dwNeedPrestige >= value; });
    return found == levels.end() ? static_cast<int>(levels.size()) : (*found).dwID;
}

void buy(Call& call, const Building_Request& request, Building_Response& response) {
    const PrestigeExchangeReq& wish = request.stRequestCmd.stPrestigeExchangeReq;
    const int times = wish.wExchangeTimes;
    const auto* const row = server::tables().buildings.getReputationItemWithBuyID(wish.dwExchangeID);
    response.wResult = refused;
    if (!row || !times) return;
    uint16_t& made = exchange(exchangesOf(call), wish.dwExchangeID)->wExchangedTimes;
    Belongings belongings(call);
    constexpr int forSomeTime = 2;
    // The end time itself is already too late. Rows of other kinds ignore dwEndTime.
    const bool isOver = row->wKind == forSomeTime && row->dwEndTime <= static_cast<int64_t>(call.now);
    // A limit of 0 means no limit. With a limit of 5 and 3 already bought, 2 more are allowed and
    // 3 more are refused as a whole.
    if (isOver || (row->dwLimit && made + times > row->dwLimit) ||
        prestigeLevel(belongings.count(server::prestige)) < row->dwLevel) {
        return;
    }
    if (belongings.count(server::prestigePoints) < times * row->dwPrice) {
        response.wResult = tooFewPrestigePoints;
        return;
    }
    // This also replaces the refused set at the start: 0 means there is room and becomes the
    // answer of a successful purchase.
    response.wResult = server::noRoomFor(call, row->dwItemID, times * row->dwItemNum);
    if (response.wResult) return;
    // made refers to the player's stored record, so this line saves the new count. The remaining
    // times below are worked out from it and need it raised first.
    made = static_cast<uint16_t>(made + times);
    belongings.add(server::prestigePoints, -times * row->dwPrice);
    belongings.add(row->dwItemID, times * row->dwItemNum);
    belongings.tellChanges();
    server::countHousesForMedals(call, row->dwItemID, times * row->dwItemNum);
    // Things without a limit report 0 remaining times, just like those whose limit is used up.
    response.stResponseCmd.stPrestigeExchangeRsp = {
        .dwExchangeID = wish.dwExchangeID,
        .wRemainExchangeTimes = static_cast<uint16_t>(row->dwLimit ? row->dwLimit - made : 0)};
}

// --- The residents around the mansion.

NPCInfo* resident(Call& call, int id) {
    // The pointer returned leads into the town's own list, so walk changes the stored resident
    // through it.
    NPCList& list = Town(call).all().stBuildingAllInfo.stNPCList;
    NPCInfo* const end = list.astNPCInfo + list.bNumber;
    NPCInfo* const found = std::ranges::find(list.astNPCInfo, end, id, &NPCInfo::iNPCID);
    return found == end ? nullptr : found;
}

void walk(Call& call, const NPCOperate_Request& request, NPCOperate_Response& response) {
    // The requests to show and to hide a resident have the same form, and so have their answers.
    const int id = request.stRequestParam.stNPCAddReq.iNpcID;
    response.stResponseParam.stNPCAddRsp.iNpcID = id;
    if (NPCInfo* const npc = resident(call, id)) {
        // Only a resident who has already moved in can be shown or hidden. Hiding clears the flag
        // and keeps the entry, so residentsMoveIn doesn't let the same resident in again.
        npc->bShowFlag = request.bCommand == NPC_ADD;
    } else {
        response.wResult = refused;
    }
}

// walk stands here for two commands and tells them apart by bCommand.
const Answer answers[] = {
    {BUILDING_UPGRADE, upgrade}, {BUILDING_FETCH_CLOTHES, clothes},    {BUILDING_SET_CLOTHES, dress},
    {BUILDING_EXCHANGE, buy},    {BUILDING_EXCHANGE_TIMES, exchanges}, {NPC_ADD, walk},
    {NPC_REMOVE, walk}};

}  // namespace server::mansion

void server::addMansionLook(Call& call, int look) {
    MainBuildingClothesInfo& clothes = Town(call).all().stBuildingAllInfo.stMainBuildingClothesInfo;
    const std::span owned(clothes.astBuildingClothesList, static_cast<size_t>(clothes.nClothesNumber));
    // A look already owned or a full list changes nothing, so callers needn't check either
    // beforehand.
    if (std::ranges::count(owned, look, &BuildingClothes::iClothesID) ||
        owned.size() == std::size(clothes.astBuildingClothesList)) {
        return;
    }
    // The look is only put among the owned ones. Wearing it, and getting its green points, takes a
    // call of dress.
    clothes.astBuildingClothesList[clothes.nClothesNumber++].iClothesID = look;
}

// Lets those residents move in whose conditions are fulfilled. The player reads the same conditions on the
// residents' cards.
void server::residentsMoveIn(Call& call) {
    const int level = attribute(call.player, server::level);
    Town town(call);
    // Counts the buildings with this ID, so one test can ask for a single pizzeria and another for
    // twelve fields.
    const auto stand = [&town](uint32_t id) {
        return std::ranges::count(town.buildings(), id, &OneBuildingInfo::dwID);
    };
    constexpr uint32_t pizzeria = 530009, field = 560001;
    // Each condition is worked out anew on every call, from the state of that moment. Those who
    // have moved in stay, even if their condition no longer holds.
    const std::pair<int, bool> waiting[] = {
        {600003, level >= 3},
        {600004, level >= 5},
        {600005, level >= 7},
        {600006, call.player.state<TownDeeds>().dwHarvests >= 20},
        {600007, stand(pizzeria) > 0},
        {600008, level >= 10},
        {600009, stand(field) >= 12},
        {600010, besideTown(call).stAprons.wNumber >= 4},
        {600011, Garage(call).info.bNumber >= 8},
        {600012, level >= 15},
    };
    NPCList& list = town.all().stBuildingAllInfo.stNPCList;
    for (auto [id, comes] : waiting) {
        // Skipping those already in the list lets this function be called again and again without
        // a second entry or a second message.
        if (!comes || mansion::resident(call, id)) continue;
        list.astNPCInfo[list.bNumber++] = {.iNPCID = id, .bShowFlag = 1};
        call.tell(NPCInfo_Notify{.iActivationNpcID = id});
    }
}
