#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"

// The dock, where the player's ships lie.
class DockItem : public BesideItem {
public:
    static DockItem* create(int viewType);

    void onClick() override;
};
