#include "Classes/funcmodules/SailModule/SailData.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "data/player/DataManager.h"

using PelkoProtocol::Port;
using PelkoProtocol::Ship;
using PelkoProtocol::ShipPart;

namespace {
constexpr uint32_t noPortYet = 9999;

template <class Records, class Matches>
auto* first(Records& records, Matches matches) {
    const auto found = std::ranges::find_if(records, matches);
    return found == records.end() ? nullptr : &*found;
}

template <class Record>
bool hasCrew(const Record& record, int npcId) {
    return std::ranges::count(std::span(record.shipMember, record.wNumber), static_cast<uint32_t>(npcId)) > 0;
}

PortData* withShip(std::vector<PortData>& ports, uint32_t ship) {
    return first(ports, [ship](const PortData& port) {
        return port.portInfo.stShip.dwShipID && port.portInfo.stShip.dwShipIdx == ship;
    });
}
}  // namespace

std::vector<PortData>& SailData::getAllPortsData() {
    return DataManager::getInstance()->isAtHome() ? ownPorts_ : visitedPorts_;
}

PortData* SailData::getPortDataByID(uint32_t portId) {
    return first(getAllPortsData(), [portId](const PortData& port) { return port.portInfo.dwPortID == portId; });
}

PortData* SailData::getPortDataByShipIdx(uint32_t ship) {
    return withShip(getAllPortsData(), ship);
}

PortData* SailData::getFirstShipPort() {
    return first(getAllPortsData(), [](const PortData& port) { return port.portInfo.stShip.dwShipID != 0; });
}

int SailData::getEmptyPortNum() {
    return static_cast<int>(std::ranges::count_if(getAllPortsData(), [](const PortData& port) {
        return !port.portInfo.stShip.dwShipID && !port.portInfo.dwLeftTime;
    }));
}

int SailData::getConstructionCompletePortNum() {
    return static_cast<int>(std::ranges::count_if(getAllPortsData(), [](const PortData& port) {
        return port.portInfo.stShip.dwShipID || !port.portInfo.dwLeftTime;
    }));
}

PortData SailData::createInactivePortData() {
    PortData port{.isPlaceholder = true};
    port.portInfo.dwPortID = noPortYet;
    return port;
}

void SailData::setAllPortsData(const PelkoProtocol::PortList& ports) {
    std::vector<PortData>& shown = getAllPortsData();
    shown.clear();
    for (int i = 0; i < ports.wNumber; ++i) shown.push_back({.portInfo = ports.astPort[i], .isReal = true});
}

void SailData::updatePortData(const Port& port) {
    if (PortData* held = getPortDataByID(port.dwPortID)) {
        held->portInfo = port;
    } else {
        getAllPortsData().push_back({.portInfo = port, .isReal = true});
    }
}

void SailData::setPortLeftTimeByID(uint32_t portId, uint32_t seconds) {
    PortData* port = getPortDataByID(portId);
    if (!port) return;
    port->portInfo.dwLeftTime = seconds;
    Ship& ship = port->portInfo.stShip;
    if (seconds || !ship.dwShipID) return;
    ship.bShipState = SHIP_BACK;
    // A friend's ships have numbers of their own.
    if (DataManager::getInstance()->isAtHome()) updateShipState(ship.dwShipIdx, SHIP_BACK);
}

Ship* SailData::find(uint32_t ship) {
    return first(ships_, [ship](const Ship& held) { return held.dwShipIdx == ship; });
}

Ship* SailData::findInOwnPort(uint32_t ship) {
    PortData* port = withShip(ownPorts_, ship);
    return port ? &port->portInfo.stShip : nullptr;
}

const Ship* SailData::getShipByIdx(uint32_t ship) const {
    return const_cast<SailData*>(this)->find(ship);
}

int SailData::getEmptyShipNum() const {
    return static_cast<int>(std::ranges::count(ships_, SHIP_IN_DOCK, &Ship::bShipState));
}

void SailData::sortShips() {
    std::ranges::stable_sort(ships_, std::greater(), [](const Ship& ship) {
        return std::tuple(ship.dwShipID, ship.wShipLevel, ship.dwShipExp);
    });
}

void SailData::setMyDockShip(const PelkoProtocol::DockShip& dock) {
    capacity_ = dock.wShipCapacity;
    ships_.assign(dock.astShip, dock.astShip + dock.wNumber);
    sortShips();
}

void SailData::updateShip(const Ship& ship) {
    if (!ship.dwShipID) return;
    if (Ship* inPort = findInOwnPort(ship.dwShipIdx)) *inPort = ship;
    if (Ship* held = find(ship.dwShipIdx)) {
        *held = ship;
    } else {
        ships_.push_back(ship);
    }
    sortShips();
}

void SailData::updateShipInfo(const Ship& ship) {
    if (Ship* held = find(ship.dwShipIdx)) *held = ship;
}

void SailData::updateShipState(uint32_t ship, SAIL_SHIP_STATE state) {
    if (Ship* held = find(ship)) held->bShipState = state;
}

void SailData::updataShipChange(uint32_t ship, uint32_t newShipId) {
    if (!newShipId) return;
    if (Ship* inPort = findInOwnPort(ship)) inPort->dwShipID = newShipId;
    if (Ship* held = find(ship)) held->dwShipID = newShipId;
}

void SailData::_deleteShipInfo(uint32_t ship) {
    std::erase_if(ships_, [ship](const Ship& held) { return held.dwShipIdx == ship; });
}

void SailData::setMyDockShipPart(const PelkoProtocol::DockShipPart& parts) {
    parts_.assign(parts.astShipPart, parts.astShipPart + parts.wPartNum);
    std::ranges::sort(parts_, {}, &ShipPart::dwShipPartID);
}

void SailData::_addShipPart(uint32_t id, uint32_t count) {
    const auto place = std::ranges::lower_bound(parts_, id, {}, &ShipPart::dwShipPartID);
    if (place != parts_.end() && place->dwShipPartID == id) {
        place->dwCount = count;
    } else {
        parts_.insert(place, {.dwShipPartID = id, .dwCount = count});
    }
}

void SailData::_deleteShipPartInfo(uint32_t id, uint32_t used) {
    ShipPart* part = first(parts_, [id](const ShipPart& held) { return held.dwShipPartID == id; });
    if (!part) return;
    part->dwCount -= std::min(used, part->dwCount);
    if (!part->dwCount) parts_.erase(parts_.begin() + (part - parts_.data()));
}

bool SailData::isCrewOfPort(int npcId) const {
    return std::ranges::any_of(getMyPortsData(),
                               [&](const PortData& port) { return hasCrew(port.portInfo, npcId); });
}

bool SailData::isCrewOfMooredShip(int npcId) const {
    return std::ranges::any_of(
        ships_, [&](const Ship& ship) { return ship.bShipState == SHIP_MOORED && hasCrew(ship, npcId); });
}
