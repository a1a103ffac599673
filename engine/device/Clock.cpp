#include "engine/device/Clock.h"

#include <atomic>
#include <cstdlib>

namespace engine {
namespace {

// Atomic, because other threads read the time, too.
std::atomic<bool> held = false;
std::atomic<int64_t> heldNow = 0, heldSteady = 0;

int64_t milliseconds(clockid_t clock) {
    std::timespec time{};
    clock_gettime(clock, &time);
    return int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
}

}  // namespace

int64_t Clock::now() {
    return held ? heldNow.load() : milliseconds(CLOCK_REALTIME);
}

// Counts the time while the device sleeps, too, so that countdowns don't stop then.
int64_t Clock::steady() {
    return held ? heldSteady.load() : milliseconds(CLOCK_BOOTTIME);
}

bool Clock::local(std::time_t seconds, std::tm& result) {
    return localtime_r(&seconds, &result) != nullptr;
}

void Clock::hold(int64_t now) {
    heldSteady = steady();
    heldNow = now;
    held = true;
}

void Clock::advance(int64_t ms) {
    heldNow += ms;
    heldSteady += ms;
}

void Clock::release() {
    held = false;
}

void Random::seed(long value) {
    srand48(value);
}

long Random::raw() {
    return lrand48();
}

double Random::share() {
    return static_cast<double>(raw()) / 2147483648.0;
}

int Random::below(int count) {
    return static_cast<int>(share() * count);
}

}  // namespace engine
