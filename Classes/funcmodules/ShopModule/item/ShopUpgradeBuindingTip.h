#pragma once

#include "engine/core/Layer.h"

// What a building becomes, level by level. The next touch closes it.
class ShopUpgradeBuindingTip : public engine::Layer {
public:
    static ShopUpgradeBuindingTip* create() { return engine::make<ShopUpgradeBuindingTip>(); }
    void PlayPreview(int buildingId);
};
