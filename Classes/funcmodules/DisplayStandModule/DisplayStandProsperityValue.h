#pragma once

#include "engine/core/Node.h"

// The prosperity of the display stand on screen, and how many machines of each kind stand on it.
class DisplayStandProsperityValue : public engine::Node {
public:
    static DisplayStandProsperityValue* create() { return engine::make<DisplayStandProsperityValue>(); }

    void showUI(unsigned kind, engine::Node* holder);
};
