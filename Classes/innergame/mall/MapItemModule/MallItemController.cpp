/*
 * Fills the shown mall with its things and keeps them by number in `items_`, on which the lookups,
 * the view from above and the customers' way all rest. Loading is spread over frames:
 * `initMapData` stores a queue, `loadSome` works it off through `addItem`, and its last round adds
 * the checkout and draws the way. A thing that is being tried out goes through `addProvisional` to
 * `hold`, which makes it the scene's selected one. `shelvesAtPath_` is derived from the way and
 * from where shelves stand, so `drawPathAndSaveShelfInPath` has to run again after either changes.
 */
#include "Classes/innergame/mall/MapItemModule/MallItemController.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"

using engine::Point;

namespace {

MallMapItemLayer* layer() {
    return mallScene()->getMapItemLayer();
}

// Whole numbers can be ordered, so a tile can serve as key of `shelvesAtPath_`. Any fraction is
// cut off.
std::pair<int, int> key(Point tile) {
    return {static_cast<int>(tile.x), static_cast<int>(tile.y)};
}

}  // namespace

Point tileOf(const PelkoProtocol::MallItemPosInfo& place) {
    return engine::pointOf(place.bXPos, place.bYPos);
}

// --- A mall's things come.

void MallItemController::initMapData(const MallInfo& mall) {
    // Must come before the new queue is stored: if a load is still running, this empties
    // `loading_`.
    stopLoading();
    loading_ = {mall.shelves, mall.decorations};
    MainUIMgr::getInstance()->ShowLoadingProgress(true);
    timer_.every(0, {this, &MallItemController::loadSome});
}

void MallItemController::loadSome() {
    constexpr size_t atOnce = 20;
    // These names refer into `loading_`, so the conditions below see the counts grow. With 45
    // shelves and 10 decorations the rounds add 20 shelves, 20 shelves, then 5 shelves and all 10
    // decorations.
    const auto& [shelves, decorations, shelvesDone, decorationsDone] = loading_;
    for (size_t i = 0; i < atOnce && shelvesDone < shelves.size(); ++i) {
        const auto& shelf = shelves[loading_.shelvesDone++];
        MallMapItem* const item =
            addItem(shelf.wSeq, shelf.iID, tileOf(shelf.stPosition), shelf.stPosition.bDirect, shelf.bLevel, true);
        // A shelf that `addItem` refused is null here and fails the cast. It still counts as done,
        // so one bad entry can't stall the loading.
        if (auto* const made = dynamic_cast<MallShelfItem*>(item)) {
            made->setGoodsInfo(shelf.iGoodsID, shelf.wGoodsNumber, true);
            made->setSkinID(shelf.iSkinID);
        }
    }
    // Has its own allowance of 20, but waits for the last shelf.
    for (size_t i = 0; i < atOnce && shelvesDone == shelves.size() && decorationsDone < decorations.size(); ++i) {
        const auto& thing = decorations[loading_.decorationsDone++];
        addItem(thing.wSeq, thing.iID, tileOf(thing.stPosition), thing.stPosition.bDirect, 1, true);
    }
    // Both sums are copies, still valid after `stopLoading` has emptied the queue. A mall without
    // things would divide by zero, hence the plain 100 for it; 20 of 55 give about 36.
    const size_t all = shelves.size() + decorations.size(), done = shelvesDone + decorationsDone;
    MainUIMgr::getInstance()->SetLoadingProgressPercent(
        all ? 100.f * static_cast<float>(done) / static_cast<float>(all) : 100);
    if (done < all) return;

    // Without this the timer would run the closing steps again. They come only now because the way
    // is matched against the shelves, which must all be there.
    stopLoading();
    addCheckoutItem();
    drawPathAndSaveShelfInPath(true);
    fire("EventMallLoadMapItemComplete");
    MallMapItemMgr::getInstance()->peopleControllerEnter();
    layer()->sortAllItemZOrder();
}

void MallItemController::stopLoading() {
    // Outside a load nothing happens, so the progress display is left alone when a mall is merely
    // cleared.
    if (!timer_.isRunning()) return;
    timer_.stop();
    MainUIMgr::getInstance()->ShowLoadingProgress(false);
    loading_ = {};
}

// The checkout isn't in `items_`, so neither `each` nor a lookup by number finds it. Code that
// treats all things has to handle `checkout_` separately, as `setFlat` and `removeAllItems` do.
void MallItemController::addCheckoutItem() {
    MallMapItem* const till = MallMapItem::create(mall::checkoutId);
    if (!till) return;
    till->setData(isAtHome(), MALL_SEQ_CHECKOUT, mall::checkoutId, mallMap()->getMallCheckout(), mall::TO_Y, 1);
    if (!layer()->addItem(till->getImage(), false)) return;
    checkout_ = till;
    till->setFlat(isFlat_);
}

void MallItemController::removeAllItems() {
    stopLoading();
    mallScene()->setSelectedItem(nullptr);
    each([](MallMapItem& item) { layer()->removeItem(item.getImage(), false); });
    items_.clear();
    moved_.clear();
    shelvesAtPath_.clear();
    if (checkout_) layer()->removeItem(checkout_->getImage(), false);
    checkout_ = nullptr;
    layer()->clearArrItems();
}

// --- Things.

MallMapItem* MallItemController::addItem(int seq, int id, Point tile, int direction, int level, bool check) {
    // A number already in use keeps its thing; the newcomer is refused, not swapped in.
    if (items_.contains(seq)) return nullptr;
    MallMapItem* const item = MallMapItem::create(id);
    if (!item) return nullptr;
    item->setData(isAtHome(), static_cast<uint16_t>(seq), id, tile, direction, level);
    // Entered into `items_` only once the layer has taken the image, so what can't stand there
    // leaves no entry.
    if (!layer()->addItem(item->getImage(), check)) return nullptr;
    items_[seq] = item;
    item->setFlat(isFlat_);
    layer()->sortAllItemZOrder();
    return item;
}

void MallItemController::addProvisional(int id, Point tile) {
    // All things being tried out share one number. Unless the earlier one goes first, `addItem`
    // would refuse the new one.
    removeItem(MALL_SEQ_BEING_PLACED, false);
    MallMapItem* const item = addItem(MALL_SEQ_BEING_PLACED, id, tile, mall::TO_Y, 1, false);
    if (!item) return;
    turnWithShelf(*item, tile);
    hold(item);
}

// A skin looks where the shelf does that it is over.
void MallItemController::turnWithShelf(MallMapItem& item, Point tile) const {
    if (!dynamic_cast<MallShelfSkinItem*>(&item)) return;
    // Away from a shelf the skin keeps the direction it has.
    if (const MallMapItem* const shelf = getMallMapItemByPos(tile, MALL_IMAGE_SHELF))
        item.setCurDirection(shelf->getCurDirection());
}

void MallItemController::hold(MallMapItem* item) {
    const auto* const skin = dynamic_cast<const MallShelfSkinItem*>(item);
    // The 0 for anything but a skin also ends a choice of shelves that an earlier skin began.
    processShelfForSkin(skin ? skin->getShelfType() : 0);
    mallScene()->setSelectedItem(item->getImage());
}

void MallItemController::removeItem(int seq, bool clearTiles) {
    const auto found = items_.find(seq);
    if (found == items_.end()) return;
    // Keeps the thing alive once its entry is erased, since its image is needed below.
    const engine::Ref<MallMapItem> item = found->second;
    items_.erase(found);
    // `moved_` may name only things that exist: `resetAllItemsMoveInfo` and `getCurMoveItemsInfo`
    // use what they look up without testing for null.
    std::erase_if(moved_, [seq](const Moved& thing) { return thing.seq == seq; });
    layer()->removeItem(item->getImage(), clearTiles);
}

MallMapItem* MallItemController::getMallMapItemBySeq(int seq) const {
    const auto found = items_.find(seq);
    return found == items_.end() ? nullptr : found->second.get();
}

MallMapItem* MallItemController::getMallMapItemByPos(Point tile, int kind) const {
    const auto isIt = [&](const auto& entry) {
        // Only the one tile stored as its position counts, not the others that a larger thing
        // covers.
        return entry.second->getItemType() == kind && entry.second->getImage()->getTilePos() == tile;
    };
    const auto found = std::ranges::find_if(items_, isIt);
    return found == items_.end() ? nullptr : found->second.get();
}

// Goes over a copy of the list, since `visit` may remove things.
void MallItemController::each(const std::function<void(MallMapItem&)>& visit) const {
    for (const auto& [seq, item] : std::map(items_)) visit(*item);
}

void MallItemController::eachShelf(const std::function<void(MallShelfItem&)>& visit) const {
    each([&](MallMapItem& item) {
        if (auto* const shelf = dynamic_cast<MallShelfItem*>(&item)) visit(*shelf);
    });
}

std::map<int, int> MallItemController::getNeedsGoodsNumForShelf() const {
    std::map<int, int> needs;
    eachShelf([&](MallShelfItem& shelf) {
        if (shelf.getSeq() == MALL_SEQ_BEING_PLACED) return;  // he may put it back
        // Shelves of one type are summed: 30 of 50 and 45 of 50 goods give 25. A type whose
        // shelves are all full gets no entry.
        if (!shelf.isGoodsFull()) needs[shelf.getShelfType()] += shelf.getMaxGoodsNum() - shelf.getCurGoodNum();
    });
    return needs;
}

// --- From above.

void MallItemController::setFlat(bool flat) {
    // `std::exchange` stores the new view and returns the old one, so an unchanged view costs no
    // walk over the things.
    if (std::exchange(isFlat_, flat) == flat) return;
    each([=](MallMapItem& item) { item.setFlat(flat); });
    if (checkout_) checkout_->setFlat(flat);
}

// While the player places a skin, only the shelves that it fits stand upright. All else is seen from above.
void MallItemController::processShelfForSkin(int shelfType) {
    each([&](MallMapItem& item) {
        const auto* const shelf = dynamic_cast<const MallShelfItem*>(&item);
        // A type of 0 gives everything the common view again.
        item.setFlat(shelfType ? !shelf || shelf->getShelfType() != shelfType : isFlat_);
    });
}

// --- The customers' way.

void MallItemController::drawPathAndSaveShelfInPath(bool playEffect) {
    MallMapMgr* const map = mallMap();
    map->DrawPath(true, playEffect);
    std::vector<Point> way = map->GetPath();
    // `way` is a copy, so the end tile can be added for the shelves beside it without changing the
    // map's path.
    way.push_back(map->getMallEnd());
    shelvesAtPath_.clear();
    eachShelf([&](MallShelfItem& shelf) {
        shelf.setSupplyState(false);
        shelf.setNearbyPath(false);
        for (const Point tile : way) {
            // There is no break after a hit. A shelf is entered under each tile of the way that it
            // sells to, and may be both supplied and nearby.
            if (shelf.isInSellArea(tile)) {
                shelf.setSupplyState(true);
                shelvesAtPath_[key(tile)].push_back(shelf.getSeq());
            } else if (shelf.isNearbyByPos(tile)) {
                shelf.setNearbyPath(true);
            }
        }
    });
    each([](MallMapItem& item) { item.showTopTip(true); });
}

std::vector<MallShelfItem*> MallItemController::getShelfItemsInPathByTilePos(Point tile) const {
    std::vector<MallShelfItem*> shelves;
    const auto found = shelvesAtPath_.find(key(tile));
    if (found == shelvesAtPath_.end()) return shelves;
    for (const int seq : found->second) {
        // The list holds numbers, not pointers, so a shelf removed since the way was drawn is just
        // left out.
        if (auto* const shelf = dynamic_cast<MallShelfItem*>(getMallMapItemBySeq(seq))) shelves.push_back(shelf);
    }
    return shelves;
}
