/*
 * Keeps a player's bag of buildings and answers the requests to list it, sell from it and feed its
 * buildings to another one. The entries in use fill the front of a fixed array, and each stands
 * for wNum equal buildings. Requests name an entry by iThingSeq, not by position, because a
 * removal moves the later entries forward; for the same reason a pointer to an entry must not be
 * kept across a removal. Selling and feeding check everything before they change anything, and
 * every change to an entry is sent out as a notice.
 */
#include "server/Bag.h"

#include <algorithm>
#include <map>
#include <span>

#include "rules/LevelLadder.h"
#include "server/Attributes.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server::bag {

// The bag of a new player: something for each of its tabs, and houses that can be fed to another one.
void beginBag(FetchKitbagRsp& bag) {
    constexpr uint32_t cottage = 540101, cabin = 540103, fruitStall = 530008, appleTree = 561001, castle = 570001;
    constexpr std::pair<uint32_t, uint16_t> first[] = {
        {cottage, 3}, {cabin, 2}, {fruitStall, 1}, {appleTree, 1}, {castle, 1}};
    for (auto [id, count] : first) {
        // wNumber goes up here, before the next line reads it, so the numbers run from 1 to 5
        // while the positions run from 0 to 4.
        KitBagData& entry = bag.astKitBagDataList[bag.wNumber++];
        entry = {.dwBuildingID = id, .wNum = count, .iThingSeq = bag.wNumber, .bBuildingLevel = 1};
    }
}

void fetch(Call& call, const Kitbag_Request&, Kitbag_Response& response) {
    response.stResponseParam.stFetchKitbagRsp = Bag(call).contents();
}

// Sells one building from the least grown entry of its kind, so the better ones stay. The price
// depends on the kind alone, not on level or experience.
void sell(Call& call, const Kitbag_Request& request, Kitbag_Response& response) {
    const uint32_t id = request.stRequestParam.stDelKitbagReq.dwBuildingID;
    const auto* row = server::buildingRow(id);
    Bag bag(call);
    KitBagData* const entry = bag.lowest(id);
    if (!row || !row->bCanSell || !entry) {
        response.wResult = refused;
        return;
    }
    bag.remove(*entry, 1);
    give(call, server::gold, row->dwSellPrice);
}

// --- One building eats others.

enum Place : uint8_t { inBag = 2, inTown = 3 };

// A building that gets the experience of others, in the bag or in the town.
struct Eater {
    uint32_t id = 0;
    LevelPoint at;
};

// An unknown place or number gives an Eater with id 0. For a building in the town the experience
// is kept by the town, apart from the building's own data.
Eater find(Bag& bag, Town& town, const BuildingComposeRequest& wish) {
    if (wish.bBuildingFrom == inBag) {
        const KitBagData* entry = bag.find(wish.iBuildingSeq);
        if (entry) return {entry->dwBuildingID, {entry->bBuildingLevel, entry->iBuildingExp}};
    } else if (wish.bBuildingFrom == inTown) {
        const auto uid = static_cast<uint32_t>(wish.iBuildingSeq);
        if (const auto* building = town.find(uid))
            return {building->dwID, {building->wLevel, town.experienceOf(uid)}};
    }
    return {};
}

// The experience of the buildings that are to be used up; 0 when the bag doesn't hold all of them.
int64_t foodIn(Bag& bag, const BuildingComposeRequest& wish) {
    // Totals for each entry, as the list may name one twice: 2 and 2 from an entry of 3 make 4,
    // and the whole meal counts as 0. If the eater itself is in that entry, only 2 can be eaten.
    std::map<int32_t, int> counts;
    if (wish.bBuildingFrom == inBag) counts[wish.iBuildingSeq] = 1;  // the building can't be fed to itself
    int64_t sum = 0;
    for (const KitBagData& food : std::span(wish.stCost.astItemList, wish.stCost.bNumber)) {
        const KitBagData* entry = bag.find(food.iThingSeq);
        // A count of 0 must fail as well: compose looks up each entry again while eating, and
        // would find nothing if an earlier item had used it up.
        if (!entry || !food.wNum || (counts[food.iThingSeq] += food.wNum) > entry->wNum) return 0;
        sum += int64_t{food.wNum} * server::tables().buildings.getMaterialExp(
                                        static_cast<int>(entry->dwBuildingID), entry->bBuildingLevel);
    }
    return sum;
}

void growInTown(Call& call, Town& town, OneBuildingInfo& building, const LevelPoint& to) {
    Belongings belongings(call);
    // Only the difference between the two levels is added, so this has to come before wLevel is
    // overwritten.
    belongings.add(greenPoints, greenPointsOfOneMore(town, building.dwID, to.level) -
                                    greenPointsOfOneMore(town, building.dwID, building.wLevel));
    belongings.tellChanges();
    building.wLevel = static_cast<uint16_t>(to.level);
    town.setExperience(building.dwSeq, static_cast<int32_t>(to.experience));
}

void compose(Call& call, const BuildingCompose_Request& request, BuildingCompose_Response& response) {
    const BuildingComposeRequest& wish = request.stRequestParam.stBuildingComposeParam;
    Bag bag(call);
    Town town(call);
    const Eater eater = find(bag, town, wish);
    const tagBuilding_Client* row = server::buildingRow(eater.id);
    const int64_t food = foodIn(bag, wish);
    // Refusal is the answer for the early returns below, unless they set another one.
    response.iResult = refused;
    if (!row || !row->bCanUpgrade || row->bMainClass == BUILDING_MANSION || !food) return;

    const LevelLadder ladder = buildingLadder(server::tables().buildings, row->dwID);
    const auto to = ladder.after(eater.at, food);
    if (!to || eater.at.level >= ladder.top()) return;
    const auto level = static_cast<uint8_t>(to->level);
    const auto experience = static_cast<int32_t>(to->experience);
    const bool isInTown = wish.bBuildingFrom == inTown;
    const auto uid = static_cast<uint32_t>(wish.iBuildingSeq);
    // Room is needed only for experience left over at the new level; a building that ends with 0
    // can grow regardless.
    if (isInTown && experience && !town.hasRoomForExperience(uid)) {
        response.iResult = manyAreGrowing;
        return;
    }
    // Asked before anything is eaten, so that grow can't run out of room once the food is gone. A
    // place that eating would free doesn't count.
    if (!isInTown && !bag.canSplit(*bag.find(wish.iBuildingSeq))) return;

    // Looked up by number each time, since using up one entry shifts those behind it.
    for (const KitBagData& eaten : std::span(wish.stCost.astItemList, wish.stCost.bNumber))
        bag.remove(*bag.find(eaten.iThingSeq), eaten.wNum);
    if (isInTown) {
        growInTown(call, town, *town.find(uid), *to);
    } else {
        bag.grow(*bag.find(wish.iBuildingSeq), level, experience);
    }

    response.iResult = 0;
    response.stResponseParam.stBuildingComposeParam = {.iBuildingID = row->dwID,
                                                       .bBuildingFrom = wish.bBuildingFrom,
                                                       .iBuildingSeq = wish.iBuildingSeq,
                                                       .bBuildingLevel = level,
                                                       .iBuildingExp = experience};
    didWork(call, QuestWork::upgradeBuilding, row->dwID);
}

const Answer answers[] = {{KITBAG_FETCH, fetch}, {KITBAG_DELETE, sell}, {BUILDING_COMPOSE, compose}};

}  // namespace server::bag

server::Bag::Bag(Call& call) : call_(call), contents_(call.player.state<FetchKitbagRsp>(bag::beginBag)) {}

// --- Buildings that come into the bag. Equal ones share an entry.

KitBagData* server::Bag::append(const KitBagData& entry) {
    if (contents_.wNumber == std::size(contents_.astKitBagDataList)) return nullptr;
    // The new number is one above the highest in use: 1, 2 and 5 give 6, and an empty bag gives 1.
    int32_t highest = 0;
    for (const KitBagData& other : std::span(begin(), end())) highest = std::max(highest, other.iThingSeq);
    KitBagData* added = end();
    ++contents_.wNumber;
    *added = entry;
    added->iThingSeq = highest + 1;
    return added;
}

void server::Bag::add(uint32_t buildingId, uint8_t level, int32_t experience) {
    KitBagData* entry = std::find_if(begin(), end(), [=](const KitBagData& other) {
        return other.dwBuildingID == buildingId && other.bBuildingLevel == level &&
               other.iBuildingExp == experience;
    });
    if (entry == end()) {
        // The new entry starts with wNum 0 and is counted below like an existing one. In a full
        // bag nothing is added and no notice goes out.
        entry = append({.dwBuildingID = buildingId, .bBuildingLevel = level, .iBuildingExp = experience});
        if (!entry) return;
    }
    ++entry->wNum;
    tell(*entry, true);
}

bool server::Bag::canSplit(const KitBagData& entry) const {
    return entry.wNum == 1 || contents_.wNumber < std::size(contents_.astKitBagDataList);
}

// Grows one building of the entry, which keeps its number; the rest move to a new entry. From 3
// buildings under number 4, one grows as number 4 and 2 get a new number. Call canSplit first,
// because the result of append is used unchecked.
void server::Bag::grow(KitBagData& entry, uint8_t level, int32_t experience) {
    KitBagData others = entry;
    if (--others.wNum) tell(*append(others), false);
    entry.wNum = 1;
    entry.bBuildingLevel = level;
    entry.iBuildingExp = experience;
    tell(entry, false);
}

// --- Buildings that leave the bag.

KitBagData* server::Bag::find(int32_t number) {
    KitBagData* const entry = std::ranges::find(begin(), end(), number, &KitBagData::iThingSeq);
    return entry == end() ? nullptr : entry;
}

KitBagData* server::Bag::lowest(uint32_t buildingId, bool isWhole) {
    const auto growth = [](const KitBagData& entry) {
        // Level decides first, then experience: level 1 with 50 comes before level 2 with 0. Among
        // equals the earliest entry wins.
        return std::pair(entry.bBuildingLevel, entry.iBuildingExp);
    };
    KitBagData* lowest = nullptr;
    for (KitBagData& entry : std::span(begin(), end())) {
        const bool fits = entry.dwBuildingID == buildingId && !(isWhole && entry.iBuildingExp);
        if (fits && (!lowest || growth(entry) < growth(*lowest))) lowest = &entry;
    }
    return lowest;
}

// The count must not exceed wNum, or the 16-bit number wraps around.
void server::Bag::remove(KitBagData& entry, int count) {
    entry.wNum = static_cast<uint16_t>(entry.wNum - count);
    // Sent before the gap is closed, so an emptied entry is still reported under its own number,
    // with wNum 0. Afterwards the reference stands for the next entry.
    tell(entry, false);
    if (entry.wNum) return;
    std::move(&entry + 1, end(), &entry);
    --contents_.wNumber;
}

void server::Bag::markAllAsNew() {
    for (const KitBagData& entry : std::span(begin(), end())) tell(entry, true);
}

void server::Bag::tell(const KitBagData& entry, bool isNew) {
    Kitbag_Notify notice;
    notice.stKitBagData = entry;
    notice.bIsNeedRedDot = isNew;
    call_.tell(notice);
}
