#pragma once

#include "engine/core/Object.h"

// A member that calls its owner every so often, or once, and ends with it. It doesn't keep the owner alive.
// Times are in milliseconds, as `TimerManager` counts them; 0 means each frame. Starting it anew replaces what
// ran.
class Timer {
public:
    Timer() = default;
    Timer(const Timer&) = delete;
    Timer& operator=(const Timer&) = delete;
    ~Timer() { stop(); }

    void every(int interval, engine::Callback<> callback);
    void once(int delay, engine::Callback<> callback);  // no longer runs when it calls
    void stop();
    bool isRunning() const { return id_ != none; }

private:
    static constexpr int none = -1;

    int id_ = none;
};
