#pragma once

#include "engine/core/Object.h"

// The guild scene's HUD.
class GuildMainUI : public engine::Object {
public:
    void removeFloatTip() {}
};
