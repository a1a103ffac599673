#pragma once

#include <string_view>

namespace engine {

class Node;

// A picture as layouts name it: a file, or "sheet.plist#frame".
struct LayoutPicture {
    explicit LayoutPicture(std::string_view name);
    std::string_view file, frame;  // the frame is empty for a picture of its own
};

// Gives it to a sprite or nine-slice. False when it is missing: the old picture stays.
bool setLayoutPicture(Node* node, std::string_view name);

}  // namespace engine
