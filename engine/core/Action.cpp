/*
 * Gives nodes their changes over time. The functions at the end build actions, `ActionPass::add`
 * lists one on its node and starts it, and the pass then steps it frame by frame. `Action::step`
 * turns the elapsed time into a share from 0 to 1, and `progress` shows that share on the node.
 * `Sequence`, `Spawn` and `Repeat` override `step` instead and hand the time on to the actions
 * inside them. `start` has to come before the first step, because it sets the target and takes the
 * values that a change begins with.
 */
#include "engine/core/Action.h"

#include "engine/core/Frame.h"

namespace engine {
namespace {

// --- Changes of one property, from what it is at the start.

class MoveBy : public Action {
public:
    MoveBy(float duration, Point way) : Action(duration), way_(way) {}
    Action* clone() const override { return makeAction<MoveBy>(duration(), way_); }
    Action* reversed() const override { return makeAction<MoveBy>(duration(), -way_); }
    void start(Node* node) override {
        Action::start(node);
        // Both begin equal, so the first step finds no movement by others.
        from_ = last_ = node->position();
    }

protected:
    virtual Point wayAt(float share) const { return way_ * share; }
    void progress(float share) override {
        // Another action may have moved the node since the last step. That movement is kept, so that a jump and a
        // walk add up.
        from_ += target()->position() - last_;
        // Half of a walk by 100 from 0 leaves the node at 50. If a jump then puts it at 70,
        // `from_` becomes 20, and a share of 0.6 sets 80.
        target()->setPosition(from_ + wayAt(share));
        last_ = target()->position();
    }
    void setWay(Point way) { way_ = way; }
    Point way() const { return way_; }

private:
    Point way_, from_, last_;
};

class MoveTo : public Action {
public:
    MoveTo(float duration, Point position) : Action(duration), to_(position) {}
    Action* clone() const override { return makeAction<MoveTo>(duration(), to_); }
    void start(Node* node) override {
        Action::start(node);
        from_ = node->position();
    }

    void progress(float share) override {
        // The end sets the exact position, free of rounding. Unlike `MoveBy`, each step overwrites
        // what others did to the position.
        target()->setPosition(share >= 1 ? to_ : from_ + (to_ - from_) * share);
    }

private:
    Point to_, from_;
};

class BezierBy : public MoveBy {
public:
    BezierBy(float duration, Point control1, Point control2, Point end)
        : MoveBy(duration, end), control1_(control1), control2_(control2) {}
    Action* clone() const override { return makeAction<BezierBy>(duration(), control1_, control2_, way()); }
    Action* reversed() const override {
        // The way back begins at the old end, so the control points swap and are measured from
        // there. Controls (0, 50) and (100, 50) with the end (100, 0) become (0, 50) and (-100,
        // 50) with the end (-100, 0).
        return makeAction<BezierBy>(duration(), control2_ - way(), control1_ - way(), -way());
    }

protected:
    Point wayAt(float t) const override {
        const float u = 1 - t;
        // The curve begins at the zero point, so its first term drops out. At half time the
        // weights are 0.375, 0.375 and 0.125.
        return control1_ * (3 * u * u * t) + control2_ * (3 * u * t * t) + way() * (t * t * t);
    }

private:
    Point control1_, control2_;
};

class Scale : public Action {
public:
    Scale(float duration, float x, float y, bool relative) : Action(duration), x_(x), y_(y), relative_(relative) {}
    Action* clone() const override { return makeAction<Scale>(duration(), x_, y_, relative_); }
    Action* reversed() const override {
        // A factor of 2 is taken back by 0.5, but nothing takes back 0. A fixed target has no
        // reverse, as the scale before it isn't known here.
        return relative_ && x_ != 0 && y_ != 0 ? makeAction<Scale>(duration(), 1 / x_, 1 / y_, true) : nullptr;
    }
    void start(Node* node) override {
        Action::start(node);
        fromX_ = node->scaleX();
        fromY_ = node->scaleY();
        // Worked out anew at each start, so rounds of a repeat multiply: a factor of 2 takes a
        // scale of 1 to 2 and then to 4.
        toX_ = relative_ ? fromX_ * x_ : x_;
        toY_ = relative_ ? fromY_ * y_ : y_;
    }

    void progress(float share) override {
        if (share >= 1) {
            target()->setScale(toX_, toY_);
        } else {
            target()->setScale(fromX_ + (toX_ - fromX_) * share, fromY_ + (toY_ - fromY_) * share);
        }
    }

private:
    float x_, y_, fromX_ = 1, fromY_ = 1, toX_ = 1, toY_ = 1;
    bool relative_;
};

class RotateTo : public Action {
public:
    RotateTo(float duration, float degrees) : Action(duration), to_(degrees) {}
    Action* clone() const override { return makeAction<RotateTo>(duration(), to_); }
    void start(Node* node) override {
        Action::start(node);
        from_ = node->rotation();
        way_ = std::remainder(to_ - from_, 360.f);  // the shorter way round
    }

    // From 350 to 10 the way is 20, so the angle passes through 360 at half time. The end sets 10,
    // not the equal angle of 370.
    void progress(float share) override { target()->setRotation(share >= 1 ? to_ : from_ + way_ * share); }

private:
    float to_, from_ = 0, way_ = 0;
};

class Fade : public Action {
public:
    // Stands for the opacity that the node has at the start. It lies outside of 0 to 255, so it
    // can't be mistaken for a real one.
    static constexpr int present = -1;
    Fade(float duration, int from, int to) : Action(duration), from_(from), to_(to) {}
    Action* clone() const override { return makeAction<Fade>(duration(), from_, to_); }
    Action* reversed() const override {
        return from_ == present ? nullptr : makeAction<Fade>(duration(), to_, from_);
    }
    void start(Node* node) override {
        Action::start(node);
        startsAt_ = from_ == present ? node->opacity() : from_;
    }

    void progress(float share) override {
        target()->setOpacity(static_cast<uint8_t>(std::lround(startsAt_ + (to_ - startsAt_) * share)));
    }

private:
    int from_, to_, startsAt_ = 0;
};

// --- Steps without a duration, and none at all.

class Delay : public Action {
public:
    explicit Delay(float duration) : Action(duration) {}
    Action* clone() const override { return makeAction<Delay>(duration()); }
    Action* reversed() const override { return clone(); }
};

// Has a duration of 0, so its first step is also its last: `progress` runs once and the whole `dt`
// is left for the next action.
class Call : public Action {
public:
    explicit Call(Callback<Node*> callback) : callback_(std::move(callback)) {}
    Action* clone() const override { return makeAction<Call>(callback_); }
    // Doesn't undo the call but makes it again; a null here would make every sequence around it
    // irreversible.
    Action* reversed() const override { return clone(); }

    void progress(float) override { callback_(target()); }

private:
    Callback<Node*> callback_;
};

// --- Actions made of actions.

class Sequence : public Action {
public:
    explicit Sequence(std::vector<Ref<Action>> steps) : steps_(std::move(steps)) {
        float total = 0;
        for (auto& step : steps_) total += step->duration();
        setDuration(total);
    }
    Action* clone() const override {
        std::vector<Ref<Action>> copies;
        for (auto& step : steps_) copies.push_back(step->clone());
        return makeAction<Sequence>(std::move(copies));
    }
    Action* reversed() const override {
        std::vector<Ref<Action>> back;
        for (auto step = steps_.rbegin(); step != steps_.rend(); ++step) {
            Action* way = (*step)->reversed();
            // One step that can't be taken back makes the whole sequence irreversible.
            if (!way) return nullptr;
            back.push_back(way);
        }
        return makeAction<Sequence>(std::move(back));
    }
    void start(Node* node) override {
        Action::start(node);
        next_ = 0;
        // Later steps are started when their turn comes, so that they begin with the values that
        // the earlier ones left behind.
        if (!steps_.empty()) steps_[0]->start(node);
    }
    bool step(float dt, float& left) override {
        left = dt;
        while (next_ < steps_.size()) {
            // `dt` goes in by value, so `left` can be input and output at once. With steps of 0.3
            // and 1 and a `dt` of 0.5, the first ends with 0.2 left, and the second starts and
            // advances by that in the same frame.
            if (!steps_[next_]->step(left, left)) return false;
            // A callback in the step may have stopped this sequence; then no further step may
            // start.
            if (stopped()) return true;
            if (++next_ < steps_.size()) steps_[next_]->start(target());
            // The step took the node off the stage, so the others wait until it is back.
            if (!target()->onStage()) break;
        }
        // Also true for an empty sequence, which ends at once and uses up no time.
        return next_ == steps_.size();
    }
    void stop() override {
        Action::stop();
        if (next_ < steps_.size()) steps_[next_]->stop();
    }

private:
    std::vector<Ref<Action>> steps_;
    size_t next_ = 0;
};

class Spawn : public Action {
public:
    // `over_` takes its size from the member `parts_`, which has to stay declared before it: the
    // parameter is moved from by then.
    explicit Spawn(std::vector<Ref<Action>> parts) : parts_(std::move(parts)), over_(parts_.size()) {
        float longest = 0;
        for (auto& part : parts_) longest = std::max(longest, part->duration());
        setDuration(longest);
    }
    Action* clone() const override {
        std::vector<Ref<Action>> copies;
        for (auto& part : parts_) copies.push_back(part->clone());
        return makeAction<Spawn>(std::move(copies));
    }
    Action* reversed() const override {
        std::vector<Ref<Action>> back;
        for (auto& part : parts_) {
            Action* way = part->reversed();
            if (!way) return nullptr;
            back.push_back(way);
        }
        return makeAction<Spawn>(std::move(back));
    }
    void start(Node* node) override {
        Action::start(node);
        // Clears the flags of the last round when a `Repeat` starts this again.
        over_.assign(parts_.size(), false);
        for (auto& part : parts_) part->start(node);
    }
    bool step(float dt, float& left) override {
        left = dt;
        bool allOver = true;
        for (size_t i = 0; i < parts_.size() && !stopped(); ++i) {
            if (over_[i]) continue;
            float rest = 0;
            over_[i] = parts_[i]->step(dt, rest);
            // The part that ends last leaves the least. Parts of 0.3 and 0.5 leave 0.7 and 0.5 of
            // a `dt` of 1, so 0.5 goes on. Parts that ended in an earlier step are skipped and
            // don't count.
            if (over_[i]) left = std::min(left, rest);
            allOver = allOver && over_[i];
        }
        return allOver;
    }
    void stop() override {
        Action::stop();
        for (auto& part : parts_) part->stop();
    }

private:
    std::vector<Ref<Action>> parts_;
    std::vector<bool> over_;
};

class Repeat : public Action {
public:
    Repeat(Action* action, int times)
        : Action(times == forEver ? 0 : action->duration() * static_cast<float>(times)),
          action_(action),
          times_(times) {}
    Action* clone() const override { return makeAction<Repeat>(action_->clone(), times_); }
    Action* reversed() const override {
        Action* way = action_->reversed();
        return way ? makeAction<Repeat>(way, times_) : nullptr;
    }
    void start(Node* node) override {
        Action::start(node);
        rounds_ = 0;
        action_->start(node);
    }
    bool step(float dt, float& left) override {
        left = dt;
        // An action of 0.2 with a `dt` of 0.5 ends two rounds here and gives 0.1 to the third.
        // With `times_` at 0 there is no round, and all of `dt` is left.
        while (rounds_ != times_) {
            const float before = left;
            if (!action_->step(left, left)) return false;
            if (stopped()) return true;
            if (++rounds_ != times_) action_->start(target());
            if (!target()->onStage()) break;
            // A round without any duration would go on for ever within this frame.
            if (times_ == forEver && left >= before) return false;
        }
        return rounds_ == times_;
    }
    void stop() override {
        Action::stop();
        action_->stop();
    }

private:
    Ref<Action> action_;
    int times_, rounds_ = 0;
};

class EaseOutExponential : public Action {
public:
    explicit EaseOutExponential(Action* action) : Action(action->duration()), action_(action) {}
    Action* clone() const override { return makeAction<EaseOutExponential>(action_->clone()); }
    void start(Node* node) override {
        Action::start(node);
        action_->start(node);
    }
    // Fast first, then slow: a share of 0.1 shows half of the change, and 0.5 shows about 97
    // percent. The formula gives only 0.999 at the end, hence the exact 1. The inner action gets
    // no `step`, so it has to be one that does its work in `progress`, which `Sequence`, `Spawn`
    // and `Repeat` don't.
    void progress(float share) override { action_->progress(share >= 1 ? 1 : 1 - std::pow(2.f, -10 * share)); }

private:
    Ref<Action> action_;
};

std::vector<Weak<Node>>& nodesWithActions() {
    // Never destroyed, so it can still be used while static objects go away at exit. The weak
    // entries don't keep nodes alive.
    static auto& nodes = *new std::vector<Weak<Node>>;
    return nodes;
}

}  // namespace

void Action::start(Node* target) {
    target_ = target;
    elapsed_ = 0;
    stopped_ = false;
}

bool Action::step(float dt, float& left) {
    // The scheduler has the same tolerance. So a call that is scheduled for an action's end finds the action
    // ended.
    constexpr float tolerance = 1e-4f;
    elapsed_ += dt;
    // A duration of 0 has always ended here, which keeps the next line from dividing by 0. The
    // tolerance can end an action slightly early, and then `left` is held at 0.
    const bool ended = elapsed_ >= duration_ - tolerance;
    progress(ended ? 1 : elapsed_ / duration_);
    left = std::max(0.f, elapsed_ - duration_);
    return ended;
}

Action* place(Point position) {
    return makeAction<MoveTo>(0, position);
}
Action* moveTo(float duration, Point position) {
    return makeAction<MoveTo>(duration, position);
}
Action* moveBy(float duration, Point way) {
    return makeAction<MoveBy>(duration, way);
}
Action* scaleTo(float duration, float x, float y) {
    return makeAction<Scale>(duration, x, y, false);
}
Action* scaleBy(float duration, float x, float y) {
    return makeAction<Scale>(duration, x, y, true);
}
Action* rotateTo(float duration, float degrees) {
    return makeAction<RotateTo>(duration, degrees);
}
Action* fadeTo(float duration, uint8_t opacity) {
    return makeAction<Fade>(duration, Fade::present, opacity);
}
// Begins at 0 whatever the node shows, unlike `fadeTo`, which begins at the present opacity.
Action* fadeIn(float duration) {
    return makeAction<Fade>(duration, 0, 255);
}
Action* fadeOut(float duration) {
    return makeAction<Fade>(duration, 255, 0);
}
Action* bezierBy(float duration, Point control1, Point control2, Point end) {
    return makeAction<BezierBy>(duration, control1, control2, end);
}
Action* delay(float duration) {
    return makeAction<Delay>(duration);
}
Action* call(Callback<Node*> callback) {
    return makeAction<Call>(std::move(callback));
}
Action* call(Callback<> callback) {
    // The named type picks the other overload; the node is dropped.
    return call(Callback<Node*>([callback = std::move(callback)](Node*) { callback(); }));
}
Action* sequence(std::vector<Ref<Action>> steps) {
    // Has to come before the constructor, which asks every step for its duration.
    std::erase(steps, nullptr);
    return makeAction<Sequence>(std::move(steps));
}
Action* spawn(std::vector<Ref<Action>> together) {
    std::erase(together, nullptr);
    return makeAction<Spawn>(std::move(together));
}
Action* repeat(Action* action, int times) {
    // Null is passed on, so that a sequence around it can leave it out. Counts below 0 become 0.
    return action ? makeAction<Repeat>(action, std::max(times, 0)) : nullptr;
}
Action* repeatForever(Action* action) {
    return action ? makeAction<Repeat>(action, forEver) : nullptr;
}
Action* easeOutExponential(Action* action) {
    return action ? makeAction<EaseOutExponential>(action) : nullptr;
}

void ActionPass::add(Node* node, Action* action) {
    // Listed with its first action only, or it would be stepped twice a frame. Ended actions stay
    // in `actions_` until the pass clears up, which drops the node along with its last one.
    if (node->actions_.empty()) nodesWithActions().push_back(node);
    node->actions_.push_back({action, currentFrame()});
    action->start(node);
}

void ActionPass::step(float dt) {
    auto& nodes = nodesWithActions();
    // By index: a step may run actions on further nodes.
    for (size_t i = 0; i < nodes.size(); ++i) {
        // Holds the node while its actions run, since a callback may give up the last other
        // reference.
        const Ref<Node> node = nodes[i].get();
        if (node && node->onStage()) step(*node, dt);
    }
    // Done after the loop, so that no index shifts during it. Nodes off stage keep their actions
    // and go on later.
    std::erase_if(nodes, [](const Weak<Node>& node) {
        if (!node) return true;
        std::erase_if(node->actions_, [](const Node::Running& running) { return running.over; });
        return node->actions_.empty();
    });
}

void ActionPass::step(Node& node, float dt) {
    auto& actions = node.actions_;
    for (size_t i = 0; i < actions.size() && node.onStage(); ++i) {
        if (actions[i].over || actions[i].sinceFrame == currentFrame()) continue;
        // What was added in this frame waits for the next. A fresh action then gets a time of 0
        // and shows its beginning first; one without a duration ends right there.
        const float time = actions[i].fresh ? 0 : dt;
        actions[i].fresh = false;
        // A step may add actions to this node and move the list's storage. So the action is held
        // here, and its entry is looked up again by index afterwards.
        const Ref<Action> action = actions[i].action;
        float left = 0;
        if (action->step(time, left)) actions[i].over = true;
    }
}

}  // namespace engine
