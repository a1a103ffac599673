#pragma once

#include <algorithm>

#include "engine/device/Clock.h"

// The seconds until something ends, rounded up: `left` is 0 only when all the time is over, since the server then
// agrees that the thing has ended.
class Countdown {
public:
    void start(int seconds) { end_ = seconds > 0 ? engine::Clock::steady() + seconds * int64_t{1000} : 0; }
    void clear() { end_ = 0; }
    bool isSet() const { return end_ != 0; }  // also once it is over
    int left() const {
        const int64_t milliseconds = end_ - engine::Clock::steady();
        return static_cast<int>(std::max<int64_t>(milliseconds + 999, 0) / 1000);
    }

private:
    int64_t end_ = 0;
};
