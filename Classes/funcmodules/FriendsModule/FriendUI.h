#pragma once

#include "engine/core/Layer.h"

// The HUD in a friend's town.
class FriendUI : public engine::Layer {
public:
    engine::Node* getHomeButton();
    engine::Point getHomeBtnPos();  // in the world
};
