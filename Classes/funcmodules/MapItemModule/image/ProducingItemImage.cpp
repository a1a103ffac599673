/*
 * Runs the countdown and the short animations of items that produce something. A timer calls step,
 * which lets the item grow; a tap plays an animation on operationAni_, and its end callback hands
 * the click on to the item. The item's flag for a playing animation is raised at the start and
 * dropped in the callback, so the callbacks carry the item's state forward and don't just tidy the
 * picture. Subclasses choose the animation through operation and the follow-up state through
 * completed.
 */
#include "Classes/funcmodules/MapItemModule/image/ProducingItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/MapItemModule/ProducingItem.h"
#include "data/player/DataManager.h"

using engine::Sprite;

ProducingItem* ProducingItemImage::producingItem() {
    return static_cast<ProducingItem*>(getBaseItem());
}

void ProducingItemImage::setImage() {
    // Made on the first call and reused later. ProductBuildItemImage places it right after this
    // method, so it has to exist by the end.
    if (!operationAni_) {
        operationAni_ = Sprite::create();
        addChild(operationAni_, 5);
    }
    MapItemImage::setImage();
}

void ProducingItemImage::reset() {
    stopTimer();
    drop(waterImage_);
    MapItemImage::reset();
}

// --- The clock of the countdown.

void ProducingItemImage::startTimer() {
    // A second start would otherwise overwrite timer_ and leave the first timer running with no
    // number to remove it by.
    stopTimer();
    timer_ = TimerManager::getInstance()->registerTimer(1000, this, &ProducingItemImage::step, nullptr, 0);
}

void ProducingItemImage::stopTimer() {
    if (timer_ >= 0) TimerManager::getInstance()->removeTimer(timer_);
    timer_ = -1;
}

void ProducingItemImage::step(engine::Object*) {
    if (producingItem() && config()) producingItem()->Grow();
}

// --- Short animations, played once.

bool ProducingItemImage::playOnce(Sprite* sprite, const std::string& animation, Ended ended) {
    engine::Action* action = AnimationUtil::getAnimate("ani/" + animation + "_AniConfig.plist", animation, 1);
    // On false nothing was started and ended won't be called, so the caller has to finish the work
    // itself or leave the item's flag down.
    if (!sprite || !action) return false;
    sprite->stopAllActions();
    sprite->setVisible(true);
    sprite->runAction(engine::sequence({action, engine::call(engine::Callback<>(this, ended))}));
    return true;
}

// Hides the sprite, so that the animation's last picture doesn't stay.
void ProducingItemImage::endAnimation(Sprite* sprite) {
    if (!sprite) return;
    sprite->stopAllActions();
    sprite->setVisible(false);
}

void ProducingItemImage::playOperateAni() {
    if (!producingItem()) return;
    const Operation tap = operation(producingItem()->getStatus());
    if (!tap.animation) return;
    if (operationAni_ && tap.y >= 0) operationAni_->setPosition({operationAni_->position().x, tap.y});
    // Compared as text, since two char pointers may differ for equal words.
    if (tap.animation == std::string_view("opWater")) setWaterImage(false, 0);
    producingItem()->setIsOpAniPlaying(
        playOnce(operationAni_, tap.animation, &ProducingItemImage::playOperateAniCallback));
}

void ProducingItemImage::playOperateAniCallback() {
    endAnimation(operationAni_);
    if (!producingItem()) return;
    // The flag drops before the click is processed, so that processClick finds the item no longer
    // playing.
    producingItem()->setIsOpAniPlaying(false);
    producingItem()->processClick();
}

void ProducingItemImage::playImmediatelyCompleteAni() {
    if (!producingItem()) return;
    producingItem()->setIsOpAniPlaying(true);
    // A missing animation mustn't hold up the completion: the callback then runs at once and moves
    // the state on.
    if (!playOnce(operationAni_, "opGrowth", &ProducingItemImage::playImmediatelyCompleteAniCallback)) {
        playImmediatelyCompleteAniCallback();
    }
}

void ProducingItemImage::playImmediatelyCompleteAniCallback() {
    endAnimation(operationAni_);
    ProducingItem* item = producingItem();
    if (!item) return;
    item->setIsOpAniPlaying(false);
    const auto next = completed(item->getStatus());
    // The default completed returns the state it was given, and then nothing is set.
    if (next != item->getStatus()) item->setStatus(next);
}

void ProducingItemImage::playFoisonAni() {
    if (!foisonAni_) {
        foisonAni_ = Sprite::create();
        foisonAni_->setPosition({0, 50});
        addChild(foisonAni_, 10);
    }
    if (!playOnce(foisonAni_, "opFoison", &ProducingItemImage::playFoisonAniCallback)) playFoisonAniCallback();
}

void ProducingItemImage::playFoisonAniCallback() {
    endAnimation(foisonAni_);
}

// --- The drop of water over a dry field or tree.

void ProducingItemImage::setWaterImage(bool show, float y) {
    if (!isAtHome()) return;
    if (!waterImage_) {
        if (!show) return;
        waterImage_ = Sprite::create();
        // y counts only when the drop is first made; later calls leave it where it is.
        waterImage_->setPosition({0, y});
        addChild(waterImage_, 1);
    }
    waterImage_->setVisible(show);
    waterImage_->stopAllActions();
    if (!show) return;
    if (auto* drops =
            AnimationUtil::getAnimate("ani/opNeedWater_AniConfig.plist", "opNeedWater", engine::forEver)) {
        waterImage_->runAction(drops);
    }
}

bool ProducingItemImage::isInImage(engine::Point point) {
    constexpr engine::Size drop{45, 55};
    if (MapItemImage::isInImage(point)) return true;
    if (getSelected() || !waterImage_ || !waterImage_->visible()) return false;
    // The position is taken as the drop's middle: at (0, 40) the box runs from (-22.5, 12.5) to
    // (22.5, 67.5), before it's turned into the parent's coordinates.
    const engine::Point corner = waterImage_->position() - engine::Point{drop.width, drop.height} * 0.5f;
    return toParent().apply(engine::Rect(corner, drop)).contains(point);
}

void ProducingItemImage::showTopTips(bool show) {
    const bool playing = layers()->getOperationStatus() == OPERATION_NORMAL;
    if (waterImage_) waterImage_->setVisible(show && playing);
}
