#pragma once

#include "engine/core/Touch.h"

// Guards the place of a button with which the player has just agreed to something. Whoever taps on there still
// means that button: until his finger has paused, no button or list that appears in its place reacts, so that he
// agrees to nothing that he hasn't read. The map does react, since nothing is bought there with one tap.
class DeafSpot : public engine::TouchReceiver {
public:
    static void after(const engine::Node& button);  // for the button's own function

private:
    bool touchBegan(engine::Touch* touch) override;

    engine::Rect place_;
    int64_t lastTap_ = 0;
};
