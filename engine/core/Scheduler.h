#pragma once

#include <string_view>

#include "engine/core/Object.h"

namespace engine {

class Node;

// Calls what wants to run each frame, or every so often. A node's schedules run only while it is on stage, those
// of other objects always. What is added during a frame takes part from the next one on.
class Scheduler {
public:
    static Scheduler& get();

    // The first call comes after one interval, or after `delay` when that is given; at most one call a frame.
    void schedule(Object* target, std::string_view key, Callback<float> callback, float interval, int repeat,
                  float delay);
    void unschedule(Object* target, std::string_view key);
    void unscheduleAll(Object* target);
    bool scheduled(const Object* target, std::string_view key) const;
    void scheduleUpdate(Node* node);
    void unscheduleUpdate(Node* node);

    // One pass: updates, then actions, then interval schedules.
    void step(float dt);

private:
    struct State;
    Scheduler();
    State& state_;
};

}  // namespace engine
