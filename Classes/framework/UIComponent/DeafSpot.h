#pragma once

#include "engine/core/Touch.h"

// The place that the button has left with which a player agreed to something. Whoever taps on there means the
// button that is gone: until his finger has paused, no button or list that has come in its place hears it, and he
// agrees to nothing that he hasn't read. The map does hear it, since nothing is bought there with one tap.
class DeafSpot : public engine::TouchReceiver {
public:
    static void after(const engine::Node& button);

private:
    bool touchBegan(engine::Touch* touch) override;

    engine::Rect place_;
    int64_t lastTap_ = 0;
};
