#pragma once

#include "engine/draw/Sprite.h"

// The balloon of a gain that goes into the warehouse.
class FloatTipUp : public engine::Sprite {
public:
    static FloatTipUp* create(int itemId, int value, bool plus);

    void show(bool registers);  // tells the HUD when it begins and ends
};
