#pragma once

#include <initializer_list>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Node.h"

namespace engine {

// Something that happens to a node over time. The time left over at an action's end goes to the next of a
// sequence.
class Action : public Object {
public:
    float duration() const { return duration_; }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    // A copy, which may run on another node.
    virtual Action* clone() const = 0;
    // The action that takes this one back; null when nothing can.
    virtual Action* reversed() const { return nullptr; }

    // For whoever runs it. `start` comes first and again for each new round.
    virtual void start(Node* target);
    // Advances by `dt` and returns whether the action has ended; `left` is then what remains of `dt`.
    virtual bool step(float dt, float& left);
    // Ends the action before its time. After this no step of it may happen, not even in the pass that is running.
    virtual void stop() { stopped_ = true; }
    bool stopped() const { return stopped_; }
    // Shows the state at a share of the duration, 0 to 1.
    virtual void progress(float /*share*/) {}

protected:
    explicit Action(float duration = 0) : duration_(duration) {}
    void setDuration(float duration) { duration_ = duration; }
    Node* target() const { return target_; }

private:
    float duration_ = 0, elapsed_ = 0;
    int tag_ = noTag;
    bool stopped_ = false;
    Node* target_ = nullptr;  // a node stops its actions before it is destroyed
};

// An action that lives until the end of the frame unless a node runs it.
template <class T, class... Arguments>
Action* makeAction(Arguments&&... arguments) {
    auto* action = new T(std::forward<Arguments>(arguments)...);
    FramePool::add(action);
    return action;
}

// Each of these functions makes an action that lives until the end of the frame unless a node runs it. Those that
// are made of several actions leave out null ones, such as the animation of a missing file.
Action* place(Point position);
Action* moveTo(float duration, Point position);
Action* moveBy(float duration, Point way);
Action* scaleTo(float duration, float x, float y);
Action* scaleBy(float duration, float x, float y);
Action* rotateTo(float duration, float degrees);
Action* fadeTo(float duration, uint8_t opacity);
Action* fadeIn(float duration);
Action* fadeOut(float duration);
// A cubic curve from where the node stands; all three points are relative to that.
Action* bezierBy(float duration, Point control1, Point control2, Point end);
Action* delay(float duration);
Action* call(Callback<Node*> callback);
Action* call(Callback<> callback);
Action* sequence(std::vector<Ref<Action>> steps);
Action* spawn(std::vector<Ref<Action>> together);
Action* repeat(Action* action, int times);
Action* repeatForever(Action* action);
Action* easeOutExponential(Action* action);

// Advances the actions of every node on stage; part of the scheduler's pass.
class ActionPass {
public:
    static void add(Node* node, Action* action);
    static void step(float dt);

private:
    static void step(Node& node, float dt);
};

}  // namespace engine
