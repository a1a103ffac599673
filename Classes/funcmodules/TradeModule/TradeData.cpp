#include "Classes/funcmodules/TradeModule/TradeData.h"

#include <algorithm>
#include <span>

using PelkoProtocol::Stall;
using PelkoProtocol::StallSlot;

namespace {

void take(Stall& stall, uint32_t place) {
    if (place >= stall.dwNumber) return;
    std::copy(stall.astStallSlot + place + 1, stall.astStallSlot + stall.dwNumber, stall.astStallSlot + place);
    --stall.dwNumber;
}

}  // namespace

void TradeData::updateTradeData(const StallSlot& entry, bool add) {
    if (!add) {
        take(own_, entry.wSlotIndex);
    } else if (!isFull()) {
        own_.astStallSlot[own_.dwNumber++] = entry;
    }
}

void TradeData::offFriendTradeData(uint16_t place) {
    take(visited_, place);
}

int TradeData::placeOf(const Stall& stall, const StallSlot& entry, int place) {
    const std::span entries(stall.astStallSlot, stall.dwNumber);
    const auto isThat = [&entry](const StallSlot& other) {
        return other.iID == entry.iID && other.wNumber == entry.wNumber && other.dwPrice == entry.dwPrice;
    };
    if (place >= 0 && place < std::ssize(entries) && isThat(entries[static_cast<size_t>(place)])) return place;
    const auto found = std::ranges::find_if(entries, isThat);
    return found == entries.end() ? nowhere : static_cast<int>(found - entries.begin());
}
