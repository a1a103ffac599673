// Finds, silver and tokens are exchanged at the port, the airport and the display stand.
#include <algorithm>
#include <span>

#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "server/Attributes.h"
#include "server/Dock.h"
#include "server/Exchange.records.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server::exchange {

enum Kind { timed = 3 };

// An offer is found by its id together with its type. The result may be null, so callers check it
// before they read the row.
const tagSailExchange_Client* offerOf(int id, int type) {
    return server::tables().exchange.GetExchangeConfigByID(id, type);
}

// How often the player has taken each offer. Offers with a limit for the week are counted anew each week.
ExchangedState& stateOf(Call& call) {
    ExchangedState& state = call.player.state<ExchangedState>();
    if (state.dwWeek == weekOf(call.now)) return state;
    // The new week is stored before the cleaning, so the counts are cleared only on the first call
    // in that week.
    state.dwWeek = weekOf(call.now);
    const std::span all(state.astExchanged, state.wNumber);
    // Counts of weekly offers go, and so do those whose offer is no longer in the table. What
    // remains moves to the front in its old order, and the number shrinks to match. This
    // invalidates pointers from find(), so exchange() calls stateOf() first.
    const auto rest = std::ranges::remove_if(all, [](const Exchanged& one) {
        const auto* offer = offerOf(static_cast<int>(one.dwID), one.bType);
        return !offer || offer->dwWeekly;
    });
    state.wNumber = static_cast<uint16_t>(rest.begin() - all.begin());
    return state;
}

Exchanged* find(ExchangedState& state, int id, int type) {
    const std::span all(state.astExchanged, state.wNumber);
    const auto found = std::ranges::find_if(
        all, [=](const Exchanged& one) { return static_cast<int>(one.dwID) == id && one.bType == type; });
    return found == all.end() ? nullptr : &*found;
}

void times(Call& call, const Sail_Request& request, Sail_Response& response) {
    const uint8_t type = request.stRequestParam.stSailExchangedTimesReq.bExchangeType;
    ExchangedState& state = stateOf(call);
    SailExchangedTimesRsp& told = response.stResponseParam.stSailExchangedTimesRsp;
    told.bExchangeType = type;
    told.dwServerTimestamp = call.now;
    // Offers not taken yet have no entry here and are left out of the answer.
    for (const Exchanged& one : std::span(state.astExchanged, state.wNumber)) {
        if (one.bType == type)
            told.astExchangedInfo[told.wNumber++] = {.dwExchangedID = one.dwID, .wExchangedTimes = one.wTimes};
    }
}

bool canTake(Call& call, const tagSailExchange_Client& offer, int done, int count) {
    const auto now = static_cast<int64_t>(call.now);
    // Only timed offers look at the clock, and both ends are excluded: at exactly dwStartTime or
    // dwEndTime the offer is closed.
    const bool isOn = offer.bKind != timed || (offer.dwStartTime < now && now < offer.dwEndTime);
    // A limit of 0 means no limit. With a limit of 5 and 3 already taken, a count of 2 passes
    // because 5 is not above 5, while a count of 3 is refused.
    if (!isOn || count < 1 || (offer.dwLimit && done + count > offer.dwLimit) ||
        attribute(call.player, server::level) < offer.dwNeedLevel) {
        return false;
    }
    const Belongings belongings(call);
    const std::span costs(offer.astCost, static_cast<size_t>(offer.dwCostNum));
    // The product is worked out in 64 bits, so a large price times a large count does not
    // overflow. An offer without costs passes.
    return std::ranges::all_of(costs, [&](const tagGeneralThing& cost) {
        return belongings.count(cost.dwItemID) >= int64_t{cost.dwItemNum} * count;
    });
}

void exchange(Call& call, const Sail_Request& request, Sail_Response& response) {
    const SailExchangeReq& wish = request.stRequestParam.stSailExchangeReq;
    const int id = static_cast<int>(wish.dwExchangeID), count = wish.wExchangeTimes;
    const auto* offer = offerOf(id, wish.bExchangeType);
    ExchangedState& state = stateOf(call);
    Exchanged* done = find(state, id, wish.bExchangeType);
    // An offer taken before reuses its entry and needs no free place, even when the list is full.
    const bool hasRoom = done || state.wNumber < std::size(state.astExchanged);
    // The order matters, since canTake() reads the offer and must not run when there is none.
    if (!offer || !hasRoom || !canTake(call, *offer, done ? done->wTimes : 0, count)) {
        response.wResult = refused;
        return;
    }
    // This is the last check that can refuse. Nothing has been counted or paid up to here, so
    // leaving early needs no undoing.
    response.wResult = server::noRoomFor(call, offer->dwItemID, offer->dwItemNum * count);
    if (response.wResult) return;
    if (!done) {
        done = &state.astExchanged[state.wNumber++];
        *done = {.dwID = wish.dwExchangeID, .bType = wish.bExchangeType};
    }
    // The sum is an int and is capped before it is narrowed: 65000 and 1000 more are stored as
    // 65535 instead of wrapping round to a small number.
    done->wTimes = static_cast<uint16_t>(std::min(done->wTimes + count, UINT16_MAX));
    Belongings belongings(call);
    for (const tagGeneralThing& cost : std::span(offer->astCost, static_cast<size_t>(offer->dwCostNum)))
        belongings.add(cost.dwItemID, -cost.dwItemNum * count);
    belongings.add(offer->dwItemID, offer->dwItemNum * count);
    // Called once, after the costs are taken and the goods are added, so that both belong to the
    // same report.
    belongings.tellChanges();

    constexpr int port = 0;
    if (wish.bExchangeType == port) server::didWork(call, QuestWork::exchangeAtPort, 0, count);
    SailExchangeRsp& told = response.stResponseParam.stSailExchangeRsp;
    told.dwExchangeID = wish.dwExchangeID;
    told.bExchangeType = wish.bExchangeType;
    told.iRemainExchangeTimes = done->wTimes;
}

// Whether the player owns something that nobody may have twice. Of such things there are only ships yet.
void isOwned(Call& call, const Business_SciTech_Request& request, Business_SciTech_Response& response) {
    const uint32_t id = request.stRequestParam.stCheckID.dwId;
    const DockShip& dock = Dock(call).ships();
    // The number of matching ships becomes a bool, so the answer is 1 or 0 however many there are.
    const bool isThere = std::ranges::count(std::span(dock.astShip, dock.wNumber), id, &Ship::dwShipID);
    response.stResponseParam.chCheckResult = isThere;
}

const Answer answers[] = {{SAIL_EXCHANGED_TIMES, times}, {SAIL_EXCHANGE, exchange}, {4, isOwned}};

}  // namespace server::exchange
