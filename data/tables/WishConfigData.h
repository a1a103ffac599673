#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// An item of the wish library. The members from `bIndex` on are for a window that
// keeps a copy while the player chooses.
struct WishlibInfo {
    int iCommodityID = 0;  // the item
    int iPayType = 0;
    int iCost = 0;

    int bIndex = -1;         // the wish slot that it is chosen for
    bool isSelect = false;   // chosen since the library was opened
    bool isLock = false;     // can't be chosen
    bool isWishing = false;  // is in a slot already
};

// What players can wish for.
class WishConfigData {
public:
    int Load();
    const tagWish_Client* getById(int itemId) const { return wishes_.find(itemId); }
    const std::vector<WishlibInfo>& getWishLibInfos() const { return library_; }

private:
    tables::Table<tagWish_Client> wishes_;
    std::vector<WishlibInfo> library_;
};
