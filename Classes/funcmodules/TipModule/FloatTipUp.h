#pragma once

#include "engine/draw/Sprite.h"

// A gain or a loss that rises from its place.
class FloatTipUp : public engine::Sprite {
public:
    static FloatTipUp* create(int itemId, int value, bool plus);
    void show(bool registers);
};
