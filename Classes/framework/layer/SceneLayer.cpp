/*
 * Builds a map's stack of layers, tracks the selected item, and runs the camera move in two
 * stages. `init` gets touch state, item layer and map kind from virtual methods, so guild and
 * display stand swap in their own. `moveToAimPos` glides by an action, `startZoom` then turns on
 * updates, and `onFrame` scales step by step; both stages take their positions from the touch
 * state.
 */
#include "Classes/framework/layer/SceneLayer.h"

#include <algorithm>

#include "Classes/framework/touchstate/MapTouchState.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Action.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"

using engine::Point;

namespace {

constexpr float aimScale = 1.8f;

// The layer between ground and items. It does nothing with touches, and leaves them to the other layers.
class EffectLayer : public engine::Layer {
public:
    void registerWithTouchDispatcher() override { engine::TouchDispatcher::get().add(this, this, 10, false); }
    bool touchBegan(engine::Touch*) override { return true; }
};

}  // namespace

SceneLayer* SceneLayer::create(int type) {
    return engine::make<SceneLayer>(type);
}

bool SceneLayer::init(int type) {
    BaseLayer::init(type);
    setTouchEnabled(true);
    setTouchState(createTouchState());
    mapLayer_ = BaseLayer::create(3);
    auto* effects = engine::make<EffectLayer>();
    effects->setTouchEnabled(true);
    itemLayer_ = createItemLayer();
    itemLayer_->setTouchEnabled(true);
    itemLayer_->setSceneLayer(this, mapKind());
    dropLayer_ = BaseLayer::create(6);
    dropLayer_->setTouchEnabled(true);
    addChild(mapLayer_, 1, 101);
    addChild(effects, 2, 102);
    addChild(itemLayer_, 3, 103);
    addChild(dropLayer_, 4, 104);
    return true;
}

BaseTouchState* SceneLayer::createTouchState() {
    return MapTouchState::create();
}
MapItemLayer* SceneLayer::createItemLayer() {
    return MapItemLayer::create(5, false);
}

void SceneLayer::setSelectedItem(LayerItem* item) {
    // Tags are compared, so choosing the selected item again doesn't deselect it first. Null only
    // clears the selection.
    if (selectedItem_ && (!item || item->tag() != selectedItem_->tag())) selectedItem_->setSelected(false);
    selectedItem_ = item;
    if (item) {
        item->setSelected(true);
        itemLayer_->setItemTop(item);
    }
    engine::log("Set Selected Item: %p", static_cast<void*>(item));
}

void SceneLayer::moveToAimPos(Point point, Point aim) {
    auto* state = static_cast<MapTouchState*>(getTouchState());
    state->updateSceneMoveRange();
    const Point target = state->_getMovePos(aim - point);
    // `_getMovePos` takes a shift and returns a position, which need not be the full shift. The
    // pivot follows the real result: with the layer at (0, 0), `point` (300, 200) and a target of
    // (60, 0), it is (360, 200).
    const Point pivot = point + (target - position());
    runAction(engine::sequence({engine::moveTo(0.2f, target), engine::call([this, pivot] { startZoom(pivot); })}));
}

void SceneLayer::startZoom(Point pivot) {
    // Must wait for the end of the glide, because `fromWorld` depends on where the layer lies now.
    // In layer space the pivot then stays the same while the scale changes.
    zoomPivot_ = fromWorld(pivot);
    zooming_ = true;
    scheduleUpdate();
}

void SceneLayer::onFrame(float) {
    if (!zooming_) return;
    const float scale = scaleX();
    const float rest = aimScale - scale;
    // Each frame changes the scale by 0.1, whatever time has passed, and stops once less than 0.1
    // is left. From 1.25 it takes five steps to 1.75 and ends there, not at exactly 1.8.
    if (std::abs(rest) < 0.1f) {
        zooming_ = false;
        unscheduleUpdate();
        fire("EVENT_MOVE_SCALE_SCENE_END");
        return;
    }
    const float next = scale + std::clamp(rest, -0.1f, 0.1f);
    setScale(next);
    auto* state = static_cast<MapTouchState*>(getTouchState());
    state->updateSceneMoveRange();
    // Scaling moves the pivot on the screen, and this shift undoes that: for a pivot at (100, 50)
    // and a step from 1.0 to 1.1 it is (-10, -5).
    setPosition(state->_getMovePos(zoomPivot_ * (scale - next)));
}

// --- The scene layers of the guild and of the display stand.

void GuildSceneLayer::onEnter() {
    SceneLayer::onEnter();
    GuildMapMgr* const map = GuildMapMgr::GetInstance();
    const float scale = map->getMinScale();
    setScale(scale);
    const float window = engine::Director::get().winSize().height;
    // Lines up the map's top with the window's, but never sinks the map by more than 200. With a
    // window 640 high, a scaled map of 800 gives -160, and one of 960 gives -200 instead of -320.
    setPosition({0, std::max(-200.f, window - map->getMapBGSize().height * scale)});
}
BaseTouchState* GuildSceneLayer::createTouchState() {
    return GuildMapTouchState::create();
}
MapItemLayer* GuildSceneLayer::createItemLayer() {
    return MapItemLayer::create(5, true);
}

BaseTouchState* DisplayStandSceneLayer::createTouchState() {
    return DisplayStandMapTouchState::create();
}
MapItemLayer* DisplayStandSceneLayer::createItemLayer() {
    return DisplayStandMapItemLayer::create(5);
}
DisplayStandMapItemLayer* DisplayStandSceneLayer::getDisplayStandMapItemLayer() const {
    return static_cast<DisplayStandMapItemLayer*>(getMapItemLayer());
}

void DisplayStandSceneLayer::updataSceneScale() {
    const DisplayStandMapMgr* const map = DisplayStandMapMgr::getInstance();
    if (!map->getMapShowSize()) return;
    const engine::Size window = engine::Director::get().winSize(), ground = map->getMapBGSize();
    const float scale = map->getMinScale();
    setScale(scale);
    // Centres the ground, counted 300 higher than it is, at whole coordinates. A window of 960 x
    // 640, a ground of 1000 x 500 and a scale of 0.75 give (105, 20).
    setPosition({std::trunc((window.width - scale * ground.width) / 2),
                 std::trunc((window.height - (ground.height + 300) * scale) / 2)});
}
