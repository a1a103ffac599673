#pragma once

#include "data/tables/Shop.records.h"
#include "data/tables/Social.records.h"

// An outfit as the shop shows it.
struct FashionData {
    tagShop_Client shop;  // all 0 when it isn't for sale
    tagAvatarAttr_Client avatar;
    bool isWorn = false;
    bool isOwned = false;
};
