#pragma once

#include "engine/draw/Sprite.h"

// The balloon of a gain that goes to a number of the HUD.
class FloatTipDown : public engine::Sprite {
public:
    static FloatTipDown* create(int itemId, int value);

    void show(bool registers);  // tells the HUD when it begins and ends
};
