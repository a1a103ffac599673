#pragma once

#include "engine/draw/Sprite.h"

// A name and a number over a map item, for two seconds.
class ItemTip : public engine::Sprite {
public:
    static ItemTip* getInstance();
};
