#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Action.h"

namespace engine {

struct TimelineForm;

// The named timelines of one loaded layout. Running one ends the other; its calls that are still to come never
// fire. A timeline is an action of the layout's root: off stage it waits, "stop all actions" ends it where it
// stands, and at its end the last values stay.
class Timelines : public Object {
public:
    // When this returns, all that the timeline has a key for at time 0 stands there. A timeline that the layout
    // lacks changes nothing, and ends with the next frame. `completed` comes after the last call of a timeline
    // that ran to its end.
    void run(std::string_view name, Callback<> completed = {});
    // Calls `completed` at the end of the timeline that runs now, such as the one that the layout starts by
    // itself.
    void setCompleted(Callback<> completed) { completed_ = std::move(completed); }
    bool has(std::string_view name) const { return find(name); }
    std::string_view running() const;  // empty when none is
    void stop();
    float duration(std::string_view name) const;
    const std::string& autoPlay() const { return autoPlay_; }

private:
    friend class LayoutTree;
    friend class TimelineAction;

    // A node that some timeline moves, with the place that the layout gave it.
    struct Part {
        Weak<Node> node;
        Point place;
        Size parentSize;
    };
    const TimelineForm* find(std::string_view name) const;

    std::shared_ptr<const std::vector<TimelineForm>> forms_;  // shared by all trees of one layout
    std::string autoPlay_;
    std::vector<Part> parts_;
    std::vector<Callback<Node*>> calls_;
    Weak<Node> root_;
    Weak<Action> action_;  // the running one
    Callback<> completed_;
};

}  // namespace engine
