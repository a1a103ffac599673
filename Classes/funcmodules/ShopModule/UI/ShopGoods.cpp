/*
 * Turns rows of the shop's table into the lists that the dialog shows, filtered and ordered by
 * what the player has at that moment. Plain parts are copied row by row, while land and
 * backgrounds go through rules of their own. Outfits become FashionData, which joins the avatar's
 * settings, the row that sells it and the player's state. Nothing is kept between calls, so a list
 * has to be asked for again once something has been bought.
 */
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"

#include <algorithm>

#include "Classes/funcmodules/EditorModule/ChangeBackgrUI.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/ShopConfigData.h"

namespace {

const ShopConfigData::Page& pageOf(int mainClass, int subClass) {
    return config<ShopConfigData>().getShopConfigs(mainClass, subClass);
}

// Without a row the shop part is a default tagShop_Client, so an outfit that isn't sold still
// gives a complete record.
FashionData fashionOf(const tagAvatarAttr_Client& avatar, const tagShop_Client* row) {
    return {.shop = row ? *row : tagShop_Client(),
            .avatar = avatar,
            .isWorn = player()->GetCurAvartar() == avatar.dwID,
            .isOwned = player()->haveThisAvatar(avatar.dwID)};
}

}  // namespace

ShopGoods goodsOnSale(int mainClass, int subClass) {
    if (mainClass == SHOP_LAND) return landOnSale();
    if (mainClass == SHOP_BACKGROUNDS) return backgroundsOnSale(subClass);
    ShopGoods goods;
    for (const tagShop_Client* row : pageOf(mainClass, subClass)) goods.push_back(*row);
    return goods;
}

// A size has to exceed the owned land in both directions: with 40 by 40 owned, 60 by 60 is listed
// and 60 by 40 is not. Single pieces are looked at only when no such size is left.
ShopGoods landOnSale() {
    const auto& land = config<ExpandMapConfigData>();
    const engine::Size owned = MapBlockMgr::GetInstance()->getBlockSize();
    ShopGoods goods;
    for (const tagShop_Client* row : pageOf(SHOP_LAND, 0)) {
        const tagExpandMap_Client* size = land.getExpandConfigByID(row->iCommodityID);
        if (size && size->wWidth > owned.width && size->wHeight > owned.height) goods.push_back(*row);
    }
    if (!goods.empty()) return goods;
    // One past the highest index so far: after 4 comes the piece with index 5. If there is none,
    // the list stays empty.
    const auto* piece = land.getExpandGridConfigByGridIndex(MapMgr::GetInstance()->getMapExpandMapMaxIndex() + 1);
    if (!piece) return goods;
    const auto& rows = pageOf(SHOP_LAND, 0);
    // Pieces are sold on the same page as sizes, and iCommodityID holds the ID from the land table
    // for both. A piece without a row can't be offered.
    const auto row = std::ranges::find(rows, piece->dwID, &tagShop_Client::iCommodityID);
    if (row != rows.end()) goods.push_back(**row);
    return goods;
}

ShopGoods backgroundsOnSale(int subClass) {
    ShopGoods goods;
    for (const tagShop_Client* row : pageOf(SHOP_BACKGROUNDS, subClass)) {
        const auto* background = config<BackgroundConfigData>().GetBackgroundById(row->iGoodsID);
        if (!background) continue;
        const bool isOwned = player()->getBgStatus(row->iGoodsID) != BACKGROUND_NOT_OWNED;
        const bool isListed = std::ranges::count(goods, row->iGoodsID, &tagShop_Client::iGoodsID);
        // Several rows may sell the same background. Once it is owned, only its first row is kept,
        // even if bShopShow would hide it; until then each row with bShopShow 1 is kept.
        if (isOwned ? !isListed : background->bShopShow == 1) goods.push_back(*row);
    }
    std::ranges::stable_sort(goods, {}, [](const tagShop_Client& row) {
        // The status is the index here, so it must lie between 0 and 3. Statuses 0 and 3 share the
        // first place; within a place the lower iSort comes first, and equal ones keep the table's
        // order.
        constexpr int places[] = {0, 1, 2, 0};  // the place in the list for each background status
        return std::pair(places[player()->getBgStatus(row.iGoodsID)], row.iSort);
    });
    return goods;
}

std::vector<FashionData> outfitsOnSale() {
    const auto& avatars = config<AvatarConfigData>();
    std::vector<FashionData> fresh, owned, others;
    for (const tagShop_Client* row : pageOf(SHOP_OUTFITS, 0)) {
        const auto* avatar = avatars.GetAvatarConfigRefByID(row->iGoodsID);
        // Owned outfits are left to the loop below, or they would be listed twice.
        if (!avatar || player()->haveThisAvatar(row->iGoodsID)) continue;
        (row->bNew ? fresh : others).push_back(fashionOf(*avatar, row));
    }
    // Goes by the player's own list instead of the shop's page, so outfits that are no longer sold
    // appear too. IDs without settings are skipped.
    for (const int id : player()->GetListGotAvatarId()) {
        if (avatars.GetAvatarConfigRefByID(id)) owned.push_back(outfit(id));
    }
    // The highest dwSort comes first, while the other two groups keep the table's order.
    std::ranges::stable_sort(owned, std::greater(), [](const FashionData& each) { return each.avatar.dwSort; });
    fresh.insert(fresh.end(), owned.begin(), owned.end());
    fresh.insert(fresh.end(), others.begin(), others.end());
    return fresh;
}

// Unlike outfitsOnSale, this keeps owned outfits in their places and leaves it to isOwned to tell
// them apart.
std::vector<FashionData> outfitsForATime() {
    std::vector<FashionData> outfits;
    for (const tagShop_Client* row : pageOf(SHOP_FOR_A_TIME, SHOP_OUTFITS_FOR_A_TIME)) {
        const auto* avatar = config<AvatarConfigData>().GetAvatarConfigRefByID(row->iGoodsID);
        if (avatar) outfits.push_back(fashionOf(*avatar, row));
    }
    return outfits;
}

FashionData outfit(int avatarId) {
    const tagAvatarAttr_Client avatar = config<AvatarConfigData>().GetAvatarConfigByID(avatarId);
    // The regular page is searched first, so its row wins when an outfit is sold on both.
    for (const auto* page : {&pageOf(SHOP_OUTFITS, 0), &pageOf(SHOP_FOR_A_TIME, SHOP_OUTFITS_FOR_A_TIME)}) {
        const auto row = std::ranges::find(*page, avatarId, &tagShop_Client::iGoodsID);
        if (row != page->end()) return fashionOf(avatar, *row);
    }
    return fashionOf(avatar, nullptr);
}
