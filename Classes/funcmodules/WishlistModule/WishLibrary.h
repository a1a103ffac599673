#pragma once

#include <vector>

#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "data/tables/WishConfigData.h"

// What can be wished for, and what the player is about to choose for his empty slots.
class WishLibrary {
public:
    static constexpr int slotCount = 6;

    void open(const std::vector<PelkoProtocol::CSWishInfo>& slots);
    const std::vector<WishlibInfo>& entries() const { return entries_; }
    int count() const;                                      // slots that hold something, with what is chosen
    void toggle(size_t entry);                              // into the first free slot, or out of its slot again
    std::vector<PelkoProtocol::CSWishInfo> chosen() const;  // by slot

private:
    bool isFree(int slot) const;
    void lock();

    std::vector<WishlibInfo> entries_;
    std::vector<PelkoProtocol::CSWishInfo> slots_;
};
