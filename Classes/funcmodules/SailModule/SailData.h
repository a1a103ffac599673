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

enum DockMaterialType { MATERIAL_PART = 1, MATERIAL_SHIP = 2, MATERIAL_NONE = 3 };

// What a ship can be fed: another ship, or parts.
struct DockUpgradeMaterial {
    DockMaterialType materialType = MATERIAL_NONE;
    uint32_t shipIdx = 0;  // of a ship
    int materialID = 0;    // what kind of ship or part
    int materialCount = 0;
    int expPerUnit = 0;
    int shipLevel = 0;
};

// A ship that another one needs for its next stage. If the player has none that fits, only its kind and the least
// level are set.
struct UpStageData {
    PelkoProtocol::Ship shipInfo;
    bool isFound = false;
};

// A look that ships can have.
struct ShipDrawingData {
    int resID = 0;   // its picture
    int shipID = 0;  // the kind of ship that looks so
    bool isLocked = false;
    int vipLevel = 0;  // that it needs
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
    int getEmptyPortNum();  // how many of the built ports have no ship
    int getConstructionCompletePortNum();
    static PortData createInactivePortData();  // for a port not built yet

    void setAllPortsData(const PelkoProtocol::PortList& ports);
    void updatePortData(const PelkoProtocol::Port& port);  // a new one, if need be
    // Ports of the player's own town, wherever he is.
    void setMyPortsData(const PelkoProtocol::PortList& ports);
    void updateMyPortData(const PelkoProtocol::Port& port);
    void setPortLeftTimeByID(uint32_t portId, uint32_t seconds);

    // --- The player's own ships: the best kind first, of it the highest level.

    const std::vector<PelkoProtocol::Ship>& getMyDockShip() const { return ships_; }
    const PelkoProtocol::Ship* getShipByIdx(uint32_t ship) const;
    int getShipNum() const { return static_cast<int>(ships_.size()); }
    int getEmptyShipNum() const;  // that lie in the dock
    int getDockCapacity() const { return capacity_; }
    void setDockCapacity(int capacity) { capacity_ = static_cast<uint16_t>(capacity); }

    void setMyDockShip(const PelkoProtocol::DockShip& dock);
    void updateShip(const PelkoProtocol::Ship& ship);      // in the dock and in its port; adds it if it is new
    void updateShipInfo(const PelkoProtocol::Ship& ship);  // in the dock only
    void updateShipState(uint32_t ship, SAIL_SHIP_STATE state);
    void updataShipChange(uint32_t ship, uint32_t newShipId);  // gives it another look
    void _deleteShipInfo(uint32_t ship);

    // --- Ships that are fed or changed.

    uint32_t getCurrentUpgradeIdx() const { return upgraded_; }  // the ship that is fed
    void setCurrentUpgradeIdx(uint32_t ship) { upgraded_ = ship; }
    // The materials for the ship that is fed, the cheapest first.
    std::vector<DockUpgradeMaterial> getDockUpgradeMaterial() const;
    // The ships for a ship's next stage, one for each that it needs.
    std::vector<UpStageData> getUpStageDataByShipID(uint32_t ship, uint32_t shipId) const;
    const std::vector<ShipDrawingData>& getShipAllDrawing() const { return drawings_; }
    std::vector<ShipDrawingData> getShipCurrSelectDrawing(
        const PelkoProtocol::Ship& ship) const;  // that it can take
    bool isShipCanChange(uint32_t shipId) const;

    // --- Ship parts, by their id.

    const std::vector<PelkoProtocol::ShipPart>& getMyDockShipPart() const { return parts_; }
    void setMyDockShipPart(const PelkoProtocol::DockShipPart& parts);
    void _addShipPart(uint32_t id, uint32_t count);  // sets the count
    void _deleteShipPartInfo(uint32_t id, uint32_t used);

    // --- Places on the sailing map.

    const std::vector<int32_t>& getOpenMapPoints() const { return openPoints_; }
    void setOpenMapPoints(int count, const int32_t* ids) { openPoints_.assign(ids, ids + count); }
    void addMapPoint(int pointId);

    bool isCrewOfPort(int npcId) const;       // in the player's own ports
    uint32_t getPortOfCrew(int npcId) const;  // 0 for none; whoever has come back is free again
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
    uint32_t upgraded_ = 0;
    std::vector<ShipDrawingData> drawings_;
};
