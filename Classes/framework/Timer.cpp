#include "Classes/framework/Timer.h"

#include "Classes/framework/TimerManager.h"

void Timer::every(int interval, engine::Callback<> callback) {
    stop();
    // The manager keeps a timer's target alive, so it gets itself instead of the owner.
    auto* const manager = TimerManager::getInstance();
    id_ = manager->registerTimer(
        interval, manager, [callback = std::move(callback)](engine::Object*) { callback(); }, nullptr, 0);
}

void Timer::once(int delay, engine::Callback<> callback) {
    every(delay, [this, callback = std::move(callback)] {
        stop();  // first, because the callback may start it anew
        callback();
    });
}

void Timer::stop() {
    if (isRunning()) TimerManager::getInstance()->removeTimer(std::exchange(id_, none));
}
