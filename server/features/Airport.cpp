// The player's planes: in his hangar, on his friends' aprons, and his friends' planes on his.
#include "server/Airport.h"
#include "data/DailyLimits.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <span>
#include <utility>

#include "rules/LevelLadder.h"
#include "rules/PlaneEarnings.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Friends.h"
#include "server/Lists.h"
#include "server/Mail.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Tours.h"
#include "server/Tours.records.h"

using namespace PelkoProtocol;
using server::Call;
using server::Daily;
using server::Today;

namespace server::airfield {

constexpr uint16_t wrongNumber = 14705, noTimesLeft = 14701, apronIsTaken = 14702, planeIsFull = 14703,
                   boardedToday = 14704;
enum PlaneState : uint8_t { atHome = 0, isParked = 1 };

// In seconds. The last one is added to a plane's stay in three places: where it comes home, and
// where hangar() and park() set the timer for that. They have to agree, or the timer comes before
// the plane may leave.
constexpr uint32_t guestAfter = 20, passengerAfter = 20, friendClearsAfter = 30;

const PlaneConfigData& planeTables() {
    return server::tables().planes;
}
const tagPlaneQuality_Client* qualityOf(uint32_t planeId) {
    return planeTables().getQualityCfgByID(static_cast<int>(planeId));
}
// In seconds. An id without a row gives 0, which counts as a stay that is already over.
uint32_t stayOf(uint32_t planeId) {
    const auto* quality = qualityOf(planeId);
    return quality ? static_cast<uint32_t>(quality->dwStayTime) : 0;
}
// Only for people who are known to exist, since the result of the search is used unchecked.
uint64_t uidOf(std::string_view openId) {
    return server::personWithOpenId(openId)->uid;
}

// --- What a new player has.

constexpr uint32_t dragonfly = 120001, albatross = 120003, dandelion = 120007;

void begin(AirportState& state) {
    constexpr uint16_t places = 8;
    constexpr std::pair<uint32_t, uint16_t> planes[] = {
        {dragonfly, 10}, {dragonfly, 5}, {dragonfly, 5}, {albatross, 1}, {dandelion, 1}};
    GaragePlane& hangar = state.stPlanes;
    hangar.wPlaneCapacity = places;
    for (const auto& [id, level] : planes) {
        // Indices count up from 1 and dwLastIndex is never lowered here, so an index isn't given
        // twice. 0 stays free to mean no plane, which feed() relies on.
        hangar.astPlane[hangar.wNumber++] = {.dwIdx = ++state.dwLastIndex, .dwID = id, .wLevel = level};
    }
    constexpr std::pair<uint32_t, uint32_t> parts[] = {{121001, 30}, {121002, 12}, {121003, 5}};
    GaragePlanePart& held = state.stParts;
    for (const auto& [id, count] : parts)
        held.astPlanePart[held.wPartNum++] = {.dwPlanePartID = id, .dwCount = count};
    state.stDrawings = {.wPlaneDrawingNum = 3, .planeDrawingID = {1, 2, 4}};
}

AirportState& stateOf(Call& call) {
    return server::airport(call);
}
std::span<Plane> planesOf(Call& call) {
    GaragePlane& hangar = stateOf(call).stPlanes;
    return {hangar.astPlane, hangar.wNumber};
}

// Moves the later planes forward over the gap, so a pointer to a plane that was taken before may
// afterwards show another one. An index that no plane has changes nothing.
void remove(Call& call, uint32_t index) {
    GaragePlane& hangar = stateOf(call).stPlanes;
    Plane* const end = hangar.astPlane + hangar.wNumber;
    hangar.wNumber = static_cast<uint16_t>(
        std::remove_if(hangar.astPlane, end, [index](const Plane& plane) { return plane.dwIdx == index; }) -
        hangar.astPlane);
}

// --- Earning.

void earn(Call& call, uint32_t planeId, int level, uint32_t seconds, uint32_t when) {
    // `when` is the moment at which it was earned. For a plane that came home while nobody looked,
    // that lies before now.
    const PlaneEarnings earned = planeEarnings(static_cast<int>(planeId), level, seconds, planeTables());
    const std::pair<int, int> gains[] = {{server::gold, earned.gold},
                                         {server::experience, earned.experience},
                                         {server::hearts, earned.hearts},
                                         {server::silver, earned.silver}};
    for (const auto& [id, count] : gains) server::giveEarned(call, when, id, count);
}

// Turns what is stored into what the game is shown. An apron without an owner has no time left,
// yet keeps its code. An owner with no time left means that the plane can be collected. Example:
// with a stay of 3600, a plane that landed 1000 seconds ago has 2600 left and dwParkTime 1000;
// after 4000 seconds dwParkTime stays at 3600.
Apron told(const Landing& at, uint32_t now) {
    const uint32_t stay = at.ullOwner ? stayOf(at.dwPlaneID) : 0;
    const uint32_t left = server::secondsUntil(at.dwSince + stay, now);
    Apron apron{.wPosID = at.wPosID,
                .dwPlaneIdx = at.dwPlaneIdx,
                .dwPlaneID = at.dwPlaneID,
                .wPlaneLevel = at.wPlaneLevel,
                .ullOwnerID = at.ullOwner,
                .dwLeftTime = at.ullOwner ? left : 0,
                .dwParkTime = std::min(now - at.dwSince, stay),
                .wNumber = at.wNumber,
                .wPassward = at.wPassword};
    std::copy_n(at.planeMember, at.wNumber, apron.planeMember);
    return apron;
}

Apron neighboursApron(Call& call, uint64_t owner, int position);

PlaneBackhomeRsp bringHome(Call& call, Plane& plane) {
    // The place is cleared before neighboursApron() is asked, because that looks for the player's
    // own plane there and would still show it. The earnings depend on the place, too, so callers
    // have to call earn() first.
    const PlanePark place = std::exchange(plane.stPark, {});
    plane.bState = atHome;
    return {.wPosID = place.wApronID,
            .stPosInfo = neighboursApron(call, place.ullApronUid, place.wApronID),
            .dwPlaneIdx = plane.dwIdx,
            .stPlane = plane};
}

void tellHangar(Call& call);

// A plane that has stayed its time comes home a little later, when the apron's owner has cleared it. Then the
// player gets what it has earned.
void callHomeWhatIsOver(Call& call) {
    bool hasCome = false;
    for (Plane& plane : planesOf(call)) {
        const uint32_t stay = stayOf(plane.dwID);
        // Example: parked at 1000 with a stay of 600, the plane comes home at 1630. It earns for
        // 600 seconds, not for the 30 in which it waits to be cleared, and the earnings are dated
        // 1630, however late this runs.
        const uint32_t home = plane.stPark.dwLastParkTime + stay + friendClearsAfter;
        if (plane.bState != isParked || call.now < home) continue;
        earn(call, plane.dwID, plane.wLevel, stay, home);
        // Read now, since bringHome() clears it. The apron's change is told only to a player who
        // is looking at that very town.
        const uint64_t town = plane.stPark.ullApronUid;
        Air_Response notice{.bCommand = AIR_PLANE_BACKHOME};
        notice.stResponseParam.stPlaneBackhomeRsp = bringHome(call, plane);
        if (stateOf(call).ullVisited == town) call.tell(notice);
        hasCome = true;
    }
    if (hasCome) tellHangar(call);
}

// --- The hangar.

int parkingTimes(const Today& today) {
    // The whole number for today, free ones and bought ones together, not what is left of it.
    return server::tables().limits.getFreeTimesLimitByType(dailyLimits::landings) +
           today.times(Daily::boughtLandings);
}

void addDrawingOf(AirportState& state, uint32_t planeId) {
    if (const auto* row = qualityOf(planeId))
        addOnce(state.stDrawings.planeDrawingID, state.stDrawings.wPlaneDrawingNum,
                static_cast<uint32_t>(row->dwResID));
}

void learnWhatItHolds(Plane& plane);

// Brings the hangar up to date before copying it: first the tours, then missing drawings and
// levels. So any answer or notice that is built here shows the same state that is stored.
FetchGaragePlaneRsp describeHangar(Call& call) {
    server::updatePlanesOnTour(call);
    AirportState& state = stateOf(call);
    for (Plane& plane : planesOf(call)) {
        addDrawingOf(state, plane.dwID);  // the planes that the player began with have drawings, too
        learnWhatItHolds(plane);
    }
    const Today today(call);
    return {.stGaragePlane = state.stPlanes,
            .stGaragePlanePart = state.stParts,
            .bParkTimes = static_cast<uint8_t>(today.times(Daily::landings)),
            .bMaxTimes = static_cast<uint8_t>(parkingTimes(today)),
            .stPlaneDrawingInfo = state.stDrawings};
}

void tellHangar(Call& call) {
    Air_Response notice{.bCommand = AIR_FETCH_GARAGE_PLANE};
    notice.stResponseParam.stFetchGaragePlaneRsp = describeHangar(call);
    call.tell(notice);
}

// The hangar. When the player looks at it, he sees his planes come home, also those that left before he logged in.
void hangar(Call& call, const Air_Request&, Air_Response& response) {
    // Has to come before the description, which would otherwise still show as parked the planes
    // that are due.
    callHomeWhatIsOver(call);
    response.stResponseParam.stFetchGaragePlaneRsp = describeHangar(call);
    for (const Plane& plane : planesOf(call)) {
        const uint32_t home = plane.stPark.dwLastParkTime + stayOf(plane.dwID) + friendClearsAfter;
        // Timers are dropped when they come due while the player is away, so each look sets them
        // anew for the planes still out. Looking twice sets two; the later one finds nothing left
        // to do.
        if (plane.bState == isParked)
            call.later(static_cast<int>(server::secondsUntil(home, call.now)), callHomeWhatIsOver);
    }
    server::watchTours(call);
}

void makeRoom(Call& call, const Air_Request&, Air_Response& response) {
    uint16_t& capacity = stateOf(call).stPlanes.wPlaneCapacity;
    // The rows count the places bought so far, from 1. If a new hangar has 8 places, the ninth is
    // row 1, and with 10 places the next one is row 3. Without a row the hangar can't grow
    // further.
    const auto* next = planeTables().getHangarCapacityCfgByID(
        capacity - server::tables().parameters.getParaConfigByID(parameters::newHangarRoom) + 1);
    response.wResult = next ? pay(call, server::diamonds, next->dwPrice) : refused;
    // pay() leaves 0 in the result when it has taken the price, and only then does the hangar
    // grow.
    if (!response.wResult) ++capacity;
    response.stResponseParam.stAirExpandGarageRsp.dwMaxGarageCapacity = capacity;
}

void buyLanding(Call& call, const Air_Request&, Air_Response& response) {
    response.wResult = server::sellOneMore(call, dailyLimits::landings, Daily::boughtLandings);
    // Made after the sale, so that the answer already has the new limit.
    const Today today(call);
    response.stResponseParam.stPlaneAddParkingTimesRsp = {
        .bParkingTimes = static_cast<uint8_t>(today.times(Daily::landings)),
        .bMaxTimes = static_cast<uint8_t>(parkingTimes(today))};
}

// --- Planes that learn and change.

bool isFree(const Plane* plane) {
    // Null counts as not free, so what planeWithIndex() returns can be passed on unchecked.
    return plane && plane->bState == atHome;
}

// What one meal brings and costs. Without experience it is no meal, and feed() refuses it.
struct Food {
    int64_t experience = 0, gold = 0;
};

// The worth depends on the eaten plane's grade and level. One that is missing or not at home gives
// nothing.
Food foodOf(const Plane* plane) {
    const auto* quality = isFree(plane) ? qualityOf(plane->dwID) : nullptr;
    const auto* row = quality ? planeTables().getLevelCfgByID(quality->dwGrade, plane->wLevel) : nullptr;
    return row ? Food{row->dwMaterialExp, row->dwMaterialGold} : Food{};
}

Food foodOf(Call& call, const Item& parts) {
    const std::span owned(stateOf(call).stParts.astPlanePart, stateOf(call).stParts.wPartNum);
    const auto held = std::ranges::find(owned, static_cast<uint32_t>(parts.iItemID), &PlanePart::dwPlanePartID);
    const auto* row = planeTables().getPartCfgByID(parts.iItemID);
    // The number has to be above 0 before it is compared. Otherwise a negative one would count as
    // owned, and useParts() would then add parts. The comparison is in 64 bits, because dwCount
    // has no sign and the wish has one.
    const bool hasThem =
        held != owned.end() && parts.iItemNumber > 0 && int64_t{held->dwCount} >= parts.iItemNumber;
    if (!row || !hasThem) return {};
    // Multiplied in 64 bits, so that a large number of parts doesn't overflow: 40 parts of 50
    // experience each bring 2000.
    return {int64_t{row->dwExp} * parts.iItemNumber, int64_t{row->dwGold} * parts.iItemNumber};
}

// Only after foodOf() has found enough of these parts, since neither the search nor the
// subtraction is checked here. When the last one is gone, its entry goes too and the later ones
// move forward.
void useParts(Call& call, const Item& parts) {
    GaragePlanePart& all = stateOf(call).stParts;
    PlanePart* const end = all.astPlanePart + all.wPartNum;
    PlanePart* const held =
        std::ranges::find(all.astPlanePart, end, static_cast<uint32_t>(parts.iItemID), &PlanePart::dwPlanePartID);
    held->dwCount -= static_cast<uint32_t>(parts.iItemNumber);
    if (held->dwCount) return;
    std::copy(held + 1, end, held);
    --all.wPartNum;
}

LevelLadder ladderOf(const Plane& plane) {
    return planeLadder(planeTables(), static_cast<int>(plane.dwID));
}

// Older towns: levels once took more experience, so a plane may hold enough for higher ones.
void learnWhatItHolds(Plane& plane) {
    const auto* const quality = qualityOf(plane.dwID);
    if (!quality || plane.wLevel >= quality->dwMaxLevel) return;
    // Adding 0 gives no experience; it only lets the ladder turn what the plane already holds into
    // levels.
    const auto reached = ladderOf(plane).after({plane.wLevel, plane.dwExp}, 0);
    if (!reached) return;
    plane.wLevel = static_cast<uint16_t>(reached->level);
    plane.dwExp = static_cast<uint32_t>(reached->experience);
}

void feed(Call& call, const Air_Request& request, Air_Response& response) {
    const UpgradePlaneReq& wish = request.stRequestParam.stUpgradePlaneReq;
    const uint32_t index = static_cast<uint32_t>(wish.iPlaneIndex),
                   eaten = static_cast<uint32_t>(wish.iEatPlaneIndex);
    Plane* const plane = server::planeWithIndex(call, index);
    const auto* quality = isFree(plane) ? qualityOf(plane->dwID) : nullptr;
    // An index of 0 in iEatPlaneIndex means that the plane eats parts, any other the plane with
    // that index.
    const Food food = eaten ? foodOf(server::planeWithIndex(call, eaten)) : foodOf(call, wish.stItem);
    // Stands for each early return below. A plane can't eat itself, one at its highest level
    // learns nothing more, and food without experience covers planes that are away as well as
    // parts that the player doesn't have.
    response.wResult = refused;
    if (!quality || !food.experience || eaten == index || plane->wLevel >= quality->dwMaxLevel) return;
    const auto reached = ladderOf(*plane).after({plane->wLevel, plane->dwExp}, food.experience);
    if (!reached) return;
    // Paid only after the other checks and before anything changes, so that a refusal leaves the
    // planes and parts as they were.
    response.wResult = pay(call, server::gold, food.gold);
    if (response.wResult) return;
    plane->wLevel = static_cast<uint16_t>(reached->level);
    plane->dwExp = static_cast<uint32_t>(reached->experience);
    // Filled in before the eaten plane is removed: remove() moves planes, and `plane` may then
    // point to another one.
    response.stResponseParam.stUpgradePlaneRsp = {
        .stPlane = *plane, .iEatPlaneIndex = wish.iEatPlaneIndex, .stItem = wish.stItem};
    if (eaten) {
        remove(call, eaten);
    } else {
        useParts(call, wish.stItem);
    }
}

void raiseGrade(Call& call, const Air_Request& request, Air_Response& response) {
    const UpStagePlaneReq& wish = request.stRequestParam.stUpStagePlaneReq;
    Plane* const plane = server::planeWithIndex(call, static_cast<uint32_t>(wish.iPlaneIndex));
    const auto* quality = isFree(plane) ? qualityOf(plane->dwID) : nullptr;
    std::vector<int> eaten(wish.eatPlane, wish.eatPlane + wish.bPlaneNum);
    // Sorted so that equal indices stand side by side: 7, 3, 7 becomes 3, 7, 7, and the pair is
    // found. Without this one plane could count twice. The plane itself may not be among the eaten
    // ones either.
    std::ranges::sort(eaten);
    const bool areOthers =
        std::ranges::adjacent_find(eaten) == eaten.end() && !std::ranges::count(eaten, wish.iPlaneIndex);
    // Each eaten plane has to be at home, of the same grade as the one that rises, and at least at
    // the level that the table asks for.
    const bool areGood = std::ranges::all_of(eaten, [&](int index) {
        const Plane* other = server::planeWithIndex(call, static_cast<uint32_t>(index));
        const auto* row = isFree(other) ? qualityOf(other->dwID) : nullptr;
        return row && quality && row->dwGrade == quality->dwGrade && other->wLevel >= quality->dwMaterialLevel;
    });
    // The plane has to be at its highest level and have a next grade, and the number of eaten
    // planes has to match exactly: one too many is refused as well.
    if (!quality || !quality->dwNextID || plane->wLevel < quality->dwMaxLevel || !areOthers || !areGood ||
        static_cast<int>(eaten.size()) != quality->dwMaterialNum) {
        response.wResult = refused;
        return;
    }
    // Only the id changes; level and experience are kept. The answer copies the plane before the
    // eaten ones are removed, since that may move it in the array.
    plane->dwID = static_cast<uint32_t>(quality->dwNextID);
    UpStagePlaneRsp& answer = response.stResponseParam.stUpStagePlaneRsp;
    answer.stPlane = *plane;
    answer.bPlaneNum = wish.bPlaneNum;
    std::copy_n(wish.eatPlane, wish.bPlaneNum, answer.eatPlane);
    for (const int index : eaten) remove(call, static_cast<uint32_t>(index));
}

void remake(Call& call, const Air_Request& request, Air_Response& response) {
    const PlaneRemakeReq& wish = request.stRequestParam.stPlaneRemakeReq;
    Plane* const plane = server::planeWithIndex(call, static_cast<uint32_t>(wish.iPlaneIndex));
    const auto* quality = isFree(plane) ? qualityOf(plane->dwID) : nullptr;
    const auto* target = planeTables().getQualityCfgByID(wish.iTargetPlaneID);
    const PlaneDrawingInfo& drawings = stateOf(call).stDrawings;
    // The target has to be another model of the same grade, and the player must own its drawing.
    // Drawings go by dwResID, not by the plane's id, so one drawing serves each grade that shares
    // it.
    const bool canBecome =
        quality && target && target->dwGrade == quality->dwGrade && target->dwResID != quality->dwResID &&
        std::ranges::count(drawings.planeDrawingID, drawings.planeDrawingID + drawings.wPlaneDrawingNum,
                           static_cast<uint32_t>(target->dwResID));
    // The price comes from the row of the plane as it is now, not from the target's. It is read
    // only when canBecome holds, so a missing row is never touched.
    response.wResult = canBecome ? pay(call, server::planePaint, quality->dwPaint) : refused;
    if (response.wResult) return;
    plane->dwID = static_cast<uint32_t>(wish.iTargetPlaneID);
    response.stResponseParam.stPlaneRemakeRsp = {.iPlaneIndex = wish.iPlaneIndex,
                                                 .iTargetPlaneID = wish.iTargetPlaneID};
}

// --- The player's own aprons.

Landing& ownLanding(AirportState& state, uint16_t position) {
    // Fills the list up to the asked position, so that entries 1 to bNumber exist and carry their
    // own numbers. Asked for 3 while there is one, it makes 2 and 3. The position has to be at
    // least 1.
    while (state.bNumber < position) {
        const uint16_t next = ++state.bNumber;
        state.astLanding[next - 1] = {.wPosID = next};
    }
    return state.astLanding[position - 1];
}

// The apron at that position; null when it isn't built yet.
Landing* readyApron(Call& call, int position) {
    const Sites& sites = server::besideTown(call).stAprons;
    // ready[] holds the time at which each apron is finished. Loops that go on while this isn't
    // null stop at the first apron that is still being built.
    const bool isReady = position >= 1 && position <= sites.wNumber && sites.ready[position - 1] <= call.now;
    return isReady ? &ownLanding(stateOf(call), static_cast<uint16_t>(position)) : nullptr;
}

ApronList ownAprons(Call& call) {
    const Sites& sites = server::besideTown(call).stAprons;
    ApronList list{.wNumber = std::min<uint16_t>(sites.wNumber, std::size(list.astApron))};
    for (uint16_t i = 0; i < list.wNumber; ++i) {
        // Takes ownLanding() and not readyApron(), because the game is also shown the aprons that
        // are still being built, with the time that they need.
        list.astApron[i] = told(ownLanding(stateOf(call), i + 1), call.now);
        list.astApron[i].dwBldLeftTime = server::secondsUntil(sites.ready[i], call.now);
    }
    return list;
}

// Tells the player his aprons without being asked, unless he is in another town.
void tellAprons(Call& call) {
    // 0 means that he is at home: aprons() sets that when he opens his own, visitAprons() notes
    // the other town.
    if (stateOf(call).ullVisited) return;
    Air_Response notice{.bCommand = AIR_PLANE_FETCH_PARK_POS};
    notice.stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo = ownAprons(call);
    call.tell(notice);
}

// Doesn't touch the passengers or the code, so the apron has to be empty before. Guests' planes
// all get the index 1, which isn't one from the player's hangar.
void land(Landing& at, uint64_t owner, uint32_t planeId, uint16_t level, uint32_t since) {
    at.dwSince = since;
    at.dwPlaneIdx = 1;
    at.dwPlaneID = planeId;
    at.wPlaneLevel = level;
    at.ullOwner = owner;
}

// The plane with which a friend comes. Every other one's is small: it earns little, and leaves soon.
uint32_t planeOf(const Person& pilot) {
    return pilot.uid % 2 ? albatross : dragonfly;
}

// Other people's planes learn while their towns grow. They begin at level 1, since the player earns by them.
uint16_t levelOfPlane(Call& call, const Person& pilot) {
    constexpr int highest = 9;  // each model has that level
    // Example: a pilot who began at level 10 and is now at 18 has a plane of level 1 + 8 / 4 = 3.
    // From 32 levels gained it stays at 9.
    return static_cast<uint16_t>(std::min(1 + (server::levelOf(call, pilot) - pilot.firstLevel) / 4, highest));
}

// Who flies or sits in a plane on the player's aprons.
std::vector<uint64_t> peopleInPlanes(Call& call) {
    std::vector<uint64_t> people;
    // Goes over the whole array, so an empty apron adds an owner of 0 and no passengers.
    for (const Landing& at : stateOf(call).astLanding) {
        people.push_back(at.ullOwner);
        people.insert(people.end(), at.planeMember, at.planeMember + at.wNumber);
    }
    return people;
}

// A friend boards the first plane that has nobody aboard, unless he has come in another one.
void friendBoards(Call& call) {
    for (int position = 1; Landing* at = readyApron(call, position); ++position) {
        // Passes over empty aprons, planes whose time is up, those with somebody aboard, and those
        // that the player has locked with a code.
        if (!told(*at, call.now).dwLeftTime || at->wNumber || at->wPassword) continue;
        const Person* const passenger = server::nextGuest(call, GuestPlace::apron, peopleInPlanes(call));
        if (!passenger) return;
        at->planeMember[at->wNumber++] = passenger->uid;
        // One passenger for each call; the next plane waits for its own timer.
        return tellAprons(call);
    }
}

// Whoever isn't there already; else a passenger, and whose planes are there only when all friends' are.
const Person& nextPilot(Call& call) {
    if (const Person* const other = server::nextGuest(call, GuestPlace::apron, peopleInPlanes(call)))
        return *other;
    std::vector<uint64_t> pilots;
    // Now only the owners are left out, so that somebody who sits in a plane may come with his
    // own.
    for (const Landing& at : stateOf(call).astLanding) pilots.push_back(at.ullOwner);
    const Person* const passenger = server::nextGuest(call, GuestPlace::apron, pilots);
    return passenger ? *passenger : server::nextFriend(call);
}

void friendsLand(Call& call) {
    constexpr int guestsADay = 12;
    Today today(call);
    // Several timers may be under way, since expectGuest() sets one each time. Those that come too
    // early end here.
    if (call.now < stateOf(call).dwNextGuest) return;
    for (int position = 1; Landing* at = readyApron(call, position); ++position) {
        // Goes on to fill each free apron, as long as the day's number allows it: with three free
        // and 11 of 12 guests used up, only one plane lands.
        if (at->ullOwner || !today.left(Daily::guestsPlanes, guestsADay)) continue;
        today.count(Daily::guestsPlanes);
        const Person& pilot = nextPilot(call);
        land(*at, pilot.uid, planeOf(pilot), levelOfPlane(call, pilot), call.now);
        tellAprons(call);
        call.later(passengerAfter, friendBoards);
    }
}

void expectGuest(Call& call) {
    uint32_t& next = stateOf(call).dwNextGuest;
    // A time that is still to come is kept, so that asking often doesn't put the guest off. At 100
    // the guest is due at 120; asked again at 110, he is still due at 120, with a timer of 10
    // seconds.
    if (next <= call.now) next = call.now + guestAfter;
    call.later(static_cast<int>(next - call.now), friendsLand);
}

void aprons(Call& call, const Air_Request& request, Air_Response& response) {
    AirportState& state = stateOf(call);
    const uint64_t town = request.stRequestParam.stPlaneFetchParkPosReq.ullUid;
    const bool isOwn = town == call.player.uid();
    response.stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo =
        isOwn ? ownAprons(call) : server::visitAprons(call, town);
    if (!isOwn) return;
    // Only after this does tellAprons() tell him anything again. No guest is expected while he
    // looks at another town.
    state.ullVisited = 0;
    expectGuest(call);
}

// Clears an apron whose plane has left. Its code stays for the next plane.
void empty(Landing& at) {
    at = {.wPosID = at.wPosID, .wPassword = at.wPassword};
}

void sendBack(Call& call, const Air_Request& request, Air_Response& response) {
    const uint16_t position = request.stRequestParam.stPlaneExpelReq.wPosID;
    Landing* const at = readyApron(call, position);
    if (!at || !at->ullOwner) {
        response.wResult = refused;
        return;
    }
    // A plane sent away early pays for the time that it has stayed, never for more than its whole
    // stay. This has to come before empty(), which clears what the sum is made from.
    earn(call, at->dwPlaneID, at->wPlaneLevel, told(*at, call.now).dwParkTime, call.now);
    empty(*at);
    response.stResponseParam.stPlaneExpelRsp = {.wPosID = position, .stPosInfo = told(*at, call.now)};
    expectGuest(call);
}

// Pays the player for a plane that has stayed its time on that apron. False when there is none.
bool collect(Call& call, int position, PlaneFetchProfitRsp& answer) {
    Landing* const at = readyApron(call, position);
    // Any time left means no pay yet. Afterwards the whole stay is paid, however long the plane
    // has waited. `answer` is written only on success.
    if (!at || !at->ullOwner || told(*at, call.now).dwLeftTime) return false;
    earn(call, at->dwPlaneID, at->wPlaneLevel, stayOf(at->dwPlaneID), call.now);
    empty(*at);
    answer = {.wPosID = at->wPosID, .stPosInfo = told(*at, call.now)};
    return true;
}

void collectOne(Call& call, const Air_Request& request, Air_Response& response) {
    const int position = request.stRequestParam.stPlaneFetchProfitReq.wPosID;
    if (!collect(call, position, response.stResponseParam.stPlaneFetchProfitRsp)) response.wResult = refused;
    expectGuest(call);
}

void collectAll(Call& call, const Air_Request&, Air_Response& response) {
    BatchFetchFlightAwardRsp& answer = response.stResponseParam.stBatchFetchFlightAwardRsp;
    const int built = server::besideTown(call).stAprons.wNumber;
    for (int position = 1; position <= built; ++position) {
        // collect() writes straight into the next free entry, which counts only when it returns
        // true. With planes ready on aprons 1 and 3, they fill entries 0 and 1. An apron that
        // isn't ready is passed over and doesn't end the loop. When there is nothing to collect,
        // the answer is empty but not refused.
        if (collect(call, position, answer.astFetchProfits[answer.bNumber])) ++answer.bNumber;
    }
    expectGuest(call);
}

uint16_t lock(Call& call, uint32_t position, uint16_t password, Apron& answer) {
    constexpr int largest = 9999;
    Landing* const at = readyApron(call, static_cast<int>(position));
    // A code has up to four digits, and 0 means none: cancelPassword() comes through here with 0,
    // and friendBoards() enters only planes without a code.
    if (!at || password > largest) return refused;
    at->wPassword = password;
    answer = told(*at, call.now);
    return 0;
}

void setPassword(Call& call, const Air_Request& request, Air_Response& response) {
    const SetAirPasswordReq& wish = request.stRequestParam.stSetAirPasswordReq;
    response.wResult =
        lock(call, wish.dwIdx, wish.wPassword, response.stResponseParam.stSetAirPasswordRsp.stApron);
}

void cancelPassword(Call& call, const Air_Request& request, Air_Response& response) {
    response.wResult = lock(call, request.stRequestParam.stCancelAirPasswordReq.dwIdx, 0,
                            response.stResponseParam.stCancelAirPasswordRsp.stApron);
}

void putOff(Call& call, const Air_Request& request, Air_Response& response) {
    const AirRejectApplyJoinReq& wish = request.stRequestParam.stAirRejectApplyJoinReq;
    Landing* const at = readyApron(call, wish.wIdx);
    // Without an apron both pointers are null and thus equal, so the one comparison below covers a
    // missing apron as well as a passenger who isn't aboard.
    uint64_t* const end = at ? at->planeMember + at->wNumber : nullptr;
    uint64_t* const passenger = at ? std::find(at->planeMember, end, wish.ullUid) : end;
    if (passenger == end) {
        response.wResult = refused;
        return;
    }
    std::copy(passenger + 1, end, passenger);
    --at->wNumber;
    response.stResponseParam.stAirRejectApplyJoinRsp.stApron = told(*at, call.now);
}

// --- Friends' aprons.

// Each neighbour has four: with a plane that has free seats, with a full one, and two for his visitors.
enum { withSeats = 1, full = 2, neighboursAprons = 4 };

// The places where the player parks aren't stored with the town; his own planes know where they
// stand. Null means that none of his is there.
const Plane* ownPlaneAt(Call& call, uint64_t owner, int position) {
    for (const Plane& plane : planesOf(call)) {
        if (plane.bState == isParked && plane.stPark.ullApronUid == owner && plane.stPark.wApronID == position)
            return &plane;
    }
    return nullptr;
}

// Lands somebody's plane in a friend's town, and in each town others'. When it has stayed its time, the next one
// counts as landed at that moment. Full planes are always somebody else's; the one with free seats is the same
// person's until midnight, because the player who has boarded it stays aboard.
void landNeighbour(Call& call, uint64_t owner, Landing& at) {
    // Nothing here is stored. The plane is worked out anew at each look, so the same town,
    // position and time have to give the same pilot, passengers and landing time.
    const bool isFull = at.wPosID == full;
    std::vector<uint64_t> guests;
    for (const Person& person : server::people()) {
        if (person.uid != owner) guests.push_back(person.uid);
    }
    const uint32_t planeId = isFull ? dragonfly : albatross;
    // At least 1, because it divides below.
    const uint32_t time = std::max(stayOf(planeId), 1u);
    const uint32_t turn = isFull ? call.now / time : dayOf(call);
    // Chooses who comes first by turning the list. Example: owner 1003, position 1, turn 20000 and
    // 7 guests give 21008 % 7 = 1, so the second one is the pilot. The list must not be empty.
    std::ranges::rotate(guests, guests.begin() + (owner + at.wPosID * 5u + turn) % guests.size());
    const Person& pilot = *server::personWithUid(guests.front());
    // The start of the present stay: with a stay of 3600 and now at 10000, it landed at 7200. For
    // a full plane the turn is then 2, and both change at the same moment, 10800.
    land(at, pilot.uid, planeId, levelOfPlane(call, pilot), call.now - call.now % time);
    at.wPassword = server::codesOf(owner).vehicles;
    if (!isFull) {
        // The player's seat isn't stored either; it follows from the boardings that remember() has
        // noted.
        if (server::hasBoarded(call, owner)) at.planeMember[at.wNumber++] = call.player.uid();
        return;
    }
    // The passengers are those who follow the pilot in the turned list, so it has to hold at least
    // one person more than the plane has seats.
    at.wNumber = static_cast<uint16_t>(qualityOf(planeId)->dwSeatNum);
    std::copy_n(guests.begin() + 1, at.wNumber, at.planeMember);
}

Apron neighboursApron(Call& call, uint64_t owner, int position) {
    Landing at{.wPosID = static_cast<uint16_t>(position)};
    // The first two positions are made up by landNeighbour(). The other two show the player's own
    // plane or are empty.
    const Plane* const plane = position > full ? ownPlaneAt(call, owner, position) : nullptr;
    if (position <= full) {
        landNeighbour(call, owner, at);
    } else if (plane) {
        at.dwSince = plane->stPark.dwLastParkTime;
        at.dwPlaneIdx = plane->dwIdx;
        at.dwPlaneID = plane->dwID;
        at.wPlaneLevel = plane->wLevel;
        at.ullOwner = call.player.uid();
    }
    Apron apron = told(at, call.now);
    // A Landing has no field for the experience, so told() can't fill it in.
    if (plane) apron.dwPlaneExp = plane->dwExp;
    return apron;
}

bool isFriend(Call& call, uint64_t uid) {
    // A uid that belongs to nobody isn't a friend's, so callers needn't check it first.
    const Person* person = server::personWithUid(uid);
    return person && server::isFriend(call, *person);
}

void park(Call& call, const Air_Request& request, Air_Response& response) {
    const PlaneParkReq& wish = request.stRequestParam.stPlaneParkReq;
    // First, so that a plane whose time is over is free again, and so is the apron on which it
    // stood.
    callHomeWhatIsOver(call);
    Plane* const plane = server::planeWithIndex(call, wish.dwPlaneIdx);
    Today today(call);
    const bool isPlace = wish.wPosID > full && wish.wPosID <= neighboursAprons;
    // The first reason that applies is the one the player is told. The limit for the day comes
    // last, and nothing has been counted or changed when any of them holds.
    if (!isFree(plane) || !isPlace) {
        response.wResult = refused;
    } else if (!isFriend(call, wish.ullPosUid)) {
        response.wResult = isForFriends;
    } else if (ownPlaneAt(call, wish.ullPosUid, wish.wPosID)) {
        response.wResult = apronIsTaken;
    } else if (!today.left(Daily::landings, parkingTimes(today))) {
        response.wResult = noTimesLeft;
    }
    if (response.wResult) return;
    today.count(Daily::landings);
    // The plane is parked before the answer is put together, because neighboursApron() finds it by
    // its state and place. The landing is counted before, too, so that iRemParkTimes is right.
    plane->bState = isParked;
    plane->stPark = {.ullApronUid = wish.ullPosUid, .wApronID = wish.wPosID, .dwLastParkTime = call.now};
    response.stResponseParam.stPlaneParkRsp = {.ullPosUid = wish.ullPosUid,
                                               .wPosID = wish.wPosID,
                                               .stPosInfo = neighboursApron(call, wish.ullPosUid, wish.wPosID),
                                               .iRemParkTimes = today.left(Daily::landings, parkingTimes(today)),
                                               .stPlane = *plane};
    call.later(static_cast<int>(stayOf(plane->dwID) + friendClearsAfter), callHomeWhatIsOver);
}

void callHome(Call& call, const Air_Request& request, Air_Response& response) {
    Plane* const plane = server::planeWithIndex(call, request.stRequestParam.stPlaneBackhomeReq.dwPlaneIdx);
    if (!plane || plane->bState != isParked) {
        response.wResult = refused;
        return;
    }
    // Called back early, it earns for the time that it stood there: 250 seconds of a stay of 600
    // pay for 250. It has to come before bringHome(), which clears the time of parking.
    earn(call, plane->dwID, plane->wLevel, std::min(call.now - plane->stPark.dwLastParkTime, stayOf(plane->dwID)),
         call.now);
    response.stResponseParam.stPlaneBackhomeRsp = bringHome(call, *plane);
}

void remember(Call& call, uint64_t town) {
    AirportState& state = stateOf(call);
    Boarding* const end = state.astBoarding + state.bBoardings;
    // Drops what was noted on other days, so that the array has room for today's.
    state.bBoardings = static_cast<uint8_t>(
        std::remove_if(state.astBoarding, end,
                       [today = dayOf(call)](const Boarding& boarding) { return boarding.dwDay != today; }) -
        state.astBoarding);
    if (state.bBoardings < std::size(state.astBoarding))
        state.astBoarding[state.bBoardings++] = {.ullTown = town, .dwDay = dayOf(call)};
}

// Whoever boards a plane gets at once what it earns in a quarter of an hour.
void board(Call& call, const Air_Request& request, Air_Response& response) {
    constexpr uint32_t passengersShare = 900;
    const AirApplyJoinReq& wish = request.stRequestParam.stAirApplyJoinReq;
    // The request names only the position. The town is the one whose aprons the player looked at
    // last, as visitAprons() noted it.
    const uint64_t town = stateOf(call).ullVisited;
    const bool isPlace = wish.wIdx >= withSeats && wish.wIdx <= neighboursAprons;
    if (!isPlace || !isFriend(call, town)) {
        response.wResult = isPlace ? isForFriends : refused;
        return;
    }
    const Apron apron = neighboursApron(call, town, wish.wIdx);
    const auto* quality = qualityOf(apron.dwPlaneID);
    // An empty apron has no plane and thus no row. The player's own plane can't be boarded, nor
    // one whose time is up.
    if (!quality || apron.ullOwnerID == call.player.uid() || !apron.dwLeftTime) {
        response.wResult = refused;
    } else if (apron.wPassward != wish.wPassword) {
        response.wResult = wrongNumber;
    } else if (server::hasBoarded(call, town)) {
        response.wResult = boardedToday;
    } else if (apron.wNumber >= quality->dwSeatNum) {
        response.wResult = planeIsFull;
    } else if (!server::boardingsLeft(call)) {
        response.wResult = noTimesLeft;
    }
    if (response.wResult) return;
    // Noted before the apron is described again, since the player shows up as a passenger only
    // through hasBoarded().
    remember(call, town);
    Today(call).count(Daily::boardings);
    // The same share for any plane, however little time it has left.
    earn(call, apron.dwPlaneID, apron.wPlaneLevel, passengersShare, call.now);
    response.stResponseParam.stAirApplyJoinRsp.stApron = neighboursApron(call, town, wish.wIdx);
}

const Answer answers[] = {{AIR_FETCH_GARAGE_PLANE, hangar},
                          {AIR_EXPAND_GARAGE, makeRoom},
                          {AIR_PLANE_FETCH_PARK_POS, aprons},
                          {AIR_PLANE_ADD_PARKING_TIMES, buyLanding},
                          {AIR_PLANE_PARK, park},
                          {AIR_PLANE_BACKHOME, callHome},
                          {AIR_PLANE_EXPEL, sendBack},
                          {AIR_PLANE_FETCH_PROFIT, collectOne},
                          {AIR_BATCH_FETCH_FLIGHT_AWARD, collectAll},
                          {AIR_SET_AIR_PASSWORD, setPassword},
                          {AIR_CANCEL_AIR_PASSWORD, cancelPassword},
                          {AIR_APPLY_JOIN, board},
                          {AIR_REJECT_APPLY_JOIN, putOff},
                          {AIR_UPGRADE_PLANE, feed},
                          {AIR_UP_STAGE_PLANE, raiseGrade},
                          {AIR_PLANE_REMAKE, remake}};

}  // namespace server::airfield

namespace server {

AirportState& airport(Call& call) {
    AirportState& state = call.player.state<AirportState>(airfield::begin);
    // No landings yet means that the airport is new. Making the first two raises bNumber to 2, so
    // this happens once for each player.
    if (!state.bNumber) {
        const uint32_t firstGuests = besideTown(call).dwFirstGuests;
        Landing &first = airfield::ownLanding(state, 1), &second = airfield::ownLanding(state, 2);
        airfield::land(first, airfield::uidOf("ana"), airfield::albatross, 3, firstGuests);
        first.planeMember[first.wNumber++] = airfield::uidOf("tom");
        // Landed one whole stay before the first guests came, so this plane can be collected at
        // once, while the first one has its stay still ahead.
        airfield::land(second, airfield::uidOf("ben"), airfield::dragonfly, 8,
                       firstGuests - airfield::stayOf(airfield::dragonfly));
    }
    return state;
}

// A new plane brings its drawing with it.
void addPlane(Call& call, uint32_t planeId) {
    AirportState& state = airport(call);
    GaragePlane& hangar = state.stPlanes;
    // Only the size of the array is a limit here; wPlaneCapacity isn't asked. With a full array
    // nothing is added or told.
    if (hangar.wNumber == std::size(hangar.astPlane)) return;
    hangar.astPlane[hangar.wNumber++] = {.dwIdx = ++state.dwLastIndex, .dwID = planeId, .wLevel = 1};
    airfield::addDrawingOf(state, planeId);
    airfield::tellHangar(call);
}

void addLearnedPlane(Call& call, uint32_t planeId) {
    addPlane(call, planeId);
    const GaragePlane& hangar = airport(call).stPlanes;
    // addPlane() appends, so the new plane is the last one.
    Plane& plane = *planeWithIndex(call, hangar.astPlane[hangar.wNumber - 1].dwIdx);
    const auto* const quality = airfield::qualityOf(planeId);
    // Leaves the plane one point short of its highest level: with a dwMaxLevel of 10 and 500
    // needed, it gets level 9 and 499. One point more, and learnWhatItHolds() could raise it as
    // soon as the hangar is told.
    plane.wLevel = static_cast<uint16_t>(quality->dwMaxLevel - 1);
    plane.dwExp = static_cast<uint32_t>(
        airfield::planeTables().getLevelCfgByID(quality->dwGrade, plane.wLevel)->dwNeedExp - 1);
    // Told a second time, because addPlane() has told it while the plane was still at level 1.
    airfield::tellHangar(call);
}

void addPlaneParts(Call& call, uint32_t partId, int count) {
    GaragePlanePart& parts = airport(call).stParts;
    PlanePart* const end = parts.astPlanePart + parts.wPartNum;
    PlanePart* part = std::ranges::find(parts.astPlanePart, end, partId, &PlanePart::dwPlanePartID);
    if (part == end) {
        // A new kind of part needs an entry of its own. When the array is full, it is dropped,
        // while kinds that are already there can still grow.
        if (parts.wPartNum == std::size(parts.astPlanePart)) return;
        ++parts.wPartNum;
        *part = {.dwPlanePartID = partId};
    }
    // A negative count adds nothing, since the cast would turn it into a huge number.
    part->dwCount += static_cast<uint32_t>(std::max(count, 0));
}

void addPlaneDrawing(Call& call) {
    PlaneDrawingInfo& owned = airport(call).stDrawings;
    const int before = owned.wPlaneDrawingNum;
    // Tries the drawings from 1 until one is new: with 1, 2 and 4 owned, it adds 3. The search
    // ends at the first number without a row. A player who has them all gets nothing and no
    // notice.
    for (uint32_t id = 1; airfield::planeTables().getPlaneResCfgByID(static_cast<int>(id)); ++id) {
        addOnce(owned.planeDrawingID, owned.wPlaneDrawingNum, id);
        if (owned.wPlaneDrawingNum != before) return airfield::tellHangar(call);
    }
}

void watchTours(Call& call) {
    const int left = updatePlanesOnTour(call);
    // The time at which the next tour ends also marks this watch: the timer takes it along and
    // compares it when it comes. 0 means that no tour is under way.
    const uint32_t end = left ? call.now + static_cast<uint32_t>(left) : 0;
    call.player.state<TourWatch>().dwNextEnd = end;
    if (!left) return;
    // Each watch starts the next one, until no plane is on tour. If the player has opened the
    // hangar twice, two timers come at the same end; the first moves dwNextEnd on, and the second
    // sees that and stops.
    call.later(left, [end](Call& then) {
        // Whoever began to watch the same tour has told it already, and watches the next one.
        if (then.player.state<TourWatch>().dwNextEnd != end) return;
        airfield::tellHangar(then);
        watchTours(then);
    });
}

// Points into the hangar itself, so changes through it are kept, but it holds only until a plane
// is removed.
Plane* planeWithIndex(Call& call, uint32_t index) {
    const std::span planes = airfield::planesOf(call);
    const auto plane = std::ranges::find(planes, index, &Plane::dwIdx);
    return plane == planes.end() ? nullptr : &*plane;
}

int boardingsLeft(Call& call) {
    return Today(call).left(Daily::boardings, dailyLimits::flightsOfFriends);
}

bool hasBoarded(Call& call, uint64_t town) {
    const AirportState& state = airport(call);
    return std::ranges::any_of(std::span(state.astBoarding, state.bBoardings), [&](const Boarding& boarding) {
        // The day has to be compared, because remember() drops old entries only at the next
        // boarding.
        return boarding.ullTown == town && boarding.dwDay == dayOf(call);
    });
}

ApronList visitAprons(Call& call, uint64_t owner) {
    // Before the list is made, so that aprons whose plane is due home are already shown as empty.
    airfield::callHomeWhatIsOver(call);
    airport(call).ullVisited = owner;
    ApronList list;
    // An unknown town gives an empty list, but has been noted as visited all the same.
    if (!personWithUid(owner)) return list;
    list.wNumber = airfield::neighboursAprons;
    for (int i = 0; i < airfield::neighboursAprons; ++i)
        list.astApron[i] = airfield::neighboursApron(call, owner, i + 1);
    return list;
}

}  // namespace server
