/*
 * Plays a layout's timelines by moving nodes from key to key. `run` ends the timeline before it,
 * stores the callback and gives the root node a `TimelineAction`. Each `step` then adds the
 * frame's time, sets the values of the tracks, fires the calls that are due, and goes on, starts
 * another round or ends. Values are shown before calls fire, so that a call finds the nodes as
 * they stand at that time. The action holds its `Timelines`, which points back only weakly;
 * clearing `action_` is what makes `running` empty.
 */
#include "engine/ui/Timelines.h"

#include <cmath>

#include "engine/ui/LayoutPicture.h"
#include "engine/ui/TimelineForm.h"

namespace engine {
namespace {

// Frame times are sums of rounded numbers: six frames of 1/30 s are to reach 0.2 s.
constexpr float tolerance = 1e-4f;

// `t` is the share of the time between two keys, the result the share of the way between their
// values. Each curve gives 0 at 0 and 1 at 1, so that nothing jumps at a key. At 0.5, `in` gives
// 0.25, `out` 0.75 and `back` 1 - 0.25 * (1.35 - 1.7) = 1.0875, beyond the goal.
float eased(Ease ease, float t) {
    const float left = 1 - t;
    switch (ease) {
        case Ease::linear:
            return t;
        case Ease::in:
            return t * t;
        case Ease::out:
            return 1 - left * left;
        case Ease::inOut:
            return t * t * (3 - 2 * t);
        case Ease::back:
            return 1 - left * left * (2.7f * left - 1.7f);
        case Ease::hold:
            return t < 1 ? 0 : 1;
    }
    return t;
}

// With `back` a value can leave the range of a byte: 277 becomes 255 here instead of wrapping
// round to a small number.
uint8_t toByte(float value) {
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.f, 255.f)));
}

}  // namespace

class TimelineAction : public Action {
public:
    TimelineAction(Timelines* timelines, const TimelineForm& form)
        : Action(form.length),
          timelines_(timelines),
          forms_(timelines->forms_),
          form_(form),
          reached_(form.tracks.size(), -1) {}
    Action* clone() const override { return makeAction<TimelineAction>(timelines_, form_); }

    const std::string& name() const { return form_.name; }

    // Shows the values for time 0 at once, while calls at time 0 wait for the first `step`.
    void start(Node* root) override {
        Action::start(root);
        beginRound(0);
    }

    bool step(float dt, float& left) override {
        time_ += dt;
        while (true) {
            show();
            if (!makeCalls()) return stopped();
            if (time_ < form_.length - tolerance) return false;
            // A repeating form of no length ends here too: no time would ever be below its length,
            // and the loop would not come to an end.
            if (!form_.repeats || form_.length <= tolerance) break;
            // A long frame skips whole rounds: with a length of 0.5 and a time of 1.2, the new
            // round begins at 0.2. The loop then fires that round's calls up to there.
            beginRound(std::fmod(std::max(0.f, time_ - form_.length), form_.length));
        }
        left = std::max(0.f, time_ - form_.length);
        // The callback may run another timeline, which sets `completed_` and `action_` anew. So
        // both are emptied before it is called, not after.
        const auto completed = std::exchange(timelines_->completed_, {});
        forget();
        completed();
        return true;
    }

    void stop() override {
        Action::stop();
        forget();
    }

private:
    void beginRound(float time) {
        time_ = time;
        nextCall_ = 0;
        std::fill(reached_.begin(), reached_.end(), -1);
        show();
    }

    void forget() {
        // By now `action_` may point at a newer timeline, which has to stay.
        if (timelines_->action_ == this) timelines_->action_ = nullptr;
    }

    // False when a call ended this timeline or took its tree off the stage. In that case the other calls wait
    // until the tree is back.
    bool makeCalls() {
        // The index moves on before the call is made, so that a timeline that waits off stage
        // doesn't repeat that call when it resumes.
        while (nextCall_ < form_.calls.size() && form_.calls[nextCall_].time <= time_ + tolerance) {
            // A copy, which stays whole while it runs even if the call changes the list.
            const auto call = timelines_->calls_[static_cast<size_t>(form_.calls[nextCall_++].call)];
            call(target());
            if (stopped() || !target()->onStage()) return false;
        }
        return true;
    }

    void show() {
        for (size_t i = 0; i < form_.tracks.size(); ++i) show(form_.tracks[i], reached_[i]);
    }

    // `reached` is the key that was reached last; once that is the track's last one, the node is left alone.
    void show(const TimelineTrack& track, int& reached) {
        const int last = static_cast<int>(track.keys.size()) - 1;
        if (reached == last) return;
        // One frame may pass several keys; only the latest of them is applied.
        int now = reached;
        while (now < last && key(track, now + 1).time <= time_ + tolerance) ++now;
        if (now < 0) return;  // before its first key the node stays as it is
        const TimelineKey& from = key(track, now);
        const bool jumps = track.property == Animated::picture || track.property == Animated::visible;
        if (now == last || jumps) {
            if (now != reached) apply(track, from.values, from.picture);
        } else {
            const TimelineKey& to = key(track, now + 1);
            // The curve is that of the key being approached. The divisor is above 0, since `from`
            // has been reached and `to` has not; keys with equal times are passed together in the
            // loop above.
            const float share = eased(to.ease, (time_ - from.time) / (to.time - from.time));
            auto values = from.values;
            for (size_t i = 0; i < values.size(); ++i) values[i] += (to.values[i] - from.values[i]) * share;
            apply(track, values, from.picture);
        }
        reached = now;
    }

    static const TimelineKey& key(const TimelineTrack& track, int index) {
        return track.keys[static_cast<size_t>(index)];
    }

    void apply(const TimelineTrack& track, const std::array<float, 4>& values, const std::string& picture) {
        const auto& part = timelines_->parts_[static_cast<size_t>(track.part)];
        Node* node = part.node;
        if (!node) return;
        switch (track.property) {
            case Animated::place:
                // With a parent of 200 by 100, the values 0.5, 10, 0, -20 move the node by 110 and
                // -20 from its place in the layout, not from where it stands now.
                node->setPosition(part.place + Point{values[0] * part.parentSize.width + values[1],
                                                     values[2] * part.parentSize.height + values[3]});
                break;
            case Animated::scale:
                node->setScale(values[0], values[1]);
                break;
            case Animated::rotation:
                node->setRotation(values[0]);
                break;
            case Animated::opacity:
                node->setOpacity(toByte(values[0]));
                break;
            case Animated::colour:
                node->setColour({toByte(values[0]), toByte(values[1]), toByte(values[2])});
                break;
            case Animated::visible:
                node->setVisible(values[0] != 0);
                break;
            case Animated::picture:
                setLayoutPicture(node, picture);
                break;
        }
    }

    const Ref<Timelines> timelines_;
    const std::shared_ptr<const std::vector<TimelineForm>> forms_;  // keeps `form_`
    const TimelineForm& form_;
    // For each track the index of the key reached last, -1 before the first.
    std::vector<int> reached_;
    float time_ = 0;
    size_t nextCall_ = 0;
};

void Timelines::run(std::string_view name, Callback<> completed) {
    // Never deleted, because an action keeps only a reference to its form. Its length of 0 and
    // lack of tracks let an unknown name end on the first step.
    static const auto& nothing = *new TimelineForm;
    if (!root_) return;
    // This has to come before the new callback is stored, since `stop` drops whatever is there
    // without calling it.
    stop();
    completed_ = std::move(completed);
    const TimelineForm* form = find(name);
    Action* action = makeAction<TimelineAction>(this, form ? *form : nothing);
    action_ = action;
    root_->runAction(action);
}

void Timelines::stop() {
    completed_ = {};
    if (root_ && action_) root_->stopAction(action_);
}

std::string_view Timelines::running() const {
    return action_ ? static_cast<const TimelineAction*>(action_.get())->name() : std::string_view();
}

float Timelines::duration(std::string_view name) const {
    const TimelineForm* form = find(name);
    // An unknown name gives 0 just as a form without length does; `has` tells them apart.
    return form ? form->length : 0;
}

const TimelineForm* Timelines::find(std::string_view name) const {
    if (!forms_) return nullptr;
    for (auto& form : *forms_) {
        if (form.name == name) return &form;
    }
    return nullptr;
}

}  // namespace engine
