#pragma once

#include "protocol/Town.records.h"

// The player's stall and the one that is visited. What lies on a stall is known by its place in the list.
class TradeData {
public:
    const PelkoProtocol::Stall& getTradeData() const { return own_; }
    const PelkoProtocol::Stall& getFriendTradeData() const { return visited_; }
    void setTradeData(const PelkoProtocol::Stall& stall) { own_ = stall; }
    void setFriendTradeData(const PelkoProtocol::Stall& stall) { visited_ = stall; }

    void updateTradeData(const PelkoProtocol::StallSlot& entry, bool add);  // else removes the place it names
    void offFriendTradeData(uint16_t place);
    void updateSlotNum(int slots) { own_.wSlotNumber = static_cast<uint16_t>(slots); }

private:
    PelkoProtocol::Stall own_{};
    PelkoProtocol::Stall visited_{};
};
