#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/core/Node.h"

// Widgets that show something as soon as it is known. A widget waits for one thing: what it was last asked to
// show.
template <class Key, class Known>
class WaitingWidgets {
public:
    using Show = std::function<void(const Known&)>;

    // With `stays` the widget shows later answers, too.
    void add(engine::Node* widget, Key key, Show show, bool stays = false) {
        remove(widget);
        waiting_.push_back({widget, std::move(key), std::move(show), stays});
    }
    void remove(engine::Node* widget) {
        std::erase_if(waiting_, [widget](const Waiting& each) { return each.widget == widget; });
    }
    void clear() { waiting_.clear(); }

    void tell(const Key& key, const Known& known) {
        std::vector<Waiting> told;
        std::erase_if(waiting_, [&](const Waiting& each) {
            if (each.widget && each.key == key) told.push_back(each);
            return !each.widget || (each.key == key && !each.stays);
        });
        // The list is up to date by now: showing a widget may add others to it.
        for (const Waiting& each : told) each.show(known);
    }

private:
    struct Waiting {
        engine::Weak<engine::Node> widget;
        Key key;
        Show show;
        bool stays;
    };
    std::vector<Waiting> waiting_;
};
