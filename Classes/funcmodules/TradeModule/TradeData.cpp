/*
 * Changes the two stall lists in place, keeping the entries packed from index 0 up to dwNumber.
 */
#include "Classes/funcmodules/TradeModule/TradeData.h"

#include <algorithm>

using PelkoProtocol::Stall;

namespace {
void take(Stall& stall, uint32_t place) {
    if (place >= stall.dwNumber) return;
    // With 5 entries and place 1, entries 2 to 4 move to 1 to 3, and dwNumber becomes 4.
    std::copy(stall.astStallSlot + place + 1, stall.astStallSlot + stall.dwNumber, stall.astStallSlot + place);
    --stall.dwNumber;
}
}  // namespace

void TradeData::updateTradeData(const PelkoProtocol::StallSlot& entry, bool add) {
    if (!add) {
        take(own_, entry.wSlotIndex);
    } else if (own_.dwNumber < std::size(own_.astStallSlot)) {
        own_.astStallSlot[own_.dwNumber++] = entry;
    }
}

void TradeData::offFriendTradeData(uint16_t place) {
    take(visited_, place);
}
