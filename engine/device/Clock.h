#pragma once

#include <cstdint>
#include <ctime>

namespace engine {

// The time. Without a window it stands still between frames, and a test may set it.
class Clock {
public:
    static int64_t now();     // ms since 1970
    static int64_t steady();  // ms for countdowns: they go on evenly when the device's clock is set
    static std::time_t seconds() { return static_cast<std::time_t>(now() / 1000); }
    static bool local(std::time_t seconds, std::tm& result);  // false when it fails

    // For the headless device and tests.
    static void hold(int64_t now);  // from now on time moves by `advance` alone
    static void advance(int64_t ms);
    static void release();
};

// The game's random numbers: the 48-bit C generator.
class Random {
public:
    static void seed(long value);
    static long raw();      // 0 to 2^31 - 1
    static double share();  // 0 to below 1
    static int below(int count);
};

}  // namespace engine
