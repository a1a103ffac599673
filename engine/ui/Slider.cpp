/*
 * Turns the finger's place along the bar into a value, and the value into the bar's length and the
 * thumb's position. `create` measures the parts first, because `follow` and `showValue` both
 * reckon with `barStart_` and `barLength_`. A finger's moves go through `follow` to `setValue`,
 * which bounds the value, shows it and sends the event.
 */
#include "engine/ui/Slider.h"

#include "engine/draw/Sprite.h"

namespace engine {

Slider* Slider::create(NineSlice* track, NineSlice* bar, Node* thumb) {
    if (!track || !bar || !thumb) return nullptr;
    Slider* slider = make<Slider>();
    slider->track_ = track;
    slider->bar_ = bar;
    slider->thumb_ = thumb;
    const Size size = track->contentSize(), whole = bar->contentSize();
    slider->setContentSize({size.width, std::max(size.height, thumb->contentSize().height)});
    slider->barLength_ = whole.width > 0 ? whole.width : size.width;
    // The bar is centred in the track: 180 in a track of 200 starts at 10. A bar without a width
    // takes the track's.
    slider->barStart_ = (size.width - slider->barLength_) / 2;
    const float middle = slider->contentSize().height / 2;
    track->setAnchor({0, 0.5f});
    track->setPosition({0, middle});
    bar->setAnchor({0, 0.5f});
    bar->setPosition({slider->barStart_, middle});
    thumb->setAnchor({0.5f, 0.5f});
    for (Node* part : {static_cast<Node*>(track), static_cast<Node*>(bar), thumb}) slider->addChild(part);
    slider->showValue();
    return slider;
}

float Slider::bounded(float value) const {
    return value > minimum() ? std::min(value, maximum()) : minimum();  // NaN gives the minimum
}

void Slider::setRange(float minimum, float maximum) {
    minimum_ = minimum;
    maximum_ = maximum;
    // The event is sent here if the new range forces another value; otherwise the parts just move.
    if (bounded(value_) != value_) {
        setValue(value_);
    } else {
        showValue();
    }
}

void Slider::setValue(float value) {
    value_ = bounded(value);
    showValue();
    send(valueChanged);
}

void Slider::showValue() {
    const float range = maximum() - minimum();
    // With a bar of 180 that starts at 10 and a range from 0 to 4, value 1 reaches 45 and puts the
    // thumb at 55. An empty range would divide by zero and shows an empty bar.
    const float reach = range > 0 ? barLength_ * (value_ - minimum()) / range : 0;
    bar_->setContentSize({reach, bar_->contentSize().height});
    thumb_->setPosition({barStart_ + reach, contentSize().height / 2});
}

void Slider::onEnter() {
    Control::onEnter();
    // The thumb is usually a button, which must not take the finger from the slider.
    if (auto* button = dynamic_cast<Control*>(thumb_.get())) TouchDispatcher::get().remove(button);
}

void Slider::onExit() {
    Control::onExit();
    letGo();
}

bool Slider::touchBegan(Touch* touch) {
    // The thumb is tested too, as it may stick out at the ends.
    if (!coversPoint(*this, touch->location()) && !coversPoint(*thumb_, touch->location())) return false;
    if (finger_) return true;
    finger_ = touch;
    if (auto* button = dynamic_cast<Control*>(thumb_.get())) button->setHighlighted(true);
    // The value jumps to the finger at once, before it moves.
    follow(touch);
    return true;
}

void Slider::touchMoved(Touch* touch) {
    if (finger_ == touch) follow(touch);
}

void Slider::touchEnded(Touch* touch) {
    if (finger_ == touch) letGo();
}

void Slider::touchCancelled(Touch* touch) {
    if (finger_ == touch) letGo();
}

void Slider::follow(Touch* touch) {
    // Beyond the ends the share is below 0 or above 1, which `setValue` bounds. With the numbers
    // above, x = 100 gives 0.5 and so the value 2.
    const float share = (touch->locationIn(*this).x - barStart_) / barLength_;
    setValue(minimum() + share * (maximum() - minimum()));
}

void Slider::letGo() {
    finger_ = nullptr;
    if (auto* button = dynamic_cast<Control*>(thumb_.get())) button->setHighlighted(false);
}

}  // namespace engine
