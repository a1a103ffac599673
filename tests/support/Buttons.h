#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Menu.h"

// What can be pressed in a part of the screen, by its selector, in the layout's order. Tabs come first there.
inline void collectSelectors(const engine::Node& node, std::vector<std::string>& selectors) {
    if (!node.visible()) return;
    const auto* const control = dynamic_cast<const engine::Control*>(&node);
    const auto* const item = dynamic_cast<const engine::MenuItem*>(&node);
    const std::string selector = control ? control->selector() : item ? item->selector() : "";
    if (!selector.empty() && !std::ranges::count(selectors, selector)) selectors.push_back(selector);
    for (const auto& child : node.children()) collectSelectors(*child, selectors);
}

inline std::vector<std::string> selectorsIn(const engine::Node& node) {
    std::vector<std::string> selectors;
    collectSelectors(node, selectors);
    return selectors;
}
