#pragma once

#include <vector>

#include "engine/core/Node.h"

// The tabs of a window. The pressed one stands in front of the others and can't be pressed again; what belongs to
// it shows, and what belongs only to others doesn't.
//
//     tabs_.build({{menuPhotos, {photos}}, {menuBoard, {board, btnWrite}}});    in _initUI
//     void pressMenu(engine::Node* sender) { showPage(tabs_.select(sender)); }
class Tabs {
public:
    // The button below `group` that has this tag, or null. Some layouts tell their tabs apart by tags alone.
    static engine::Node* withTag(engine::Node* group, int tag);

    struct Tab {
        engine::Weak<engine::Node> button;  // a menu's item, or a control button
        std::vector<engine::Weak<engine::Node>> parts;
    };
    void build(std::vector<Tab> tabs);  // for each new tree of the layout; no tab is selected yet
    int select(int index);              // returns the index
    int select(engine::Node* button);
    int selected() const { return selected_; }  // -1 for none

private:
    void show(int index, bool inFront);

    std::vector<Tab> tabs_;
    int selected_ = -1;
};
