#include "Classes/funcmodules/ProgressModule/ProgressLayer.h"

bool LockScreenLayer::init() {
    setOpacity(0);
    setTouchEnabled(true);
    return ColourLayer::init();
}

void LockScreenLayer::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, -128, true);
}

bool ProgressLayer::init() {
    LockScreenLayer::init();
    spinner_ = ActivityIndicator::create();
    if (spinner_) addChild(spinner_);
    return true;
}

// Most answers come at once: for these the wheel would only flicker.
void ProgressLayer::show() {
    constexpr float soon = 0.5f;
    if (isShowing()) return;
    LockScreenLayer::show(true);
    if (!spinner_) return;
    spinner_->setVisible(false);
    spinner_->schedule(
        "appear", [this](float) { spinner_->setVisible(true); }, soon, 0);
    spinner_->startAnimating();
}

void ProgressLayer::hide() {
    LockScreenLayer::show(false);
    if (!spinner_) return;
    spinner_->unschedule("appear");
    spinner_->stopAnimating();
}
