/*
 * Keeps one tab of a group in front. Both forms of select end in show, which switches a tab's
 * parts and its button together, and build puts all tabs into the unselected state first.
 */
#include "Classes/framework/UIComponent/Tabs.h"

#include <algorithm>

#include "engine/ui/Control.h"
#include "engine/ui/Menu.h"

namespace {

// A button in front is selected and disabled at once, so it can't be pressed again.
template <class Button>
void showState(Button* button, bool inFront) {
    if (!button) return;
    button->setSelected(inFront);
    button->setEnabled(!inFront);
}

}  // namespace

engine::Node* Tabs::withTag(engine::Node* group, int tag) {
    for (const auto& child : group->children()) {
        const bool isButton =
            dynamic_cast<engine::MenuItem*>(child.get()) || dynamic_cast<engine::Control*>(child.get());
        // Other nodes with the same tag are passed over, but the search still goes below them, and
        // it finishes one child's subtree before the next child.
        if (isButton && child->tag() == tag) return child;
        if (engine::Node* const found = withTag(child, tag)) return found;
    }
    return nullptr;
}

void Tabs::build(std::vector<Tab> tabs) {
    tabs_ = std::move(tabs);
    selected_ = -1;
    for (int i = 0; i < static_cast<int>(tabs_.size()); ++i) show(i, false);
}

int Tabs::select(engine::Node* button) {
    const auto tab = std::ranges::find(tabs_, button, [](const Tab& tab) { return tab.button.get(); });
    // A button that belongs to no tab leaves the selection as it is.
    return tab == tabs_.end() ? selected_ : select(static_cast<int>(tab - tabs_.begin()));
}

int Tabs::select(int index) {
    if (index < 0 || index >= static_cast<int>(tabs_.size())) return selected_;
    // The old tab's parts are hidden first, because some may belong to the new tab, too.
    if (selected_ >= 0) show(selected_, false);
    selected_ = index;
    show(selected_, true);
    return selected_;
}

void Tabs::show(int index, bool inFront) {
    constexpr int front = 99;
    const Tab& tab = tabs_[static_cast<size_t>(index)];
    for (engine::Node* part : tab.parts) {
        if (part) part->setVisible(inFront);
    }
    if (!tab.button) return;
    // The button is of one kind or the other; the cast that fails gives null, which showState
    // ignores.
    showState(dynamic_cast<engine::MenuItem*>(tab.button.get()), inFront);
    showState(dynamic_cast<engine::Control*>(tab.button.get()), inFront);
    tab.button->setZ(inFront ? front : 0);
}
