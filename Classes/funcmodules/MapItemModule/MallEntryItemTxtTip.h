#pragma once

#include <string_view>

#include "engine/core/Node.h"

// Tells about a mall above its entrance or button.
class MallEntryItemTxtTip : public engine::Node {
public:
    static MallEntryItemTxtTip* getInstance();

    void show(int mallId, std::string_view text);  // the mall's name is the title
    void setPositionByReferNode(engine::Node* node);
};
