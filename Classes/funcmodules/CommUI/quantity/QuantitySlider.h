#pragma once

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"

// The slider between a minus and a plus button, by which a dialog chooses how many.
class QuantitySlider {
public:
    // Makes the slider out of the layout's three parts. Call it each time the layout has been loaded.
    void build(engine::NineSlice* ruler, engine::NineSlice* bar, engine::Node* thumb,
               engine::ControlHandler changed);
    void start(int most, int least = 0);  // begins at 1, or as near to it as the limits allow

    float value() const { return slider_ ? slider_->value() : 0; }  // may lie between two numbers
    int whole() const { return static_cast<int>(value()); }
    void reduce();
    void add();
    // The same, but they also click where the number can't change any more.
    void clickDown();
    void clickUp();

private:
    engine::Weak<engine::Slider> slider_;
};
