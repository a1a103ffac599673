#pragma once

#include "engine/draw/Sprite.h"

// Gain balloons of the guild scene. They tell the guild's HUD when they begin and end.
class GuildFloatTipUp : public engine::Sprite {
public:
    static GuildFloatTipUp* create(int itemId, int amount, bool plus);
    void show();
};
class GuildFloatTipDown : public engine::Sprite {
public:
    static GuildFloatTipDown* create(int itemId, int amount);
    void show();
};
