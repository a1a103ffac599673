/*
 * Moves one icon through its whole life: drop chains a wait, a jump and the bounces on the map,
 * afterDrop flies it to the HUD, and remove reports the arrival and takes it away. Each stage is
 * started by the end of the one before, so a caller only has to call drop.
 */
#include "Classes/funcmodules/MapItemModule/DropItem.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"
#include "data/player/DataUtils.h"
#include "engine/core/Action.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/device/Clock.h"

using engine::Point;

namespace {

constexpr float width = 60;  // on the screen, whatever the map's scale

engine::Action* hop(float seconds, Point way, float height) {
    // Both control points are at `height`, so a level hop peaks at three quarters of it: 75 rises
    // about 56.
    return engine::bezierBy(seconds, {way.x / 3, height}, {2 * way.x / 3, height}, way);
}

}  // namespace

DropItem* DropItem::create(int itemId, int count) {
    auto* const item = engine::make<DropItem>();
    if (!item) return nullptr;
    item->itemId_ = itemId;
    item->count_ = count;
    item->setImage();
    return item;
}

void DropItem::setImage() {
    if (!icon_) {
        icon_ = engine::Sprite::create();
        addChild(icon_);
    }
    icon_->setPicture(PelkoUtil::GetIconPathByID(itemId_));
    // Before steadyScale, a picture 120 wide is halved and one of 40 keeps its size. The inner
    // limit of 1 avoids dividing by zero for an empty picture.
    icon_->setScale(BaseItemImage::steadyScale() *
                    std::min(1.f, width / std::max(icon_->contentSize().width, 1.f)));
}

void DropItem::drop(int index, Point start, Point middle, Point destination, bool flag) {
    engine::log("%d %d pt", static_cast<int>(start.x), static_cast<int>(start.y));
    setPosition(start);
    destination_ = destination;
    const Point way = middle - start;
    const auto bounce = static_cast<float>(40 * engine::Random::share());
    // Without the flag, index 3 waits 0.15 s, jumps for 0.5 s, bounces 4 times in 2 s and takes
    // off 0.1 s later; with it, 2 bounces take 1 s.
    runAction(engine::sequence({
        engine::delay(0.05f * static_cast<float>(index)),
        hop(0.5f, way, 75),
        engine::repeat(hop(0.5f, {way.x < 0 ? -bounce : bounce, 0}, 30), flag ? 2 : index + 1),
        engine::delay(0.1f),
        engine::call([this] { afterDrop(); }),
    }));
}

// The place of the HUD's button on the map is computed only now, since the player may have moved the map
// meanwhile.
void DropItem::afterDrop() {
    const Point way = _convertDest(destination_) - position();
    runAction(engine::sequence({
        engine::bezierBy(0.6f, {way.x / 3, -way.y / 3}, {2 * way.x / 3, 0}, way),
        engine::call([this] { remove(); }),
    }));
}

Point DropItem::_convertDest(Point screen) {
    return parent() ? parent()->fromWorld(screen) : screen;
}

void DropItem::remove() {
    // Fired first, because leaving the parent may free this icon while listeners still need it.
    fire("dropMaterial", this);
    if (icon_) icon_->removeFromParent();
    removeFromParent();
}

void DropItem::playArrival() const {
    const auto play = [](std::string_view file) { SoundManager::GetInstance()->PlayEffect(file); };
    switch (itemId_) {
        case BASEINFO_TYPE_GOLD:
            return play("sound/MoneyCollide.mp3");
        case BASEINFO_TYPE_HEART:
            return play("sound/LoveCollide.mp3");
        case BASEINFO_TYPE_EXP:
            return play("sound/ExperienceCollide.mp3");
        default:
            if (!DataUtils::isSpecItemID(itemId_)) play("sound/ItemCollide.mp3");
    }
}
