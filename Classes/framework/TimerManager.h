#pragma once

#include <vector>

#include "engine/core/Node.h"

// Handed to a timer's callback; timers of this game pass none.
class TimerData : public engine::Object {};

// Millisecond timers on a tick of 100 ms, which runs while a game scene holds this node. Whoever needs one takes a
// `Timer`, which ends with its owner.
class TimerManager : public engine::Node {
public:
    static TimerManager* getInstance();
    static constexpr int MIN_TIMER = 100;

    bool init(engine::Node* node, bool attach);

    // Fires after each interval, or each frame when that is 0; `repeat` times, or for ever when that is below 1.
    // Returns the timer's id, or -1. The target lives as long as its timer.
    using Handler = engine::Callback<engine::Object*>;
    int registerTimer(int interval, engine::Object* target, Handler callback, TimerData* data, int repeat);
    template <class T, class Base>
    int registerTimer(int interval, T* target, void (Base::*method)(engine::Object*), TimerData* data,
                      int repeat) {
        return registerTimer(interval, target, Handler(target, method), data, repeat);
    }
    void removeTimer(int id);

private:
    struct TimerInfo {
        int id = 0;
        int interval = 0;
        int repeat = 0;
        int fired = 0;
        engine::Ref<engine::Object> target;
        Handler callback;
        TimerData* data = nullptr;
        unsigned elapsed = 0, sinceFrame = 0;
        bool finalized = false;
    };
    void tick(float dt);
    void stepAll(bool eachFrame, float dt);  // the timers of each frame, or all others
    void step(size_t index, float dt);

    std::vector<TimerInfo> timers_;  // in order of registration
    int lastId_ = 0;
};
