#pragma once

#include "engine/core/Object.h"

// The grids on which the player trades goods.
class MarketMgr : public engine::Object {
public:
    static MarketMgr* getInstance();

    void toggleDialog(bool show);
};
