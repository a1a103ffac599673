/*
 * Sets up an invisible layer that locks the screen, and an overlay that adds a spinner to it. The
 * spinner starts and stops together with the lock.
 */
#include "Classes/funcmodules/ProgressModule/ProgressLayer.h"

bool LockScreenLayer::init() {
    setOpacity(0);
    setTouchEnabled(true);
    return ColourLayer::init();
}

void LockScreenLayer::registerWithTouchDispatcher() {
    // Registering doesn't lock anything yet: touchBegan claims a touch only while the layer is
    // showing.
    engine::TouchDispatcher::get().add(this, this, -128, true);
}

bool ProgressLayer::init() {
    LockScreenLayer::init();
    spinner_ = ActivityIndicator::create();
    // Without a spinner the overlay still locks the screen, so init goes on.
    if (spinner_) addChild(spinner_);
    return true;
}

void ProgressLayer::show() {
    LockScreenLayer::show(true);
    if (spinner_) spinner_->startAnimating();
}

void ProgressLayer::hide() {
    LockScreenLayer::show(false);
    if (spinner_) spinner_->stopAnimating();
}
