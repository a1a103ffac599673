/*
 * Counts milliseconds for a list of timers and calls those that are due. One schedule steps the
 * timers with an interval, the other those with interval 0 at each frame. Removal only marks an
 * entry, so indexes hold while callbacks add or remove timers; `tick` erases the marked ones after
 * its loop.
 */
#include "Classes/framework/TimerManager.h"

#include "engine/core/Frame.h"
#include "engine/core/Singleton.h"

TimerManager* TimerManager::getInstance() {
    return singleton<TimerManager>();
}

bool TimerManager::init(engine::Node* node, bool attach) {
    if (!node) return false;
    if (attach) {
        removeFromParent(true);
        node->addChild(this);
    }
    schedule("tick", {this, &TimerManager::tick}, MIN_TIMER / 1000.f);
    schedule("frame", [this](float dt) { stepAll(true, dt); });
    return true;
}

int TimerManager::registerTimer(int interval, engine::Object* target, Handler callback, TimerData* data,
                                int repeat) {
    if (!target) return -1;
    TimerInfo timer;
    timer.id = ++lastId_;
    timer.interval = interval;
    timer.repeat = repeat;
    timer.target = target;
    timer.callback = std::move(callback);
    timer.data = data;
    timer.sinceFrame = engine::currentFrame();
    timers_.push_back(std::move(timer));
    return lastId_;
}

void TimerManager::removeTimer(int id) {
    if (id <= 0) return;
    for (auto timer = timers_.rbegin(); timer != timers_.rend(); ++timer) {
        if (timer->id != id || timer->finalized) continue;
        // The entry stays in the list, but its target and callback are let go at once.
        timer->finalized = true;
        timer->target = nullptr;
        timer->callback = nullptr;
        timer->data = nullptr;
        return;
    }
}

void TimerManager::tick(float dt) {
    stepAll(false, dt);
    std::erase_if(timers_, [](const TimerInfo& timer) { return timer.finalized; });
}

// Newest first, so that a timer added by a callback waits for the next time.
void TimerManager::stepAll(bool eachFrame, float dt) {
    for (size_t i = timers_.size(); i-- > 0;) {
        if (eachFrame == !timers_[i].interval) step(i, dt);
    }
}

void TimerManager::step(size_t index, float dt) {
    TimerInfo& timer = timers_[index];
    // The time of the frame in which it begins was over before.
    if (timer.finalized || timer.sinceFrame == engine::currentFrame()) return;
    timer.elapsed += static_cast<unsigned>(dt * 1000 + 0.5f);
    if (timer.elapsed < static_cast<unsigned>(std::max(timer.interval, 0))) return;
    // The rest is carried over, so that lateness doesn't add up: with interval 250 and steps of
    // 100 it fires at 300, keeps 50, and fires again at 500. A step calls at most once, however
    // long it was.
    timer.elapsed -= static_cast<unsigned>(std::max(timer.interval, 0));
    // Copied, because the callback may register timers, which can move this one in memory.
    const auto callback = timer.callback;
    callback(timer.data);
    // Looked up again, since the callback may have made the vector grow and the old reference
    // would dangle.
    TimerInfo& after = timers_[index];
    // The callback may have removed its own timer.
    if (after.finalized) return;
    ++after.fired;
    if (after.repeat >= 1 && after.fired >= after.repeat) removeTimer(after.id);
}
