#pragma once

#include "engine/ui/Button.h"

namespace engine {

class NineSlice;
class Sprite;

// Made of three nodes that a layout has: it takes the track's place; the bar shows the part up to the thumb.
class Slider : public Control {
public:
    static Slider* create(NineSlice* track, NineSlice* bar, Node* thumb);

    float minimum() const { return minimum_; }
    float maximum() const { return maximum_; }
    float value() const { return value_; }
    void setRange(float minimum, float maximum);  // a maximum below the minimum counts as equal
    void setMinimum(float minimum) { setRange(minimum, maximum_); }
    void setMaximum(float maximum) { setRange(minimum_, maximum); }
    // Kept in bounds. The value-changed event comes each time, for an equal value too.
    void setValue(float value);

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    void follow(Touch* touch);
    void showValue();
    Ref<NineSlice> track_, bar_;
    Ref<Node> thumb_;
    float minimum_ = 0, maximum_ = 1, value_ = 0;
};

// Shows a share of a layout's sprite. It keeps a reference to the picture of its own, so it outlives that sprite.
class ProgressBar : public Node {
public:
    static ProgressBar* create(Sprite* source);
    ProgressBar();

    // (0, 0) with rate (1, 0) fills from the left, with (0, 1) from below upward.
    void setMidpoint(Point midpoint) { midpoint_ = midpoint; }
    void setChangeRate(Point rate) { rate_ = rate; }
    float percentage() const { return percentage_; }  // as set; beyond 0 and 100 it shows empty or full
    void setPercentage(float percentage) { percentage_ = percentage; }
    Sprite* sprite() const { return sprite_; }
    void draw() override;

private:
    Ref<Sprite> sprite_;
    Point midpoint_, rate_{1, 0};
    float percentage_ = 0;
};

}  // namespace engine
