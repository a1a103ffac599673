#pragma once

#include "engine/core/Object.h"

class MapItem;

// Gains that fall from buildings and fly to the HUD.
class DropController : public engine::Object {
public:
    static DropController* getInstance();

    void dropItems(MapItem* item, int multiplier);  // what the item yields

    void clearDropItems();
};
