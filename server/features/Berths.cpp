// Berths: ships lie at friends' and gather goods for them.
#include "server/Berths.h"
#include "data/DailyLimits.h"

#include <algorithm>
#include <array>
#include <random>
#include <span>
#include <vector>

#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Berths.records.h"
#include "server/Beside.h"
#include "server/Chips.h"
#include "server/Dock.h"
#include "server/Friends.h"
#include "server/Sea.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::berths {

// moor() takes a ship that is inDock and marks it isMoored; bringHome() turns it back. canMoor()
// refuses a ship in any other state, so one ship cannot lie at two places.
constexpr uint8_t inDock = 0, isMoored = 4;

BerthsState& stateOf(Call& call) {
    return call.player.state<BerthsState>();
}
// The view has the length that bGuests had when it was made. After take() or a new guest, ask for
// it again.
std::span<MoorPos> guests(BerthsState& state) {
    return {state.astGuest, state.bGuests};
}
std::span<MooredAway> away(BerthsState& state) {
    return {state.astAway, state.bAwayNumber};
}

// Closes the gap by moving the later records down one place, so their order stays and the live
// ones still begin at index 0. With three records and the first one gone, the second and third
// move to places 0 and 1. Afterwards gone points at the next record, so whatever is still needed
// must be read or copied before.
template <class Record>
void take(Record* list, uint8_t& count, Record* gone) {
    std::move(gone + 1, list + count, gone);
    --count;
}

// A stored berth keeps the moment of its end in dwLeftTime, while the client is told the seconds
// left. The change is made on a copy, so the stored moment stays.
MoorPos told(MoorPos berth, uint32_t now) {
    berth.dwLeftTime = server::secondsUntil(berth.dwLeftTime, now);
    return berth;
}

void bringHome(Ship& ship) {
    ship.bShipState = inDock;
    ship.wNumber = 0;
}

// --- What a ship gathers, and how much of it fits.

int capacityOf(const MoorPos& berth) {
    const auto* row = server::tables().sailing.getSailMoorConfigInfo({berth.dwShipID, berth.wShipLevel});
    // Each sailor aboard adds a tenth: an iLoad of 40 with 5 sailors gives 40 * 1.5 = 60. A ship
    // without a row can carry nothing, so unload() gives nothing for it.
    const float more = static_cast<float>(berth.wNumber) / 10 + 1;
    return row ? static_cast<int>(static_cast<float>(row->iLoad) * more) : 0;
}

// How many bottles, watches, goblets and paintings. The last two weigh twice as much.
using Finds = std::array<int, 4>;

// The order of the ids counts: finds are given in it, unload() fills the ship in it, and collect()
// matches the player's wishes to it by index.
void put(MoorPos& berth, const Finds& finds) {
    constexpr int ids[] = {112003, 112001, 112002, 112005};
    ShipMoorReward& reward = berth.stShipMoorReward;
    reward.bRewardNum = std::size(ids);
    for (size_t i = 0; i < std::size(ids); ++i) reward.astItem[i] = {.iItemID = ids[i], .iItemNumber = finds[i]};
}

// A small ship of the player's finds more than it can carry. The more a large one can carry, the more it finds.
void load(MoorPos& berth) {
    constexpr int loadForOneMore = 20;
    // A ship of level 4 with room for 60 gets max(1, 60 / 20 - 1) = 2 more of each kind: 11, 8, 6
    // and 4. The part from the level is at least 0, so little room never lowers the numbers. The
    // crew must be in the berth before this, as capacityOf() counts it.
    const int more = std::max(std::min<int>(berth.wShipLevel / 3, 2), capacityOf(berth) / loadForOneMore - 1);
    put(berth, {9 + more, 6 + more, 4 + more, 2 + more});
}

// A guest's ship can carry all that it has found, or a small one a little less: then the player has to choose.
void load(MoorPos& guest, bool fits) {
    // With room for 12, and the last two kinds weighing 2 each, the finds that fit are 3, 3, 2 and
    // 1, which weigh 3 + 3 + 4 + 2 = 12. The others are 2, 2, 3 and 3, which weigh 16, so 4 must
    // stay behind. The number that varies is held between 1 and 5.
    const int capacity = capacityOf(guest);
    put(guest, fits ? Finds{std::clamp(capacity - 9, 1, 5), 3, 2, 1}
                    : Finds{2, 2, std::clamp((capacity - 6) / 2, 1, 5), 3});
}

// This is the time as the table has it, before server::shortened(). Without a row it is 0, and the
// mooring ends at once.
int mooringTime(const MoorPos& berth) {
    const auto* row = server::tables().sailing.getSailMoorConfigInfo({berth.dwShipID, berth.wShipLevel});
    return row ? row->iMoorTime : 0;
}

// Reads the ship's id and level from the berth, so these must be filled in first.
uint32_t endOfMooring(const MoorPos& berth, uint32_t now) {
    return now + static_cast<uint32_t>(server::shortened(mooringTime(berth)));
}

// --- How often a player may moor a day.

int allowedToday(Call& call) {
    // What the player has bought today is added to the free moorings, so the limit can rise during
    // the day.
    return server::tables().limits.getFreeTimesLimitByType(dailyLimits::moorings) +
           Today(call).times(Daily::boughtMoorings);
}

// --- The player's ships at friends', who collect what they have gathered soon after. Then the ships come home.

constexpr int friendsPatience = 30;

// The player gets as much of the ship's finds as it can carry, and of these the part that it has stayed for.
void unload(Call& call, const MoorPos& berth) {
    // Here dwLeftTime must be the stored moment, not the seconds that told() makes of it. The
    // whole time is at least 1, as it divides below. Of 60 seconds with 15 left, 45 were stayed,
    // and 4 goblets become 4 * 45 / 60 = 3. Once the time is over, the part is the whole.
    const int64_t whole = std::max(server::shortened(mooringTime(berth)), 1),
                  stayed = std::max<int64_t>(whole - server::secondsUntil(berth.dwLeftTime, call.now), 0);
    int room = capacityOf(berth);
    for (const auto& find : std::span(berth.stShipMoorReward.astItem, berth.stShipMoorReward.bRewardNum)) {
        const auto* const row = server::tables().chips.GetConfigById(find.iItemID);
        // An item without a row weighs more than the room left, so none of it fits. A weight of at
        // least 1 keeps the division below from failing.
        const int weight = row ? std::max(static_cast<int>(row->dwLoad), 1) : room + 1;
        const int count = std::max(std::min<int>(find.iItemNumber, room / weight), 0);
        const int found = static_cast<int>(count * stayed / whole);
        if (found) Chips(call).add(find.iItemID, found);
        // Room is used up by all that was loaded, not by the smaller part that is paid out. An
        // early return therefore makes no room for the later kinds.
        room -= count * weight;
    }
}

// The berth in the answer has nothing but its number, which shows it as empty. The ship is copied
// as it is now, so call bringHome() first.
ShipBackhomeRsp leftBerth(const MoorPos& berth, const Ship& ship) {
    return {.wPosID = berth.wPosID,
            .stPosInfo = {.wPosID = berth.wPosID},
            .dwShipIdx = ship.dwShipIdx,
            .stShip = ship};
}

// Clears away every ship whose mooring and the friends' patience are over. It runs before the
// lists are shown and from timers, so ships also come home that were due while nobody looked.
void comeHome(Call& call, int patience = server::shortened(friendsPatience)) {
    BerthsState& state = stateOf(call);
    // The test does the work too: remove_if calls it once for each record, so no ship is unloaded
    // twice. The record goes even if the dock no longer has the ship.
    const auto rest = std::ranges::remove_if(away(state), [&](const MooredAway& one) {
        // A mooring that ends at 1000 with a patience of 30 stays until 1029 and is cleared at
        // 1030.
        if (one.stPos.dwLeftTime + static_cast<uint32_t>(patience) > call.now) return false;
        unload(call, one.stPos);
        Ship* const ship = Dock(call).find(one.stPos.dwShipIdx);
        if (ship) bringHome(*ship);
        // The berth's change is told just when the airport's ullVisited is the town where the ship
        // lay.
        if (ship && server::airport(call).ullVisited == one.ullTown) {
            Sail_Response news{.bCommand = SAIL_SHIP_BACKHOME};
            news.stResponseParam.stShipBackhomeRsp = leftBerth(one.stPos, *ship);
            call.tell(news);
        }
        return true;
    });
    // The records to keep have moved to the front; the rest is the tail, and lowering the count
    // cuts it off.
    state.bAwayNumber -= static_cast<uint8_t>(rest.size());
    if (!rest.empty()) Dock(call).tellAll();
}

// --- The player's own berths.

MoorPos berthAt(Call& call, const Sites& sites, uint16_t number) {
    BerthsState& state = stateOf(call);
    const auto guest = std::ranges::find(guests(state), number, &MoorPos::wPosID);
    // A berth without a guest has nothing but its number.
    MoorPos berth = guest == guests(state).end() ? MoorPos{.wPosID = number} : told(*guest, call.now);
    // Berths count from 1 and their finishing times from 0, so the number must be at least 1.
    berth.dwBldLeftTime = server::secondsUntil(sites.ready[number - 1], call.now);
    return berth;
}

// Uses the same message that answers expel(), but with a berth that may have a ship in it.
void tellBerth(Call& call, const MoorPos& berth) {
    Sail_Response news{.bCommand = SAIL_SHIP_EXPEL};
    news.stResponseParam.stShipExpelRsp.wPosID = berth.wPosID;
    news.stResponseParam.stShipExpelRsp.stPosInfo = berth;
    call.tell(news);
}

// The first berth that is built and free; 0 for none.
uint16_t freeBerth(Call& call) {
    const Sites& sites = server::besideTown(call).stBerths;
    for (uint16_t number = 1; number <= sites.wNumber; ++number) {
        const bool isFree = !std::ranges::count(guests(stateOf(call)), number, &MoorPos::wPosID);
        // A berth is in the list from the moment it is bought, so its finishing time must have
        // come as well.
        if (isFree && sites.ready[number - 1] <= call.now) return number;
    }
    return 0;
}

// A friend who has no ship here yet sends one, if there is a berth for it. Returns the berth's number; 0 when
// nobody comes.
uint16_t guestComes(Call& call) {
    BerthsState& state = stateOf(call);
    std::vector<uint64_t> there;
    for (const MoorPos& guest : guests(state)) there.push_back(guest.ullOwnerID);
    const uint16_t berth = freeBerth(call);
    // Nobody is chosen unless a berth is free. Owners who already have a ship here are passed on
    // in the list.
    const Person* const owner = berth ? server::nextGuest(call, GuestPlace::berth, there) : nullptr;
    if (!owner) return 0;
    const Ship ship = server::shipOf(call, *owner, 1);
    // No crew is set, so capacityOf() counts the guest's load without any addition.
    MoorPos guest{.dwShipIdx = ship.dwShipIdx,
                  .dwShipID = ship.dwShipID,
                  .wShipLevel = ship.wShipLevel,
                  .ullOwnerID = owner->uid,
                  .wPosID = berth};
    guest.dwLeftTime = endOfMooring(guest, call.now);
    // The seed is the second plus the berth, and an odd number means that all of it fits.
    load(guest, std::mt19937(call.now + berth)() % 2);
    // Each guest takes a berth that nobody holds, so there are never more guests than berths.
    state.astGuest[state.bGuests++] = guest;
    return berth;
}

constexpr uint32_t untilNextGuest = 30;

// Keeps one chain of timers going. dwNextGuest says which timer counts: one that finds another
// moment there stops, so asking again replaces the old chain. The moment must not lie before now,
// as the difference is unsigned.
void expectGuest(Call& call, uint32_t when) {
    stateOf(call).dwNextGuest = when;
    call.later(static_cast<int>(when - call.now), [when](Call& later) {
        const BerthsState& state = stateOf(later);
        if (state.dwNextGuest != when) return;
        comeHome(later);
        const uint16_t berth = guestComes(later);
        // The guest comes in any case, but no news is sent while the player looks at somebody
        // else's berths.
        if (berth && !state.bAway) tellBerth(later, berthAt(later, server::besideTown(later).stBerths, berth));
        expectGuest(later, later.now + untilNextGuest);
    });
}

// Those who were due while the game was closed come as he looks at his berths.
void letGuestsIn(Call& call) {
    // With next at 100 and now at 170, guests come for 100, 130 and 160, and the next one is due
    // at 190. It stops early when nobody can come; then the wait starts afresh from now. A moment
    // of 0 means that none was set yet, so the first guest comes after one full wait.
    uint32_t next = stateOf(call).dwNextGuest;
    while (next && next <= call.now && guestComes(call)) next += untilNextGuest;
    const uint32_t latest = call.now + untilNextGuest;
    expectGuest(call, next > call.now ? std::min(next, latest) : latest);
}

void ownBerths(Call& call, const Sail_Request&, Sail_Response& response) {
    // Ships come home and guests come in before the list is filled, so the answer shows them
    // without further news.
    comeHome(call);
    letGuestsIn(call);
    stateOf(call).bAway = false;
    const Sites& sites = server::besideTown(call).stBerths;
    MoorPosInfo& all = response.stResponseParam.stShipFetchMoorPosRsp.stMoorPosInfo;
    all.dwNumber = sites.wNumber;
    for (uint16_t i = 0; i < sites.wNumber; ++i) all.astMoorPos[i] = berthAt(call, sites, i + 1);
    all.bMoorTimes = static_cast<uint8_t>(Today(call).times(Daily::moorings));
    all.bMaxTimes = static_cast<uint8_t>(allowedToday(call));
}

// Checks the whole wish before anything changes. For a ship with room for 12 that found 2, 2, 3
// and 3 of weights 1, 1, 2 and 2, asking for 2, 2, 3 and 1 weighs 12 and passes; one painting more
// is refused, not cut down as in unload().
bool isReady(const MoorPos& guest, const ShipMoorRewardClient& wish, uint32_t now) {
    const ShipMoorReward& goods = guest.stShipMoorReward;
    if (guest.dwLeftTime > now || wish.bRewardNum != goods.bRewardNum) return false;
    int64_t weight = 0;
    for (size_t i = 0; i < goods.bRewardNum; ++i) {
        const auto* row = server::tables().chips.GetConfigById(goods.astItem[i].iItemID);
        // Read as an unsigned byte, so a count above 127 does not become negative.
        const int count = static_cast<uint8_t>(wish.szNumber[i]);
        if (!row || count > goods.astItem[i].iItemNumber) return false;
        weight += int64_t{row->dwLoad} * count;
    }
    // Asking for nothing is refused, and the ship stays with its goods.
    return weight > 0 && weight <= capacityOf(guest);
}

void collect(Call& call, const Sail_Request& request, Sail_Response& response) {
    const ShipFetchProfitReq& wish = request.stRequestParam.stShipFetchProfitReq;
    BerthsState& state = stateOf(call);
    const auto guest = std::ranges::find(guests(state), wish.wPosID, &MoorPos::wPosID);
    if (guest == guests(state).end() || !isReady(*guest, wish.stShipMoorRewardClient, call.now)) {
        response.wResult = refused;
        return;
    }
    // A copy, because take() moves the next guest over this record.
    const ShipMoorReward goods = guest->stShipMoorReward;
    take(state.astGuest, state.bGuests, &*guest);
    for (size_t i = 0; i < goods.bRewardNum; ++i) {
        const int count = static_cast<uint8_t>(wish.stShipMoorRewardClient.szNumber[i]);
        if (count) Chips(call).add(goods.astItem[i].iItemID, count);
    }
    response.stResponseParam.stShipFetchProfitRsp.wPosID = wish.wPosID;
    response.stResponseParam.stShipFetchProfitRsp.stPosInfo.wPosID = wish.wPosID;
}

// Works before the time is over too: the player then gets the part of the guest's goods that
// unload() counts for the time stayed.
void expel(Call& call, const Sail_Request& request, Sail_Response& response) {
    const uint16_t number = request.stRequestParam.stShipExpelReq.wPosID;
    BerthsState& state = stateOf(call);
    const auto guest = std::ranges::find(guests(state), number, &MoorPos::wPosID);
    response.wResult = guest == guests(state).end() ? refused : 0;
    if (response.wResult) return;
    // Unload before take(), which overwrites the record.
    unload(call, *guest);
    take(state.astGuest, state.bGuests, &*guest);
    response.stResponseParam.stShipExpelRsp.wPosID = number;
    response.stResponseParam.stShipExpelRsp.stPosInfo.wPosID = number;
}

// --- At friends'.

bool canMoor(Call& call, const ShipMoorReq& wish, const Ship* ship) {
    const Person* owner = server::personWithUid(wish.ullPosUid);
    const auto* row = server::tables().sailing.getSailSeaPortConfigByID(wish.wPosID);
    // Stays null for a missing ship as well as for an unknown level. The test of level below
    // therefore also guards the reading of ship.
    const auto* level =
        ship ? server::tables().sailing.getSailShipUpgradeInfo({ship->dwShipID, ship->wShipLevel}) : nullptr;
    BerthsState& state = stateOf(call);
    // Looks just at the player's own ships: two of them cannot have the same berth of one friend.
    const bool isTaken = std::ranges::any_of(away(state), [&](const MooredAway& one) {
        return one.ullTown == wish.ullPosUid && one.stPos.wPosID == wish.wPosID;
    });
    return owner && isFriend(call, *owner) && row && row->wNeedLevel <= server::levelOf(call, *owner) &&
           !isTaken && level && ship->bShipState == inDock && wish.iNumber <= level->bCrew &&
           state.bAwayNumber < std::size(state.astAway);
}

void moor(Call& call, const Sail_Request& request, Sail_Response& response) {
    const ShipMoorReq& wish = request.stRequestParam.stShipMoorReq;
    Ship* ship = Dock(call).find(wish.dwShipIdx);
    // This comes first because it refuses a missing ship; the later tests read it. Nothing is
    // changed until all have passed.
    if (!canMoor(call, wish, ship)) {
        response.wResult = refused;
    } else if (ship->bGuildEnroll) {
        response.wResult = isInTheFleet;
    } else if (!Today(call).left(Daily::moorings, allowedToday(call))) {
        response.wResult = noMoreToday;
    }
    if (response.wResult) return;
    // Ship, level and crew go in first, since endOfMooring() and load() reckon with them.
    MoorPos berth{.dwShipIdx = ship->dwShipIdx,
                  .dwShipID = ship->dwShipID,
                  .wShipLevel = ship->wShipLevel,
                  .ullOwnerID = call.player.uid(),
                  .wPosID = wish.wPosID,
                  .wNumber = static_cast<uint16_t>(wish.iNumber)};
    std::copy_n(wish.sailorIDList, wish.iNumber, berth.shipMember);
    berth.dwLeftTime = endOfMooring(berth, call.now);
    load(berth);
    ship->bShipState = isMoored;
    ship->wNumber = berth.wNumber;
    std::copy_n(berth.shipMember, berth.wNumber, ship->shipMember);
    BerthsState& state = stateOf(call);
    MooredAway& place = state.astAway[state.bAwayNumber++];
    place.ullTown = wish.ullPosUid;
    place.stPos = berth;
    Today(call).count(Daily::moorings);
    // The delay already holds the friends' patience, so comeHome() is told to wait no longer.
    call.later(mooringTime(berth) + friendsPatience, [](Call& later) { comeHome(later, 0); });

    ShipMoorRsp& answer = response.stResponseParam.stShipMoorRsp;
    answer.ullPosUid = wish.ullPosUid;
    answer.wPosID = wish.wPosID;
    answer.stPosInfo = told(berth, call.now);
    // Counted after this mooring was added, so it is what is left now.
    answer.iRemMoorTimes = Today(call).left(Daily::moorings, allowedToday(call));
    answer.stShip = *ship;
}

void comeBack(Call& call, const Sail_Request& request, Sail_Response& response) {
    const uint32_t number = request.stRequestParam.stShipBackhomeReq.dwShipIdx;
    BerthsState& state = stateOf(call);
    const auto place = std::ranges::find_if(
        away(state), [number](const MooredAway& one) { return one.stPos.dwShipIdx == number; });
    Ship* ship = Dock(call).find(number);
    if (place == away(state).end() || !ship) {
        response.wResult = refused;
        return;
    }
    // The record is read by unload() and leftBerth(), so take() comes last. The ship is brought
    // home before leftBerth() copies it.
    unload(call, place->stPos);
    bringHome(*ship);
    response.stResponseParam.stShipBackhomeRsp = leftBerth(place->stPos, *ship);
    take(state.astAway, state.bAwayNumber, &*place);
}

void onceMore(Call& call, const Sail_Request&, Sail_Response& response) {
    response.wResult = server::sellOneMore(call, dailyLimits::moorings, Daily::boughtMoorings);
    if (response.wResult) return;
    auto& answer = response.stResponseParam.stShipAddMooringTimesNewRsp;
    answer.bMooringTimes = static_cast<uint8_t>(Today(call).times(Daily::moorings));
    answer.bMaxTimes = static_cast<uint8_t>(allowedToday(call));
}

const Answer answers[] = {{SAIL_SHIP_FETCH_MOOR_POS, ownBerths},
                          {SAIL_SHIP_FETCH_PROFIT, collect},
                          {SAIL_SHIP_EXPEL, expel},
                          {SAIL_SHIP_MOOR, moor},
                          {SAIL_SHIP_BACKHOME, comeBack},
                          {SAIL_SHIP_ADD_MOORING_TIMES_NEW, onceMore}};

}  // namespace server::berths

void server::visitBerths(Call& call, uint64_t uid, MoorPosInfo& berths) {
    // Ships whose time is over go first, so they are not shown at the friend's.
    berths::comeHome(call);
    BerthsState& state = berths::stateOf(call);
    // Holds back news of the player's own guests until ownBerths() clears it.
    state.bAway = true;
    for (const MooredAway& one : berths::away(state)) {
        // The caller must have filled in the friend's berths and their number. The player's ships
        // are laid over these, and a ship at a berth beyond that number is left out.
        if (one.ullTown == uid && one.stPos.wPosID <= berths.dwNumber)
            berths.astMoorPos[one.stPos.wPosID - 1] = berths::told(one.stPos, call.now);
    }
}
