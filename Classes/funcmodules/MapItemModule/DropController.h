#pragma once

#include "engine/core/Object.h"

// Gains that fall from buildings and fly to the HUD.
class DropController : public engine::Object {
public:
    static DropController* getInstance();

    void clearDropItems();
};
