/*
 * Tests a Timer that is a member of the very object it calls, so that a call may destroy, restart
 * or stop the timer it came from. The shared TimerManager drives the timers, and the fixture puts
 * it into the scene before a test starts one.
 */
#include "Classes/framework/Timer.h"

#include "Classes/framework/TimerManager.h"
#include "engine/core/Director.h"
#include "tests/support/HeadlessGame.h"

namespace {

struct TimedOwner : engine::Object {
    void call() {
        if (also) also();
        ++calls;  // wants the owner to be there still
    }
    std::function<void()> also;
    int calls = 0;
    Timer timer;
};

}  // namespace

struct Timers : HeadlessGame {
    Timers() { TimerManager::getInstance()->init(scene, true); }
    engine::Ref<TimedOwner> owner = new TimedOwner;
    // Becomes null when the owner is destroyed, and doesn't keep it alive.
    const engine::Weak<TimedOwner> living = owner;
};

TEST_F(Timers, EndWithTheirOwner) {
    int calls = 0;
    owner->timer.every(100, [&] { ++calls; });
    run(0.25f);
    EXPECT_EQ(calls, 2);
    owner = nullptr;
    step();
    EXPECT_FALSE(living);
    run(1);
    EXPECT_EQ(calls, 2);
}

TEST_F(Timers, MayCallWhatGivesUpTheirOwner) {
    owner->also = [this] { owner = nullptr; };
    owner->timer.once(100, {owner.get(), &TimedOwner::call});
    run(0.15f);
    EXPECT_FALSE(living);
}

TEST_F(Timers, CallOnceAndMayBeStartedAnewByThatCall) {
    owner->also = [this] {
        // The timer has already ended when its call comes, so the call may start it again. Calls
        // is still 0 here because it is raised after also, so the restart happens once. The second
        // call is due at about 0.4 seconds, after the 0.35 below.
        EXPECT_FALSE(owner->timer.isRunning());
        if (!owner->calls) owner->timer.once(300, {owner.get(), &TimedOwner::call});
    };
    owner->timer.once(100, {owner.get(), &TimedOwner::call});
    run(0.35f);
    EXPECT_EQ(owner->calls, 1);
    EXPECT_TRUE(owner->timer.isRunning());
    run(1);
    EXPECT_EQ(owner->calls, 2);
    EXPECT_FALSE(owner->timer.isRunning());
}

TEST_F(Timers, ReplaceWhatRanAndMayBeStoppedByTheirCall) {
    int before = 0;
    owner->timer.every(100, [&] { ++before; });
    owner->timer.every(0, {owner.get(), &TimedOwner::call});
    owner->also = [this] {
        // Calls reaches 2 at the end of the second call, so the third one stops the timer and is
        // still counted, which makes 3.
        if (owner->calls == 2) owner->timer.stop();
    };
    step(2);
    EXPECT_EQ(owner->calls, 2);  // one each frame
    run(1);
    EXPECT_EQ(owner->calls, 3);
    EXPECT_EQ(before, 0);
}

// The game has hung, and goes on with a touch that has waited.
TEST_F(Timers, DoNotCountTheFrameInWhichTheyBegin) {
    run(1);
    engine::post([this] { owner->timer.once(500, {owner.get(), &TimedOwner::call}); });
    // The timer starts inside a frame that lasts a whole second. If that second counted, its 500
    // milliseconds would be over at once.
    engine::Director::get().frame(1);
    run(0.4f);
    EXPECT_EQ(owner->calls, 0);
    run(0.2f);
    EXPECT_EQ(owner->calls, 1);
}
