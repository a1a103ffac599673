/*
 * Keeps an item's own data and forwards everything about tiles to its image. Item and image point
 * at each other, and `linkImage` is where both directions are set or cleared together. `create`
 * makes the object and `initController` gives it an image, which `reset` keeps for the next use.
 */
#include "Classes/funcmodules/MapItemModule/BaseItem.h"

#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"
#include "engine/core/Log.h"

using engine::Point;
using engine::Size;

BaseItem* BaseItem::create(int viewType) {
    return prepare(engine::Ref<BaseItem>(new BaseItem), viewType);
}

BaseItem::BaseItem() = default;
BaseItem::~BaseItem() {
    // Somebody else may still hold the image, which must not point back to a dead item.
    linkImage(nullptr);
}

bool BaseItem::finalize() {
    reset();
    // If this fails, the link to the image remains, though the item's data has already been reset.
    if (!image_ || !image_->finalize()) return false;
    linkImage(nullptr);
    return true;
}

void BaseItem::reset() {
    uid_ = 0;
    id_ = 0;
    name_.clear();
    direction_ = 0;
    directionCount_ = 0;
    level_ = 1;
    experience_ = 0;
    flat_ = false;
    opAniPlaying_ = false;
    clicked_ = false;
    if (image_) image_->reset();
}

void BaseItem::initController(int viewType) {
    makeImage(&BaseItemImage::create, viewType);
}

void BaseItem::linkImage(BaseItemImage* image) {
    // Must come first, as the assignment below may free the old image.
    if (image_) image_->SetBaseItem(nullptr);
    image_ = image;
    if (image) image->SetBaseItem(this);
}

void BaseItem::setTileIndex(int index) {
    if (image_) image_->setTileIndex(index);
}

int BaseItem::getTileIndex() {
    return image_ ? image_->getTileIndex() : 0;
}

void BaseItem::setTilePos(Point tile) {
    if (image_) image_->setTilePos(tile);
}

Point BaseItem::getTilePos() {
    return image_ ? image_->getTilePos() : Point{};
}

Size BaseItem::getTileSize() {
    return image_ ? image_->getTileSize() : Size{};
}

void BaseItem::setTileSize(Size size) {
    if (image_) image_->setTileSize(size);
}

void BaseItem::passivate() {
    // The base class has no pool; kinds with one override this.
    engine::log("void BaseItem::passivate()");
}

void BaseItem::setClicked(bool clicked) {
    clicked_ = clicked;
    if (!image_) return;
    if (clicked) {
        image_->startClickTimer();
    } else {
        image_->endClickedTimer();
    }
}
