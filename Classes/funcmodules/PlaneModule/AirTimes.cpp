/*
 * Tells how many landings, loads and flights are left, and sells more of them. `buy()` takes its
 * price from `priceOfNext()`, which depends on how many are allowed now.
 */
#include "Classes/funcmodules/PlaneModule/AirTimes.h"

#include <algorithm>

#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"
#include "data/tables/TimesLimitConfigData.h"

namespace AirTimes {

namespace {

int allowed(Kind kind) {
    const PlaneMgr& planes = *::planes();
    switch (kind) {
        case landings:
            return PlaneMgr::getInstance()->GetHangarData()->GetMaxTimes();
        case loads:
            return planes.myTours().times.maxHelps;
        case flights:
            return planes.myTours().times.maxFlights;
    }
    return 0;
}

void send(Kind kind) {
    if (kind == landings) planes()->sendPlaneAddParkingTimesReq(0, 0);
    if (kind == loads) planes()->sendAddFlightHelpTimesReq();
    if (kind == flights) planes()->sendAddFlightTimesReq();
}

}  // namespace

int left(Kind kind) {
    if (kind == landings) return planes()->GetHangarData()->GetLeftParkingTimes();
    if (kind == loads) return planes()->myTours().getHelpLeftTimes();
    // Never below 0: 7 flights made with 5 allowed leave 0, not -2.
    return std::max(allowed(kind) - planes()->myTours().times.flights, 0);
}

Price priceOfNext(Kind kind) {
    const auto& limits = config<TimesLimitConfigData>();
    // What is allowed beyond the free ones has been bought: 7 allowed with 5 free looks up the
    // price for 2.
    return {BASEINFO_TYPE_DIAMOND,
            limits.getCostByTypeAndTimes(kind, allowed(kind) - limits.getFreeTimesLimitByType(kind))};
}

void buy(Kind kind, std::function<void()> then) {
    constexpr int question = 502;
    askForOneMore(question, priceOfNext(kind), [kind, then] {
        send(kind);
        // Runs right after the request is sent, without waiting for the answer.
        if (then) then();
    });
}

}  // namespace AirTimes
