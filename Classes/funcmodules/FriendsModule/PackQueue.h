#pragma once

#include <algorithm>
#include <string>
#include <type_traits>
#include <vector>

#include "Classes/framework/Timer.h"

// Gathers what many widgets ask for one by one, each thing once, and hands it on in packs: one a second. Texts
// leave in alphabetical order.
template <class Thing>
class PackQueue {
public:
    static constexpr size_t packSize = 14;
    using Send = void (*)(const std::vector<Thing>& pack);

    explicit PackQueue(Send send) : send_(send) {}

    void add(const Thing& thing) {
        if (std::ranges::count(waiting_, thing)) return;
        waiting_.push_back(thing);
        if (!timer_.isRunning()) timer_.every(1000, [this] { tick(); });
    }
    void clear() {
        waiting_.clear();
        timer_.stop();
    }

private:
    void tick() {
        if constexpr (std::is_same_v<Thing, std::string>) std::ranges::sort(waiting_);
        const auto end = waiting_.begin() + static_cast<long>(std::min(waiting_.size(), packSize));
        const std::vector<Thing> pack(waiting_.begin(), end);
        waiting_.erase(waiting_.begin(), end);
        if (waiting_.empty()) clear();
        send_(pack);
    }

    Send send_;
    std::vector<Thing> waiting_;
    Timer timer_;
};
