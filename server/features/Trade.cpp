/*
 * Runs the player's stall and lets him buy from those of neighbours. His entries are sold one at a
 * time by the clock in dwNextSale, which is caught up with when he fetches his stall or when a
 * timer from expectNeighbour() goes off. Neighbours' goods are made up on a visit and kept in the
 * player's own state, so buying works on what the last visit left there. Goods pass through the
 * warehouse, and checks come before the first change to it.
 */
#include <algorithm>

#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "data/ParameterNumbers.h"
#include "server/Attributes.h"
#include "server/Goods.h"
#include "server/Mail.h"
#include "server/People.h"
#include "server/Quests.h"
#include "server/Stall.h"
#include "server/Stall.records.h"
#include "server/Tables.h"
#include "server/Waits.h"
#include "server/Warehouse.h"

using namespace PelkoProtocol;
using server::Call;
using server::Warehouse;

namespace server::trade {

constexpr uint16_t lacksGoods = 5, isNeededAtHome = 3501, stallIsFull = 3502, noMorePlaces = 3503;
constexpr int firstSlots = 4;
constexpr int firstSaleAfter = 40, nextSaleAfter = 60, neighboursFillAfter = 600;

int parameter(int id) {
    return server::tables().parameters.getParaConfigByID(id);
}

// The lambda is meant for a new state: run again, it would set a stall enlarged by addSlot() back
// to four places.
StallState& stateOf(Call& call) {
    return call.player.state<StallState>([](StallState& state) { state.stOwn.wSlotNumber = firstSlots; });
}

std::span<StallSlot> entriesOf(Stall& stall) {
    return {stall.astStallSlot, stall.dwNumber};
}

// The price of the whole entry, not of one piece: ten pieces at 3 come to 30 and sell before one
// piece at 40.
int worth(const StallSlot& entry) {
    return static_cast<int>(entry.wNumber * entry.dwPrice);
}

// Closes the gap by moving the later entries down, so their positions change while their
// wSlotIndex stays. The place must be below dwNumber.
void remove(Stall& stall, size_t place) {
    const auto entries = entriesOf(stall);
    std::copy(entries.begin() + static_cast<std::ptrdiff_t>(place) + 1, entries.end(),
              entries.begin() + static_cast<std::ptrdiff_t>(place));
    --stall.dwNumber;
}

// Appends the entry under the lowest free wSlotIndex: with 0, 1 and 3 taken it gets 2. Room in the
// array isn't checked here, so the caller must make sure of it.
void add(Stall& stall, StallSlot entry) {
    const auto isTaken = [&stall](uint16_t slot) {
        return std::ranges::count(entriesOf(stall), slot, &StallSlot::wSlotIndex) > 0;
    };
    entry.wSlotIndex = 0;
    while (isTaken(entry.wSlotIndex)) ++entry.wSlotIndex;
    stall.astStallSlot[stall.dwNumber++] = entry;
}

// Moves an entry's goods into the warehouse.
uint16_t takeHome(Call& call, const StallSlot& entry) {
    Warehouse warehouse(call);
    const auto* material = server::tables().materials.getMaterialConfigByID(entry.iID);
    // Goods marked bNoSpace go in even when there is no room. Callers try this before they remove
    // the entry or take gold, so a full warehouse costs the player nothing.
    if (material && !material->bNoSpace && warehouse.room() < entry.wNumber) return warehouseIsFull;
    warehouse.add(entry.iID, entry.wNumber);
    warehouse.tellChanges();
    return 0;
}

// --- Neighbours buy from the player, the cheapest first.

void tellStall(Call& call) {
    Exchange_Response notice{.bCommand = STALL_FETCH};
    notice.stResponseParam.stFetchStall = {.ullOwnerUid = call.player.uid(), .stStall = stateOf(call).stOwn};
    call.tell(notice);
}

// Sells what neighbours have bought by now, also while the player was away. Returns whether there was something.
bool sellWhatIsDue(Call& call) {
    StallState& state = stateOf(call);
    Stall& stall = state.stOwn;
    bool hasSold = false;
    // The clock moves on from the planned time, not from now, so that missed sales are made up
    // for. If shortened() leaves 60 as it is, a sale planned for 1000 and a call at 1130 give
    // sales at 1000, 1060 and 1120, with 1180 next, as long as entries last.
    while (stall.dwNumber && state.dwNextSale <= call.now) {
        const auto entries = entriesOf(stall);
        const auto cheapest = std::ranges::min_element(entries, {}, worth);
        server::giveEarned(call, state.dwNextSale, server::gold, worth(*cheapest));
        server::didWork(call, QuestWork::sell, cheapest->iID, cheapest->wNumber);
        remove(stall, static_cast<size_t>(cheapest - entries.begin()));
        state.dwNextSale += static_cast<uint32_t>(server::shortened(nextSaleAfter));
        hasSold = true;
    }
    return hasSold;
}

// Plans the next sale, and after it the one that follows, until the stall is empty. Several timers
// may wait for the same moment: the first to run moves dwNextSale, and the others see that and
// stop.
void expectNeighbour(Call& call) {
    const StallState& state = stateOf(call);
    if (!state.stOwn.dwNumber) return;
    const uint32_t due = state.dwNextSale;
    // The times are unsigned, so min() keeps a past one from wrapping around: due at 100 and now
    // at 130 gives a wait of 0, due at 170 gives 40.
    call.later(static_cast<int>(due - std::min(due, call.now)), [due](Call& later) {
        // Another sale has happened meanwhile, which plans the next one itself.
        if (stateOf(later).dwNextSale != due) return;
        if (sellWhatIsDue(later)) tellStall(later);
        expectNeighbour(later);
    });
}

// --- The player's own stall.

void fetch(Call& call, const Exchange_Request& request, Exchange_Response& response) {
    const uint64_t owner = request.stRequestParam.stFetchStall.ullOwnerUid;
    auto& answer = response.stResponseParam.stFetchStall;
    answer.ullOwnerUid = owner;
    if (owner == call.player.uid()) {
        // Sales come first, so that the answer no longer shows what has been sold by now.
        sellWhatIsDue(call);
        expectNeighbour(call);
        answer.stStall = stateOf(call).stOwn;
    } else {
        answer.stStall = server::visitStall(call, owner);
    }
}

uint16_t putUp(Call& call, const StallSlot& entry) {
    Stall& stall = stateOf(call).stOwn;
    const auto* material = server::tables().materials.getMaterialConfigByID(entry.iID);
    if (material && material->bNoSell) return isNeededAtHome;
    const bool isAllowed = material && entry.wNumber >= parameter(parameters::fewestOnOffer) &&
                           entry.wNumber <= parameter(parameters::mostOnOffer) &&
                           entry.dwPrice >= static_cast<uint32_t>(material->dwMinTradePrice) &&
                           entry.dwPrice <= static_cast<uint32_t>(material->dwMaxTradePrice);
    if (!isAllowed) return refused;
    // addSlot() keeps wSlotNumber within the array, so this check also guarantees the room that
    // add() needs.
    if (stall.dwNumber >= stall.wSlotNumber) return stallIsFull;
    Warehouse warehouse(call);
    if (warehouse.count(entry.iID) < entry.wNumber) return lacksGoods;
    warehouse.add(entry.iID, -entry.wNumber);
    warehouse.tellChanges();
    // Only the first entry on an empty stall starts the clock; a further one leaves the next sale
    // as planned. This must come before add(), which raises dwNumber.
    if (!stall.dwNumber) {
        stateOf(call).dwNextSale = call.now + static_cast<uint32_t>(server::shortened(firstSaleAfter));
    }
    add(stall, entry);
    expectNeighbour(call);
    return 0;
}

void onShelf(Call& call, const Exchange_Request& request, Exchange_Response& response) {
    const ExchangeOnShelfReq& wish = request.stRequestParam.stOnShelf;
    response.wResult = putUp(call, {.iID = wish.iID, .wNumber = wish.wNumber, .dwPrice = wish.dwPrice});
    if (response.wResult) return;
    didWork(call, QuestWork::putUpForSale, wish.iID);
    // The new entry is the last one, because add() appends whatever slot number it gives.
    const StallSlot& entry = entriesOf(stateOf(call).stOwn).back();
    response.stResponseParam.stOnShelf = {.wSlotIndex = entry.wSlotIndex,
                                          .iID = entry.iID,
                                          .wNumber = entry.wNumber,
                                          .dwPrice = entry.dwPrice,
                                          .bAdvertisingState = entry.bAdvertisingState};
}

uint16_t takeOff(Call& call, size_t place) {
    Stall& stall = stateOf(call).stOwn;
    if (place >= stall.dwNumber) return refused;
    if (attribute(call.player, server::gold) < parameter(parameters::takeBackPrice)) return tooLittleGold;
    // takeHome() reads the entry in its place, so remove() has to follow it, or the next entry's
    // goods would be moved instead.
    if (const uint16_t result = takeHome(call, stall.astStallSlot[place])) return result;
    remove(stall, place);
    pay(call, server::gold, parameter(parameters::takeBackPrice));
    return 0;
}

void offShelf(Call& call, const Exchange_Request& request, Exchange_Response& response) {
    const uint16_t place = request.stRequestParam.stOffShelf.wSlotIndex;
    response.wResult = takeOff(call, place);
    response.stResponseParam.stOffShelf.wSlotIndex = place;
}

void addSlot(Call& call, const Exchange_Request&, Exchange_Response& response) {
    Stall& stall = stateOf(call).stOwn;
    if (stall.wSlotNumber >= std::size(stall.astStallSlot)) {
        response.wResult = noMorePlaces;
    } else {
        response.wResult = pay(call, server::diamonds, parameter(parameters::stallPlacePrice));
    }
    if (!response.wResult) response.stResponseParam.stAddSlot.wSlotNumber = ++stall.wSlotNumber;
}

// --- The player buys from neighbours.

// Fills a neighbour's stall. Each has goods of his own, which change after a while: simple ones that a beginner
// may lack, and such as the player makes himself by now.
void fill(Call& call, Stall& stall, uint64_t owner) {
    constexpr int goods[] = {211001, 211002, 211003, 211004, 211005, 212001,
                             212002, 213001, 213002, 213003, 213004};
    const size_t first = static_cast<size_t>(owner * 3 + call.now / neighboursFillAfter);
    // Gives three to five entries: owner 7 has 3 + 7 % 3 = 4 of them, and the stall shows one more
    // place, which stays empty.
    const size_t number = 3 + owner % 3;
    std::mt19937 chance(static_cast<unsigned>(first));
    stall = {.wSlotNumber = static_cast<uint16_t>(number + 1)};
    // Even turns take from the list, odd ones ask someGoods(). With first at 100, turn 0 takes
    // index 100 % 11 = 1 and turn 2 takes 104 % 11 = 5. Steps of four reach all eleven ids, so the
    // loop ends as long as enough of them have a row.
    for (size_t i = 0; stall.dwNumber < number; ++i) {
        const int id = i % 2 ? server::someGoods(call, chance).iItemID : goods[(first + i * 2) % std::size(goods)];
        const auto* material = server::tables().materials.getMaterialConfigByID(id);
        if (!material || std::ranges::count(entriesOf(stall), id, &StallSlot::iID)) continue;
        add(stall, {.iID = id,
                    .wNumber = static_cast<uint16_t>(2 + (first + i) % 5),
                    .dwPrice = static_cast<uint32_t>(material->iSupplyPrice)});
    }
}

// Null means that the person is unknown, or that he is new to the player and the list of
// neighbours is full.
Stall* stallOf(Call& call, uint64_t owner) {
    if (!server::personWithUid(owner)) return nullptr;
    StallState& state = stateOf(call);
    const std::span known(state.astNeighbour, state.bNumber);
    const auto found = std::ranges::find(known, owner, &NeighbourStall::ullUid);
    if (found == known.end() && state.bNumber == std::size(state.astNeighbour)) return nullptr;
    NeighbourStall& neighbour = found == known.end() ? state.astNeighbour[state.bNumber++] : *found;
    const auto wait = static_cast<uint32_t>(server::shortened(neighboursFillAfter));
    // A newly used place doesn't carry the owner's number yet, so the first test gets it filled.
    // Until the wait is over, a stall keeps the gaps that the player's purchases left.
    if (neighbour.ullUid != owner || call.now >= neighbour.dwFilled + wait) {
        neighbour = {.ullUid = owner, .dwFilled = call.now};
        fill(call, neighbour.stStall, owner);
    }
    return &neighbour.stStall;
}

uint16_t buyFrom(Call& call, uint64_t owner, size_t place) {
    StallState& state = stateOf(call);
    const std::span known(state.astNeighbour, state.bNumber);
    // The goods that the player saw at his visit: new ones come only with the next.
    const auto neighbour = std::ranges::find(known, owner, &NeighbourStall::ullUid);
    if (neighbour == known.end() || place >= neighbour->stStall.dwNumber) return refused;
    // A copy, because its worth is still needed after remove() has moved the next entry into this
    // place.
    const StallSlot entry = neighbour->stStall.astStallSlot[place];
    if (attribute(call.player, server::gold) < worth(entry)) return tooLittleGold;
    if (const uint16_t result = takeHome(call, entry)) return result;
    remove(neighbour->stStall, place);
    pay(call, server::gold, worth(entry));
    return 0;
}

void buy(Call& call, const Exchange_Request& request, Exchange_Response& response) {
    const ExchangeBuyReq& wish = request.stRequestParam.stBuy;
    response.wResult = buyFrom(call, wish.ullOwnerUid, wish.wSlotIndex);
    response.stResponseParam.stBuy = {.ullOwnerUid = wish.ullOwnerUid, .wSlotIndex = wish.wSlotIndex};
}

const Answer answers[] = {{STALL_FETCH, fetch},
                          {STALL_ON_SHELF, onShelf},
                          {STALL_OFF_SHELF, offShelf},
                          {STALL_ADD_SLOT, addSlot},
                          {STALL_BUY, buy}};

}  // namespace server::trade

// More than a look: it may fill the stall, and so settles what buyFrom() can sell. The result
// refers to the player's state, or to a shared empty stall if stallOf() has none.
const Stall& server::visitStall(Call& call, uint64_t owner) {
    static const Stall none{};
    const Stall* stall = trade::stallOf(call, owner);
    return stall ? *stall : none;
}
