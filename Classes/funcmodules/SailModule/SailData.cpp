/*
 * Keeps what the player knows about ports, ships, drawings, parts and open places, and answers
 * questions about them. Ports come in two lists, the player's own and those of the town being
 * visited, and `isAtHome` decides which one the general methods use. A ship in one of the player's
 * ports is held twice, in the port and in `ships_`, so a change may have to reach both. Lookups
 * return pointers into the vectors, which hold no longer than until the vector is changed or
 * sorted.
 */
#include "Classes/funcmodules/SailModule/SailData.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"

using PelkoProtocol::Port;
using PelkoProtocol::Ship;
using PelkoProtocol::ShipPart;

namespace {
// Given to the placeholder port, which has no number of its own.
constexpr uint32_t noPortYet = 9999;

// Returns a pointer to the first match inside the container, or null. Adding, erasing or sorting
// can make it point to something else or to nothing.
template <class Records, class Matches>
auto* first(Records& records, Matches matches) {
    const auto found = std::ranges::find_if(records, matches);
    return found == records.end() ? nullptr : &*found;
}

// Ports and ships both have `shipMember` and `wNumber`, so one template serves both. Entries past
// `wNumber` aren't looked at.
template <class Record>
bool hasCrew(const Record& record, int npcId) {
    return std::ranges::count(std::span(record.shipMember, record.wNumber), static_cast<uint32_t>(npcId)) > 0;
}

PortData* withShip(std::vector<PortData>& ports, uint32_t ship) {
    return first(ports, [ship](const PortData& port) {
        // An empty port has a `dwShipID` of 0. Without that check, its leftover index could be
        // mistaken for a ship's.
        return port.portInfo.stShip.dwShipID && port.portInfo.stShip.dwShipIdx == ship;
    });
}
PortData* withId(std::vector<PortData>& ports, uint32_t id) {
    return first(ports, [id](const PortData& port) { return port.portInfo.dwPortID == id; });
}

void set(std::vector<PortData>& ports, const PelkoProtocol::PortList& list) {
    ports.clear();
    for (int i = 0; i < list.wNumber; ++i) ports.push_back({.portInfo = list.astPort[i], .isReal = true});
}

void update(std::vector<PortData>& ports, const Port& port) {
    // A known port is overwritten in place, which leaves its other fields in `PortData` alone. An
    // unknown one is added at the end.
    if (PortData* held = withId(ports, port.dwPortID)) {
        held->portInfo = port;
    } else {
        ports.push_back({.portInfo = port, .isReal = true});
    }
}

// A ship that is under way, signed up with the guild or on display can't be used up for another ship.
bool isFree(const Ship& ship) {
    return ship.bShipState == SHIP_IN_DOCK && !ship.bGuildEnroll &&
           !stands()->judgeMachineIsInDisplayLib(ship.dwShipID, ship.dwShipIdx);
}

auto worth(const Ship& ship) {
    // Tuples compare from left to right, so the ID counts before the level and the level before
    // the experience: (3, 1, 0) is worth more than (2, 50, 900).
    return std::tuple(ship.dwShipID, ship.wShipLevel, ship.dwShipExp);
}

}  // namespace

std::vector<PortData>& SailData::getAllPortsData() {
    // What is built on this follows the town on screen. Code that means the player's ports
    // wherever he is must use `ownPorts_`.
    return isAtHome() ? ownPorts_ : visitedPorts_;
}

PortData* SailData::getPortDataByID(uint32_t portId) {
    return withId(getAllPortsData(), portId);
}

PortData* SailData::getPortDataByShipIdx(uint32_t ship) {
    return withShip(getAllPortsData(), ship);
}

PortData* SailData::getFirstShipPort() {
    return first(getAllPortsData(), [](const PortData& port) { return port.portInfo.stShip.dwShipID != 0; });
}

int SailData::getEmptyPortNum() {
    return static_cast<int>(std::ranges::count_if(getAllPortsData(), [](const PortData& port) {
        // Without a ship, time left means that the port is still being built, so it isn't empty
        // yet.
        return !port.portInfo.stShip.dwShipID && !port.portInfo.dwLeftTime;
    }));
}

int SailData::getConstructionCompletePortNum() {
    return static_cast<int>(std::ranges::count_if(getAllPortsData(), [](const PortData& port) {
        // A port with a ship is finished, whatever its time says, for then the time is the
        // voyage's. Take four ports: a ship with 0 seconds, a ship with 600, no ship with 0, no
        // ship with 300. Three are complete, and one of them is empty.
        return port.portInfo.stShip.dwShipID || !port.portInfo.dwLeftTime;
    }));
}

PortData SailData::createInactivePortData() {
    // The port is returned and not put into either list, so it isn't counted among the real ones.
    PortData port{.isPlaceholder = true};
    port.portInfo.dwPortID = noPortYet;
    return port;
}

void SailData::setAllPortsData(const PelkoProtocol::PortList& ports) {
    set(getAllPortsData(), ports);
}

void SailData::updatePortData(const Port& port) {
    update(getAllPortsData(), port);
}

void SailData::setMyPortsData(const PelkoProtocol::PortList& ports) {
    set(ownPorts_, ports);
}

void SailData::updateMyPortData(const Port& port) {
    // News of an own port can come while the player is visiting someone, so this doesn't go by the
    // town on screen.
    update(ownPorts_, port);
}

void SailData::setPortLeftTimeByID(uint32_t portId, uint32_t seconds) {
    PortData* port = getPortDataByID(portId);
    if (!port) return;
    port->portInfo.dwLeftTime = seconds;
    Ship& ship = port->portInfo.stShip;
    // At 0 a ship has come back. In a port without a ship 0 just ends the building, and there is
    // no state to change.
    if (seconds || !ship.dwShipID) return;
    ship.bShipState = SHIP_BACK;
    // Only the player's own ships are in his dock: a friend's ship may have the same number as one of them.
    if (isAtHome()) updateShipState(ship.dwShipIdx, SHIP_BACK);
}

Ship* SailData::find(uint32_t ship) {
    return first(ships_, [ship](const Ship& held) { return held.dwShipIdx == ship; });
}

Ship* SailData::findInOwnPort(uint32_t ship) {
    // Searches the own ports even during a visit, since a friend's port may hold a ship with the
    // same index.
    PortData* port = withShip(ownPorts_, ship);
    return port ? &port->portInfo.stShip : nullptr;
}

const Ship* SailData::getShipByIdx(uint32_t ship) const {
    // Borrows the search of `find`, which changes nothing; the result is const again. Null if the
    // ship isn't in the dock.
    return const_cast<SailData*>(this)->find(ship);
}

int SailData::getEmptyShipNum() const {
    return static_cast<int>(std::ranges::count(ships_, SHIP_IN_DOCK, &Ship::bShipState));
}

void SailData::sortShips() {
    // The most valuable comes first, and equals keep their order, so the list doesn't jump when it
    // is sorted again.
    std::ranges::stable_sort(ships_, std::greater(), worth);
}

void SailData::setMyDockShip(const PelkoProtocol::DockShip& dock) {
    capacity_ = dock.wShipCapacity;
    ships_.assign(dock.astShip, dock.astShip + dock.wNumber);
    sortShips();

    const std::span owned(dock.shipDrawingID, dock.wShipDrawingNum);
    drawings_.clear();
    // The drawings are built anew from the table, one for each row, and a row is locked if its
    // picture isn't among those owned.
    for (const auto& [id, row] : config<SailConfigData>().getSailUpStageInfo()) {
        drawings_.push_back({.resID = row.iPicID,
                             .shipID = static_cast<int>(id),
                             .isLocked = !std::ranges::count(owned, static_cast<uint32_t>(row.iPicID)),
                             .vipLevel = row.iNeedVIP});
    }
}

void SailData::updateShip(const Ship& ship) {
    if (!ship.dwShipID) return;
    // The copy in the port has to follow, or the port would go on showing the old level.
    if (Ship* inPort = findInOwnPort(ship.dwShipIdx)) *inPort = ship;
    if (Ship* held = find(ship.dwShipIdx)) {
        *held = ship;
    } else {
        ships_.push_back(ship);
    }
    // A new level or more experience can change the ship's rank, and a new ship was just put at
    // the end.
    sortShips();
}

void SailData::updateShipInfo(const Ship& ship) {
    // Replaces the ship where it stands: nothing is sorted, the port's copy isn't touched and an
    // unknown ship isn't added. `updateShip` does all three.
    if (Ship* held = find(ship.dwShipIdx)) *held = ship;
}

void SailData::updateShipState(uint32_t ship, SAIL_SHIP_STATE state) {
    if (Ship* held = find(ship)) held->bShipState = state;
}

void SailData::updataShipChange(uint32_t ship, uint32_t newShipId) {
    if (!newShipId) return;
    // The ship keeps its index and gets another ID, in the port as well as in the dock.
    if (Ship* inPort = findInOwnPort(ship)) inPort->dwShipID = newShipId;
    if (Ship* held = find(ship)) held->dwShipID = newShipId;
}

void SailData::_deleteShipInfo(uint32_t ship) {
    std::erase_if(ships_, [ship](const Ship& held) { return held.dwShipIdx == ship; });
}

// --- Ships that are fed or changed.

std::vector<DockUpgradeMaterial> SailData::getDockUpgradeMaterial() const {
    const auto& table = config<SailConfigData>();
    std::vector<DockUpgradeMaterial> materials;
    for (const ShipPart& part : parts_) {
        const auto* row = table.getSailPartInfoByID(part.dwShipPartID);
        // A part without a row in the table has no known experience to give, so it isn't offered.
        if (!row) continue;
        materials.push_back({.materialType = MATERIAL_PART,
                             .materialID = static_cast<int>(part.dwShipPartID),
                             .materialCount = static_cast<int>(part.dwCount),
                             .expPerUnit = row->iMaterialExp});
    }
    // The dock has the best ships first, so going backwards offers the least valuable ones first.
    // The ship being upgraded can't be fed to itself.
    for (auto ship = ships_.rbegin(); ship != ships_.rend(); ++ship) {
        const auto* row = table.getSailShipUpgradeInfo({ship->dwShipID, ship->wShipLevel});
        if (!row || ship->dwShipIdx == upgraded_ || !isFree(*ship)) continue;
        materials.push_back({.materialType = MATERIAL_SHIP,
                             .shipIdx = ship->dwShipIdx,
                             .materialID = static_cast<int>(ship->dwShipID),
                             .materialCount = 1,
                             .expPerUnit = row->iMaterialExp,
                             .shipLevel = ship->wShipLevel});
    }
    return materials;
}

std::vector<UpStageData> SailData::getUpStageDataByShipID(uint32_t ship, uint32_t shipId) const {
    const auto* row = config<SailConfigData>().getSailUpStageInfoByID(shipId);
    if (!row) return {};
    std::vector<Ship> cheapestFirst;
    for (const Ship& other : ships_) {
        if (other.dwShipIdx != ship && isFree(other)) cheapestFirst.push_back(other);
    }
    std::ranges::sort(cheapestFirst, {}, worth);  // a copy, so that the order of the dock stays as it is

    std::vector<UpStageData> needs;
    for (const tagShipNeed& need : std::span(row->astNeed, row->bNeedNum)) {
        // As the copy starts with the cheapest, the first match is the least valuable ship that
        // will do. If a need asks for level 4 and there are ships of levels 3, 5 and 9 with that
        // ID, it takes the one of level 5, and a second such need gets the 9.
        const auto found = std::ranges::find_if(cheapestFirst, [&need](const Ship& other) {
            return static_cast<int>(other.dwShipID) == need.iShipID && other.wShipLevel >= need.iLevel;
        });
        if (found == cheapestFirst.end()) {
            // A need that can't be met still gets an entry, with the ID and level that are asked
            // for, so the result has one entry per need in the table's order.
            needs.push_back({.shipInfo = {.dwShipID = static_cast<uint32_t>(need.iShipID),
                                          .wShipLevel = static_cast<uint16_t>(need.iLevel)}});
        } else {
            needs.push_back({.shipInfo = *found, .isFound = true});
            cheapestFirst.erase(found);  // each ship can be used up only once
        }
    }
    return needs;
}

std::vector<ShipDrawingData> SailData::getShipCurrSelectDrawing(const Ship& ship) const {
    const int vipLevel = player()->getCurVipLevel();
    std::vector<ShipDrawingData> looks;
    for (const ShipDrawingData& drawing : drawings_) {
        const auto* row = config<SailConfigData>().getSailUpStageInfoByResIDAndID(drawing.resID, ship.dwShipID);
        // The look must belong to this ship's table rows and differ from the one it has. It must
        // also be unlocked and within the player's VIP level.
        if (row && row->dwID != ship.dwShipID && !drawing.isLocked && vipLevel >= drawing.vipLevel)
            looks.push_back(drawing);
    }
    return looks;
}

bool SailData::isShipCanChange(uint32_t shipId) const {
    // A locked drawing counts too. Before `setMyDockShip` has run there are no drawings, and the
    // answer is false.
    return std::ranges::count(drawings_, static_cast<int>(shipId), &ShipDrawingData::shipID) > 0;
}

// --- Parts and crews.

void SailData::setMyDockShipPart(const PelkoProtocol::DockShipPart& parts) {
    parts_.assign(parts.astShipPart, parts.astShipPart + parts.wPartNum);
    // `_addShipPart` searches by halves and relies on this order.
    std::ranges::sort(parts_, {}, &ShipPart::dwShipPartID);
}

void SailData::_addShipPart(uint32_t id, uint32_t count) {
    const auto place = std::ranges::lower_bound(parts_, id, {}, &ShipPart::dwShipPartID);
    if (place != parts_.end() && place->dwShipPartID == id) {
        // `count` is the new total and isn't added to the old one: with 3 held, a call with 5
        // leaves 5.
        place->dwCount = count;
    } else {
        // `lower_bound` has found where the ID belongs, so inserting there keeps the parts sorted.
        parts_.insert(place, {.dwShipPartID = id, .dwCount = count});
    }
}

void SailData::_deleteShipPartInfo(uint32_t id, uint32_t used) {
    ShipPart* part = first(parts_, [id](const ShipPart& held) { return held.dwShipPartID == id; });
    if (!part) return;
    // The count is unsigned, so using 5 of 3 must stop at 0 and not wrap round to a huge number. A
    // part that reaches 0 leaves the list.
    part->dwCount -= std::min(used, part->dwCount);
    if (!part->dwCount) parts_.erase(parts_.begin() + (part - parts_.data()));
}

bool SailData::isCrewOfPort(int npcId) const {
    return std::ranges::any_of(getMyPortsData(),
                               [&](const PortData& port) { return hasCrew(port.portInfo, npcId); });
}

uint32_t SailData::getPortOfCrew(int npcId) const {
    const auto* port = first(getMyPortsData(), [npcId](const PortData& port) {
        // A crew whose ship is back doesn't count as taken here, though `isCrewOfPort` still finds
        // it.
        return port.portInfo.stShip.bShipState != SHIP_BACK && hasCrew(port.portInfo, npcId);
    });
    // 0 means that no port has him.
    return port ? port->portInfo.dwPortID : 0;
}

bool SailData::isCrewOfMooredShip(int npcId) const {
    // The crew of a moored ship is read from the ship itself, as it needn't lie in one of the
    // player's own ports.
    return std::ranges::any_of(
        ships_, [&](const Ship& ship) { return ship.bShipState == SHIP_MOORED && hasCrew(ship, npcId); });
}

void SailData::addMapPoint(int pointId) {
    // A place that is reported twice is kept once.
    if (!std::ranges::count(openPoints_, pointId)) openPoints_.push_back(pointId);
}
