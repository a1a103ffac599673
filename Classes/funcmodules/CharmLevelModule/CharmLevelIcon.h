#pragma once

#include "engine/draw/Sprite.h"

struct tagCharmLevel_Client;

// The badge of a player's charm level.
class CharmLevelIcon : public engine::Sprite {
public:
    static CharmLevelIcon* create() { return engine::make<CharmLevelIcon>(); }

    void setCharmValue(const tagCharmLevel_Client* level);  // null clears it
};
