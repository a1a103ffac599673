#pragma once

#include "engine/core/Object.h"

// The player's gold, green points, hearts and diamonds.
class MoneyUI : public engine::Object {
public:
    void update();
};
