#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Action.h"

namespace engine {

struct TimelineData;  // a parsed timeline; shared by all trees of one layout

// The named timelines of one loaded layout. Running one ends the other; its calls that are still to come never
// fire.
class Timelines : public Object {
public:
    // An unknown name does nothing.
    void run(std::string_view name);
    void run(std::string_view name, Callback<> completed);  // not called when another timeline replaces it
    bool has(std::string_view name) const;
    std::string_view running() const;  // empty when none is
    void stop();
    float duration(std::string_view name) const;
    const std::string& autoPlay() const { return autoPlay_; }

private:
    friend class LayoutReader;
    friend class TimelineAction;
    struct Track;  // a node of this tree with the keys of one timeline
    std::vector<std::shared_ptr<TimelineData>> data_;
    std::string autoPlay_;
    Weak<Node> root_;
    Weak<Object> owner_;
    std::vector<Weak<Node>> nodes_;  // by the number that the layout gives them
    std::vector<Callback<Node*>> calls_;
    Weak<Action> action_;
};

}  // namespace engine
