#pragma once

#include <vector>

#include "Classes/funcmodules/ShopModule/FashionData.h"

enum ShopMainClass {
    SHOP_FARM = 1,
    SHOP_WORKSHOPS = 2,
    SHOP_GARDENS = 3,
    SHOP_LAND = 8,
    SHOP_HOUSES = 9,
    SHOP_FOR_A_TIME = 10,
    SHOP_BACKGROUNDS = 11,
    SHOP_OUTFITS = 12,
    SHOP_EXPERIENCE = 14,
};

// Parts of the main classes that have a list of their own.
enum ShopSubClass {
    SHOP_THEMES = 7,
    SHOP_OUTFITS_FOR_A_TIME = 21,
    SHOP_LAYOUTS = 32,
    SHOP_GIFTS = 34,
    SHOP_OTHER_GOODS = 41,
    SHOP_BUBBLES = 42,
};

// What a good is: `iKind` of its row.
enum ShopKind {
    SHOP_KIND_BUILDING = 1,
    SHOP_KIND_LAND = 2,
    SHOP_KIND_BACKGROUND = 4,
    SHOP_KIND_OUTFIT = 5,
    SHOP_KIND_GIFT = 6,
    SHOP_KIND_OTHER = 7,
};

// The goods of a part of the shop, as this player finds them.
using ShopGoods = std::vector<tagShop_Client>;
ShopGoods goodsOnSale(int mainClass, int subClass);

// Which size the land can have next; after the last one, the next piece beside it.
ShopGoods landOnSale();
// The backgrounds: first the one in use, then those that the player doesn't own, then his own.
ShopGoods backgroundsOnSale(int subClass);
// All that the player has or can buy: what is new to him, what he owns, the rest.
std::vector<FashionData> outfitsOnSale();
std::vector<FashionData> outfitsForATime();
// One outfit, with its row of the shop when it is sold.
FashionData outfit(int avatarId);
