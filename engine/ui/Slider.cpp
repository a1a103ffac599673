#include "engine/ui/Slider.h"

#include "engine/draw/Sprite.h"

namespace engine {

// --- Slider.

Slider* Slider::create(NineSlice* track, NineSlice* bar, Node* thumb) {
    if (!track || !bar || !thumb) return nullptr;
    Slider* slider = make<Slider>();
    slider->track_ = track;
    slider->bar_ = bar;
    slider->thumb_ = thumb;
    const Size size = track->contentSize(), whole = bar->contentSize();
    slider->setContentSize({size.width, std::max(size.height, thumb->contentSize().height)});
    slider->barLength_ = whole.width > 0 ? whole.width : size.width;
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
    return value > minimum() ? std::min(value, maximum()) : minimum();  // no number at all gives the minimum
}

void Slider::setRange(float minimum, float maximum) {
    minimum_ = minimum;
    maximum_ = maximum;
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
    const float reach = range > 0 ? barLength_ * (value_ - minimum()) / range : 0;
    bar_->setContentSize({reach, bar_->contentSize().height});
    thumb_->setPosition({barStart_ + reach, contentSize().height / 2});
}

void Slider::onEnter() {
    Control::onEnter();
    // As a rule the thumb is a button: the finger is the slider's all the same.
    if (auto* button = dynamic_cast<Control*>(thumb_.get())) TouchDispatcher::get().remove(button);
}

void Slider::onExit() {
    Control::onExit();
    letGo();
}

bool Slider::touchBegan(Touch* touch) {
    if (!coversPoint(*this, touch->location()) && !coversPoint(*thumb_, touch->location())) return false;
    if (finger_) return true;
    finger_ = touch;
    if (auto* button = dynamic_cast<Control*>(thumb_.get())) button->setHighlighted(true);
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
    const float share = (touch->locationIn(*this).x - barStart_) / barLength_;
    setValue(minimum() + share * (maximum() - minimum()));
}

void Slider::letGo() {
    finger_ = nullptr;
    if (auto* button = dynamic_cast<Control*>(thumb_.get())) button->setHighlighted(false);
}

// --- Progress bar.

ProgressBar* ProgressBar::create(Sprite* source) {
    if (!source) return nullptr;
    auto* bar = make<ProgressBar>();
    bar->whole_ = source->frame();
    bar->sprite_ = Sprite::create();
    if (bar->whole_) bar->sprite_->setFrame(bar->whole_);
    bar->sprite_->setBlend(source->blend());
    bar->sprite_->setFlippedX(source->flippedX());
    bar->sprite_->setFlippedY(source->flippedY());
    bar->sprite_->setAnchor({0, 0});
    bar->addChild(bar->sprite_);
    bar->setCascades(true);
    bar->setColour(source->colour());
    bar->setOpacity(source->opacity());
    bar->setScale(source->scaleX(), source->scaleY());
    bar->setContentSize(source->contentSize());
    bar->showShare();
    return bar;
}

void ProgressBar::setMidpoint(Point midpoint) {
    midpoint_ = midpoint;
    showShare();
}

void ProgressBar::setChangeRate(Point rate) {
    rate_ = rate;
    showShare();
}

void ProgressBar::setPercentage(float percentage) {
    if (percentage_ == percentage) return;
    percentage_ = percentage;
    showShare();
}

namespace {

struct Span {
    float from, length;
};

// The part of one side that shows: a share of it, grown from the midpoint and kept within the side.
Span shownSpan(float side, float share, float rate, float midpoint) {
    const float length = side * std::clamp(1 - rate + share * rate, 0.f, 1.f);
    return {std::clamp(midpoint * side - length / 2, 0.f, side - length), length};
}

}  // namespace

void ProgressBar::showShare() {
    if (!whole_) return;
    const float share = percentage_ > 0 ? std::min(percentage_, 100.f) / 100 : 0;
    const Size size = whole_->size();
    const Span x = shownSpan(size.width, share, rate_.x, midpoint_.x);
    const Span y = shownSpan(size.height, share, rate_.y, midpoint_.y);
    // The frame may be trimmed: what shows is cut out of the part that is there.
    const Rect source = whole_->rect();
    const Point middle{size.width / 2 + whole_->offset().x, size.height / 2 + whole_->offset().y};
    const Rect there{middle.x - source.width / 2, middle.y - source.height / 2, source.width, source.height};
    const Rect shown = there.intersected({x.from, y.from, x.length, y.length});
    sprite_->setVisible(!shown.empty());
    if (shown.empty()) return;
    const Rect cut{source.x + shown.x - there.x, source.y + there.top() - shown.top(), shown.width, shown.height};
    const Point offset = shown.middle() - Point{size.width / 2, size.height / 2};
    const Blend blend = sprite_->blend();  // a new frame resets it
    sprite_->setFrame(SpriteFrame::create(whole_->texture(), cut, offset, size));
    sprite_->setBlend(blend);
}

}  // namespace engine
