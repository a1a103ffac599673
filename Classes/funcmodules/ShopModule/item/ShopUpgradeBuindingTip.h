#pragma once

#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "engine/core/Layer.h"

// What a building becomes: each second its next level. The next touch closes it, wherever it is.
class ShopUpgradeBuindingTip : public engine::Layer {
public:
    static ShopUpgradeBuindingTip* create() { return engine::make<ShopUpgradeBuindingTip>(); }
    bool init();
    void PlayPreview(int buildingId);

private:
    void registerWithTouchDispatcher() override;
    bool touchBegan(engine::Touch*) override { return true; }
    void touchEnded(engine::Touch*) override { removeFromParent(); }

    engine::Weak<BuildingCard> card_;
};
