/*
 * Plays the balloon's flight and its idle bobbing, and tells the contracts whether goods are under
 * way. playAni sets that flag; onActionBack clears it on landing, and reset does so if the flight
 * is cut short.
 */
#include "Classes/funcmodules/MapItemModule/image/BallonMapitemImage.h"

#include "Classes/funcmodules/ContractModule/ContractMgr.h"

using engine::Action;
using engine::Point;
using engine::Ref;

namespace {

constexpr float flight = 6, stay = 3;

Action* thereAndBack(Action* there, Action* back) {
    // Two flights of 6 seconds and the stay of 3 make 15.
    return engine::sequence({there, engine::delay(stay), back});
}

}  // namespace

void BallonMapitemImage::setImage() {
    MapItemImage::setImage();
    // Can be read only after the base class has made the image.
    if (mainImage_) restingPlace_ = mainImage_->position();
}

void BallonMapitemImage::playAni() {
    if (!mainImage_) return;
    contracts()->setTransporting(true);
    mainImage_->stopAllActions();
    // An earlier flight may have left it on its way, small and pale.
    mainImage_->setPosition(restingPlace_);
    mainImage_->setScale(pictureScale().value_or(1));
    mainImage_->setOpacity(255);
    const Point away{100, 400};
    // The factors cancel out, 0.001 * 1000 = 1, so it returns at its starting size.
    mainImage_->runAction(
        thereAndBack(engine::scaleBy(flight, 0.001f, 0.001f), engine::scaleBy(flight, 1000, 1000)));
    // Three actions of equal length run side by side; only this one reports the end.
    mainImage_->runAction(
        engine::sequence({thereAndBack(engine::moveBy(flight, away), engine::moveBy(flight, -away)),
                          engine::call(engine::Callback<>(this, &BallonMapitemImage::onActionBack))}));
    mainImage_->runAction(thereAndBack(engine::fadeOut(flight), engine::fadeIn(flight)));
}

// When the player leaves the town, a flight ends with it.
void BallonMapitemImage::reset() {
    MapItemImage::reset();
    contracts()->setTransporting(false);
}

void BallonMapitemImage::onActionBack() {
    playNormalState();
    contracts()->setTransporting(false);
}

void BallonMapitemImage::playNormalState() {
    if (!mainImage_) return;
    const Point up{0, 20};
    mainImage_->runAction(
        engine::repeatForever(engine::sequence({engine::moveBy(1, up), engine::moveBy(1, -up)})));
}
