/*
 * Runs the shelves of the mall: their stock, limits, skins, tips and clicks, and the check for
 * laying a skin on one. The limits come from the level row and the skin, so a change of either
 * computes them again before the picture is updated. Customers draw on the stock through
 * `buyGoods`, while the player adds to it through `addGoods`. Two flags, set from outside, tell
 * whether the shelf is near the customers' path and sells to it; they decide which tip is shown
 * and what a click does.
 */
#include <algorithm>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"

using engine::Point;

bool MallShelfItem::init() {
    return MallMapItem::init(MallShelfItemImage::create(this));
}

void MallShelfItem::setData(bool isOwn, uint16_t seq, int id, Point tile, int direction, int level) {
    // The base goes first: the row, the type and the limits below are looked up by the id and
    // level that it stores.
    MallMapItem::setData(isOwn, seq, id, tile, direction, level);
    const auto* item = getItemConfig();
    if (!item) return;
    type_ = item->bSubType;
    computeLimits();
    shelfImage()->showLevel(isOwn, level);
}

const tagMallItemResource_Client* MallShelfItem::getItemResConfig() const {
    // A skin replaces the shelf's own look, and is looked up at level 1 whatever the level of the
    // shelf.
    return skinId_ ? config<MallConfigData>().GetItemResConfigByKey(skinId_, getResDir(), 1)
                   : MallMapItem::getItemResConfig();
}

void MallShelfItem::computeLimits() {
    limits_ = mall::shelfLimits(getItemLevelConfig(), config<MallConfigData>().GetItemConfigByID(skinId_));
}

void MallShelfItem::playAniByType(int type) {
    getImage()->playAniByType(type);
}

void MallShelfItem::setItemLevel(int level) {
    MallMapItem::setItemLevel(level);
    computeLimits();
    playAniByType(MALL_SHELF_UPGRADE);
    shelfImage()->showLevel(isOwn(), level);
}

void MallShelfItem::setSkinID(int skinId) {
    // The new skin is stored in any case, but the same one again causes no redraw.
    if (std::exchange(skinId_, skinId) == skinId) return;
    computeLimits();
    shelfImage()->updateMainImgForced();
    shelfImage()->showLevel(isOwn(), getItemLevel());
    // The capacity may have changed with the skin, and the picture of the goods depends on it.
    updateGoods();
}

// --- Goods.

void MallShelfItem::updateGoods() {
    shelfImage()->updateAllGoodsImg(goodsId_, goods_, limits_.capacity);
}

void MallShelfItem::setGoodsNum(int count, bool refresh) {
    setGoodsInfo(goodsId_, count, refresh);
}

void MallShelfItem::setGoodsInfo(int goodsId, int count, bool refresh) {
    goodsId_ = goodsId;
    goods_ = count;
    if (refresh) updateGoods();
}

// To fill a shelf of capacity 20 that holds 5, the count becomes 20 and the result is true. If it
// holds 25, `std::max` keeps the 25 and the result is false. `count` is the new total, not an
// amount to add: 8 on a shelf with 5 of the same goods makes 8.
bool MallShelfItem::addGoods(int goodsId, int count) {
    const bool isFilled = !goodsId && count == -1;
    if (isFilled && !goodsId_) return false;  // the shelf never had goods: the player still holds it
    const int newId = isFilled ? goodsId_ : goodsId,
              newCount = isFilled ? std::max(goods_, limits_.capacity) : count;
    const bool hasMore = newId != goodsId_ || newCount > goods_;
    // If there is something new, the animation is started instead of the plain redraw.
    setGoodsInfo(newId, newCount, !hasMore);
    if (hasMore) playAniByType(MALL_SHELF_ADD_GOODS);
    showTopTip(true);
    return hasMore;
}

// With a demand of 5 and 3 sold it returns 2. If it returns the demand unchanged, the shelf sold
// nothing, and the customer goes on to the next without a pause.
int MallShelfItem::buyGoods(const std::vector<int>& goodsTypes, int demand) {
    const int sold = mall::sold(type_, goods_, limits_.supply, goodsTypes, demand);
    // The kind of goods is kept even when the last one is sold, so a later (0, -1) still knows
    // what to fill up with.
    setGoodsNum(goods_ - sold, true);
    return demand - sold;
}

// --- The customers' way.

bool MallShelfItem::isInSellArea(Point tile) const {
    return mall::sellsTo(placeAt(getImage()->getTilePos()), tile);
}

bool MallShelfItem::isNearbyByPos(Point tile) const {
    return mall::standsBeside(placeAt(getImage()->getTilePos()), tile);
}

// A shelf that sells to the path also counts as near it. False leaves the nearness alone, because
// a shelf may stand beside the path but face the wrong way.
void MallShelfItem::setSupplyState(bool sells) {
    sellsToPath_ = sells;
    if (sells) isNearPath_ = true;
}

void MallShelfItem::showTopTip(bool show) {
    // The first obstacle wins: a shelf away from the path is told to move, even if it is empty
    // too. Restocking comes up only once the shelf sells to the path.
    const int lack = !isNearPath_     ? MALL_TIP_MOVE
                     : !sellsToPath_  ? MALL_TIP_TURN
                     : !isGoodsFull() ? MALL_TIP_RESTOCK
                                      : MALL_TIP_NONE;
    if (show && !getImage()->isFlat()) getImage()->showTopTip(lack);
    // Also closes a tip left from before when nothing is lacking any more.
    if (!show || getImage()->isFlat() || lack == MALL_TIP_NONE) getImage()->closeTopTip();
}

void MallShelfItem::setTopTipScale(float scale) {
    getImage()->setTopTipScale(scale);
}

// A shelf that sells on the customers' way opens its window. Any other needs a better place,
// so the player gets it into his hand.
void MallShelfItem::onClick() {
    // A click during the animation is ignored.
    if (getImage()->isPlayingOpAni()) return;
    if (sellsToPath_) {
        return ShelfUpgradeMgr::GetInstance()->ShowShelfInfoDialog({.itemId = getID(),
                                                                    .seq = getSeq(),
                                                                    .level = getItemLevel(),
                                                                    .goods = goods_,
                                                                    .mostGoods = limits_.capacity,
                                                                    .supplyValue = limits_.supply,
                                                                    .skinId = skinId_});
    }
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
    const mall::Place place = placeAt(getImage()->getTilePos());
    // The shelf is in the player's hand from now on, so the tiles it stood on become floor again.
    mallMap()->SetGridFlag(MALL_TILE_FLOOR, place.tile, place.width, place.depth);
    MallSceneLayer* const scene = mallScene();
    scene->setSelectedItem(getImage());
    scene->getMapItemLayer()->setItemTop(getImage());
}

// --- Skins.

bool MallShelfSkinItem::init() {
    return MallMapItem::init(MallShelfSkinItemImage::create(this));
}

int MallShelfSkinItem::getShelfType() const {
    const auto* item = getItemConfig();
    return item ? item->bSubType : 0;
}

// Over a shelf the skin will be turned as that is.
bool MallShelfSkinItem::canBePlaced(Point tile) {
    const auto* const row = getItemConfig();
    const auto* const shelf =
        dynamic_cast<MallShelfItem*>(MallMapItemMgr::getInstance()->getMallMapItemByPos(tile, MALL_IMAGE_SHELF));
    // The skin must be made for the same type of shelf as the one under it.
    if (!row || !shelf || shelf->getShelfType() != getShelfType()) return false;
    const mall::Place place = mall::placed(*row, tile, shelf->getCurDirection());
    // Unlike a thing put on the floor, a skin needs tiles that are taken, since it lies on a
    // shelf.
    return mallMap()->IsGridFlag(MALL_TILE_TAKEN, tile, place.width, place.depth);
}
