#pragma once

#include "engine/core/Object.h"

// The building at the right edge of a town where its display stand begins.
class DisplayStandEntryItemMgr : public engine::Object {
public:
    static DisplayStandEntryItemMgr* getInstance();

    // With `ownTown` the player's own level and stand decide, else those given: the level, and the stand's open
    // slots.
    void updataDisplayStandEntryItem(bool ownTown, int level, int capacity);
    void removeAllItem();
};
