/*
 * Turns touches in the mall into item events and movements of the map. The item states take single
 * touches and note the item under the finger as the touch item of the MallSceneLayer.
 * MallMapTouchNormalState takes lists of touches and moves or scales that layer. The two meet in
 * the layer's touch item and selected item: while they are the same, one finger leaves the ground
 * still, and a pan or pinch can clear the touch item, after which the item state finds no tap or
 * long press.
 */
#include "Classes/framework/touchstate/MallTouchStates.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "engine/core/Action.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"

using engine::Point;
using engine::Touch;
using engine::Touches;

namespace {

// Items are matched by tag. Two nulls do not match, so a true result also means that both pointers
// can be used.
bool sameItem(const MallLayerItemImage* a, const MallLayerItemImage* b) {
    return a && b && a->tag() == b->tag();
}

}  // namespace

BaseTouchState* MallItemTouchNormalState::create(MALL_TOUCH_STATE type, MallSceneLayer* sceneLayer) {
    // The working state is no MallItemTouchNormalState and has no sceneLayer_ to fill. A type
    // without a case of its own gets the normal state.
    if (type == MALL_TOUCH_WORKING) return engine::make<MallItemTouchWorkingState>();
    MallItemTouchNormalState* state = type == MALL_TOUCH_LAYOUT    ? engine::make<MallItemTouchLayoutState>()
                                      : type == MALL_TOUCH_TRADING ? engine::make<MallItemTouchTradingState>()
                                                                   : engine::make<MallItemTouchNormalState>();
    state->sceneLayer_ = sceneLayer;
    return state;
}

bool MallItemTouchNormalState::finalize() {
    // Comes before the base call, which clears layer_; afterwards the layer's long press count
    // could not be reset.
    removeLongPressTimer();
    return BaseTouchState::finalize();
}

MallLayerItemImage* MallItemTouchNormalState::itemUnder(Touch* touch) const {
    return sceneLayer_->getMapItemLayer()->itemAt(touch->locationIn(*sceneLayer_));
}

void MallItemTouchNormalState::tell(std::string_view event, MallLayerItemImage* item) {
    auto* data = EventTypes::EventMallItemData::create();
    data->itemType = item->getItemType();
    data->item = item;
    fire(event, data);
}

bool MallItemTouchNormalState::takeTouched(Touch* touch) {
    if (!touch || !sceneLayer_) return false;
    touching_ = true;
    moved_ = false;
    touchSprite_ = itemUnder(touch);
    sceneLayer_->setTouchItem(touchSprite_);
    return true;
}

bool MallItemTouchNormalState::onTouchBegan(Touch* touch) {
    if (!takeTouched(touch)) return false;
    // timer_ holds a single id; registering over a running timer would lose the means to stop it.
    removeLongPressTimer();
    timer_ = TimerManager::getInstance()->registerTimer(500, layer_, &BaseLayer::onLongPressTimeUp, nullptr, 2);
    if (!touchSprite_) return false;
    tell("touchBeganMallItem", touchSprite_);
    return true;
}

void MallItemTouchNormalState::onLongPress() {
    if (!touching_ || moved_ || isCovered()) return;
    // Read again from the layer, because a pan or pinch may have cleared it since the finger came
    // down.
    touchSprite_ = sceneLayer_->getTouchItem();
    if (!touchSprite_) return;
    engine::log("LONGLONGPRESS");
    const engine::Ref<engine::Action> shrink = engine::scaleBy(0.1f, 0.9f, 0.9f);
    touchSprite_->runAction(engine::sequence({shrink, shrink->reversed()}));
    tell("longPressMapItem", touchSprite_);
}

void MallItemTouchNormalState::removeLongPressTimer() {
    if (layer_) layer_->resetLongPressCount();
    TimerManager::getInstance()->removeTimer(timer_);
    timer_ = -1;
}

void MallItemTouchNormalState::letGo() {
    removeLongPressTimer();
    touching_ = moved_ = false;
    touchSprite_ = nullptr;
    if (sceneLayer_) sceneLayer_->setTouchItem(nullptr);
}

void MallItemTouchNormalState::onTouchCancelled(Touch* touch) {
    // With the touch item gone first, sameItem fails in _endTouch, which then cleans up without
    // telling a click.
    sceneLayer_->setTouchItem(nullptr);
    _endTouch(touch);
}

void MallItemTouchNormalState::_endTouch(Touch* touch) {
    if (!touch) return;
    // A tap has to end on the item it began on. Under a window no item is looked up, so nothing is
    // clicked.
    MallLayerItemImage* item = isCovered() ? nullptr : itemUnder(touch);
    if (sameItem(item, sceneLayer_->getTouchItem())) tell("clickMallItem", item);
    removeLongPressTimer();
    touching_ = moved_ = false;
    touchSprite_ = nullptr;
    sceneLayer_->setTouchItem(nullptr);
}

// --- Moving and placing.

// While the player carries an item, its tiles are free.
void MallItemTouchLayoutState::pickUp(MallLayerItemImage* item) {
    item->clearTileState(item->getTilePos(), item->getTileSize());
    sceneLayer_->setSelectedItem(item);
}

bool MallItemTouchLayoutState::onTouchBegan(Touch* touch) {
    if (!takeTouched(touch)) return false;
    // Only one item is carried at a time: while one is selected, a touch on another picks nothing
    // up.
    if (sceneLayer_->getSelectedItem() || !touchSprite_) return true;
    pickUp(touchSprite_);
    sceneLayer_->getMapItemLayer()->setItemTop(touchSprite_);
    tell("touchBeganMallItem", touchSprite_);
    return true;
}

void MallItemTouchLayoutState::onTouchMoved(Touch* touch) {
    MallLayerItemImage* item = sceneLayer_->getTouchItem();
    if (!item || !item->canDrag() || !sameItem(item, sceneLayer_->getSelectedItem())) return;
    // Dividing by the layer's scale keeps the item under the finger: at scale 0.5 a step of 10
    // moves it by 20.
    item->move(item->position() + touch->delta() * (1 / sceneLayer_->scaleX()));
    moved_ = true;
    tell("moveMallItem", item);
}

void MallItemTouchLayoutState::_endTouch(Touch* touch) {
    if (!touch) return;
    MallLayerItemImage* item = itemUnder(touch);
    // onTouchBegan has already picked the item up unless another was selected then. This covers
    // the case that the other was given up while the finger was down.
    if (sameItem(item, sceneLayer_->getTouchItem()) && !sceneLayer_->getSelectedItem()) pickUp(item);
    sceneLayer_->setTouchItem(nullptr);
    touching_ = moved_ = false;
    touchSprite_ = nullptr;
}

// --- The ground.

void MallMapTouchNormalState::onTouchesBegan(const Touches& touches) {
    if (!layer_) return;
    // Has to be read before active_ is overwritten. Three or more touches at once set that to 0,
    // and their moves are ignored.
    const bool isFirst = !active_;
    active_ = touches.size() <= 2;
    if (touches.size() != 1) return;
    updateSceneMoveRange();
    start_ = touches[0]->location();
    if (!isFirst) return fire("ClickOtherArea");  // the second finger of two taps nothing
    auto* data = EventTypes::EventClickSceneData::create();
    data->point = touches[0]->locationIn(*layer_);
    fire("ClickOtherArea", data);
}

void MallMapTouchNormalState::onTouchesMoved(const Touches& touches) {
    if (!active_ || !layer_) return;
    if (touches.size() == 1) pan(touches[0]);
    if (touches.size() != 2) return;
    scene()->setTouchItem(nullptr);
    MallMapMgr* map = mallMap();
    float scale = 0;
    Point offset;
    if (!pan_.pinch(*layer_, touches, map->getMinScale(), map->getMaxScale(), scale, offset)) return;
    layer_->setScale(scale);
    // The limits depend on the layer's scale, so they are renewed after setScale and before moveBy
    // clamps with them.
    updateSceneMoveRange();
    moveBy(offset);
    auto* data = EventTypes::EventSceneData::create();
    data->scale = scale;
    fire("changeSceneScale", data);
}

void MallMapTouchNormalState::pan(Touch* touch) {
    const MallLayerItemImage* touched = scene()->getTouchItem();
    if (sameItem(touched, scene()->getSelectedItem())) return;
    MallMapItemLayer* items = scene()->getMapItemLayer();
    // While the long press is pending, a finger further than tapReach from its start gives up both
    // the press and the tap.
    if (items->isInLongPress() && touched && (touch->location() - start_).length() > MapPan::tapReach) {
        engine::log("removeLongPressTimer by Spec");
        scene()->setTouchItem(nullptr);
        items->removeLongPressTimer();
    }
    moveBy(touch->delta());
}

void MallMapTouchNormalState::moveBy(Point offset) {
    scene()->move(range_.clamp(layer_->position() + offset));
}

void MallMapTouchNormalState::onTouchesEnded(const Touches&) {
    active_ = 0;
    pan_.forget();
}

namespace {

// The smallest and the largest position of the layer, in one direction.
void spanLimits(float scale, float window, float groundOrigin, float ground, float validOrigin, float valid,
                float& minimum, float& maximum) {
    constexpr float strip = 300;  // around the owned area
    // Example at scale 1: an area of 1000 that begins at 1000 gives a span of 1600 from 700 on.
    // With a window of 1000 and a ground of 3000 from 0, the layer may then move between -1300 and
    // -700.
    float length = valid * scale + 2 * strip, origin = validOrigin * scale - strip;
    if (ground <= valid + 2 * strip) {
        length = ground * scale;
        origin = groundOrigin * scale;
    } else if (window >= length) {
        // A window longer than the span gets the area in its middle. With a window of 2000 in the
        // example above, both limits become -500 and the layer stays put.
        length = window;
        origin = validOrigin * scale - (window - valid * scale) * 0.5f;
    }
    minimum = -origin - (length - window);
    if (window > ground * scale + minimum) minimum = window - ground * scale - groundOrigin * scale;
    maximum = origin < 0 ? -groundOrigin * scale : -origin;
    // Beyond the ground it is black.
    minimum = std::max(minimum, window - (groundOrigin + ground) * scale);
    // A ground smaller than the window leaves the minimum above the maximum; Range::clamp then
    // holds the layer at the minimum.
    maximum = std::min(maximum, -groundOrigin * scale);
}

}  // namespace

void MallMapTouchNormalState::updateSceneMoveRange() {
    if (!layer_) return;
    MallMapMgr* map = mallMap();
    const engine::Size window = engine::Director::get().winSize(), ground = map->getMapBGSize();
    const Point corner = map->getMapBGPos();
    const engine::Rect valid = map->getValidScale();
    const float scale = layer_->scaleX();
    spanLimits(scale, window.width, corner.x, ground.width, valid.x, valid.width, range_.minX, range_.maxX);
    spanLimits(scale, window.height, corner.y, ground.height, valid.y, valid.height, range_.minY, range_.maxY);
}
