#include "Classes/framework/BaseLayer.h"

BaseLayer* BaseLayer::create(int type) {
    return engine::make<BaseLayer>(type);
}

bool BaseLayer::init(int type) {
    type_ = type;
    return Layer::init();
}

void BaseLayer::setTouchState(BaseTouchState* state) {
    touchState_ = state;
    if (state) state->setLayer(this);
}

void BaseLayer::onEnter() {
    Layer::onEnter();
    engine::TouchDispatcher::get().add(this, this, singleTouchPriority(), false);
}

// A layer that has left the screen isn't told when a finger is lifted, so all fingers are forgotten here.
void BaseLayer::onExit() {
    if (touchState_) touchState_->letGo();
    Layer::onExit();
}

void BaseLayer::onLongPressTimeUp(engine::Object*) {
    if (++longPressCount_ < 2) return;
    longPressCount_ = 0;
    if (touchState_) touchState_->onLongPress();
}

// A touch handler may replace the layer's touch state. The old one lives until the frame ends, so it can finish.

void BaseLayer::touchMoved(engine::Touch* touch) {
    if (touchState_) touchState_->onTouchMoved(touch);
}
void BaseLayer::touchEnded(engine::Touch* touch) {
    if (touchState_) touchState_->onTouchEnded(touch);
}
void BaseLayer::touchCancelled(engine::Touch* touch) {
    if (touchState_) touchState_->onTouchCancelled(touch);
}
void BaseLayer::touchesBegan(const engine::Touches& touches) {
    if (touchState_) touchState_->onTouchesBegan(touches);
}
void BaseLayer::touchesMoved(const engine::Touches& touches) {
    if (touchState_) touchState_->onTouchesMoved(touches);
}
void BaseLayer::touchesEnded(const engine::Touches& touches) {
    if (touchState_) touchState_->onTouchesEnded(touches);
}
void BaseLayer::touchesCancelled(const engine::Touches& touches) {
    if (touchState_) touchState_->onTouchseCancelled(touches);
}
