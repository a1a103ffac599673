/*
 * Checks how a scroll view shares fingers with the buttons on and behind it, and how it moves when
 * it is dragged, thrown, sent somewhere by program or sliding back from beyond an end. The fixture
 * is its delegate and counts movements and stops. Offsets run from -300 at the start to 0 at the
 * other end, and a test runs frames to let the view move on.
 */
#include "engine/ui/ScrollView.h"

#include "tests/ui/Stage.h"

using namespace engine;

namespace {

// A vertical view of 200 x 100 over a content of 200 x 400.
struct ScrollViews : Stage, ScrollViewDelegate {
    ScrollViews() {
        view->container()->setContentSize({200, 400});
        view->setContentOffset(view->startOffset());
        // The delegate is set after the first offset, so that the setting up isn't counted in
        // scrolled.
        view->setDelegate(this);
        scene->addChild(view);
    }
    void scrollViewDidScroll(ScrollView*) override { ++scrolled; }
    void scrollViewDidStop(ScrollView* stopped) override {
        ++stops;
        EXPECT_FALSE(stopped->scrolling());
    }
    float y() const { return view->contentOffset().y; }
    // The finger is lifted without a rest after the last step, so the view still has speed and
    // glides on.
    void flick(int steps) {
        down({100, 20});
        while (steps-- > 0) moveBy({0, 20});
        up();
    }

    int scrolled = 0, stops = 0;
    Ref<ScrollView> view = ScrollView::create({200, 100});
};

struct Map : Layer {
    Map() { setTouchEnabled(true); }
    void touchesBegan(const Touches&) override { ++touched; }
    int touched = 0;
};

}  // namespace

TEST_F(ScrollViews, CaptureAFingerAfterTenPointsAndLoseNoneOfThem) {
    ASSERT_EQ(y(), -300);
    button(view->container(), "b", {0, 300, 200, 100});
    down({100, 50});
    // Sideways movement doesn't count in a vertical view, and 9 points up are too few to take the
    // finger from the button.
    moveBy({30, 9});
    EXPECT_EQ(y(), -300);
    EXPECT_EQ(takeHeard(), "bv");
    // Now it is 30 points in all, and the content moves by the full 30, from -300 to -270. The
    // button loses its press.
    moveBy({0, 21});
    EXPECT_EQ(y(), -270);
    EXPECT_EQ(takeHeard(), "bx");
    EXPECT_TRUE(view->dragging());
    moveBy({0, 500});  // also beyond the end, one to one
    EXPECT_EQ(y(), 230);
    frames(5);  // rests, so that nothing is thrown
    up();
    EXPECT_EQ(stops, 0);
    frames(8);
    EXPECT_EQ(y(), 0);
    EXPECT_EQ(stops, 1);
    frames(10);
    EXPECT_EQ(stops, 1);
}

TEST_F(ScrollViews, GlideOnAndComeToRestOnce) {
    flick(3);
    const float released = y();
    frames(1);
    const float first = y() - released;
    EXPECT_GT(first, 5);
    frames(1);
    // Each frame goes nine tenths as far as the one before.
    EXPECT_NEAR(y() - released - first, first * 0.9f, 0.01f);
    frames(60);
    EXPECT_EQ(stops, 1);
    // The glide has run out by itself and not at the end of the content.
    EXPECT_LT(y(), 0);
    const float rest = y();
    frames(10);
    EXPECT_EQ(y(), rest);
}

TEST_F(ScrollViews, AFlickGoesAsFarWhereFramesTakeLonger) {
    view->container()->setContentSize({200, 4000});
    const auto thrown = [this](int framesASecond) {
        const float frame = 1 / static_cast<float>(framesASecond);
        view->setContentOffset(view->startOffset());
        down({100, 20});
        // Both rates move the finger 180 points in 0.3 s: nine steps of 20 at 30 frames a second,
        // three of 60 at 10. The limit of 0.31 leaves room for rounding, so the last step isn't
        // lost.
        for (float time = frame; time < 0.31f; time += frame) {
            place += {0, 600 * frame};
            touches.fingerMoved(0, place);
            engine::Director::get().frame(frame);
        }
        up();
        const float released = y();
        for (int i = 0; i < 3 * framesASecond; ++i) engine::Director::get().frame(frame);
        return y() - released;
    };
    const float usual = thrown(30);
    EXPECT_GT(usual, 100);
    EXPECT_NEAR(thrown(10), usual, usual * 0.3f);
}

TEST_F(ScrollViews, AFingerOnAMovingViewStopsItAndPressesNothing) {
    button(scene, "behind", {0, 0, 200, 100}, -1);
    button(view->container(), "b", {0, 0, 100, 400})->setTouchPriority(-11);
    view->setContentOffsetInDuration({0, -100}, 1);
    frames(10);
    // This finger only stops the movement. Neither b nor the button behind hears it, though both
    // answer the taps made once the view is at rest.
    down({50, 50});
    const float held = y();
    EXPECT_GT(held, -300);
    frames(10);
    EXPECT_EQ(y(), held);
    up();
    frames(3);
    EXPECT_EQ(takeHeard(), "");
    EXPECT_EQ(stops, 1);
    tap({50, 50});
    tap({150, 50});
    EXPECT_EQ(takeHeard(), "bvb^behindvbehind^");
}

TEST_F(ScrollViews, AProgrammedOffsetStaysUntilADragEnds) {
    view->setContentOffset({3, 700});
    frames(30);
    EXPECT_EQ(view->contentOffset(), (Point{3, 700}));
    // A tap is no drag, so it doesn't call the view back from beyond its end.
    tap({100, 50});
    frames(30);
    EXPECT_EQ(view->contentOffset(), (Point{3, 700}));
    EXPECT_EQ(scrolled, 1);
    EXPECT_EQ(stops, 0);
    down({100, 20});
    moveBy({0, 12});
    EXPECT_EQ(y(), 712);
    up();
    frames(40);
    // The view slides back along its own direction only, so x stays at 3.
    EXPECT_EQ(view->contentOffset(), (Point{3, 0}));
}

TEST_F(ScrollViews, WhatIsScheduledForAMovesEndFindsItFinished) {
    for (float seconds : {0.05f, 0.1f, 0.6f, 1.5f}) {
        view->setContentOffset({});
        view->setContentOffsetInDuration({0, -120}, seconds);
        float found = 0;
        // The task has the same delay as the move and is scheduled after it. It must not find the
        // view one frame short of -120.
        view->schedule(
            "end", [&](float) { found = y(); }, 0, 0, seconds);
        frames(60);
        EXPECT_EQ(found, -120) << seconds;
    }
    EXPECT_EQ(stops, 4);
    // A new request ends the running one.
    view->setContentOffset({0, -50}, true);
    // The movement to -50 is dropped without telling a stop, so the count stays at four, one for
    // each timed move above.
    view->setContentOffset({0, -60});
    frames(10);
    EXPECT_EQ(y(), -60);
    EXPECT_EQ(stops, 4);
}

TEST_F(ScrollViews, StoppingAllSchedulesEndsAGlide) {
    flick(3);
    frames(2);
    const float there = y();
    view->unscheduleAll();
    EXPECT_FALSE(view->scrolling());
    frames(10);
    EXPECT_EQ(y(), there);
    flick(3);
    frames(2);
    // The drag itself makes 60 points. Whatever goes beyond them is a new glide, so the view can
    // be thrown again after its schedules were stopped.
    EXPECT_GT(y(), there + 60);
}

TEST_F(ScrollViews, LockedOrSwitchedOff) {
    button(view->container(), "b", {0, 300, 200, 100});
    button(scene, "z", {0, 0, 200, 100}, -1);
    view->setScrollLocked(true);
    // The finger moves 40 points but the locked view doesn't capture it, so the button keeps its
    // press to the end.
    flick(2);
    EXPECT_EQ(y(), -300);
    EXPECT_EQ(takeHeard(), "bvb^");
    view->setTouchEnabled(false);
    // Switched off, the view takes its own buttons out of play as well, and the finger reaches z
    // behind it.
    tap({100, 50});
    EXPECT_EQ(takeHeard(), "zvz^");
}

TEST_F(ScrollViews, SwitchedOffDuringADragSlideBack) {
    down({100, 90});
    moveBy({0, -50});
    EXPECT_EQ(y(), -350);
    // This ends the drag though the finger is still down: the view slides back the 50 points and
    // tells one stop.
    view->setTouchEnabled(false);
    frames(10);
    EXPECT_EQ(y(), -300);
    EXPECT_EQ(stops, 1);
    up();
}

TEST_F(ScrollViews, KeepFingersFromTheMapButOnlyWithinTheirRectangle) {
    Map* map = make<Map>();
    scene->addChild(map, -1);
    button(view->container(), "b", {50, 0, 100, 500});
    tap({100, 50});
    // This misses the button, which begins at 50, but it is still inside the view, and the map
    // must not hear it.
    tap({20, 50});
    EXPECT_EQ(map->touched, 0);
    EXPECT_EQ(takeHeard(), "bvb^");
    tap({100, 150});  // the button goes on there, unseen
    EXPECT_EQ(map->touched, 1);
    EXPECT_EQ(takeHeard(), "");
    // Without clipping the part of the button above the view's 100 points can be seen and pressed.
    view->setClips(false);
    tap({100, 150});
    EXPECT_EQ(takeHeard(), "bvb^");
}
