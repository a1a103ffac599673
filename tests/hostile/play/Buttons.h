#pragma once

#include <string>
#include <vector>

#include "engine/core/Node.h"

// What somebody sees on the screen that he can press.
struct ScreenButton {
    engine::Ref<engine::Node> node;
    std::string name;  // its selector, or what its layout calls it; rows of lists have none
};

// Those of the frontmost window alone, since nothing behind it takes a finger.
std::vector<ScreenButton> buttonsOnScreen();

std::string stepFor(const ScreenButton& button);  // of the Monkey, that presses it

// Lists before him with neither rows nor a text in their place: their windows' layouts and their holders' names.
// Strips, such as a row of tabs, may be empty.
std::vector<std::string> blankLists();

engine::Point middleOf(const engine::Node& node);
std::string textOf(engine::Point point);
