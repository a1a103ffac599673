#pragma once

#include <algorithm>
#include <vector>

#include "Classes/framework/TimerManager.h"

// Gathers what many widgets ask for one by one, each thing once, and hands it on in packs: one a second.
template <class Thing>
class PackQueue : public engine::Object {
public:
    static constexpr size_t packSize = 14;
    using Send = void (*)(const std::vector<Thing>& pack);

    explicit PackQueue(Send send) : send_(send) {}

    void add(const Thing& thing) {
        if (std::ranges::count(waiting_, thing)) return;
        waiting_.push_back(thing);
        if (timer_ == -1)
            timer_ = TimerManager::getInstance()->registerTimer(1000, this, &PackQueue::tick, nullptr, 0);
    }
    void clear() {
        waiting_.clear();
        if (timer_ != -1) TimerManager::getInstance()->removeTimer(timer_);
        timer_ = -1;
    }

private:
    void tick(engine::Object*) {
        const auto end = waiting_.begin() + static_cast<long>(std::min(waiting_.size(), packSize));
        const std::vector<Thing> pack(waiting_.begin(), end);
        waiting_.erase(waiting_.begin(), end);
        if (waiting_.empty()) clear();
        send_(pack);
    }

    Send send_;
    std::vector<Thing> waiting_;
    int timer_ = -1;
};
