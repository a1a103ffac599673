/*
 * Manages the items on the mall's map: which are there, which tiles they take, in what order they
 * are drawn and which one is selected. The scene layer stacks the map, item and drop layers and
 * listens for changes of the layout operation, which it turns into touch states. The item layer
 * keeps its children and its drawing order in step, so items must enter and leave through addItem
 * and removeItem. The order becomes visible only when sortAllItemZOrder writes it into the z
 * values.
 */
#include "Classes/framework/layer/MallSceneLayer.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/OperationStatus.h"
#include "Classes/framework/touchstate/MallTouchStates.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"

using engine::Point;

// --- The items.

MallMapItemLayer* MallMapItemLayer::create(int type, MallSceneLayer* sceneLayer) {
    return engine::make<MallMapItemLayer>(type, sceneLayer);
}

bool MallMapItemLayer::init(int type, MallSceneLayer* sceneLayer) {
    // Set before the touch state is made, because the state is given this pointer.
    sceneLayer_ = sceneLayer;
    setTouchState(MALL_TOUCH_NORMAL);
    return BaseLayer::init(type);
}

void MallMapItemLayer::setTouchState(MALL_TOUCH_STATE type) {
    // The old state may be the caller. It lives until the frame ends, so it can finish.
    if (getTouchState()) getTouchState()->finalize();
    setTouchState(MallItemTouchNormalState::create(type, sceneLayer_));
}

bool MallMapItemLayer::isChild(MallLayerItemImage* image) const {
    return image && image->tag() != engine::noTag && image->parent() == this;
}

bool MallMapItemLayer::addItem(MallLayerItemImage* image, bool check) {
    // A tag above 0 that a child already has means that the image was added before.
    if (!image || (image->tag() > 0 && childByTag(image->tag()))) return false;
    if (check && !image->isTileValid(image->getTilePos(), image->getTileSize())) {
        engine::log("Error: cant additem: %d!!!!!!!!", image->tag());
        return false;
    }
    // The tile position must be set before the call, as the place on screen comes from it.
    image->move(mallMap()->ConvertTileToWorld(image->getTilePos()));
    addChild(image, 0, nextTag_++);
    if (check) image->setTileState(image->getTilePos(), image->getTileSize());
    // This only finds the place in the list. The child keeps z 0 until the next sortAllItemZOrder.
    order_.add(image);
    return true;
}

bool MallMapItemLayer::removeItem(MallLayerItemImage* image, bool clearTiles) {
    if (!isChild(image)) return false;
    // The order list owns nothing, so removeChild may drop the last reference. This one keeps the
    // image alive until the end of the call.
    const engine::Ref<MallLayerItemImage> held = image;
    if (clearTiles) image->clearTileState(image->getTilePos(), image->getTileSize());
    if (sceneLayer_->getSelectedItem() == image) sceneLayer_->setSelectedItem(nullptr);
    order_.remove(image);
    removeChild(image);
    return true;
}

bool MallMapItemLayer::moveItem(MallLayerItemImage* image, Point tilePos, bool check) {
    if (!image) return false;
    if (check && !image->canBePlaced(tilePos)) {
        engine::log("Error: cant moveItem: %d!!!!!!!!", image->tag());
        return false;
    }
    // The tiles of the old place are not released here, so a caller that had them marked has to
    // clear them itself.
    image->setTilePos(tilePos);
    image->move(mallMap()->ConvertTileToWorld(tilePos));
    if (check) image->setTileState(tilePos, image->getTileSize());
    refreshItemZOrder(image, true);
    return true;
}

void MallMapItemLayer::refreshItemZOrder(MallLayerItemImage* image, bool reapply) {
    if (!image || image->tag() == engine::noTag || !order_.contains(image)) return;
    order_.refresh(image);
    // Passing false lets a caller refresh several items and write the z values once at the end.
    if (reapply) sortAllItemZOrder();
}

void MallMapItemLayer::setItemTop(MallLayerItemImage* image) {
    if (!order_.contains(image)) return;
    order_.setTop(image);
    sortAllItemZOrder();
}

// --- The root.

MallSceneLayer* MallSceneLayer::create(int type) {
    return engine::make<MallSceneLayer>(type);
}

bool MallSceneLayer::init(int type) {
    BaseLayer::init(type);
    setTouchEnabled(true);
    mapLayer_ = BaseLayer::create(3);
    itemLayer_ = MallMapItemLayer::create(17, this);
    dropLayer_ = BaseLayer::create(6);
    itemLayer_->setTouchEnabled(true);
    dropLayer_->setTouchEnabled(true);
    addChild(mapLayer_, 1, 101);
    addChild(itemLayer_, 2, 102);
    addChild(dropLayer_, 3, 103);
    EventDispacher::getInstance()->addEvent(this, &MallSceneLayer::operationChanged, "changeLayoutOperation");
    return true;
}

void MallSceneLayer::setSelectedItem(MallLayerItemImage* item) {
    // Choosing the selected item again changes nothing. Null gets past this line and clears the
    // selection.
    if (item && selectedItem_ && item->tag() == selectedItem_->tag()) return;
    if (selectedItem_) selectedItem_->setSelected(false);
    selectedItem_ = item;
    if (item) item->setSelected(true);
}

void MallSceneLayer::operationChanged(engine::Object* payload) {
    const auto* data = dynamic_cast<EventTypes::EventLayoutOperationData*>(payload);
    if (!data) return;
    const bool moves = data->status == OPERATION_MALL_MOVE || data->status == OPERATION_MALL_PLACE_FROM_BAG;
    const bool buys = data->status == OPERATION_MALL_PLACE_FROM_SHOP;
    // Moving an item and placing one from the bag share the layout state, buying has its own, and
    // every other status falls back to normal.
    itemLayer_->setTouchState(moves ? MALL_TOUCH_LAYOUT : buys ? MALL_TOUCH_TRADING : MALL_TOUCH_NORMAL);
    // The root's own state is made at the first change and kept, while its move range is updated
    // at each one.
    if (!getTouchState()) setTouchState(engine::make<MallMapTouchNormalState>());
    getTouchState()->updateSceneMoveRange();
}
