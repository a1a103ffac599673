// The dock: ships are fed, become greater ones, and get other looks.
#include "server/Dock.h"
#include "data/ParameterNumbers.h"

#include <algorithm>
#include <span>

#include "protocol/Notices.records.h"
#include "rules/LevelLadder.h"
#include "server/Attributes.h"
#include "server/Lists.h"
#include "server/Quests.h"
#include "server/Tables.h"

using namespace PelkoProtocol;
using server::Call;
using server::Dock;

namespace server::dock {

// Keeps the player's ships, ship parts and drawings, and answers the requests that feed a ship,
// raise it to its next stage, change its look or enlarge the dock. Dock wraps the stored DockState
// for these handlers and for other features, so changes through it are made in the player's state
// itself. Ships and parts lie in fixed arrays with a separate count, and removing one shifts the
// later ones, so a pointer from find doesn't survive a removal. The handlers therefore check
// first, pay where there is a price, change the ship and copy it into the answer, and remove what
// was eaten last.
constexpr uint8_t inDock = 0, inPort = 2;

const auto& table() {
    return server::tables().sailing;
}

// Both the capacity at the start and the base from which onePlaceMore counts the places already
// added.
int placesAtFirst() {
    return server::tables().parameters.getParaConfigByID(parameters::newDockRoom);
}

// Two old sparrows, of which one can become part of the other, and what the last voyage brought home.
void begin(DockState& state) {
    constexpr Ship ships[] = {{.dwShipIdx = 1, .dwShipID = 110001, .wShipLevel = 1},
                              {.dwShipIdx = 2, .dwShipID = 110001, .wShipLevel = 5}};
    constexpr ShipPart parts[] = {{.dwShipPartID = 111001, .dwCount = 20},
                                  {.dwShipPartID = 111002, .dwCount = 6},
                                  {.dwShipPartID = 111003, .dwCount = 13}};
    constexpr uint32_t drawing = 4;
    std::ranges::copy(ships, state.stDock.astShip);
    // dwLastShip is the last number given out, so the next ship gets number 3.
    state.stDock.wNumber = state.dwLastShip = std::size(ships);
    state.stDock.wShipCapacity = static_cast<uint16_t>(placesAtFirst());
    state.stDock.shipDrawingID[state.stDock.wShipDrawingNum++] = drawing;
    std::ranges::copy(parts, state.stParts.astShipPart);
    state.stParts.wPartNum = std::size(parts);
}

// The span ends at the present wPartNum, so it has to be made anew after a part was added or
// removed.
std::span<ShipPart> all(DockShipPart& parts) {
    return {parts.astShipPart, parts.wPartNum};
}

// Adds the drawings of a ship and of all ships that it can become.
void addDrawingsOf(DockShip& dock, uint32_t shipId) {
    // Follows iNextStageID from row to row until an id has no row, so the stages in the table must
    // not form a circle.
    const auto* stage = table().getSailUpStageInfoByID(shipId);
    for (; stage; stage = table().getSailUpStageInfoByID(static_cast<uint32_t>(stage->iNextStageID)))
        addOnce(dock.shipDrawingID, dock.wShipDrawingNum, static_cast<uint32_t>(stage->iPicID));
}

// Closes the gap by moving the later records one place forward, which keeps their order. `gone`
// then points to the record that followed, and the old last slot keeps its content beyond the
// count.
template <class Record, class Number>
void take(Record* list, Number& count, Record* gone) {
    std::move(gone + 1, list + count, gone);
    --count;
}

}  // namespace server::dock

// --- Functions for other features.

Dock::Dock(Call& call) : call_(call), state_(call.player.state<DockState>(dock::begin)) {}

// Searches by the ship's own number, not its place in the array, since places shift. The result
// points into the stored state, or is null if there is no such ship.
Ship* Dock::find(uint32_t number) {
    const std::span ships(state_.stDock.astShip, state_.stDock.wNumber);
    const auto ship = std::ranges::find(ships, number, &Ship::dwShipIdx);
    return ship == ships.end() ? nullptr : &*ship;
}

void Dock::remove(uint32_t number) {
    if (Ship* ship = find(number)) dock::take(state_.stDock.astShip, state_.stDock.wNumber, ship);
}

void Dock::tell(uint32_t id, uint32_t count) {
    call_.tell(GeneralThing_Notify{.iID = static_cast<int>(id), .iValue = static_cast<int>(count)});
}

// A new ship brings its drawings with it.
void Dock::addShip(uint32_t shipId) {
    DockShip& dock = state_.stDock;
    // With the array full, the ship is dropped without a notice, and neither a drawing nor a
    // number is used up.
    if (dock.wNumber == std::size(dock.astShip)) return;
    dock::addDrawingsOf(dock, shipId);
    // Numbers come from a counter that only goes up, so the number of a removed ship isn't given
    // out again.
    dock.astShip[dock.wNumber++] = {.dwShipIdx = ++state_.dwLastShip, .dwShipID = shipId, .wShipLevel = 1};
    tell(shipId, 1);
    tellAll();
}

// Sends the same answer as a fetch would get, so the player has the full list without asking.
void Dock::tellAll() {
    Sail_Response told{.bCommand = SAIL_FETCH_DOCK_SHIP};
    told.stResponseParam.stFetchDockShipRsp.stDockShip = ships();
    call_.tell(told);
}

void Dock::addParts(uint32_t partId, int count) {
    DockShipPart& parts = state_.stParts;
    auto part = std::ranges::find(dock::all(parts), partId, &ShipPart::dwShipPartID);
    if (part == dock::all(parts).end()) {
        if (parts.wPartNum == std::size(parts.astShipPart)) return;
        parts.astShipPart[parts.wPartNum++] = {.dwShipPartID = partId};
    }
    // Looked up again so that a part just added and one that was there before are handled alike.
    ShipPart& kept = *std::ranges::find(dock::all(parts), partId, &ShipPart::dwShipPartID);
    kept.dwCount += static_cast<uint32_t>(count);
    // Tells the new total, not what was added.
    tell(partId, kept.dwCount);
}

// --- The player's requests.

namespace server::dock {

void ships(Call& call, const Sail_Request&, Sail_Response& response) {
    // A reference to the stored dock, so drawings added here stay with the player and count later
    // in changeLook.
    DockShip& dock = Dock(call).ships();
    // The ships that the player began with have drawings, too.
    for (const Ship& ship : std::span(dock.astShip, dock.wNumber)) addDrawingsOf(dock, ship.dwShipID);
    response.stResponseParam.stFetchDockShipRsp.stDockShip = dock;
}

void parts(Call& call, const Sail_Request&, Sail_Response& response) {
    response.stResponseParam.stFetchDockShipPartRsp.stDockShipPart = Dock(call).parts();
}

void onePlaceMore(Call& call, const Sail_Request&, Sail_Response& response) {
    uint16_t& capacity = Dock(call).ships().wShipCapacity;
    // The row is chosen by how many places were added so far: at the starting capacity that is 0.
    // Without a row the dock can't grow further.
    const auto* place = table().getNextDockCostByNum(capacity - placesAtFirst());
    response.wResult = place ? pay(call, server::diamonds, place->iCost) : refused;
    if (!response.wResult) ++capacity;
    // Sent after a refusal as well, then with the unchanged capacity.
    response.stResponseParam.stSailExpandDockRsp.dwMaxDockCapacity = capacity;
}

// What a ship is fed: the experience that it gives, and the price of feeding it.
struct Food {
    // No experience means that the thing can't be eaten; the callers test for this.
    int64_t experience = 0, gold = 0;
};

Food foodOf(const Ship* eaten) {
    // Takes null, too, so callers may pass on what find returned. A ship in the port can't be
    // eaten, nor can one with bGuildEnroll set.
    const bool isFree = eaten && eaten->bShipState == inDock && !eaten->bGuildEnroll;
    const auto* row = isFree ? table().getSailShipUpgradeInfo({eaten->dwShipID, eaten->wShipLevel}) : nullptr;
    return row ? Food{row->iMaterialExp, row->iMaterialGold} : Food{};
}

Food foodOf(const ShipPart& parts, int count) {
    const auto* row = table().getSailPartInfoByID(parts.dwShipPartID);
    // The count comes from the request, so zero and negative numbers are turned away before the
    // cast to unsigned, and so is more than the player has.
    if (!row || count <= 0 || static_cast<uint32_t>(count) > parts.dwCount) return {};
    // Widened before multiplying, so that a large count can't overflow an int.
    return {int64_t{row->iMaterialExp} * count, int64_t{row->iMaterialGold} * count};
}

// The ladder belongs to the ship's id, so its steps can differ from stage to stage. If it gives no
// result, the ship stays as it is.
void grow(Ship& ship, int64_t experience) {
    const LevelLadder ladder = shipLadder(table(), static_cast<int>(ship.dwShipID));
    const auto reached = ladder.after({ship.wShipLevel, ship.dwShipExp}, experience);
    if (!reached) return;
    ship.wShipLevel = static_cast<uint16_t>(reached->level);
    ship.dwShipExp = static_cast<uint32_t>(reached->experience);
}

// Wider than the test for being eaten: a ship in the port may grow but not be used up.
bool isHere(const Ship* ship) {
    return ship && (ship->bShipState == inDock || ship->bShipState == inPort);
}

void upgrade(Call& call, const Sail_Request& request, Sail_Response& response) {
    const UpgradeShipReq& wish = request.stRequestParam.stUpgradeShipReq;
    Dock dock(call);
    Ship* ship = dock.find(static_cast<uint32_t>(wish.iShipIndex));
    const auto* stage = ship ? table().getSailUpStageInfoByID(ship->dwShipID) : nullptr;
    const auto eatenShip = static_cast<uint32_t>(wish.iEatShipIndex);
    DockShipPart& parts = dock.parts();
    const auto part =
        std::ranges::find(all(parts), static_cast<uint32_t>(wish.stItem.iItemID), &ShipPart::dwShipPartID);
    const bool isPart = part != all(parts).end();
    // A part that the player has takes precedence over a ship named in the same request. A ship
    // can't eat itself: with equal numbers the food is empty and the request is refused.
    const Food food = isPart ? foodOf(*part, wish.stItem.iItemNumber)
                      : eatenShip != static_cast<uint32_t>(wish.iShipIndex) ? foodOf(dock.find(eatenShip))
                                                                            : Food{};
    // isHere comes first because it also rules out null before the level is read.
    const bool canEat = isHere(ship) && stage && ship->wShipLevel < stage->wMaxLevel && food.experience > 0;
    response.wResult = canEat ? pay(call, server::gold, food.gold) : refused;
    if (response.wResult) return;

    grow(*ship, food.experience);
    server::didWork(call, QuestWork::upgradeShip);  // quests count this for any ship
    auto& told = response.stResponseParam.stUpgradeShipRsp;
    // Copied before the eaten ship is removed. If ship 1 in the first slot is fed to ship 2 in the
    // second, the removal moves ship 2 forward and `ship` no longer points to it.
    told.stShip = *ship;
    told.iEatShipIndex = wish.iEatShipIndex;
    told.stItem = wish.stItem;
    if (isPart) {
        part->dwCount -= static_cast<uint32_t>(wish.stItem.iItemNumber);
        // A part that is used up loses its entry, which frees a slot for another kind.
        if (!part->dwCount) take(parts.astShipPart, parts.wPartNum, &*part);
    } else {
        dock.remove(eatenShip);
    }
}

// Whether the player offers a suitable ship for each need of that stage, and none of them twice.
bool isMet(const tagSailUpStage_Client& stage, Dock& dock, const UpStageShipReq& wish) {
    // Equal numbers keep the loop within the needs of the stage. Ships are matched by position, so
    // the first one offered has to meet the first need.
    if (wish.bShipNum != stage.bNeedNum) return false;
    for (size_t i = 0; i < wish.bShipNum; ++i) {
        const Ship* eaten = dock.find(static_cast<uint32_t>(wish.eatShip[i]));
        const tagShipNeed& need = stage.astNeed[i];
        // Only the ships before this one are searched for a repetition: with 7 and 7 offered, the
        // second is refused.
        const bool isAnother = wish.eatShip[i] != wish.iShipIndex &&
                               !std::ranges::count(wish.eatShip, wish.eatShip + i, wish.eatShip[i]);
        // foodOf gives nothing for a missing ship, so this first test also keeps the later ones
        // from reading through null.
        if (!foodOf(eaten).experience || !isAnother || static_cast<int>(eaten->dwShipID) != need.iShipID ||
            eaten->wShipLevel < need.iLevel) {
            return false;
        }
    }
    return true;
}

void advance(Call& call, const Sail_Request& request, Sail_Response& response) {
    const UpStageShipReq& wish = request.stRequestParam.stUpStageShipReq;
    Dock dock(call);
    Ship* ship = dock.find(static_cast<uint32_t>(wish.iShipIndex));
    const auto* stage = ship ? table().getSailUpStageInfoByID(ship->dwShipID) : nullptr;
    // The ship has to be at the top level of its stage, just where upgrade stops feeding it, and a
    // next stage has to exist.
    const bool isReady = isHere(ship) && stage && ship->wShipLevel >= stage->wMaxLevel && stage->iNextStageID;
    if (!isReady || !isMet(*stage, dock, wish)) {
        response.wResult = refused;
        return;
    }
    // Only the id changes; level and experience are carried over. `stage` still points to the row
    // of the old stage.
    ship->dwShipID = static_cast<uint32_t>(stage->iNextStageID);
    auto& told = response.stResponseParam.stUpStageShipRsp;
    told.stShip = *ship;
    told.bShipNum = wish.bShipNum;
    std::copy_n(wish.eatShip, wish.bShipNum, told.eatShip);
    // Removed by number, as each removal shifts the ships behind it, and only after `ship` was
    // copied into the answer.
    for (const int eaten : std::span(wish.eatShip, wish.bShipNum)) dock.remove(static_cast<uint32_t>(eaten));
}

void changeLook(Call& call, const Sail_Request& request, Sail_Response& response) {
    const ShipRemakeReq& wish = request.stRequestParam.stShipRemakeReq;
    Dock dock(call);
    Ship* ship = dock.find(static_cast<uint32_t>(wish.iShipIndex));
    const auto* now = ship ? table().getSailUpStageInfoByID(ship->dwShipID) : nullptr;
    const auto* next = table().getSailUpStageInfoByID(static_cast<uint32_t>(wish.iTargetShipID));
    const std::span drawings(dock.ships().shipDrawingID, dock.ships().wShipDrawingNum);
    // Testing `now` covers the ship as well, since it is null without one. Both looks must be
    // changeable and of the same grade, the drawing of the new one must be owned, and a ship in
    // the port doesn't qualify.
    const bool canChange = now && next && ship->bShipState == inDock && now->iCanChange && next->iCanChange &&
                           now->iGrade == next->iGrade && now != next &&
                           std::ranges::count(drawings, static_cast<uint32_t>(next->iPicID));
    // The price in paint is that of the present look, not of the one wished for.
    response.wResult = canChange ? pay(call, server::shipPaint, now->iNeedPaint) : refused;
    if (response.wResult) return;
    ship->dwShipID = next->dwID;
    response.stResponseParam.stShipRemakeRsp.iShipIndex = wish.iShipIndex;
    response.stResponseParam.stShipRemakeRsp.iTargetShipID = wish.iTargetShipID;
}

const Answer answers[] = {{SAIL_FETCH_DOCK_SHIP, ships},    {SAIL_FETCH_DOCK_SHIP_PART, parts},
                          {SAIL_EXPAND_DOCK, onePlaceMore}, {SAIL_UPGRADE_SHIP, upgrade},
                          {SAIL_UP_STAGE_SHIP, advance},    {SAIL_SHIP_REMAKE, changeLook}};

}  // namespace server::dock
