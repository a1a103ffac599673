// What stands beside a player's land: lots, aprons, ports, berths and malls. Each is bought and takes its time.
#include "server/Beside.h"

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "protocol/town/Accelerate.records.h"
#include "server/Attributes.h"
#include "server/Mall.h"
#include "server/Sea.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::beside {

// Seconds for a mall, as termsOf() takes no building time from its row.
constexpr int mallTime = 20;

// A new player finds some of it built, with his neighbours' cars and planes there.
void begin(BesideState& state) {
    constexpr uint16_t lots = 4, aprons = 3;
    // Just the numbers are set here, with no finishing times, so no building work is started.
    state.stLots.wNumber = lots;
    state.stAprons.wNumber = aprons;
}
BesideState& stateOf(Call& call) {
    return server::besideTown(call);
}

// Sites keep the moment when they are ready. 0 seconds left means built, and build() and finish()
// both rely on that.
uint32_t leftOf(uint32_t ready, uint32_t now) {
    return server::secondsUntil(ready, now);
}

// What the next site needs and costs, as the tables say.
struct Terms {
    // Each default asks for nothing, so a field left out is no hindrance.
    int level = 0, landWidth = 0, gold = 0, seconds = 0;
};
// The tables name their columns differently, so the columns that a row has choose the branch as
// the code is compiled. The order matters: a row with wNeedMapSize has dwBuildTime too, and would
// be taken by the later branch if that came first.
template <class Row>
Terms termsOf(const Row* row) {
    // Past the end of a table there is no row. The level is then set so high that a player below
    // 10000 cannot build.
    if (!row) return {.level = 10000};
    if constexpr (requires { row->iUnlockGold; }) {
        return {row->wNeedLevel, row->iNeedBlock, row->iUnlockGold, row->iBuildTime};
    } else if constexpr (requires { row->iOpenGold; }) {
        return {row->wNeedLevel, row->iNeedBlock, row->iOpenGold, row->iBuildTime};
    } else if constexpr (requires { row->wNeedMapSize; }) {
        return {row->wNeedLevel, row->wNeedMapSize, row->dwOpenPrice, row->dwBuildTime};
    } else if constexpr (requires { row->dwBuildTime; }) {
        return {row->dwNeedLevel, row->dwNeedMapSize, row->dwOpenPrice, row->dwBuildTime};
    } else {
        return {row->bNeedLevel, row->dwNeedMapSize, row->dwOpenPrice, mallTime};
    }
}

// Sites are built one after another, and the count includes the one still being built. As a new
// one waits until the last is ready, looking at the last is enough. A refusal changes nothing.
uint16_t build(Call& call, Sites& sites, const Terms& terms) {
    // Without any site there is no last one to look at, so the count is tested first.
    const bool isBusy = sites.wNumber && leftOf(sites.ready[sites.wNumber - 1], call.now);
    if (sites.wNumber == std::size(sites.ready) || Town(call).map().wMapWidth < terms.landWidth) return refused;
    if (isBusy) return buildersAreBusy;
    if (attribute(call.player, server::level) < terms.level) return levelIsTooLow;
    // Paying is the last test, so a player who is refused for another reason loses no gold.
    if (const uint16_t result = pay(call, server::gold, terms.gold)) return result;
    // With 3 sites, the time goes to index 3 and the count becomes 4, which is also the new site's
    // number.
    sites.ready[sites.wNumber++] = call.now + static_cast<uint32_t>(server::shortened(terms.seconds));
    return 0;
}

// --- Cars.

void buildLot(Call& call, const Car_Request&, Car_Response& response) {
    Sites& sites = stateOf(call).stLots;
    response.wResult = build(call, sites, termsOf(server::tables().parking.getParkingLotByID(sites.wNumber + 1)));
}

// --- Ships.

void buildPort(Call& call, const Sail_Request& request, Sail_Response& response) {
    Sites& sites = stateOf(call).stPorts;
    const int id = request.stRequestParam.stContructPortReq.iPortID;
    const auto* row = server::tables().sailing.getPortConfigByID(static_cast<uint32_t>(id));
    // The client names the port, but it must be the next one. Asking twice for port 3 is refused
    // the second time, as 4 is next by then.
    const bool isNext = row && id == sites.wNumber + 1 && server::isPlaceKnown(call, row->iMapPointID);
    response.wResult = isNext ? build(call, sites, termsOf(row)) : refused;
    if (!response.wResult) {
        // Asked after build(), so that the answer has the new port's time.
        response.stResponseParam.stContructPortRsp.stPort = server::portAt(call, static_cast<uint32_t>(id));
    }
}

void buildBerth(Call& call, const Sail_Request&, Sail_Response& response) {
    BesideState& state = stateOf(call);
    Sites& sites = state.stBerths;
    // A berth needs a port of its own: the third berth asks for three ports. A port counts from
    // its purchase, even while it is being built.
    const bool hasPort = state.stPorts.wNumber > sites.wNumber;
    const auto* row = server::tables().sailing.getSailSeaPortConfigByID(sites.wNumber + 1);
    response.wResult = hasPort ? build(call, sites, termsOf(row)) : refused;
}

// --- Planes.

void buildApron(Call& call, const Air_Request&, Air_Response& response) {
    Sites& sites = stateOf(call).stAprons;
    const auto* row = server::tables().planes.getAirportCfgByID(sites.wNumber + 1u);
    response.wResult = build(call, sites, termsOf(row));
}

AirFlightInfo tourAt(const Sites& sites, size_t i, uint32_t now) {
    return {.dwLeftTime = leftOf(sites.ready[i], now), .dwAirFlightID = static_cast<uint32_t>(i) + 1};
}

void buildTour(Call& call, const Air_Request& request, Air_Response& response) {
    constexpr int time = 20;
    Sites& sites = stateOf(call).stTours;
    const int id = request.stRequestParam.arm<ContructFlightReq>().iFlightID;
    const auto* row = server::tables().planes.getAirFlightByID(id);
    const bool isNext = row && id == sites.wNumber + 1;
    // Tours need no land, so the width is 0 and the terms are given here instead of by termsOf().
    response.wResult = isNext ? build(call, sites, {row->dwNeedLevel, 0, row->dwOpenPrice, time}) : refused;
    if (!response.wResult) {
        // build() has raised the count in the same sites, so the last index is the new tour.
        response.stResponseParam.arm<ContructFlightRsp>().stAirFlightInfo =
            tourAt(sites, sites.wNumber - 1u, call.now);
    }
}

// --- Malls.

SimpleMall mallAt(const Sites& sites, size_t i, uint32_t now) {
    return {.bMallID = static_cast<uint8_t>(i + 1), .dwLeftBuildTime = leftOf(sites.ready[i], now)};
}

void openMall(Call& call, const Mall_Request& request, Mall_Response& response) {
    Sites& sites = stateOf(call).stMalls;
    const int id = request.stParam.bOpenMallReq;
    const auto* row = server::tables().malls.GetMallCfgByID(id);
    const int level = Malls(call).state().stShared.bMallLevel;
    // The malls' shared level is tested here; the player's own level is tested in build().
    const bool isNext = row && id == sites.wNumber + 1 && row->bNeedMallLevel <= level;
    response.iResult = isNext ? build(call, sites, termsOf(row)) : refused;
    if (!response.iResult)
        response.stParam.stOpenMallRsp.stSimpleMall = mallAt(sites, sites.wNumber - 1u, call.now);
}

// --- Building at once, for diamonds.

uint16_t finish(Call& call, Sites& sites, int number, int (AcceCostConfigData::*price)(int) const) {
    // Numbers count from 1, so 0 and those beyond the last site are refused before the array is
    // touched.
    if (number < 1 || number > sites.wNumber) return refused;
    uint32_t& ready = sites.ready[number - 1];
    const uint32_t left = leftOf(ready, call.now);
    // What is already built costs nothing and counts as done.
    if (!left) return 0;
    // The price comes from the seconds still left, so waiting longer changes what is asked.
    const int diamonds = (server::tables().haste.*price)(static_cast<int>(left));
    if (const uint16_t result = pay(call, server::diamonds, diamonds)) return result;
    // Set after the payment, so a failed one leaves the work going on. With no time left, the next
    // site can be begun.
    ready = call.now;
    return 0;
}

void finishNow(Call& call, const Accelerate_Request& request, Accelerate_Response& response) {
    BesideState& state = stateOf(call);
    const AccelerateReqParam& wish = request.stAccelerateReqParam;
    AccelerateRspParam& answer = response.stAccelerateRspParam;
    // The answer's number is filled in before this runs, so it is there even if finish() refuses.
    const auto end = [&](Sites& sites, int number, auto price) {
        response.wResult = finish(call, sites, number, price);
    };
    switch (request.bCommand) {
        case ACCELERATE_PARKING_LOT:
            answer.stAccParkinglotRspParam.wLotID = wish.stAccParkinglotReqParam.wLotID;
            // The client counts lots from 0, the other sites from 1.
            return end(state.stLots, wish.stAccParkinglotReqParam.wLotID + 1,
                       &AcceCostConfigData::GetParkingLotCostByTime);
        case ACCELERATE_PORT:
            answer.stAccPortRspParam.wPortID = wish.stAccPortReqParam.wPortID;
            return end(state.stPorts, wish.stAccPortReqParam.wPortID, &AcceCostConfigData::GetPortCostByTime);
        case ACCELERATE_MALL:
            answer.stAccMallRspParam.bMallID = wish.stAccMallReqParam.bMallID;
            // Malls are priced like parking lots, and berths below like ports.
            return end(state.stMalls, wish.stAccMallReqParam.bMallID,
                       &AcceCostConfigData::GetParkingLotCostByTime);
        case ACCELERATE_BERTH:
            answer.stAccMoorPosRspParam.wLotID = wish.stAccMoorPosReqParam.wLotID;
            return end(state.stBerths, wish.stAccMoorPosReqParam.wLotID, &AcceCostConfigData::GetPortCostByTime);
        case ACCELERATE_APRON:
            answer.stAccApronRspParam.wIdx = wish.stAccApronReqParam.wIdx;
            return end(state.stAprons, wish.stAccApronReqParam.wIdx, &AcceCostConfigData::GetApronCostByTime);
        case ACCELERATE_TOUR:
            answer.stAccFlightRspParam.dwIdx = wish.stAccFlightReqParam.dwIdx;
            return end(state.stTours, static_cast<int>(wish.stAccFlightReqParam.dwIdx),
                       &AcceCostConfigData::GetAirFlightCostByTime);
        default:
            response.wResult = refused;
    }
}

// A new kind of haste needs a line here and a case in finishNow(), which refuses commands that it
// does not know.
const Answer answers[] = {{CAR_EXPAND_PARKINGLOT, buildLot},
                          {SAIL_CONTRUCT_PORT, buildPort},
                          {SAIL_SHIP_EXPAND_MOOR_POS, buildBerth},
                          {AIR_PLANE_EXPAND_PARK_POS, buildApron},
                          {AIR_CONTRUCT_FLIGHT, buildTour},
                          {MALL_OPEN, openMall},
                          {ACCELERATE_PARKING_LOT, finishNow},
                          {ACCELERATE_PORT, finishNow},
                          {ACCELERATE_MALL, finishNow},
                          {ACCELERATE_BERTH, finishNow},
                          {ACCELERATE_APRON, finishNow},
                          {ACCELERATE_TOUR, finishNow}};

}  // namespace server::beside

BesideState& server::besideTown(Call& call) {
    BesideState& state = call.player.state<BesideState>(beside::begin);
    // 0 means not yet set, so the moment is kept from the first time that anything asks for this
    // state.
    if (!state.dwFirstGuests) state.dwFirstGuests = call.now;
    return state;
}
