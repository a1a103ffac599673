/*
 * Keeps the frame counter, the clock and the scene, and runs each frame in a fixed order. Events
 * and touches come first, then posted functions and the scheduler, then a requested change of
 * scene, the picture, and the frame pool. Requests only store a value in the state, which the next
 * suitable point of `frame` picks up. `post` alone takes a lock, as other threads may call it.
 */
#include "engine/core/Director.h"

#include <mutex>
#include <ranges>
#include <vector>

#include "engine/core/Frame.h"
#include "engine/core/Layer.h"
#include "engine/core/Scheduler.h"
#include "engine/core/Touch.h"

namespace engine {
namespace {

// Both change only at the beginning of a frame, so all code within one sees the same values.
unsigned frameNumber = 0;
double frameTime = 0;

// What other threads handed over.
class Posted {
public:
    void add(std::function<void()> function, float delay) {
        const std::lock_guard lock(mutex_);
        arrived_.push_back({std::move(function), delay});
    }
    void run(float dt) {
        // Counted down before new tasks come in, so a task isn't charged for time that passed
        // before it was picked up.
        for (auto& task : waiting_) task.delay -= dt;
        {
            const std::lock_guard lock(mutex_);
            std::move(arrived_.begin(), arrived_.end(), std::back_inserter(waiting_));
            // The lock ends here, before any function runs, so these may call `post` themselves.
            // What they post is picked up in the next run.
            arrived_.clear();
        }
        std::vector<Task> due;
        const auto isDue = [](const Task& task) { return task.delay <= 0; };
        for (auto& task : waiting_ | std::views::filter(isDue)) due.push_back(std::move(task));
        // Moving a task out empties its function but leaves its delay, so the same test still
        // finds it.
        std::erase_if(waiting_, isDue);
        for (auto& task : due) task.function();
    }

private:
    struct Task {
        std::function<void()> function;
        float delay;
    };
    std::mutex mutex_;
    std::vector<Task> arrived_;
    std::vector<Task> waiting_;  // used by the main thread only
};

Posted& posted() {
    static auto& tasks = *new Posted;
    return tasks;
}

}  // namespace

unsigned currentFrame() {
    return frameNumber;
}
double currentTime() {
    return frameTime;
}

void post(std::function<void()> function, float delay) {
    posted().add(std::move(function), delay);
}

struct Director::State {
    Ref<Scene> running, next;
    Size winSize{1136, 640};
    float interval = 1.f / 30;
    bool animating = true, ended = false;
};

Director::Director() : state_(*new State) {}

Director& Director::get() {
    static auto& director = *new Director;
    return director;
}

void Director::replaceScene(Scene* scene) {
    state_.next = scene;
}
Scene* Director::runningScene() const {
    return state_.running;
}
Size Director::winSize() const {
    return state_.winSize;
}
void Director::setWinSize(Size size) {
    state_.winSize = size;
}
void Director::stopAnimation() {
    state_.animating = false;
}
void Director::startAnimation() {
    state_.animating = true;
}
bool Director::animating() const {
    return state_.animating;
}
void Director::setAnimationInterval(float seconds) {
    state_.interval = seconds;
}
float Director::animationInterval() const {
    return state_.interval;
}
void Director::end() {
    state_.ended = true;
}
bool Director::ended() const {
    return state_.ended;
}

void Director::frame(float dt) {
    ++frameNumber;
    frameTime += dt;
    if (pollEvents) pollEvents();
    TouchDispatcher::get().flushMoves();
    if (!state_.animating) return;
    posted().run(dt);
    Scheduler::get().step(dt);
    // Emptied before the change, so a request made while scenes exit and enter waits for the next
    // frame.
    const Ref<Scene> next = std::exchange(state_.next, nullptr);
    const bool changes = next && next != state_.running;
    if (changes) {
        // The old scene's tree is only paused, not cleaned up: that is left to whoever built it.
        if (state_.running) state_.running->setOnStage(false);
        state_.running = next;
        next->setOnStage(true);
    }
    // Entering a scene takes a frame's time, and so does drawing it for the first time. So these happen in two
    // frames, and the last picture stays for one more.
    if (drawScene) drawScene(changes ? nullptr : state_.running.get());
    // Comes last, so that objects made in this frame last until the picture is drawn.
    FramePool::drain();
}

}  // namespace engine
