/*
 * Keeps per-node updates and timed callbacks in two lists and runs those that are due once per
 * `step`, with the actions between them. Both passes walk by index, and cancelling only marks an
 * entry as `over`; it is erased when a pass ends, so a callback may add or cancel entries while
 * the loop stands on one. Objects are watched, not held, and the entries of a destroyed one are
 * dropped at the same point. A new entry carries the number of its frame and is passed over until
 * that number changes, and the first pass that takes it counts no time.
 */
#include "engine/core/Scheduler.h"

#include <cmath>
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Frame.h"
#include "engine/core/Node.h"

namespace engine {
namespace {

// Frame times are sums of rounded numbers: three frames of 1/30 s are to count as 0.1 s.
constexpr double tolerance = 1e-4;

struct Target {
    Weak<Object> object;
    Weak<Node> node;  // set when the object is a node: it runs on stage only

    explicit Target(Object* target) : object(target), node(dynamic_cast<Node*>(target)) {}
    bool is(const Object* other) const { return object.get() == other; }
    // `object` has to be tested first: a destroyed node leaves `node` null too, which alone would
    // read as an object that isn't a node and needs no stage.
    bool awake() const { return object && (!node || node->onStage()); }
};

struct Schedule {
    Target target;
    std::string key;
    Callback<float> callback;
    double interval = 0;
    int runsLeft = 0;  // forEver = without end
    double wait = 0;   // until the next call
    double sinceCall = 0;
    unsigned sinceFrame = 0;
    bool fresh = true;
    bool over = false;
};

struct Update {
    Weak<Node> node;
    unsigned sinceFrame = 0;
    bool fresh = true;
    bool over = false;
};

}  // namespace

struct Scheduler::State {
    std::vector<Schedule> schedules;
    std::vector<Update> updates;

    void stepUpdates(float dt);
    void stepSchedules(float dt);
    void call(size_t index);
};

Scheduler::Scheduler() : state_(*new State) {}

Scheduler& Scheduler::get() {
    static Scheduler scheduler;
    return scheduler;
}

void Scheduler::schedule(Object* target, std::string_view key, Callback<float> callback, float interval,
                         int repeat, float delay) {
    unschedule(target, key);
    Schedule added{Target(target), std::string(key), std::move(callback)};
    added.interval = interval;
    // `repeat` counts the calls after the first: 0 gives one call, 2 gives three, and a negative
    // number never runs out.
    added.runsLeft = repeat < 0 ? forEver : repeat + 1;
    added.wait = delay > 0 ? delay : interval;
    added.sinceFrame = currentFrame();
    state_.schedules.push_back(std::move(added));
}

void Scheduler::unschedule(Object* target, std::string_view key) {
    for (auto& schedule : state_.schedules) {
        if (schedule.target.is(target) && schedule.key == key) schedule.over = true;
    }
}

void Scheduler::unscheduleAll(Object* target) {
    for (auto& schedule : state_.schedules) {
        if (schedule.target.is(target)) schedule.over = true;
    }
    for (auto& update : state_.updates) {
        if (update.node.get() == target) update.over = true;
    }
}

bool Scheduler::scheduled(const Object* target, std::string_view key) const {
    return std::any_of(state_.schedules.begin(), state_.schedules.end(), [target, key](const Schedule& schedule) {
        return !schedule.over && schedule.target.is(target) && schedule.key == key;
    });
}

void Scheduler::scheduleUpdate(Node* node) {
    for (auto& update : state_.updates) {
        // An entry marked `over` doesn't count, so an update that is cancelled and asked for again
        // in the same pass gets a new entry.
        if (update.node.get() == node && !update.over) return;
    }
    state_.updates.push_back({node, currentFrame()});
}

void Scheduler::unscheduleUpdate(Node* node) {
    for (auto& update : state_.updates) {
        if (update.node.get() == node) update.over = true;
    }
}

void Scheduler::step(float dt) {
    state_.stepUpdates(dt);
    ActionPass::step(dt);
    state_.stepSchedules(dt);
}

void Scheduler::State::stepUpdates(float dt) {
    // By index: an update may add others.
    for (size_t i = 0; i < updates.size(); ++i) {
        Update& update = updates[i];
        Node* node = update.node;
        if (update.over || !node || !node->onStage() || update.sinceFrame == currentFrame()) continue;
        const float time = update.fresh ? 0 : dt;
        // Written before the call: `onFrame` may add an update and so move the entries, after
        // which `update` is no longer valid.
        update.fresh = false;
        node->onFrame(time);
    }
    std::erase_if(updates, [](const Update& update) { return update.over || !update.node; });
}

void Scheduler::State::stepSchedules(float dt) {
    for (size_t i = 0; i < schedules.size(); ++i) {
        Schedule& schedule = schedules[i];
        if (schedule.over || !schedule.target.awake() || schedule.sinceFrame == currentFrame()) continue;
        if (!schedule.fresh) {
            schedule.wait -= dt;
            schedule.sinceCall += dt;
        }
        schedule.fresh = false;
        if (schedule.wait <= tolerance) call(i);
    }
    std::erase_if(schedules, [](const Schedule& schedule) { return schedule.over || !schedule.target.object; });
}

void Scheduler::State::call(size_t index) {
    Schedule& schedule = schedules[index];
    // The part of an interval that has passed already counts; whole missed ones are dropped.
    schedule.wait += schedule.interval;
    // With an interval of 0.1 and a `wait` of -0.35, the line above gives -0.25; its remainder of
    // 0.05 makes the next wait 0.05, so the rhythm stays and only one call is made.
    if (schedule.interval > 0 && schedule.wait <= tolerance) {
        schedule.wait = schedule.interval - std::fmod(-schedule.wait, schedule.interval);
    }
    // Marked before the call, so that in its last run the callback finds its key free and may
    // schedule it again.
    if (schedule.runsLeft != forEver && --schedule.runsLeft == 0) schedule.over = true;
    const auto time = static_cast<float>(schedule.sinceCall);
    schedule.sinceCall = 0;
    const auto callback = schedule.callback;  // the call may add schedules and move this one
    callback(time);
}

}  // namespace engine
