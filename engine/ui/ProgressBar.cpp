/*
 * Draws a share of a sprite's picture by cutting a smaller frame out of it. `create` copies the
 * look of the source and keeps its full frame in `whole_`; changes of midpoint, rate and
 * percentage lead to `showShare`, which cuts from that full frame again and not from the last cut.
 * Width and height are worked out separately by `shownSpan`.
 */
#include "engine/ui/ProgressBar.h"

#include <algorithm>

#include "engine/draw/Sprite.h"

namespace engine {
namespace {

struct Span {
    float from, length;
};

// The part of one side that shows: a share of it, grown from the midpoint and kept within the side.
Span shownSpan(float side, float share, float rate, float midpoint) {
    // A side of 200 with share 0.25 and rate 1 shows 50. Midpoint 0 would begin at -25 and is
    // moved to 0; midpoint 1 would begin at 175 and is moved to 150. With rate 0 the whole side
    // shows at any share.
    const float length = side * std::clamp(1 - rate + share * rate, 0.f, 1.f);
    return {std::clamp(midpoint * side - length / 2, 0.f, side - length), length};
}

}  // namespace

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

ProgressBar* ProgressBar::replace(Sprite* source, Node* place) {
    ProgressBar* bar = create(source);
    if (!bar) return nullptr;
    if (!place) place = source;
    // A place that ignores its anchor is positioned by its corner, so the bar gets a zero anchor
    // to match.
    bar->setAnchor(place->honoursAnchor() ? place->anchor() : Point());
    bar->setPosition(place->position());
    if (place->parent()) place->parent()->addChild(bar, source->z());
    source->setVisible(false);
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

void ProgressBar::showShare() {
    if (!whole_) return;
    // The comparison turns negative values and NaN into an empty bar.
    const float share = percentage_ > 0 ? std::min(percentage_, 100.f) / 100 : 0;
    const Size size = whole_->size();
    const Span x = shownSpan(size.width, share, rate_.x, midpoint_.x);
    const Span y = shownSpan(size.height, share, rate_.y, midpoint_.y);
    // The frame may be trimmed: what shows is cut out of the part that is there.
    const Rect source = whole_->rect(), there = whole_->place();
    const Rect shown = there.intersected({x.from, y.from, x.length, y.length});
    sprite_->setVisible(!shown.empty());
    if (shown.empty()) return;
    // The texture's y runs downward, the frame's upward. If the present part spans 10 to 90 and 10
    // to 50 shows, the cut begins 40 below the top of the source.
    const Rect cut{source.x + shown.x - there.x, source.y + there.top() - shown.top(), shown.width, shown.height};
    // Measured from middle to middle of the full size, so the cut stays where it was in the whole
    // picture.
    const Point offset = shown.middle() - Point{size.width / 2, size.height / 2};
    const Blend blend = sprite_->blend();  // a new frame resets it
    sprite_->setFrame(SpriteFrame::create(whole_->texture(), cut, offset, size));
    sprite_->setBlend(blend);
}

}  // namespace engine
