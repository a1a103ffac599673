#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Node.h"

namespace engine {

class ScrollView;

// The frontmost visible node of that name on the screen; "NAME@2" is the next one. With `inside`, this function
// and the next two search only that node and what it holds.
Node* findNode(std::string_view name, Node* inside = nullptr);
// The frontmost visible button or menu item that calls that selector.
Node* findSelector(std::string_view selector, Node* inside = nullptr);
// How often that button or menu item has called its functions. A press that doesn't add to this was in vain.
int pressesOf(const Node& button);
Node* findText(std::string_view text, Node* inside = nullptr);  // the label with these words
Node* findControl(Point point);     // the button, menu or slider that a finger there would press
ScrollView* findList(Point point);  // the list that a finger there would drag
std::vector<std::string> namesOnScreen();

}  // namespace engine
