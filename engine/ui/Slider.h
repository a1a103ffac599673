#pragma once

#include <algorithm>

#include "engine/ui/Control.h"

namespace engine {

class NineSlice;

// Made of three nodes that belong to nothing else: the bar shows the part of the track up to the thumb. A finger
// anywhere on it takes the thumb along.
class Slider : public Control {
public:
    static Slider* create(NineSlice* track, NineSlice* bar, Node* thumb);

    float minimum() const { return minimum_; }
    float maximum() const { return std::max(minimum_, maximum_); }
    float value() const { return value_; }
    void setRange(float minimum, float maximum);  // a maximum below the minimum counts as equal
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

}  // namespace engine
