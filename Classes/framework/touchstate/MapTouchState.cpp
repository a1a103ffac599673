/*
 * Pans a map with one finger and zooms it with two, for the town and, in derived states, for the
 * guild and the display stand. The start of a touch renews the range, each move clamps the layer's
 * new position to it, and the end of a touch clears the gesture. The derived states keep this
 * course and replace the limits of scale and position. Clearing the scene layer's current touch
 * item tells the item state that a touch is no longer a tap.
 */
#include "Classes/framework/touchstate/MapTouchState.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"

using engine::Point;
using engine::Rect;
using engine::Size;
using engine::Touches;

SceneLayer* MapTouchState::sceneLayer() const {
    return static_cast<SceneLayer*>(layer_);
}

void MapTouchState::onTouchesBegan(const Touches& touches) {
    if (!layer_) return;
    // More than two touches at once give 0, so onTouchesMoved ignores them.
    active_ = touches.size() <= 2 ? static_cast<int>(touches.size()) : 0;
    if (touches.size() != 1) return;
    updateSceneMoveRange();
    start_ = touches[0]->location();
    fire("ClickOtherArea");
}

void MapTouchState::onTouchesMoved(const Touches& touches) {
    if (!active_ || !layer_) return;
    if (touches.size() == 1) pan(touches[0]);
    if (touches.size() == 2) zoom(touches);
}

void MapTouchState::pan(engine::Touch* touch) {
    SceneLayer* scene = sceneLayer();
    const LayerItem* touched = scene->getCurTouchItem();
    const LayerItem* selected = scene->getSelectedItem();
    if (touched && selected && touched->tag() == selected->tag()) return;  // the finger drags that item
    MapItemLayer* items = scene->getMapItemLayer();
    // The map moves with the finger, which therefore stays on the same item. It has still moved too far for a tap.
    if (touched && (touch->location() - start_).length() > MapPan::tapReach) {
        if (items->isInLongPress()) engine::log("removeLongPressTimer by Spec");
        scene->setCurTouchItem(nullptr);
        items->removeLongPressTimer();
    }
    scene->move(_getMovePos(touch->delta()));
}

void MapTouchState::zoom(const Touches& touches) {
    SceneLayer* scene = sceneLayer();
    scene->setCurTouchItem(nullptr);
    float scale = 0;
    Point offset;
    if (!pan_.pinch(*scene, touches, _getMinScale(), _getMaxScale(), scale, offset)) return;
    scene->setScale(scale);
    // moveRange reads the layer's scale, so this belongs after setScale and before _getMovePos
    // clamps with the result.
    updateSceneMoveRange();
    scene->move(_getMovePos(offset));
    auto* data = EventTypes::EventSceneData::create();
    data->scale = scale;
    fire("changeSceneScale", data);
}

void MapTouchState::onTouchesEnded(const Touches&) {
    active_ = 0;
    pan_.forget();
}

void MapTouchState::onTouchseCancelled(const Touches&) {
    // Not passed on to onTouchesEnded, since that is virtual and the guild's version could take a
    // cancelled touch for a tap.
    active_ = 0;
    pan_.forget();
}

Point MapTouchState::_getMovePos(Point offset) const {
    return range_.clamp(layer_->position() + offset);
}

float MapTouchState::_getMaxScale() {
    return MapMgr::GetInstance()->getMaxScale();
}
float MapTouchState::_getMinScale() {
    return MapMgr::GetInstance()->getMinScale();
}

namespace {

// The span that may be seen in one direction: all of the ground, or the owned area and a strip around it.
struct Span {
    float origin, length;
    Span(float scale, float groundOrigin, float ground, float validOrigin, float valid, float strip) {
        // The strip does not shrink with the scale. A ground of 3000 around an area of 1000, with
        // a strip of 500, shows 2000 at scale 1; at scale 0.5 both sides are 1500 and all of it
        // may be seen.
        const bool all = scale * valid + 2 * strip >= scale * ground;
        origin = all ? scale * groundOrigin : scale * validOrigin - strip;
        length = all ? scale * ground : scale * valid + 2 * strip;
    }
};

}  // namespace

MapPan::Range MapTouchState::moveRange() const {
    MapMgr* map = MapMgr::GetInstance();
    const Size window = engine::Director::get().winSize(), ground = map->getMapBGSize();
    const Point corner = map->getMapBGPos();
    const Rect valid = map->getValidScale();
    const float scale = layer_->scaleX();
    const Span x(scale, corner.x, ground.width, valid.x, valid.width, 500);
    const Span y(scale, corner.y, ground.height, valid.y, valid.height, 350);
    // A span of 2000 that begins at 500, in a window of 1200, lets x go from -1300 to -500, where
    // the span's far and near edges meet the window's.
    return {-x.origin - (x.length - window.width), -y.origin - (y.length - window.height), -x.origin, -y.origin};
}

// --- Guild and display stand.

void GuildMapTouchState::onTouchesBegan(const Touches& touches) {
    // Has to precede the base call, which overwrites active_.
    movedOrMany_ = touches.size() > 1 || active_ > 0;  // a second finger may land later
    MapTouchState::onTouchesBegan(touches);
}

void GuildMapTouchState::onTouchesMoved(const Touches& touches) {
    movedOrMany_ = true;
    MapTouchState::onTouchesMoved(touches);
}

void GuildMapTouchState::onTouchesEnded(const Touches& touches) {
    MapTouchState::onTouchesEnded(touches);
    // The flag stays set until a new touch begins, so after a two-finger gesture the last finger
    // to lift is no tap either. letGo calls the base version and fires nothing.
    if (!movedOrMany_ && touches.size() == 1) {
        fire("ClickGuildArea", touches[0]);
    }
}

float GuildMapTouchState::_getMinScale() {
    return GuildMapMgr::GetInstance()->getMinScale();
}

MapPan::Range GuildMapTouchState::moveRange() const {
    const Size window = engine::Director::get().winSize();
    const Size ground = GuildMapMgr::GetInstance()->getMapBGSize() * layer_->scaleX();
    // A ground of 1500 in a window of 1000 moves between -500 and 0. One of 800 gives a minimum of
    // 200 above the maximum of 0, and clamp holds it at 200.
    return {window.width - ground.width, window.height - ground.height, 0, 0};
}

void DisplayStandMapTouchState::onTouchesMoved(const Touches& touches) {
    GuildMapTouchState::onTouchesMoved(touches);
    // pan leaves the touch item alone when it is the selected one. Here it is dropped as well
    // after more than tapReach, and from the next step on the finger moves the map.
    if ((touches[0]->location() - startLocation()).length() > MapPan::tapReach)
        sceneLayer()->setCurTouchItem(nullptr);
}

float DisplayStandMapTouchState::_getMinScale() {
    return DisplayStandMapMgr::getInstance()->getMinScale();
}

MapPan::Range DisplayStandMapTouchState::moveRange() const {
    const Size window = engine::Director::get().winSize();
    const float scale = layer_->scaleX();
    const Size ground = DisplayStandMapMgr::getInstance()->getMapBGSize() * scale;
    const stDisplayMapData* show = DisplayStandMapMgr::getInstance()->getMapShowSize();
    const float x = show ? static_cast<float>(show->width) * scale : 0;
    const float y = show ? static_cast<float>(show->height) * scale : 0;
    // The shown size is taken off at both ends: with a window of 1000, a ground of 2000 and a
    // width of 100 at scale 1, x runs from -900 to -100. Without such data the whole ground can be
    // reached.
    return {window.width - ground.width + x, window.height - ground.height + y, -x, -y};
}
