#pragma once

#include "engine/core/Touch.h"

// Guards the place of a button that the player has just pressed. Whoever taps on there still means that button: no
// button or list that appears in its place reacts, so that he agrees to nothing that he hasn't read. The map does
// react, since nothing is bought there with one tap.
class DeafSpot : public engine::TouchReceiver {
public:
    // For the function of a button with which he agrees to something: until his finger has paused.
    static void after(const engine::Node& button);
    // For what appears where he has just tapped: as long as a double tap takes. Windows have it by themselves.
    // `slip` is how far from there, in points.
    static void underFinger(float slip = 24);
    // The same for a window that only tells him something. Who taps on may close it, but presses nothing that
    // lies below.
    static void underNews(engine::Node* window);
    // The same for what any tap closes, such as a menu: the second half of a double tap does nothing at all there.
    static void allUnderFinger();

private:
    static void guard(engine::Rect place, int64_t end, bool waitsForPause);
    bool touchBegan(engine::Touch* touch) override;

    engine::Rect place_;
    int64_t end_ = 0;
    bool waitsForPause_ = false, swallowsAll_ = false;
    engine::Weak<engine::Node> news_;
    int64_t newsReact_ = 0;  // when its buttons begin to react
};
