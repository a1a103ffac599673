/*
 * Holds a choice of wishes until it is read out with chosen(). open() must come first: it copies
 * the player's slots and the configured entries, which toggle() then assigns to free slots or
 * releases. Each change ends in lock(), which works out anew what can still be chosen.
 */
#include "Classes/funcmodules/WishlistModule/WishLibrary.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"

using PelkoProtocol::CSWishInfo;

void WishLibrary::open(const std::vector<CSWishInfo>& slots) {
    slots_ = slots;
    entries_ = config<WishConfigData>().getWishLibInfos();
    for (WishlibInfo& entry : entries_)
        entry.isWishing = std::ranges::count(slots_, entry.iCommodityID, &CSWishInfo::iCommodityID) > 0;
    lock();
}

bool WishLibrary::isFree(int slot) const {
    const bool isTaken = std::ranges::any_of(
        entries_, [slot](const WishlibInfo& entry) { return entry.isSelect && entry.bIndex == slot; });
    // A commodity of 0 marks a slot as empty. The caller must keep `slot` within slots_.
    return !isTaken && !slots_[static_cast<size_t>(slot)].iCommodityID;
}

int WishLibrary::count() const {
    int count = 0;
    for (int slot = 0; slot < static_cast<int>(slots_.size()); slot++) count += !isFree(slot);
    return count;
}

void WishLibrary::toggle(size_t index) {
    if (index >= entries_.size()) return;
    WishlibInfo& entry = entries_[index];
    if (entry.isLock || entry.isWishing) return;
    if (entry.isSelect) {
        entry.isSelect = false;
        entry.bIndex = -1;
    } else {
        // The lowest free slot is taken: with 0 and 2 occupied, the entry goes into 1. If none is
        // free, nothing changes.
        int slot = 0;
        while (slot < static_cast<int>(slots_.size()) && !isFree(slot)) slot++;
        if (slot == static_cast<int>(slots_.size())) return;
        entry.isSelect = true;
        entry.bIndex = slot;
    }
    lock();
}

// Once all slots are taken, nothing else can be chosen; and never a resident or an outfit that the player has.
void WishLibrary::lock() {
    const bool isFull = count() == static_cast<int>(slots_.size());
    for (WishlibInfo& entry : entries_) {
        // Chosen entries stay unlocked when all slots are full, or toggle() couldn't release them
        // again.
        entry.isLock = (isFull && !entry.isSelect && !entry.isWishing) ||
                       player()->haveThisNPC(entry.iCommodityID) || player()->haveThisAvatar(entry.iCommodityID);
    }
}

std::vector<CSWishInfo> WishLibrary::chosen() const {
    std::vector<CSWishInfo> wishes;
    for (const WishlibInfo& entry : entries_) {
        if (!entry.isSelect) continue;
        // The slot's record is copied whole, so its own bIndex comes along and only the commodity
        // is replaced. An entry's bIndex is a position in slots_.
        wishes.push_back(slots_[static_cast<size_t>(entry.bIndex)]);
        wishes.back().iCommodityID = entry.iCommodityID;
    }
    // The loop follows the order of the library, not that of the slots.
    std::ranges::sort(wishes, {}, &CSWishInfo::bIndex);
    return wishes;
}
