#pragma once

#include <vector>

#include "Classes/funcmodules/SailModule/Sail.records.h"

enum SAIL_SHIP_STATE { SHIP_IN_DOCK = 0, SHIP_SAILING = 1, SHIP_IN_PORT = 2, SHIP_BACK = 3, SHIP_MOORED = 4 };

// A port as the map shows it. While it holds no ship, its time is that of the construction.
struct PortData {
    PelkoProtocol::Port portInfo{};
    bool isPlaceholder = false;  // not built yet
    bool isReal = false;         // built, or the next one to build
};

// The dock and its ships, the ports, and the places that ships may sail to.
class SailData {
public:
    // --- Ports of the town on screen. Null where there is none.

    std::vector<PortData>& getAllPortsData();
    const std::vector<PortData>& getMyPortsData() const { return ownPorts_; }  // wherever the player is
    PortData* getPortDataByID(uint32_t portId);
    PortData* getPortDataByShipIdx(uint32_t ship);
    PortData* getFirstShipPort();
    int getEmptyPortNum();  // built, without a ship
    int getConstructionCompletePortNum();
    static PortData createInactivePortData();  // for a port not built yet

    void setAllPortsData(const PelkoProtocol::PortList& ports);
    void updatePortData(const PelkoProtocol::Port& port);  // a new one, if need be
    void setPortLeftTimeByID(uint32_t portId, uint32_t seconds);

    // --- The player's own ships: the best kind first, of it the highest level.

    const std::vector<PelkoProtocol::Ship>& getMyDockShip() const { return ships_; }
    const PelkoProtocol::Ship* getShipByIdx(uint32_t ship) const;
    int getShipNum() const { return static_cast<int>(ships_.size()); }
    int getEmptyShipNum() const;  // that lie in the dock
    int getDockCapacity() const { return capacity_; }
    void setDockCapacity(int capacity) { capacity_ = static_cast<uint16_t>(capacity); }

    void setMyDockShip(const PelkoProtocol::DockShip& dock);
    void updateShip(const PelkoProtocol::Ship& ship);      // here and in its port; a new one, if need be
    void updateShipInfo(const PelkoProtocol::Ship& ship);  // in the dock only
    void updateShipState(uint32_t ship, SAIL_SHIP_STATE state);
    void updataShipChange(uint32_t ship, uint32_t newShipId);  // it looks like another one now
    void _deleteShipInfo(uint32_t ship);

    // --- Ship parts, by their id.

    const std::vector<PelkoProtocol::ShipPart>& getMyDockShipPart() const { return parts_; }
    void setMyDockShipPart(const PelkoProtocol::DockShipPart& parts);
    void _addShipPart(uint32_t id, uint32_t count);  // sets the count
    void _deleteShipPartInfo(uint32_t id, uint32_t used);

    // --- Places on the sailing map.

    const std::vector<int32_t>& getOpenMapPoints() const { return openPoints_; }
    void setOpenMapPoints(int count, const int32_t* ids) { openPoints_.assign(ids, ids + count); }
    void addMapPoint(int pointId) { openPoints_.push_back(pointId); }

    bool isCrewOfPort(int npcId) const;  // in the player's own ports
    bool isCrewOfMooredShip(int npcId) const;

private:
    PelkoProtocol::Ship* find(uint32_t ship);
    PelkoProtocol::Ship* findInOwnPort(uint32_t ship);
    void sortShips();

    std::vector<PortData> ownPorts_;
    std::vector<PortData> visitedPorts_;
    uint16_t capacity_ = 0;
    std::vector<PelkoProtocol::Ship> ships_;
    std::vector<PelkoProtocol::ShipPart> parts_;
    std::vector<int32_t> openPoints_;
};
