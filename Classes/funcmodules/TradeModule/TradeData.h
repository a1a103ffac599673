#pragma once

#include "protocol/Town.records.h"

// The player's stall and the one that is visited. What lies on a stall is known by its place in the list.
class TradeData {
public:
    static constexpr int nowhere = -1;

    const PelkoProtocol::Stall& getTradeData() const { return own_; }
    const PelkoProtocol::Stall& getFriendTradeData() const { return visited_; }
    void setTradeData(const PelkoProtocol::Stall& stall) { own_ = stall; }
    void setFriendTradeData(const PelkoProtocol::Stall& stall) { visited_ = stall; }

    // With `add` the entry is put onto the stall, otherwise what lies at its place is removed.
    void updateTradeData(const PelkoProtocol::StallSlot& entry, bool add);
    void offFriendTradeData(uint16_t place);
    void updateSlotNum(int slots) { own_.wSlotNumber = static_cast<uint16_t>(slots); }
    bool isFull() const { return own_.dwNumber >= std::size(own_.astStallSlot); }

    // The present place of an entry that was seen at `place`: others before it may have gone meanwhile. Equal
    // entries can stand in for each other.
    static int placeOf(const PelkoProtocol::Stall& stall, const PelkoProtocol::StallSlot& entry, int place);

private:
    PelkoProtocol::Stall own_{};
    PelkoProtocol::Stall visited_{};
};
