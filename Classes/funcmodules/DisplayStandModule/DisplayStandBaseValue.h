#pragma once

#include "engine/core/Node.h"

// What the player can spend on the display stand.
class DisplayStandBaseValue : public engine::Node {
public:
    static DisplayStandBaseValue* create() { return engine::make<DisplayStandBaseValue>(); }

    void showUI(engine::Node* holder);
};
