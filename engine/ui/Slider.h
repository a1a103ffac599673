#pragma once

#include <algorithm>

#include "engine/ui/Control.h"

namespace engine {

class NineSlice;
class Sprite;
class SpriteFrame;

// Made of three nodes that belong to nothing else: the bar shows the part of the track up to the thumb. A finger
// anywhere on it takes the thumb along.
class Slider : public Control {
public:
    static Slider* create(NineSlice* track, NineSlice* bar, Node* thumb);

    float minimum() const { return minimum_; }
    float maximum() const { return std::max(minimum_, maximum_); }
    float value() const { return value_; }
    void setRange(float minimum, float maximum);  // a maximum below the minimum counts as equal
    void setMinimum(float minimum) { setRange(minimum, maximum_); }
    void setMaximum(float maximum) { setRange(minimum_, maximum); }
    // Kept in bounds. The value-changed event comes each time, for an equal value too.
    void setValue(float value);

    void onEnter() override;
    void onExit() override;
    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    void follow(Touch* touch);
    void letGo();
    void showValue();
    float bounded(float value) const;

    Ref<NineSlice> track_, bar_;
    Ref<Node> thumb_;
    Weak<Touch> finger_;
    float barStart_ = 0, barLength_ = 0;  // of the whole bar
    float minimum_ = 0, maximum_ = 1, value_ = 0;
};

// Shows a share of a layout's sprite, with that sprite's look and scale. It has a picture of its own, so it
// outlives the sprite.
class ProgressBar : public Node {
public:
    static ProgressBar* create(Sprite* source);  // null without a source

    // (0, 0) with rate (1, 0) fills from the left, with (0, 1) from below upward.
    void setMidpoint(Point midpoint);
    void setChangeRate(Point rate);
    float percentage() const { return percentage_; }  // as set; beyond 0 and 100 it shows empty or full
    void setPercentage(float percentage);
    Sprite* sprite() const { return sprite_; }

private:
    void showShare();

    Ref<Sprite> sprite_;
    Ref<SpriteFrame> whole_;
    Point midpoint_, rate_{1, 0};
    float percentage_ = 0;
};

}  // namespace engine
