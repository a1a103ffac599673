/*
 * Keeps the items of the town, guild and display-stand maps, with their tiles and their drawing
 * order. Items come in through addItem, which gives each a fresh tag, and the other methods
 * recognize their items by tag and parent. On the town and guild maps the position comes from the
 * grid, and a large building whose tiles are taken can be moved nearby, with the server told
 * later. The display stand uses no grid: there a slot number gives both the position and the z.
 */
#include "Classes/framework/layer/MapItemLayer.h"

#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/touchstate/MapItemTouchState.h"
#include "Classes/funcmodules/MapItemModule/BaseItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"

using engine::Point;
using engine::Size;

namespace {

// An item's size in whole tiles, with fractions cut off. It is a copy, so a later setTileSize
// doesn't change it.
struct Footprint {
    int width, depth;
    explicit Footprint(LayerItem* item)
        : width(static_cast<int>(item->getTileSize().width)),
          depth(static_cast<int>(item->getTileSize().height)) {}
};

}  // namespace

MapItemLayer* MapItemLayer::create(int type, bool guild) {
    return engine::make<MapItemLayer>(type, guild);
}

bool MapItemLayer::init(int type, bool guild) {
    // Stored first because map() chooses the grid by it.
    guild_ = guild;
    setTouchState(MapItemTouchState::create());
    return BaseLayer::init(type);
}

MapMgr* MapItemLayer::map() const {
    return guild_ ? GuildMapMgr::GetInstance() : MapMgr::GetInstance();
}

void MapItemLayer::setSceneLayer(SceneLayer* sceneLayer, MapMgrTypeEnum kind) {
    sceneLayer_ = sceneLayer;
    // The cast relies on init having installed a MapItemTouchState, so this layer must not be
    // given a state of another type before this call.
    static_cast<MapItemTouchState*>(getTouchState())->setSceneLayer(sceneLayer, kind);
}

void MapItemLayer::take(LayerItem* item, int z) {
    addChild(item, z, nextTag_++);
}

bool MapItemLayer::addItem(LayerItem* item, bool check) {
    if (!item || (item->tag() > 0 && childByTag(item->tag()))) return false;
    const Footprint size(item);
    // The search runs only when the item's own tiles are taken. If it finds nothing, that is
    // logged and the item is still added at its own place.
    if (check && !map()->IsGridEmpty(item->getTilePos(), size.width, size.depth) && !findFreeSpot(item)) {
        engine::log("Error: cant additem: %d!!!!!!!!", item->tag());
    }
    // Reads the tile position anew, since findFreeSpot may just have changed it.
    item->setPosition(map()->getMapData()->ConvertTileToWorld(item->getTilePos()));
    take(item, 0);
    if (BaseItem* base = item->getBaseItem(); base && check)
        base->setTileState(item->getTilePos(), item->getTileSize());
    // Sets the place in the list but not the z, which stays 0 until sortAllItemZOrder runs.
    order_.add(item);
    return true;
}

// Moves an item whose tiles are taken to a free place nearby, and soon tells the server. Only for a large
// building of the player's own town.
bool MapItemLayer::findFreeSpot(LayerItem* item) {
    const Size size = item->getTileSize();
    // The bound lies just under 6 so that a depth of 6 tiles passes despite float rounding.
    if (item->getItemType() != 1 || size.height < 5.999999f || !isAtHome()) return false;
    const Footprint tiles(item);
    Point spot;
    if (!MapMgr::GetInstance()->IsGridSpaceEnough(item->getTilePos(), tiles.depth - 1, tiles.width - 1,
                                                  tiles.depth, tiles.width, tiles.width * tiles.depth, spot)) {
        return false;
    }
    // Kept in a field because the scheduled call takes no argument. The item itself moves at once,
    // before the server hears of it.
    pendingSpot_ = spot;
    schedule("move", {this, &MapItemLayer::sendPendingMove}, 0, 0, 3);
    item->setTilePos(spot);
    return true;
}

void MapItemLayer::sendPendingMove() {
    // An x of practically 0 means that nothing is waiting. The reset below restores this state, so
    // one spot is sent only once.
    if (std::abs(pendingSpot_.x) < 0.00001f) return;
    townItems()->SendMoveMainItem(pendingSpot_);
    pendingSpot_ = {};
}

bool MapItemLayer::removeItem(LayerItem* item, bool clearTiles) {
    if (!hasLayerItem(item)) return false;
    // Keeps the item alive through the steps below, even if the layer held the last reference.
    const engine::Ref<LayerItem> held = item;
    if (sceneLayer_ && sceneLayer_->getSelectedItem() == item) sceneLayer_->setSelectedItem(nullptr);
    order_.remove(item);
    if (BaseItem* base = item->getBaseItem(); base && clearTiles) {
        base->clearTileState(item->getTilePos(), item->getTileSize());
    }
    removeChild(item);
    return true;
}

bool MapItemLayer::removeItemByTag(int tag, bool clearTiles) {
    // An unknown tag, or a child that isn't a LayerItem, becomes null here, and removeItem answers
    // that with false.
    return removeItem(dynamic_cast<LayerItem*>(childByTag(tag)), clearTiles);
}

bool MapItemLayer::moveItem(LayerItem* item, Point tilePos, bool check) {
    if (!item) return false;
    const Footprint size(item);
    if (check && !map()->IsGridEmpty(tilePos, size.width, size.depth)) {
        engine::log("Error moveItem: cant move to %f, %f", tilePos.x, tilePos.y);
        return false;
    }
    item->setTilePos(tilePos);
    item->move(map()->getMapData()->ConvertTileToWorld(tilePos));
    // Marks the new tiles even without `check`. The old tiles and the drawing order are left to
    // the caller, who can use refreshItemZOrder for the latter.
    if (BaseItem* base = item->getBaseItem()) base->setTileState(tilePos, item->getTileSize());
    return true;
}

void MapItemLayer::refreshItemZOrder(LayerItem* item, bool reapply) {
    if (!item || item->tag() == engine::noTag || !order_.contains(item)) return;
    order_.refresh(item);
    if (reapply) sortAllItemZOrder();
}

void MapItemLayer::setItemTop(LayerItem* item) {
    // An item that isn't in the list is not added by this.
    if (!order_.contains(item)) return;
    order_.setTop(item);
    sortAllItemZOrder();
}

bool MapItemLayer::hasLayerItem(LayerItem* item) const {
    return item && item->tag() != engine::noTag && item->parent() == this;
}

bool MapItemLayer::isInLongPress() {
    return getTouchState()->isInLongPress();
}
void MapItemLayer::removeLongPressTimer() {
    getTouchState()->removeLongPressTimer();
}

DisplayStandMapItemLayer* DisplayStandMapItemLayer::create(int type) {
    return engine::make<DisplayStandMapItemLayer>(type, false);
}

bool DisplayStandMapItemLayer::addItem(LayerItem* item, int slot, int) {
    if (!item) return false;
    // Slots count from 1, with ten to a row. Slot 12 gives row 1 and column 1, hence x = 1750 -
    // (91 - 190) = 1849 and y = 1795 - (48 + 99) = 1648.
    const int row = (slot - 1) / 10, column = (slot - 1) % 10;
    // The slot is also the z, so higher slots are drawn over lower ones, whatever the order in
    // which they were added.
    take(item, slot);
    if (auto* image = dynamic_cast<DisplayStandItemImage*>(item)) image->setImage();
    item->setPosition({static_cast<float>(1750 - (91 * row - 190 * column)),
                       static_cast<float>(1795 - (48 * row + 99 * column))});
    // Simply appends: the list serves here to find the items again, not to sort them by tiles.
    order_.setTop(item);
    return true;
}

bool DisplayStandMapItemLayer::removeItem(LayerItem* item) {
    // Unlike on the town map, there are no tiles to free and no selection to drop.
    if (!item || item->tag() < 1 || !hasLayerItem(item)) return false;
    order_.remove(item);
    removeChild(item);
    return true;
}

void DisplayStandMapItemLayer::setAllMapItemOpac(int opacity) {
    for (LayerItem* item : order_.items()) {
        // Items of another kind are passed over and keep their opacity.
        if (auto* image = dynamic_cast<DisplayStandItemImage*>(item)) image->setMainImageOpca(opacity);
    }
}
