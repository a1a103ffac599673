/*
 * Measures a map item's picture, decides whether a point touches it, and clears it away again.
 * Boxes are gathered from the children in the image's own coordinates and then taken to the
 * parent's, where touch points are given. Touch tests look for a polygon in GameConfig and fall
 * back on a simpler shape when there is none. The sprites, the flat mark and the click timer are
 * shared with the derived images, and `reset` gives them all up.
 */
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapItemModule/BaseItem.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "data/GameConfig.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

using engine::Node;
using engine::Point;
using engine::Rect;
using engine::Size;

namespace {

// The tiles under an item, seen from the lower left corner of their box.
std::vector<Point> diamond(Size tiles) {
    // For 2 by 1 tiles the corners are left (0, 20), bottom (40, 0), right (60, 10) and top (20,
    // 30).
    const float w = tiles.width, l = tiles.height;
    return {{0, 10 * w}, {20 * w, 0}, {20 * (w + l), 10 * l}, {20 * l, 10 * (w + l)}};
}

}  // namespace

float BaseItemImage::steadyScale() {
    const float scale = layers()->getSceneLayer()->scaleX();
    // A layer shown at 0.5 gives 2; a scale of zero or less gives 1 instead of a useless quotient.
    return scale > 0 ? 1 / scale : 1;
}

Rect BaseItemImage::unite(bool withMenu) {
    FunctionMenu* menu = FunctionMenu::getInstance();
    Rect all;
    for (Node* child : children()) {
        if (child == menu) {
            if (withMenu) all = all.united(menu->getRect());
        } else if (child->visible()) {
            // A child's own children may stick out of its box, so their box is taken through the
            // child's transform and added.
            all = all.united(child->boundingBox()).united(child->toParent().apply(child->childrenBox()));
        }
    }
    return toParent().apply(all);
}

Rect BaseItemImage::getRect() {
    return unite(true);
}

Rect BaseItemImage::getRectImage() {
    return unite(false);
}

std::string BaseItemImage::hitRangeName() {
    return engine::formatText("%d_%d", {item_->getImgID(), item_->getCurDir()});
}

bool BaseItemImage::isInFootprint(Point point) {
    const Size tiles = getTileSize();
    // The position is the bottom corner of the footprint, which `diamond` puts at x = 20 * width,
    // hence the shift.
    return pt_in_poly(diamond(tiles), point - position() + Point{20 * tiles.width, 0});
}

// What has no outline in the table is taken for an oval: coins, ships.
bool BaseItemImage::isOn(engine::Sprite* sprite, const std::string& outline, Point point) {
    if (!sprite || !sprite->visible()) return false;
    std::vector<Point> range;
    GameConfig::getInstance()->getHitRange(outline, range);
    const Rect picture = sprite->parent()->rectTo(*parent(), sprite->boundingBox());
    if (!range.empty()) return pt_in_poly(range, point - picture.origin());
    const Point away = point - picture.middle();
    // Distances count as shares of the picture's size. In one of 80 by 40, a point 30 right of the
    // middle is on it (0.375), but 30 right and 15 up is not (0.53).
    return Point{away.x / picture.width, away.y / picture.height}.length() < 0.5f;
}

bool BaseItemImage::isInImage(Point point) {
    if (!item_ || !mainImage_ || getSelected()) return getRect().contains(point);
    std::vector<Point> range;
    if (flat_) {
        range = diamond(getTileSize());
    } else {
        GameConfig::getInstance()->getHitRange(hitRangeName(), range);
        // Without an outline the whole box counts, not an oval as in `isOn`.
        if (range.empty()) return getRect().contains(point);
    }
    const Rect picture = mainImage_->parent()->rectTo(*parent(), mainImage_->boundingBox());
    return pt_in_poly(range, point - picture.origin());
}

void BaseItemImage::announce(std::string_view event) {
    auto* data = EventTypes::EventMapItemData::create();
    data->itemType = getItemType();
    data->item = this;
    fire(event, data);
}

void BaseItemImage::setAlpha(float alpha) {
    for (engine::Sprite* sprite : {mainImage_.get(), firstAni_.get(), secondAni_.get()}) {
        if (sprite) sprite->setOpacity(static_cast<uint8_t>(alpha));
    }
    LayerItem::setAlpha(alpha);
}

void BaseItemImage::drop(engine::Ref<engine::Sprite>& sprite) {
    if (sprite) sprite->removeFromParent();
    sprite = nullptr;
}

void BaseItemImage::reset() {
    drop(firstAni_);
    drop(secondAni_);
    endClickedTimer();
    drop(mainImage_);
    flat_ = false;
    LayerItem::reset();
}

// `reset` is virtual, so a derived image's own clearing runs here too.
bool BaseItemImage::finalize() {
    reset();
    return true;
}

void BaseItemImage::startClickTimer() {
    schedule("click", {this, &BaseItemImage::onClickTimeOut}, 5, 0);
}

void BaseItemImage::endClickedTimer() {
    unschedule("click");
}

void BaseItemImage::onClickTimeOut(float) {
    // The item may have let go of this image before the timer fires.
    if (item_) item_->setClicked(false);
}
