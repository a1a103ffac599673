// Tours: the player's great planes fly out with crew and goods, and friends help to load them.
#include "server/Tours.h"
#include "data/DailyLimits.h"

#include <algorithm>
#include <random>
#include <span>

#include "rules/TourEarnings.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Friends.h"
#include "server/Lists.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Tours.records.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Call;
using server::Today;

namespace server::tours {

constexpr uint16_t notInWarehouse = 5, noTimesLeft = 14701, wrongNumber = 14705, noFreeFlight = 14706,
                   noPlaceIsFree = 14707, planeIsFull = 14708, tourIsOver = 14710;
// The states apart from atHome follow from the flight and are set in told; getPlane sets atHome
// itself.
enum PlaneState : uint8_t { atHome = 0, isReady = 2, isOnTour = 3, isBack = 4 };

// The least grade and level that putPlane accepts. Friends' planes are shown with this level too.
constexpr int tourGrade = 5, tourLevel = 100;
constexpr uint32_t friendHelpsAfter = 20, usualSkin = 580001;

const PlaneConfigData& planeTables() {
    return server::tables().planes;
}

// The first state of a player: one open place, so that a plane has somewhere to go, and two looks,
// with the usual one in use.
void begin(TourState& state) {
    state.astPoint[state.bPoints++] = {.dwPointID = 1, .bGoodsType = 1};
    state.stSkins = {.dwCurrentUsedID = usualSkin, .wNumber = 2, .airPlaneSkinIDs = {usualSkin, 580002}};
}
// Use this instead of reading the player's state directly: the number of flights and today's count
// of refreshes are worked out anew at each call, from the sites in the town and the day's
// counters. The number of flights never passes the size of the array.
TourState& stateOf(Call& call) {
    TourState& state = call.player.state<TourState>(begin);
    state.bNumber = static_cast<uint8_t>(
        std::min<size_t>(server::besideTown(call).stTours.wNumber, std::size(state.astFlight)));
    state.nRefreshedTimes = static_cast<int16_t>(Today(call).times(Daily::newTourGoods));
    return state;
}
// The span looks into the player's state, so a write through it changes the stored flight.
std::span<TourFlight> flightsOf(Call& call) {
    TourState& state = stateOf(call);
    return {state.astFlight, state.bNumber};
}
TourFlight* flightWith(Call& call, uint32_t plane) {
    const std::span flights = flightsOf(call);
    const auto flight = std::ranges::find(flights, plane, &TourFlight::dwPlaneIdx);
    // An empty flight has plane index 0, so without the test for 0 a request with that index would
    // find one.
    return plane && flight != flights.end() ? &*flight : nullptr;
}
// Null when the player hasn't opened the place, even if the table knows it.
PointInfo* openPoint(Call& call, uint32_t id) {
    TourState& state = stateOf(call);
    PointInfo* const end = state.astPoint + state.bPoints;
    PointInfo* const point = std::ranges::find(state.astPoint, end, id, &PointInfo::dwPointID);
    return point == end ? nullptr : point;
}
const tagPlaneExplorePoint_Client* rowOf(uint32_t point) {
    return planeTables().getPlaneExplorePointByID(static_cast<int>(point));
}
// Gives 0 for a flight that hasn't left as well as for one that is back, so callers that must tell
// them apart look at dwBegin too. A flight begun at 1000 with a dwFlyTime of 900 ends at 1900.
uint32_t leftOf(const TourFlight& flight, uint32_t now) {
    const auto* row = flight.dwBegin ? rowOf(flight.dwPointID) : nullptr;
    return row ? server::secondsUntil(flight.dwBegin + static_cast<uint32_t>(row->dwFlyTime), now) : 0;
}

// The flight as the game is told it. Also gives its plane the matching state.
AirFlightInfo told(Call& call, const TourFlight& flight) {
    // The id is the flight's position counted from 1. It comes from the address, so pass a
    // reference into flightsOf and not a copy.
    const uint32_t id = static_cast<uint32_t>(&flight - flightsOf(call).data()) + 1;
    Plane* const plane = server::planeWithIndex(call, flight.dwPlaneIdx);
    const uint32_t left = leftOf(flight, call.now);
    // No begin means ready, time left means on tour, and a begin without time left means back. As
    // the state is renewed here, copy the plane into an answer after this call, not before.
    if (plane) plane->bState = !flight.dwBegin ? isReady : left ? isOnTour : isBack;
    // With a plane, dwLeftTime is the rest of the tour; without one, it is the wait until the site
    // of this flight is ready.
    AirFlightInfo info{
        .dwPlaneIdx = flight.dwPlaneIdx,
        .dwPlaneID = plane ? plane->dwID : 0,
        .wPlaneLevel = plane ? plane->wLevel : uint16_t{0},
        .dwLeftTime =
            plane ? left : server::secondsUntil(server::besideTown(call).stTours.ready[id - 1], call.now),
        .wPassward = flight.wPassword,
        .dwPointID = flight.dwPointID,
        .dwAirFlightID = id,
        .dwTotalLoad = flight.dwTotalLoad,
        .bHelperNumer = flight.bHelperNumer,
        .bNPCNumer = flight.bNPCNumer};
    std::copy_n(flight.friendUid, flight.bHelperNumer, info.friendUid);
    std::copy_n(flight.nPCMember, flight.bNPCNumer, info.nPCMember);
    return info;
}

// Today's limit: the free times plus those bought today.
int most(Call& call, int kind, Daily bought) {
    return server::tables().limits.getFreeTimesLimitByType(kind) + Today(call).times(bought);
}

// Why the player can't do this now: the free times are used up, and maybe one more is for sale.
uint16_t noneLeft(Call& call, int kind, Daily bought) {
    constexpr uint16_t nextIsForSale = 14709;
    // The price depends on how many were bought today. A price of 0 or less means that no further
    // one is for sale.
    const int price = server::tables().limits.getCostByTypeAndTimes(kind, Today(call).times(bought));
    return price > 0 ? nextIsForSale : noTimesLeft;
}

void fillList(Call& call, FetchFlightRsp& answer) {
    const TourState& state = stateOf(call);
    const Today today(call);
    AirFlightList& list = answer.stAirFlightList;
    // Building the list also brings the state of the planes up to date, through told.
    for (const TourFlight& flight : flightsOf(call)) list.astAirFlightInfo[list.wNumber++] = told(call, flight);
    list.bNormalPointNum = state.bPoints;
    std::copy_n(state.astPoint, state.bPoints, list.astPointInfo);
    list.nRefreshedTimes = state.nRefreshedTimes;
    answer.bFlightTimes = static_cast<uint8_t>(today.times(Daily::flights));
    answer.bMaxTimes = static_cast<uint8_t>(most(call, dailyLimits::flights, Daily::boughtFlights));
    answer.bHelpTimes = static_cast<uint8_t>(today.times(Daily::loads));
    answer.bMaxHelpTimes = static_cast<uint8_t>(most(call, dailyLimits::loads, Daily::boughtLoads));
    answer.stSkinInfo = state.stSkins;
}

// Declared ahead because the handler below needs it before its definition among the flight
// functions.
bool friendsLoad(Call& call);

void tours(Call& call, const Air_Request&, Air_Response& response) {
    // Runs before the list is filled, so the answer already shows the new helper and load.
    friendsLoad(call);  // whose time may have come while the game was closed
    fillList(call, response.stResponseParam.arm<FetchFlightRsp>());
}

// --- Planes and crews.

void putPlane(Call& call, const Air_Request& request, Air_Response& response) {
    const uint32_t index = request.stRequestParam.arm<PutPlaneReq>().dwPlaneIndex;
    Plane* const plane = server::planeWithIndex(call, index);
    const auto* quality = plane ? planeTables().getQualityCfgByID(static_cast<int>(plane->dwID)) : nullptr;
    const std::span flights = flightsOf(call);
    const Sites& sites = server::besideTown(call).stTours;
    // A flight is free when it holds no plane and its site is ready. The difference of addresses
    // gives the index that the flight and its site share.
    const auto free = std::ranges::find_if(flights, [&](const TourFlight& flight) {
        return !flight.dwPlaneIdx && sites.ready[&flight - flights.data()] <= call.now;
    });
    // Without a plane there is no quality row either, so the first test also keeps the others from
    // reading a null plane.
    if (!quality || plane->bState != atHome || quality->dwGrade < tourGrade || plane->wLevel < tourLevel) {
        response.wResult = refused;
    } else if (free == flights.end()) {
        response.wResult = noFreeFlight;
    } else {
        // The index has to be stored before told runs, which looks up the plane by it and sets it
        // to isReady. Only then is the plane copied.
        free->dwPlaneIdx = index;
        auto& answer = response.stResponseParam.arm<PutPlaneRsp>();
        answer.stAirFlightInfo = told(call, *free);
        answer.stPlane = *plane;
    }
}

void getPlane(Call& call, const Air_Request& request, Air_Response& response) {
    const uint32_t index = request.stRequestParam.arm<GetPlaneReq>().dwPlaneIndex;
    TourFlight* const flight = flightWith(call, index);
    Plane* const plane = server::planeWithIndex(call, index);
    // A flight that has left keeps its plane, even when it is back: takeAward has to clear dwBegin
    // first.
    if (!flight || !plane || flight->dwBegin) {
        response.wResult = refused;
        return;
    }
    *flight = {};
    // Set by hand, because the emptied flight no longer names the plane and told can't reach it.
    // Emptying the flight has also removed its code and crew.
    plane->bState = atHome;
    auto& answer = response.stResponseParam.arm<GetPlaneRsp>();
    answer.stAirFlightInfo = told(call, *flight);
    answer.stPlane = *plane;
}

// The wish replaces the whole crew, so a number of 0 sends everybody away. The crew can't change
// once the flight has left, as its size counts in the earnings.
void chooseCrew(Call& call, const Air_Request& request, Air_Response& response) {
    constexpr int places = 2;
    const auto& wish = request.stRequestParam.arm<PlaneNPCReq>();
    TourFlight* const flight = flightWith(call, wish.dwPlaneIndex);
    if (!flight || flight->dwBegin || wish.iNumber > places) {
        response.wResult = refused;
        return;
    }
    flight->bNPCNumer = static_cast<uint8_t>(wish.iNumber);
    std::copy_n(wish.nPCList, wish.iNumber, flight->nPCMember);
    response.stResponseParam.arm<PlaneNPCRsp>().stAirFlightInfo = told(call, *flight);
}

// Sets or removes a code; 0 stands for none. The code also decides whether friendsLoad may help
// this flight. On refusal flightId stays untouched.
uint16_t lock(Call& call, uint32_t plane, uint16_t password, uint32_t& flightId) {
    constexpr int largest = 9999;
    TourFlight* const flight = flightWith(call, plane);
    if (!flight || password > largest) return refused;
    flight->wPassword = password;
    flightId = told(call, *flight).dwAirFlightID;
    return 0;
}

void setPassword(Call& call, const Air_Request& request, Air_Response& response) {
    const auto& wish = request.stRequestParam.arm<SetFlightPasswordReq>();
    response.wResult = lock(call, wish.dwPlaneIndex, wish.wPassword,
                            response.stResponseParam.arm<SetFlightPasswordRsp>().dwAirFlightID);
}

void cancelPassword(Call& call, const Air_Request& request, Air_Response& response) {
    response.wResult = lock(call, request.stRequestParam.arm<CancelFlightPasswordReq>().dwPlaneIndex, 0,
                            response.stResponseParam.arm<CancelFlightPasswordRsp>().dwAirFlightID);
}

// --- The places that tours fly to.

template <class Answer, class Number>
void listPoints(Call& call, Answer& answer, Number& number) {
    const TourState& state = stateOf(call);
    number = state.bPoints;
    std::copy_n(state.astPoint, state.bPoints, answer.astPointInfo);
}

void points(Call& call, const Air_Request&, Air_Response& response) {
    auto& answer = response.stResponseParam.arm<PlaneFetchPointRsp>();
    listPoints(call, answer, answer.bNumber);
}

int mansionLevel(Call& call) {
    for (const OneBuildingInfo& building : Town(call).buildings()) {
        if (building.dwID == server::mansionId) return building.wLevel;
    }
    // A town without a mansion counts as level 1.
    return 1;
}

void openNewPoint(Call& call, const Air_Request& request, Air_Response& response) {
    const uint32_t id = request.stRequestParam.arm<PlaneOpenPointReq>().dwPointID;
    const auto* row = rowOf(id);
    TourState& state = stateOf(call);
    Belongings belongings(call);
    // Refuses a place that is unknown or already open, a mansion that is too low, and a full list.
    // The price is looked at after that, so these reasons win over a lack of gold.
    if (!row || openPoint(call, id) || mansionLevel(call) < row->dwNeedMansionLevel ||
        state.bPoints == std::size(state.astPoint)) {
        response.wResult = refused;
        return;
    }
    if (belongings.count(row->dwOpenItemID) < row->dwOpenItemNum) {
        response.wResult = row->dwOpenItemID == server::gold ? tooLittleGold : notInWarehouse;
        return;
    }
    // An opening price of 0 leaves the belongings alone.
    if (row->dwOpenItemNum) belongings.add(row->dwOpenItemID, -row->dwOpenItemNum);
    belongings.tellChanges();
    // The first goods follow from the id: place 3 starts with kind 1, place 4 with kind 2, place 5
    // with kind 3.
    const PointInfo point{.dwPointID = id, .bGoodsType = static_cast<uint8_t>(id % 3 + 1)};
    state.astPoint[state.bPoints++] = point;
    response.stResponseParam.arm<PlaneOpenPointRsp>().stPointInfo = point;
}

// Changes the goods that places ask for, except where a plane is on its way.
void refreshPoints(Call& call, const Air_Request&, Air_Response& response) {
    constexpr int kinds = 3;
    TourState& state = stateOf(call);
    std::vector<PointInfo*> free;
    for (PointInfo& point : std::span(state.astPoint, state.bPoints)) {
        // A plane that is back but not yet paid out still keeps its place busy, since dwBegin is
        // set until takeAward. Its earnings depend on the goods of the place, so they must not
        // change before that.
        const bool isBusy = std::ranges::any_of(flightsOf(call), [&](const TourFlight& flight) {
            return flight.dwBegin && flight.dwPointID == point.dwPointID;
        });
        if (!isBusy) free.push_back(&point);
    }
    // Looks for a free place before paying, so no diamonds go for nothing. The price depends on
    // the refreshes made before this one.
    response.wResult =
        free.empty() ? noPlaceIsFree
                     : pay(call, server::diamonds, planeTables().getRefreshPointByTimes(state.nRefreshedTimes));
    if (response.wResult) return;
    Today(call).count(Daily::newTourGoods);
    // Goes round the kinds, 1 to 2, 2 to 3 and 3 to 1, so a changed place never keeps its goods.
    for (PointInfo* const point : free) point->bGoodsType = static_cast<uint8_t>(point->bGoodsType % kinds + 1);
    auto& answer = response.stResponseParam.arm<RefreshPointRsp>();
    // Calls stateOf again because the counter has just moved and the stored number is renewed
    // there.
    answer.nRefreshedTimes = stateOf(call).nRefreshedTimes;
    listPoints(call, answer, answer.bNormalPointNum);
}

// --- The flight.

const tagLoadItem_Client* goodsOf(Call& call, const TourFlight& flight) {
    const PointInfo* point = openPoint(call, flight.dwPointID);
    return point ? planeTables().getLoadItemByID(point->bGoodsType) : nullptr;
}

// A friend helps to load each flight soon after it has left, with ten of the goods. False when nobody has come.
bool friendsLoad(Call& call) {
    constexpr uint32_t brings = 10;
    const auto comesAfter = static_cast<uint32_t>(server::shortened(friendHelpsAfter));
    bool hasCome = false;
    for (TourFlight& flight : flightsOf(call)) {
        const auto* goods = goodsOf(call, flight);
        // There is no upper end to this: a flight that is back but not paid out can still get its
        // friend, for instance when the game was closed during the tour.
        const bool isDue = flight.dwBegin && flight.dwBegin + comesAfter <= call.now;
        // One helper at most, and a code keeps friends away. This also makes repeated calls
        // harmless, as a flight that has been helped is passed over.
        if (!goods || !isDue || flight.bHelperNumer || flight.wPassword) continue;
        flight.friendUid[flight.bHelperNumer++] = server::nextFriend(call).uid;
        // Ten more, but not above the most that the goods allow: 35 of 40 becomes 40.
        flight.dwTotalLoad = std::min(flight.dwTotalLoad + brings, static_cast<uint32_t>(goods->dwMaxItemNum));
        hasCome = true;
    }
    return hasCome;
}

void tellWhoLoads(Call& call) {
    // The order matters: the friend loads even while the player visits someone, and just the
    // notice is left out then. The next fetch of the list shows the help.
    if (!friendsLoad(call) || server::airport(call).ullVisited) return;
    Air_Response notice{.bCommand = AIR_FETCH_FLIGHT};
    fillList(call, notice.stResponseParam.arm<FetchFlightRsp>());
    call.tell(notice);
}

void beginFlight(Call& call, const Air_Request& request, Air_Response& response) {
    const auto& wish = request.stRequestParam.arm<BeginFlightReq>();
    TourFlight* const flight = flightWith(call, wish.dwPlaneIndex);
    // Null when the place isn't open, so the table alone doesn't make it a goal.
    const auto* row = openPoint(call, wish.dwPointID) ? rowOf(wish.dwPointID) : nullptr;
    Today today(call);
    // Just flights still in the air block a place. One that is back, paid out or not, leaves it
    // free for the next.
    const bool isTaken = std::ranges::any_of(flightsOf(call), [&](const TourFlight& other) {
        return leftOf(other, call.now) && other.dwPointID == wish.dwPointID;
    });
    if (!flight || !row || flight->dwBegin || isTaken) {
        response.wResult = refused;
    } else if (!today.left(Daily::flights, most(call, dailyLimits::flights, Daily::boughtFlights))) {
        response.wResult = noneLeft(call, dailyLimits::flights, Daily::boughtFlights);
    }
    if (response.wResult) return;
    // Counted after the last check, so a refused start costs none of the day's flights.
    today.count(Daily::flights);
    flight->dwPointID = wish.dwPointID;
    flight->dwBegin = call.now;
    std::mt19937 chance(call.now);
    // The cards are drawn once at the start, both ends included, and kept in the flight. So
    // lookAtAward and takeAward show the same number however often they are asked.
    flight->iCards = std::uniform_int_distribution(row->dwMinCard, row->dwMaxCard)(chance);
    auto& answer = response.stResponseParam.arm<BeginFlightRsp>();
    answer.stAirFlightInfo = told(call, *flight);
    // Copied after told, which has just set the plane to isOnTour.
    answer.stPlane = *server::planeWithIndex(call, flight->dwPlaneIdx);
    call.later(friendHelpsAfter, tellWhoLoads);
    // The flight's begin is stored by now, so the new tour is among those that updatePlanesOnTour
    // finds.
    server::watchTours(call);
}

constexpr int mostCards = 2;

// What the flight has earned so far.
std::vector<AwardThing> earnings(Call& call, const TourFlight& flight) {
    const auto* row = rowOf(flight.dwPointID);
    const auto* goods = goodsOf(call, flight);
    // Empty when the flight hasn't left or its place or goods are unknown, so callers can loop
    // over the result without a check.
    if (!row || !goods || !flight.dwBegin) return {};
    // The time flown: a tour of 900 seconds with 600 left counts 300, and a finished one counts
    // all 900.
    const int64_t seconds = std::max<int64_t>(row->dwFlyTime - int64_t{leftOf(flight, call.now)}, 0);
    // The bonus in percent grows with the load. With a bonus of 20, 15 loaded of 40 give 20 * 15 /
    // 40 = 7, the fraction cut off. The product comes first, as 15 / 40 alone would be 0.
    const int load =
        goods->dwBonusPercent * static_cast<int>(flight.dwTotalLoad) / std::max(goods->dwMaxItemNum, 1);
    const TourEarnings earned = tourEarnings(*row, seconds, load);
    const auto thing = [](int id, int64_t count) {
        return AwardThing{.iID = id, .iValue = static_cast<int32_t>(count)};
    };
    // Cards don't depend on the time flown: the drawn ones, one for each crew member and one for
    // any load at all, up to mostCards. A draw of 1 with a crew of 2 and some load makes 4 and is
    // cut to 2.
    return {thing(server::gold, earned.gold),
            thing(server::experience, earned.experience),
            thing(server::hearts, earned.hearts),
            thing(server::buildingCards,
                  std::min(mostCards, flight.iCards + flight.bNPCNumer + (flight.dwTotalLoad > 0))),
            thing(server::prestige, earned.reputation),
            thing(server::prestigePoints, earned.reputationValue)};
}

// What the terminal's look adds: a share of gold and experience, and a fixed number of other things.
int moreByLook(Call& call, const AwardThing& thing) {
    const auto* const look =
        planeTables().getAirFlightSkinByID(static_cast<int>(stateOf(call).stSkins.dwCurrentUsedID));
    if (!look) return 0;
    // Without an entry for this kind of thing the look adds nothing to it.
    const auto bonus = std::ranges::find(look->astAttr, thing.iID, &tagAttrValue::dwAttrID);
    if (bonus == std::end(look->astAttr)) return 0;
    const bool isShare = thing.iID == server::gold || thing.iID == server::experience;
    // The share is rounded up: 150 gold at 5 percent is 7.5 and brings 8. For other things the
    // number in the table is added as it stands, whatever the flight earned.
    return isShare ? (thing.iValue * bonus->iValue + 99) / 100 : bonus->iValue;
}

// Works during the tour as well and shows what has been earned up to now. Nothing is paid, and
// what the look adds isn't in these numbers.
void lookAtAward(Call& call, const Air_Request& request, Air_Response& response) {
    const TourFlight* flight = flightWith(call, request.stRequestParam.arm<FetchFlightAwardReq>().dwPlaneIndex);
    if (!flight || !flight->dwBegin) {
        response.wResult = refused;
        return;
    }
    auto& answer = response.stResponseParam.arm<FetchFlightAwardRsp>();
    for (const AwardThing& thing : earnings(call, *flight)) answer.astItemList[answer.bNumber++] = thing;
}

void takeAward(Call& call, const Air_Request& request, Air_Response& response) {
    const uint32_t index = request.stRequestParam.arm<FlightAwardReq>().dwPlaneIndex;
    TourFlight* const flight = flightWith(call, index);
    // A flight without time left may also be one that never started, hence the test of dwBegin.
    if (!flight || !flight->dwBegin || leftOf(*flight, call.now)) {
        response.wResult = refused;
        return;
    }
    // Has to come before the flight is cleared below, because the earnings are worked out from its
    // place, begin, load and crew.
    for (const AwardThing& thing : earnings(call, *flight))
        give(call, thing.iID, thing.iValue + moreByLook(call, thing));
    // Long tours sometimes bring a drawing.
    constexpr int longTour = 3600, drawingEach = 10;
    // The clock serves as the chance: a tour of an hour or more brings a drawing if it is paid out
    // in a second divisible by ten.
    if (rowOf(flight->dwPointID)->dwFlyTime >= longTour && call.now % drawingEach == 0) addPlaneDrawing(call);
    // The plane waits with its code and its crew.
    flight->dwPointID = flight->dwBegin = flight->dwTotalLoad = 0;
    flight->bHelperNumer = 0;
    auto& answer = response.stResponseParam.arm<FlightAwardRsp>();
    // With dwBegin at 0, told puts the plane back to isReady, so the copy after it shows a plane
    // that can leave again.
    answer.stAirFlightInfo = told(call, *flight);
    answer.stPlane = *server::planeWithIndex(call, index);
}

void buyFlight(Call& call, const Air_Request&, Air_Response& response) {
    response.wResult = server::sellOneMore(call, dailyLimits::flights, Daily::boughtFlights);
    // Filled in even when the purchase fails; the numbers are then the unchanged ones.
    response.stResponseParam.arm<AddFlightTimesRsp>() = {
        .bFlightTimes = static_cast<uint8_t>(Today(call).times(Daily::flights)),
        .bMaxTimes = static_cast<uint8_t>(most(call, dailyLimits::flights, Daily::boughtFlights))};
}

// --- The goods that a tour loads.

// Loads goods from the warehouse: full tens, and no more than there is room for. A friend may have loaded some
// since the player chose how many.
uint16_t load(Call& call, const tagLoadItem_Client* goods, uint32_t& loaded, int itemId, int count) {
    constexpr int step = 10;
    // An amount such as 15 is refused, not rounded. Just the amount cut down below is rounded to
    // tens.
    if (!goods || count <= 0 || count % step) return refused;
    const bool isAskedFor =
        std::ranges::any_of(std::span(goods->astItem, static_cast<size_t>(goods->shItemKindNum)),
                            [itemId](auto& item) { return item.dwItemID == itemId; });
    if (!isAskedFor) return refused;
    // With 25 of 40 loaded, 15 are free, which makes one full ten: a wish for 30 loads 10. With
    // fewer than ten free, the plane counts as full.
    count = std::min(count, (goods->dwMaxItemNum - static_cast<int>(loaded)) / step * step);
    if (count <= 0) return planeIsFull;
    Belongings belongings(call);
    // Checks the cut amount, so the player needs no more goods than will really be loaded.
    if (belongings.count(itemId) < count) return notInWarehouse;
    belongings.add(itemId, -count);
    belongings.tellChanges();
    // Reached on success alone, so after an error the caller's number is what it was. The caller
    // decides what it stands for: the stored flight in loadOwn, a copy in helpFriend.
    loaded += static_cast<uint32_t>(count);
    return 0;
}

void loadOwn(Call& call, const Air_Request& request, Air_Response& response) {
    const auto& wish = request.stRequestParam.arm<PlaneLoadGoodsReq>();
    TourFlight* const flight = flightWith(call, wish.dwPlaneIndex);
    // Loading needs a flight in the air. One that hasn't left has no time left either and gets the
    // same answer as one that is back.
    if (!flight || !leftOf(*flight, call.now)) {
        response.wResult = flight ? tourIsOver : refused;
        return;
    }
    response.wResult = load(call, goodsOf(call, *flight), flight->dwTotalLoad, wish.iItemID, wish.iItemValue);
    // Tells the total on the plane, not the amount just loaded, also after a refusal.
    response.stResponseParam.arm<PlaneLoadGoodsRsp>() = {.dwPlaneIndex = wish.dwPlaneIndex,
                                                         .wNum = static_cast<uint16_t>(flight->dwTotalLoad)};
}

void fillUp(Call& call, const Air_Request& request, Air_Response& response) {
    const uint32_t index = request.stRequestParam.arm<BuyLoadReq>().dwPlaneIndex;
    TourFlight* const flight = flightWith(call, index);
    // Null covers a missing flight as well as one not in the air; the answer below tells the two
    // apart.
    const auto* goods = flight && leftOf(*flight, call.now) ? goodsOf(call, *flight) : nullptr;
    const int missing = goods ? goods->dwMaxItemNum - static_cast<int>(flight->dwTotalLoad) : 0;
    if (!goods) {
        response.wResult = flight ? tourIsOver : refused;
    } else {
        // Pays for exactly what is missing, without the rule of full tens: 15 missing at a price
        // of 2 cost 30 diamonds. A full plane costs nothing.
        response.wResult = missing > 0 ? pay(call, server::diamonds, missing * goods->shUnitPrice) : planeIsFull;
    }
    if (response.wResult) return;
    flight->dwTotalLoad += static_cast<uint32_t>(missing);
    response.stResponseParam.arm<BuyLoadRsp>() = {.dwPlaneIndex = index, .dwTotalLoad = flight->dwTotalLoad};
}

// --- Friends' flights: one that can be loaded, behind a code at Ben's, and one that is full.

enum { open = 1, full = 2 };

// The player's record of help for this owner, or null. It may be from an earlier flight, so
// compare dwFlight before using its load.
FriendsLoad* helpOf(Call& call, uint64_t owner) {
    TourState& state = stateOf(call);
    FriendsLoad* const end = state.astHelped + state.bHelped;
    FriendsLoad* const help = std::ranges::find(state.astHelped, end, owner, &FriendsLoad::ullTown);
    return help == end ? nullptr : help;
}

// Builds a friend's flight from the clock; what is stored is the player's own help. Flights follow
// each other in rounds of 900 seconds: at 2000 the round is 2000 / 900 = 2, and 900 - 200 = 700
// seconds are left.
AirFlightInfo friendsFlight(Call& call, uint64_t owner, uint32_t id) {
    constexpr uint32_t comet = 120011, flyTime = 900, brought = 10;
    const FriendsLoad* help = id == open ? helpOf(call, owner) : nullptr;
    AirFlightInfo flight{.dwPlaneIdx = id,
                         .dwPlaneID = comet,
                         .wPlaneLevel = tourLevel,
                         .dwLeftTime = flyTime - call.now % flyTime,
                         .wPassward = id == open ? server::codesOf(owner).vehicles : uint16_t{0},
                         .dwPointID = 1,
                         .dwAirFlightID = id,
                         .dwTotalLoad = id == full ? 40 : brought};
    for (const Person& person : server::people()) {
        // The full flight names the other people as helpers until its list is full, leaving out
        // the owner. The open one starts with no names, although ten goods are aboard.
        const bool helps = id == full && person.uid != owner && flight.bHelperNumer < std::size(flight.friendUid);
        if (helps) flight.friendUid[flight.bHelperNumer++] = person.uid;
    }
    // Help counts just for the round in which it was given. Help of round 2 is gone from 2700 on,
    // when round 3 begins.
    if (help && help->dwFlight == call.now / flyTime) {
        flight.friendUid[flight.bHelperNumer++] = call.player.uid();
        flight.dwTotalLoad += help->dwLoad;
    }
    return flight;
}

// The code is that of the friend being visited. Nothing is stored; a right code leaves the result
// as it is.
void enterCode(Call& call, const Air_Request& request, Air_Response& response) {
    const uint16_t password = request.stRequestParam.arm<ApplyHelpReq>().wPassword;
    if (password != server::codesOf(server::airport(call).ullVisited).vehicles) response.wResult = wrongNumber;
}

// Loads goods onto a friend's flight, which brings hearts by the goods' worth.
void helpFriend(Call& call, const Air_Request& request, Air_Response& response) {
    constexpr uint32_t flyTime = 900;
    constexpr int goldAHeart = 50;
    const auto& wish = request.stRequestParam.arm<HelpLoadReq>();
    const Person* owner = server::personWithUid(wish.ullOwnerUID);
    Today today(call);
    TourState& state = stateOf(call);
    if (!owner || !server::isFriend(call, *owner) || wish.dwPlaneIndex != open) {
        response.wResult = refused;
        return;
    }
    AirFlightInfo flight = friendsFlight(call, owner->uid, open);
    // On the open flight the one possible helper is the player. So loading again in the same round
    // uses up no further time, and the limit matters for the first load alone.
    if (!flight.bHelperNumer && !today.left(Daily::loads, most(call, dailyLimits::loads, Daily::boughtLoads))) {
        response.wResult = noneLeft(call, dailyLimits::loads, Daily::boughtLoads);
        return;
    }
    // Kept because load may take less than was asked; hearts and the record go by the difference.
    const uint32_t before = flight.dwTotalLoad;
    response.wResult =
        load(call, planeTables().getLoadItemByID(1), flight.dwTotalLoad, wish.iItemID, wish.iItemValue);
    if (response.wResult) return;
    const uint32_t loaded = flight.dwTotalLoad - before;
    FriendsLoad* help = helpOf(call, owner->uid);
    if (!flight.bHelperNumer) {
        today.count(Daily::loads);
        // An owner has one record, which is used again for later flights; a new one is made for
        // the first help.
        if (!help && state.bHelped < std::size(state.astHelped)) help = &state.astHelped[state.bHelped++];
        // Starts the record anew for this round, which also sets its load back to 0 before the new
        // goods are added.
        if (help) *help = {.ullTown = owner->uid, .dwFlight = call.now / flyTime};
        // The flight was built before the record changed, so the player's name is added to the
        // answer by hand.
        flight.friendUid[flight.bHelperNumer++] = call.player.uid();
    }
    if (help) help->dwLoad += loaded;
    const int worth =
        static_cast<int>(loaded) * server::tables().materials.getMaterialConfigByID(wish.iItemID)->dwSellPrice;
    // Twenty goods at a price of 12 are worth 240 and bring 4 hearts; the rest of the division is
    // lost.
    give(call, server::hearts, worth / goldAHeart);
    response.stResponseParam.arm<HelpLoadRsp>() = {
        .stAirFlightInfo = flight,
        .bHelpTimes = static_cast<uint8_t>(today.times(Daily::loads)),
        .bMaxTimes = static_cast<uint8_t>(most(call, dailyLimits::loads, Daily::boughtLoads))};
}

// Like buyFlight, it tells the present numbers whether or not the purchase went through.
void buyHelp(Call& call, const Air_Request&, Air_Response& response) {
    response.wResult = server::sellOneMore(call, dailyLimits::loads, Daily::boughtLoads);
    response.stResponseParam.arm<AddFlightHelpTimesRsp>() = {
        .bHelpTimes = static_cast<uint8_t>(Today(call).times(Daily::loads)),
        .bMaxTimes = static_cast<uint8_t>(most(call, dailyLimits::loads, Daily::boughtLoads))};
}

// --- The terminal's looks.

void changeSkin(Call& call, const Air_Request& request, Air_Response& response) {
    const uint32_t wish = request.stRequestParam.arm<ChangeAirSkinReq>().dwID;
    // A wish of 0 means going back to the usual look.
    const uint32_t id = wish ? wish : usualSkin;
    AirPlaneSkinInfo& skins = stateOf(call).stSkins;
    // Just a look the player owns can be chosen; addTerminalLook is what adds to them.
    if (!std::ranges::count(std::span(skins.airPlaneSkinIDs, skins.wNumber), id)) {
        response.wResult = refused;
        return;
    }
    skins.dwCurrentUsedID = id;
    response.stResponseParam.arm<ChangeAirSkinRsp>().dwAirSkinID = id;
}

// Pairs each command with its handler.
const Answer answers[] = {{AIR_FETCH_FLIGHT, tours},
                          {AIR_PUT_PLANE, putPlane},
                          {AIR_GET_PLANE, getPlane},
                          {AIR_PLANE_NPC, chooseCrew},
                          {AIR_PLANE_FETCH_POINT, points},
                          {AIR_PLANE_OPEN_POINT, openNewPoint},
                          {AIR_PLANE_LOAD_GOODS, loadOwn},
                          {AIR_SET_FLIGHT_PASSWORD, setPassword},
                          {AIR_CANCEL_FLIGHT_PASSWORD, cancelPassword},
                          {AIR_FLIGHT_AWARD, takeAward},
                          {AIR_HELP_LOAD, helpFriend},
                          {AIR_BUY_LOAD, fillUp},
                          {AIR_BEGIN_FLIGHT, beginFlight},
                          {AIR_REFRESH_POINT, refreshPoints},
                          {AIR_ADD_FLIGHT_TIMES, buyFlight},
                          {AIR_APPLY_HELP, enterCode},
                          {AIR_FETCH_FLIGHT_AWARD, lookAtAward},
                          {AIR_ADD_FLIGHT_HELP_TIMES, buyHelp},
                          {AIR_CHANGE_AIR_SKIN, changeSkin}};

}  // namespace server::tours

// Gives the seconds until the next plane is back, or 0 when none is in the air. With 0, 300 and
// 120 seconds left the result is 120.
int server::updatePlanesOnTour(Call& call) {
    int next = 0;
    for (const TourFlight& flight : tours::flightsOf(call)) {
        // The call to told is needed for more than the index: it sets the state of the flight's
        // plane.
        const int left =
            tours::told(call, flight).dwPlaneIdx ? static_cast<int>(tours::leftOf(flight, call.now)) : 0;
        if (left && (!next || left < next)) next = left;
    }
    return next;
}

// An unknown owner gives an empty list. Otherwise the list holds the open flight first and then
// the full one, both bound for place 1, the one place listed.
AirFlightList server::visitTours(Call& call, uint64_t owner) {
    AirFlightList list;
    if (!personWithUid(owner)) return list;
    for (const uint32_t id : {tours::open, tours::full})
        list.astAirFlightInfo[list.wNumber++] = tours::friendsFlight(call, owner, id);
    list.astPointInfo[list.bNormalPointNum++] = {.dwPointID = 1, .bGoodsType = 1};
    return list;
}

void server::addTerminalLook(Call& call, uint32_t look) {
    AirPlaneSkinInfo& owned = tours::stateOf(call).stSkins;
    addOnce(owned.airPlaneSkinIDs, owned.wNumber, look);
}

// Looks into the player's state and doesn't copy, so a place opened later isn't in a span taken
// before.
std::span<const PointInfo> server::openedTourPlaces(Call& call) {
    const TourState& state = tours::stateOf(call);
    return {state.astPoint, state.bPoints};
}
