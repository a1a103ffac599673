#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Node.h"

// The gain balloons that rise from a HUD. Whoever leaves the scene takes them all away.
class FloatTips {
public:
    void add(engine::Node* tip) { tips_.emplace_back(tip); }
    void remove(const engine::Node* tip) {
        const auto found = std::ranges::find(tips_, tip, &engine::Weak<engine::Node>::get);
        if (found != tips_.end()) tips_.erase(found);
    }
    void removeAll() {
        for (const auto& tip : std::exchange(tips_, {})) {
            if (tip) tip->removeFromParent();
        }
    }

private:
    std::vector<engine::Weak<engine::Node>> tips_;
};
