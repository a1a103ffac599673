#pragma once

#include "server/Answer.h"
#include "server/Dock.records.h"

namespace server {

// The player's ships and ship parts, for every feature that brings some or sends them out.
class Dock {
public:
    explicit Dock(Call& call);

    PelkoProtocol::DockShip& ships() { return state_.stDock; }
    PelkoProtocol::DockShipPart& parts() { return state_.stParts; }
    PelkoProtocol::Ship* find(uint32_t number);  // by `dwShipIdx`; null when there is none
    void remove(uint32_t number);
    // All of these tell the player what has changed.
    void addShip(uint32_t shipId);
    void addParts(uint32_t partId, int count);
    void tellAll();  // every ship as it is now

private:
    void tell(uint32_t id, uint32_t count);

    Call& call_;
    PelkoProtocol::DockState& state_;
};

}  // namespace server
