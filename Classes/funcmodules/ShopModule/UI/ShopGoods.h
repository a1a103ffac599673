#pragma once

#include <vector>

#include "Classes/funcmodules/ShopModule/FashionData.h"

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
