#pragma once

#include "data/Table.h"
#include "data/tables/Shop.records.h"

// An item of the wish library. The wish module keeps the lower half up to date.
struct WishlibInfo {
    int itemId = 0;
    int payType = 0;
    int price = 0;

    int bIndex = -1;  // the wish slot that holds it
    bool isLock = false;
    bool isWishing = false;
};

// What players can wish for.
class WishConfigData {
public:
    int Load();
    const tagWish_Client* getById(int itemId) const { return wishes_.find(itemId); }
    std::vector<WishlibInfo>& getWishLibInfos() { return library_; }

private:
    tables::Table<tagWish_Client> wishes_;
    std::vector<WishlibInfo> library_;
};
