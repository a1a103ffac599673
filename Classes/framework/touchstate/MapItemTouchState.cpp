/*
 * Follows one touch from its beginning to a tap, a drag or a long press, and fires an event for
 * what came of it. The item under the finger is kept in the SceneLayer as the current touch item,
 * where the map's own touch state can clear it to call off the tap and the long press. What a
 * touch may do depends on the operation status, which is asked for anew at each step because it
 * can change during a touch. Both layer_ and sceneLayer_ have to be set before touches arrive.
 */
#include "Classes/framework/touchstate/MapItemTouchState.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapItemModule/BaseItem.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Action.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"

using engine::Touch;

namespace {

int status() {
    return LayerManager::getInstance()->getOperationStatus();
}

bool sameItem(const LayerItem* a, const LayerItem* b) {
    return a && b && a->tag() == b->tag();
}

}  // namespace

void MapItemTouchState::setSceneLayer(SceneLayer* sceneLayer, MapMgrTypeEnum kind) {
    sceneLayer_ = sceneLayer;
    kind_ = kind;
}

MapItemLayer* MapItemTouchState::items() const {
    return static_cast<MapItemLayer*>(layer_);
}

bool MapItemTouchState::finalize() {
    // Needs layer_ to reset the layer's long press count, so it runs before the base call clears
    // that pointer.
    removeLongPressTimer();
    return BaseTouchState::finalize();
}

LayerItem* MapItemTouchState::_getTouchSprite(Touch* touch) const {
    return items()->itemAt(touch->locationIn(*layer_));
}

void MapItemTouchState::tell(std::string_view event, LayerItem* item) {
    auto* data = EventTypes::EventMapItemData::create();
    data->itemType = item->getItemType();
    data->item = item;
    fire(event, data);
}

bool MapItemTouchState::onTouchBegan(Touch* touch) {
    if (!touch || !sceneLayer_) return false;
    touching_ = true;
    moved_ = false;
    touchSprite_ = nullptr;
    LayerItem* item = _getTouchSprite(touch);
    sceneLayer_->setCurTouchItem(item);
    if (!item) return false;
    engine::log("Touch item: %d", item->getTileIndex());
    dragItem_ = item;
    // While an item is selected in edit mode, touching an item is not announced.
    if (status() != OPERATION_EDIT_ITEM || !sceneLayer_->getSelectedItem()) tell("touchBeganMapItem", item);
    if (status() == OPERATION_NORMAL) {
        stopTimer();
        timer_ = TimerManager::getInstance()->registerTimer(500, static_cast<BaseLayer*>(layer_),
                                                            &BaseLayer::onLongPressTimeUp, nullptr, 2);
    }
    return true;
}

void MapItemTouchState::onTouchMoved(Touch* touch) {
    LayerItem* item = sceneLayer_->getCurTouchItem();
    // Only the selected item follows the finger. dragItem_ is a weak reference and turns null if
    // the item goes away in the middle of a drag.
    if (!item || !item->canDrag() || !sameItem(item, sceneLayer_->getSelectedItem()) || !dragItem_) return;
    dragItem_->move(dragItem_->position() + touch->delta() * (1 / sceneLayer_->scaleX()));
    touchSprite_ = nullptr;
    moved_ = true;
    tell("moveMapItem", dragItem_);
}

void MapItemTouchState::onLongPress() {
    if (!touching_ || moved_ || isCovered()) return;
    if (status() != OPERATION_NORMAL) return;  // another finger may have begun to build
    // Taken from the scene layer and not from the start of the touch: a map that was panned or
    // zoomed meanwhile has cleared it, and then no press is told.
    touchSprite_ = sceneLayer_->getCurTouchItem();
    if (!touchSprite_) return;
    engine::log("LONGLONGPRESS");
    const engine::Ref<engine::Action> shrink = engine::scaleBy(0.1f, 0.9f, 0.9f);
    touchSprite_->runAction(engine::sequence({shrink, shrink->reversed()}));
    tell("longPressMapItem", touchSprite_);
}

void MapItemTouchState::removeLongPressTimer() {
    if (stopTimer()) engine::log("call removeLongPressTimer");
}

bool MapItemTouchState::stopTimer() {
    if (layer_) layer_->resetLongPressCount();
    // The id is given up in the same step, so a second call returns false and nobody takes the old
    // timer for a running one.
    const int timer = std::exchange(timer_, -1);
    TimerManager::getInstance()->removeTimer(timer);
    return timer > 0;
}

void MapItemTouchState::letGo() {
    stopTimer();
    touching_ = moved_ = false;
    touchSprite_ = dragItem_ = nullptr;
    if (sceneLayer_) sceneLayer_->setCurTouchItem(nullptr);
}

void MapItemTouchState::onTouchCancelled(Touch* touch) {
    // Makes the comparison in _endTouch fail, so no tap follows; touchEndMapItem is still fired.
    sceneLayer_->setCurTouchItem(nullptr);
    _endTouch(touch);
}

void MapItemTouchState::_endTouch(Touch* touch) {
    LayerItem* item = touch && !isCovered() ? _getTouchSprite(touch) : nullptr;
    if (sameItem(item, sceneLayer_->getCurTouchItem())) {
        engine::log("Click Item!!!!: %d", item->tag());
        tapped(item);
    }
    fire("touchEndMapItem");
    // The status is read after the tap, whose handling may have changed it. Outside normal
    // operation the timer is left running, but onLongPress returns once touching_ is false.
    if (status() == OPERATION_NORMAL && stopTimer()) engine::log("EndTouch to remove longpress timer!!!!!!");
    if (moved_) engine::log("Move Item End!!!!");
    touching_ = moved_ = false;
    touchSprite_ = nullptr;
}

void MapItemTouchState::tapped(LayerItem* item) {
    BaseItem* base = item->getBaseItem();
    const bool noneSelected = !sceneLayer_->getSelectedItem();
    if (status() == OPERATION_EDIT_ITEM) {
        // In edit mode a tap only picks an item up. With one already selected, or with an item
        // that has no base or one of type 0, it does nothing and tells no click.
        if (!noneSelected || !base || base->getBaseItemType() == 0) return;
        // While the player holds an item, its tiles are free.
        MapMgr* map = kind_ == MAP_GUILD ? GuildMapMgr::GetInstance() : MapMgr::GetInstance();
        map->SetGridFlag(TILE_FREE, item->getTilePos(), static_cast<int>(item->getTileSize().width),
                         static_cast<int>(item->getTileSize().height));
        sceneLayer_->setSelectedItem(item);
    } else if (status() == OPERATION_GUILD && noneSelected && base && base->getBaseItemType() == 2) {
        sceneLayer_->setSelectedItem(item);
    } else {
        // Also reached in guild operation, when something is selected already or the base is not
        // of type 2.
        tell("clickMapItem", item);
    }
}
