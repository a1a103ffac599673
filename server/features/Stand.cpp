// Display stands: the player's own, which earns something and is liked, and those of others.
#include "server/Stand.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <map>
#include <random>
#include <span>

#include "Classes/funcmodules/DisplayStandModule/DisplayStand.records.h"
#include "rules/StandAwards.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Dock.h"
#include "server/Friends.h"
#include "server/Parking.h"
#include "server/Quests.h"
#include "server/Stand.records.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Person;
using server::Today;

namespace server::stand {

constexpr uint16_t nothingOnShow = 15501, noLikesLeft = 15502;
constexpr int rewardsADay = 3, likesToGiveADay = 5, likeEvery = 15;

int parameter(int id) {
    return server::tables().parameters.getParaConfigByID(id);
}
const DisplayStandConfigData& table() {
    return server::tables().stands;
}

// Handed to state by stateOf, so that a new stand starts with the code -1 instead of the 0 of an
// empty record.
void begin(StandState& state) {
    state.stStand.nPassword = -1;
}
StandState& stateOf(Call& call) {
    return call.player.state<StandState>(begin);
}
// Covers the places in use and can be written through. It keeps its length when wNum changes, so
// ask for it again after adding or removing.
std::span<DisplayItem> machinesOf(DisplayLibrary& stand) {
    return {stand.astDisplayItems, stand.wNum};
}

// --- Vehicles.

enum class Kind { none, car, ship, plane };
// Looks through the tables for cars, ships and planes in turn; an id in none of them is
// Kind::none. The order of the kinds matters to rewardOf, which takes their numbers as positions.
Kind kindOf(uint32_t id) {
    const int item = static_cast<int>(id);
    if (server::tables().parking.getCarConfigByID(item)) return Kind::car;
    if (server::tables().sailing.getSailUpStageInfoByID(id)) return Kind::ship;
    return server::tables().planes.getQualityCfgByID(item) ? Kind::plane : Kind::none;
}

// The level of this vehicle; -1 when the player no longer has it.
int levelOf(Call& call, const DisplayItem& machine) {
    // The index finds the place, and the id must then still match: the place may hold another
    // vehicle by now. The pointers to members let one function read the three different records.
    const auto level = [&](const auto* held, auto id, auto level) {
        return held && held->*id == machine.dwID ? int{held->*level} : -1;
    };
    switch (kindOf(machine.dwID)) {
        case Kind::car:
            return level(Garage(call).find(machine.dwIdx), &CarInfo::dwCarID, &CarInfo::wCarLv);
        case Kind::ship:
            return level(Dock(call).find(machine.dwIdx), &Ship::dwShipID, &Ship::wShipLevel);
        case Kind::plane:
            return level(server::planeWithIndex(call, machine.dwIdx), &Plane::dwID, &Plane::wLevel);
        default:
            return -1;
    }
}

// Uses the levels noted in the entries, which may be old. told brings them up to date before it
// calls this.
uint32_t prosperityOf(std::span<const DisplayItem> machines) {
    uint32_t sum = 0;
    for (const DisplayItem& machine : machines) sum += server::prosperityOfMachine(machine.dwID, machine.wLevel);
    return sum;
}

// Adds up the rows of the places from 1 to count. With 10, 20 and 30 for the first three places, a
// count of 2 gives 30. A place without a row adds nothing.
int prosperityOfPlaces(int count) {
    int sum = 0;
    for (int place = 1; place <= count; ++place) {
        const auto* const row = table().getDisplayStandDataByKey(place);
        sum += row ? row->dwProsperity : 0;
    }
    return sum;
}

// --- The stand itself.

// The stand as it is now, with its vehicles' present levels, and without those that are gone.
const DisplayLibrary& told(Call& call) {
    StandState& state = stateOf(call);
    DisplayLibrary& stand = state.stStand;
    // The test also writes the present level into the entry. For a vehicle that is gone, -1
    // becomes a meaningless large number, but that entry is dropped at once.
    const auto gone = std::ranges::remove_if(machinesOf(stand), [&](DisplayItem& machine) {
        const int level = levelOf(call, machine);
        machine.wLevel = static_cast<uint16_t>(level);
        return level < 0;
    });
    // remove_if moves the remaining vehicles to the front and returns the leftover end. With 5
    // shown and 2 gone, the count becomes 3; without this the leftovers would still be shown.
    stand.wNum = static_cast<uint16_t>(stand.wNum - gone.size());
    const Today today(call);
    stand.wAwardCount = static_cast<uint16_t>(today.left(Daily::standRewards, rewardsADay));
    stand.wPraiseCount = static_cast<uint16_t>(server::likesLeft(call));
    stand.wPraisedDaily = static_cast<uint16_t>(today.times(Daily::likesReceived));
    // Has to follow the update of the levels and of the count, on which the sum depends.
    stand.dwProsperity = prosperityOf(machinesOf(stand));
    // The highest value stays when vehicles are taken off or vanish.
    stand.dwProsperityHighest = std::max(stand.dwProsperityHighest, stand.dwProsperity);
    stand.dwBGid = state.stDecoration.dwCurBG;
    stand.dwEffid = state.stDecoration.dwCurEff;
    stand.iAlphaID = state.stDecoration.iAlphaID;
    return stand;
}

// A friend likes the stand now and then while the player is there. Each like plans the next one. Each time that
// the stand is fetched, such a chain may begin; a chain ends when another one has just brought a like.
void friendLooksIn(Call& call) {
    StandState& state = stateOf(call);
    DisplayLibrary& stand = state.stStand;
    Today today(call);
    // Returning here plans nothing, so this chain is over. After the day's last like that holds
    // for each chain, until the stand is fetched again.
    if (call.now < state.dwNextLike || today.times(Daily::likesReceived) >= parameter(parameters::likesADay))
        return;
    state.dwNextLike = call.now + static_cast<uint32_t>(server::shortened(likeEvery));
    // Planned before the test for an empty stand. So the chain goes on while nothing is shown, and
    // a vehicle put there later gets likes without another fetch.
    call.later(likeEvery, friendLooksIn);

    const auto friends = server::friendsOf(call);
    if (!stand.wNum || friends.empty()) return;  // there is nothing to like, or nobody who would
    today.count(Daily::likesReceived);
    ++stand.wPraisedTotal;
    DisplayPraiseList& likes = state.stLikes;
    // The count grows by one up to the room in the list, and must do so before the shift:
    // otherwise the oldest like would be pushed out although there is room.
    likes.wPraiseNum =
        static_cast<uint16_t>(std::min<size_t>(likes.wPraiseNum + 1u, std::size(likes.astDisplayPraise)));
    // Makes the first place free for the newest like. Two likes A and B become a gap, A and B; in
    // a full list the oldest one falls out at the end.
    std::shift_right(likes.astDisplayPraise, likes.astDisplayPraise + likes.wPraiseNum, 1);
    // The running total takes the friends in turn: with 3 friends, the 7th like comes from the one
    // at index 1, the 8th from the one at index 2. The list isn't empty here, so the division is
    // possible.
    likes.astDisplayPraise[0] = {.ullID = friends[stand.wPraisedTotal % friends.size()]->uid,
                                 .dwPraiseTime = call.now};

    DisplayLibrary_Response notice{.bCommand = DISPLAY_PRAISED};
    notice.stDisplayLibraryResParam.wPraisedCount = stand.wPraisedTotal;
    call.tell(notice);
}

void fetch(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    response.stDisplayLibraryResParam.stDisplayLibrary = told(call);
    // A capacity of 0 means that the stand hasn't been opened, and then nobody looks in.
    if (stateOf(call).stStand.wCapacity) call.later(likeEvery, friendLooksIn);
}

void open(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    DisplayLibrary& stand = stateOf(call).stStand;
    // Set first, so that each early return below refuses. The result of the payment replaces it.
    response.wResult = refused;
    if (stand.wCapacity || attribute(call.player, server::level) < parameter(parameters::showroomLevel)) return;
    response.wResult = pay(call, server::gold, parameter(parameters::showroomPrice));
    if (response.wResult) return;
    stand.wCapacity = static_cast<uint16_t>(parameter(parameters::newStandPlaces));
    // Puts the last reward one full waiting time into the past, so that goldHand is ready at once.
    // With 3600 seconds and a present time of 10000 this is 6400, and 6400 + 3600 is not later
    // than now.
    stand.dwAwardTime = call.now - static_cast<uint32_t>(parameter(parameters::goldenHandSeconds));
    response.stDisplayLibraryResParam.stLibraryOrg = told(call);
    call.later(likeEvery, friendLooksIn);
}

void openSlot(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    DisplayLibrary& stand = stateOf(call).stStand;
    // The row is that of the next place: with 4 places open it is row 5. A stand that hasn't been
    // opened has no next place, and neither has one for which the table ends.
    const auto* row = stand.wCapacity ? table().getDisplayStandDataByKey(stand.wCapacity + 1) : nullptr;
    response.wResult = refused;
    if (!row || attribute(call.player, server::level) < row->dwNeedLevel) return;
    Belongings belongings(call);
    const std::span materials(row->astItem, row->bItemNum);
    const auto hasEnough = [&](const tagGeneralThing& thing) {
        return belongings.count(thing.dwItemID) >= thing.dwItemNum;
    };
    // All materials are checked before the diamonds are paid, and taken only after that has
    // worked. So a failure at either point leaves the player with everything he had.
    if (!std::ranges::all_of(materials, hasEnough)) return;
    response.wResult = pay(call, server::diamonds, row->dwDiamond);
    if (response.wResult) return;
    for (const tagGeneralThing& thing : materials) belongings.add(thing.dwItemID, -thing.dwItemNum);
    belongings.tellChanges();
    // Raised here and not earlier, so that the place opens only when everything has been paid. The
    // answer gets the new capacity.
    response.stDisplayLibraryResParam.wCapacity = ++stand.wCapacity;
}

void show(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const DisplayLibraryAddShow& wish = request.stDisplayLibraryReqParam.stAddShow;
    DisplayLibrary& stand = stateOf(call).stStand;
    DisplayItem machine{
        .dwID = wish.dwID, .wItemIdx = static_cast<uint16_t>(wish.dwPosition), .dwIdx = wish.dwIdx};
    // Also proves that the player has the vehicle, as the level is -1 otherwise.
    const int level = levelOf(call, machine);
    // Refuses a second vehicle in the same place as well as the same vehicle in a second place.
    // Two of the same model may be shown, since their indexes differ.
    const bool isTaken = std::ranges::any_of(machinesOf(stand), [&](const DisplayItem& shown) {
        return shown.wItemIdx == wish.dwPosition || (shown.dwID == wish.dwID && shown.dwIdx == wish.dwIdx);
    });
    // Places count from 1. The full number from the request is tested, not the 16 bits kept in the
    // entry: 65537 would be stored as 1, but it is larger than the capacity and refused.
    const bool isSlot = wish.dwPosition >= 1 && wish.dwPosition <= stand.wCapacity;
    if (level < 0 || isTaken || !isSlot || stand.wNum >= std::size(stand.astDisplayItems)) {
        response.wResult = refused;
        return;
    }
    machine.wLevel = static_cast<uint16_t>(level);
    stand.astDisplayItems[stand.wNum++] = machine;
    response.stDisplayLibraryResParam.stAddShow = wish;
}

void takeOff(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const DisplayLibraryDecShow& wish = request.stDisplayLibraryReqParam.stDecShow;
    DisplayLibrary& stand = stateOf(call).stStand;
    // The vehicle and its place must both match. A request that names the right vehicle in another
    // place is refused.
    const auto machine = std::ranges::find_if(machinesOf(stand), [&](const DisplayItem& shown) {
        return shown.dwID == wish.dwID && shown.dwIdx == wish.dwIdx && shown.wItemIdx == wish.dwPosition;
    });
    if (machine == machinesOf(stand).end()) {
        response.wResult = refused;
        return;
    }
    *machine = machinesOf(stand).back();
    // The last entry has moved into the gap, so the list stays without holes. Its order may change
    // because each entry carries its own place.
    --stand.wNum;
    response.stDisplayLibraryResParam.stDecShow = wish;
}

void takeAllOff(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response&) {
    // The entries themselves stay behind the count and are overwritten as vehicles are added.
    stateOf(call).stStand.wNum = 0;
}

void lock(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const int16_t code = request.stDisplayLibraryReqParam.nPassword;
    stateOf(call).stStand.nPassword = code;
    response.stDisplayLibraryResParam.nPassword = code;
}

// --- Rewards.

using Gains = std::map<uint32_t, int>;

// The reward for the vehicles on the stand. Each has its own chance.
Gains rewardOf(std::span<const DisplayItem> machines, uint32_t seed) {
    constexpr uint32_t firstToken = 28;  // tokens for cars, ships and planes, in this order
    constexpr uint32_t paints[] = {server::carPaint, server::shipPaint, server::planePaint};
    std::mt19937 chance(seed);
    Gains gains;
    const auto roll = [&](uint32_t id, const tagDisplayGain& gain) {
        // The remainder lies between 0 and 99. A value of 30 therefore wins with 0 to 29, so 30
        // times in 100; 0 never wins and 100 always does.
        if (static_cast<int>(chance() % 100) < gain.dwValue) gains[id] += gain.dwNum;
    };
    for (const DisplayItem& machine : machines) {
        const auto& all = server::tables();
        const int award = displayAwardOf(static_cast<int>(machine.dwID), all.parking, all.planes, all.sailing);
        const auto* row = table().getDisplayRewardByIndex(award);
        const Kind kind = kindOf(machine.dwID);
        // Has to come before the subtraction below, because Kind::none is 0 and would become a
        // huge position outside the paints.
        if (!row || kind == Kind::none) continue;
        // Cars get 0, ships 1 and planes 2. So a ship rolls for token 28 + 1 = 29 and for the
        // second paint.
        const auto number = static_cast<uint32_t>(kind) - 1;
        // Gold and cards come without a roll for each vehicle whose row has them.
        if (row->stGold.bHas) gains[server::gold] += row->stGold.dwValue;
        if (row->stCard.bHas) gains[server::showroomCards] += row->stCard.dwValue;
        // This and the next line are separate rolls for the same token. Both can win, and then
        // their numbers add up.
        roll(firstToken + number, row->stPart);
        roll(firstToken + number, row->stExtraPart);
        roll(paints[number], row->stPaint);
    }
    return gains;
}

// Appends to the list without clearing it, so that remember can keep earlier payouts there. payout
// marks the entries that belong together.
void add(DisplayAward& award, const Gains& gains, uint16_t payout) {
    for (const auto& [id, count] : gains) {
        // A full list cuts short what is told, not what is given: earn gives from the gains
        // themselves.
        if (award.wNumber == std::size(award.astDisplayAwardItem)) return;
        award.astDisplayAwardItem[award.wNumber++] = {
            .dwID = id, .wAwardNum = static_cast<uint16_t>(std::min(count, UINT16_MAX)), .wIdx = payout};
    }
}

// Gives the things and lists them for the answer. There is just one payout in it, so its number is
// 1.
void earn(Call& call, const Gains& gains, DisplayAward& award) {
    award.dwAwardTime = call.now;
    add(award, gains, 1);
    for (const auto& [id, count] : gains) give(call, static_cast<int>(id), count);
}

// The oldest payouts make room.
void remember(DisplayAward& log, const Gains& gains, uint32_t now) {
    constexpr uint16_t most = 20;
    DisplayAwardItem* const end = log.astDisplayAwardItem + log.wNumber;
    // New entries are added at the end, so the last one has the highest number. An empty list has
    // no last entry, and the first payout gets number 1.
    uint16_t last = log.wNumber ? end[-1].wIdx : 0;
    if (last == most) {
        DisplayAwardItem* const rest =
            std::remove_if(log.astDisplayAwardItem, end, [](const auto& item) { return item.wIdx == 1; });
        log.wNumber = static_cast<uint16_t>(rest - log.astDisplayAwardItem);
        // Runs over the shortened list. No number can reach 0, as the entries with 1 are already
        // gone.
        for (DisplayAwardItem& item : std::span(log.astDisplayAwardItem, log.wNumber)) --item.wIdx;
        --last;
    }
    log.dwAwardTime = now;
    add(log, gains, static_cast<uint16_t>(last + 1));
}

void goldHand(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    StandState& state = stateOf(call);
    // Brings the stand up to date first: the checks below use the rewards left today, and a
    // vehicle that the player no longer has must not earn anything.
    const DisplayLibrary& stand = told(call);
    const bool isReady =
        call.now >= stand.dwAwardTime + static_cast<uint32_t>(parameter(parameters::goldenHandSeconds));
    // The order decides which reason the player is told. The day's limit goes before the waiting
    // time, and that before the empty stand.
    response.wResult = !stand.wAwardCount ? noMoreToday : !isReady ? refused : !stand.wNum ? nothingOnShow : 0;
    if (response.wResult) return;
    Today(call).count(Daily::standRewards);
    state.stStand.dwAwardTime = call.now;
    const Gains gains = rewardOf({stand.astDisplayItems, stand.wNum}, call.now);
    earn(call, gains, response.stDisplayLibraryResParam.stDisplayAward);
    // The log gets the same gains that were just given. Rolling again is not needed, and the two
    // can't differ.
    remember(state.stPayouts, gains, call.now);
}

void openBottle(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    DisplayLibrary& stand = stateOf(call).stStand;
    if (stand.wPraisedTotal < parameter(parameters::fullBottle)) {
        response.wResult = refused;
        return;
    }
    // Starts again from 0, whatever the total was: likes beyond a full bottle are not carried
    // over. The list of who liked the stand is left alone.
    stand.wPraisedTotal = 0;
    earn(call, {{server::gold, 500}, {server::diamonds, 2}, {server::showroomCards, 3}},
         response.stDisplayLibraryResParam.stDisplayAwardPraise);
}

void likes(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    response.stDisplayLibraryResParam.stDisplayPraiseLog = stateOf(call).stLikes;
}
void payouts(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    response.stDisplayLibraryResParam.stDisplayAwardLog = stateOf(call).stPayouts;
}

// --- Backgrounds and effects.

template <size_t room>
bool has(const uint32_t (&list)[room], int count, uint32_t id) {
    return std::ranges::count(std::span(list, static_cast<size_t>(count)), id);
}

// With what costs nothing: that is everybody's, and in use until the player chooses something else.
DisplayEffectAndBG decorationOf(Call& call) {
    constexpr int picture = 1;
    // Works on a copy. The free ones are added for the caller and not stored, so the player's
    // state holds just what he has bought and chosen.
    DisplayEffectAndBG all = stateOf(call).stDecoration;
    const auto add = [](uint32_t id, auto& list, uint16_t& count, uint32_t& used) {
        if (count < std::size(list)) list[count++] = id;
        // As long as nothing is chosen, the first free one in the table's order becomes the one in
        // use. Later ones find used already set.
        if (!used) used = id;
    };
    for (const auto& row : server::tables().backgrounds.getDisplayBgData()) {
        const auto id = static_cast<uint32_t>(row.dwID);
        if (row.dwDiamond) continue;
        if (row.shEffectKind == picture) {
            add(id, all.bgList, all.wBgNum, all.dwCurBG);
        } else {
            add(id, all.effList, all.wEffNum, all.dwCurEff);
        }
    }
    // Without a choice, the first row of the table is taken. The table must therefore not be
    // empty.
    if (!all.iAlphaID) all.iAlphaID = table().getOpcaData().front().dwID;
    return all;
}

void decoration(Call& call, const DisplayLibrary_Request&, DisplayLibrary_Response& response) {
    response.stDisplayLibraryResParam.stEffectAndBG = decorationOf(call);
}

template <size_t room>
uint16_t buy(Call& call, uint32_t id, uint32_t (&list)[room], uint16_t& count) {
    const auto* row = server::tables().backgrounds.getDisplayBGByID(static_cast<int>(id));
    // Free ones are refused, as everybody has them anyway. The room in the list is checked here,
    // before the payment, so that no diamonds are taken for something that couldn't be entered.
    if (!row || !row->bShopShow || !row->dwDiamond || has(list, count, id) || count == room) return refused;
    const uint16_t result = pay(call, server::diamonds, row->dwDiamond);
    // A result of 0 means paid; only then does it become the player's.
    if (!result) list[count++] = id;
    return result;
}

// The list and its count go to buy by reference, so a purchase changes the player's state
// directly. The answer tells the whole decoration, after a refusal as well.
void buyEffect(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    DisplayEffectAndBG& owned = stateOf(call).stDecoration;
    response.wResult = buy(call, request.stDisplayLibraryReqParam.dwEffectId, owned.effList, owned.wEffNum);
    response.stDisplayLibraryResParam.stBuyEffResultInfo = decorationOf(call);
}
void buyBackground(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    DisplayEffectAndBG& owned = stateOf(call).stDecoration;
    response.wResult = buy(call, request.stDisplayLibraryReqParam.dwBgId, owned.bgList, owned.wBgNum);
    response.stDisplayLibraryResParam.stBuyBGResultInfo = decorationOf(call);
}

void useEffect(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const DisplayEffectAndBG owned = decorationOf(call);
    const uint32_t id = request.stDisplayLibraryReqParam.dwSelectedEffectId;
    // Checked against the list with the free ones, which the stored list lacks. Otherwise a player
    // who has bought nothing could choose nothing.
    response.wResult = has(owned.effList, owned.wEffNum, id) ? 0 : refused;
    if (!response.wResult)
        response.stDisplayLibraryResParam.dwSelectedEffectId = stateOf(call).stDecoration.dwCurEff = id;
}
void useBackground(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const DisplayEffectAndBG owned = decorationOf(call);
    const uint32_t id = request.stDisplayLibraryReqParam.dwSelectedBgId;
    response.wResult = has(owned.bgList, owned.wBgNum, id) ? 0 : refused;
    if (!response.wResult)
        response.stDisplayLibraryResParam.dwSelectedBgId = stateOf(call).stDecoration.dwCurBG = id;
}
void useOpacity(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const int32_t id = request.stDisplayLibraryReqParam.iAlphaID;
    // There is nothing to own here: whatever the table has may be used.
    response.wResult = table().getOpcaDataByIndex(id) ? 0 : refused;
    if (!response.wResult) response.stDisplayLibraryResParam.iAlphaID = stateOf(call).stDecoration.iAlphaID = id;
}

// --- Other people's stands.

// What a neighbour shows: always the same vehicles, and more of them the higher his level is.
FirendDisplayLibrary standOf(Call& call, const Person& owner) {
    constexpr uint32_t cars = 100001, ships = 110001, planes = 120001, models = 10;
    FirendDisplayLibrary stand{.dwVerifyPwdOk = 1, .ullUid = owner.uid};
    stand.wCapacity = static_cast<uint16_t>(server::standCapacityOf(call, owner));
    stand.dwBGid = 922001 + static_cast<uint32_t>(owner.uid % 4);
    for (uint16_t slot = 1; slot <= stand.wCapacity; ++slot) {
        // The places go in turns: 1 is a car, 2 a plane, 3 a ship, 4 a car again.
        const uint32_t first = slot % 3 == 1 ? cars : slot % 3 == 2 ? planes : ships;
        // The model follows from the id and the place. For the id 1234, place 2 gives 1234 + 14 =
        // 1248, remainder 8, so plane 120009. The factor 7 makes neighbouring places differ.
        stand.astDisplayItems[stand.wNum++] = {
            .dwID = first + static_cast<uint32_t>((owner.uid + slot * 7u) % models),
            .wItemIdx = slot,
            .wLevel = static_cast<uint16_t>(server::vehicleLevelOf(call, owner))};
    }
    stand.dwProsperity = stand.dwProsperityHighest = prosperityOf(std::span(stand.astDisplayItems, stand.wNum));
    return stand;
}

// Tells a stand that needs another code apart from one that doesn't exist. The latter is refused;
// the former succeeds, but without vehicles and without setting dwVerifyPwdOk.
uint16_t visit(Call& call, uint64_t uid, int code, FirendDisplayLibrary& stand) {
    const Person* const owner = server::personWithUid(uid);
    if (!owner || !server::standCapacityOf(call, *owner)) return refused;
    if (server::codesOf(*owner).showroom == code) {
        stand = standOf(call, *owner);
    } else {
        stand.ullUid = uid;  // without the code, only whose stand it is can be told
    }
    return 0;
}

void visitOpen(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    // Tries the code 0, so this shows the stands whose code is 0, and just names the owner for the
    // others.
    response.wResult = visit(call, request.stDisplayLibraryReqParam.ullFriendUid, 0,
                             response.stDisplayLibraryResParam.stFirendDisplayLibrary);
}
void visitLocked(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const DisplayLibraryVerify& wish = request.stDisplayLibraryReqParam.stVerifyPwd;
    response.wResult = visit(call, wish.ullUid, wish.nPwd, response.stDisplayLibraryResParam.stVerifyResult);
}

void like(Call& call, const DisplayLibrary_Request& request, DisplayLibrary_Response& response) {
    const Person* const owner = server::personWithUid(request.stDisplayLibraryReqParam.ullPraiseUid);
    // A missing person or stand is reported before the lack of likes. Neither case uses up a like.
    response.wResult = !owner || !server::standCapacityOf(call, *owner) ? refused
                       : !server::likesLeft(call)                       ? noLikesLeft
                                                                        : 0;
    if (response.wResult) return;
    Today(call).count(Daily::likesGiven);
    const auto level = static_cast<uint32_t>(attribute(call.player, server::level));
    // The thanks depend on the player's own level, not on the owner's. A level without a row
    // brings none, but the like still counts.
    if (const auto* thanks = table().getLikeRewardByLevel(level)) give(call, thanks->dwItemID, thanks->dwItemNum);
    // Asked after the like has been counted, so the number already leaves it out.
    response.stDisplayLibraryResParam.dwLeftNum = static_cast<uint32_t>(server::likesLeft(call));
}

const Answer answers[] = {{DISPLAY_FETCH, fetch},
                          {DISPLAY_OPEN, open},
                          {DISPLAY_OPEN_SLOT, openSlot},
                          {DISPLAY_ADD, show},
                          {DISPLAY_REMOVE, takeOff},
                          {DISPLAY_HIDE_ALL, takeAllOff},
                          {DISPLAY_SET_PASSWORD, lock},
                          {DISPLAY_TAKE_AWARD, goldHand},
                          {DISPLAY_TAKE_PRAISE_AWARD, openBottle},
                          {DISPLAY_PRAISE_LOG, likes},
                          {DISPLAY_AWARD_LOG, payouts},
                          {DISPLAY_FETCH_DECORATION, decoration},
                          {DISPLAY_BUY_EFFECT, buyEffect},
                          {DISPLAY_BUY_BACKGROUND, buyBackground},
                          {DISPLAY_USE_EFFECT, useEffect},
                          {DISPLAY_USE_BACKGROUND, useBackground},
                          {DISPLAY_USE_OPACITY, useOpacity},
                          {DISPLAY_VISIT, visitOpen},
                          {DISPLAY_VISIT_WITH_PASSWORD, visitLocked},
                          {DISPLAY_PRAISE, like}};

}  // namespace server::stand

// The number of places on somebody else's stand. 0 means that his level is too low to have one,
// and visit and like refuse then. With 4 places for a new stand, level 30 gives 4 + 7 = 11; the
// result stops at 20.
int server::standCapacityOf(Call& call, const Person& person) {
    constexpr int most = 20;
    const int level = levelOf(call, person);
    if (level < stand::parameter(parameters::showroomLevel)) return 0;
    return std::min(stand::parameter(parameters::newStandPlaces) + level / 4, most);
}

int server::likesLeft(Call& call) {
    return Today(call).left(Daily::likesGiven, stand::likesToGiveADay);
}

// Asks the tables of cars, ships and planes with the same id and takes the first that knows it at
// this level. What none of them knows is worth 0.
uint32_t server::prosperityOfMachine(uint32_t machine, int level) {
    const int id = static_cast<int>(machine);
    const auto& planes = tables().planes;
    const auto* car = tables().parking.getCarInfoByCarLevel(id, level);
    const auto* ship = tables().sailing.getSailShipUpgradeInfo(id, level);
    const auto* quality = planes.getQualityCfgByID(id);
    // Planes need two steps: the id leads to a grade, and the grade with the level to the row.
    // Without a grade the second step is skipped.
    const auto* plane = quality ? planes.getLevelCfgByID(quality->dwGrade, level) : nullptr;
    return static_cast<uint32_t>(car     ? car->dwProsperity
                                 : ship  ? ship->iProsperity
                                 : plane ? plane->dwProsperity
                                         : 0);
}

// Counts the places that have been opened, whether or not a vehicle stands there. The vehicles'
// own prosperity is summed up in told.
int server::prosperityOfStand(Call& call) {
    return stand::prosperityOfPlaces(stand::stateOf(call).stStand.wCapacity);
}

int server::prosperityOfStand(Call& call, const Person& person) {
    // For others the number of places comes from their level, as no stand is stored for them.
    // Without a stand the sum is 0.
    return stand::prosperityOfPlaces(standCapacityOf(call, person));
}
