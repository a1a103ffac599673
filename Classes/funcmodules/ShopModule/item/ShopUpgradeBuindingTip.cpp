/*
 * Previews how a building changes by showing its levels in turn on one card. PlayPreview draws
 * level 1 and, if there is a second, starts a timer that moves on once a second. init has to run
 * before it, since that makes the card.
 */
#include "Classes/funcmodules/ShopModule/item/ShopUpgradeBuindingTip.h"

#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Touch.h"

namespace {

class PreviewCard : public BuildingCard {
public:
    static const LayoutBinding layout;
    PreviewCard() : BuildingCard(layout) {}
};

const LayoutBinding PreviewCard::layout{
    "panelShopItem_landscapeTipLayer",
    "UI/Panel/panelShop/item/panelShopItem_landscape2_tip.ccbi",
    {member<&PreviewCard::thumbHolder>("tipThumbHolder"), member<&PreviewCard::tfPros>("landscapetPros"),
     member<&PreviewCard::tfGreen>("landscapeGreenAdd"),
     member<&PreviewCard::tfBuildingLevelNumber>("tfBuildingLevelNumber")},
    {}};

}  // namespace

bool ShopUpgradeBuindingTip::init() {
    Layer::init();
    addChild(card_ = engine::make<PreviewCard>());
    setTouchEnabled(true);
    return true;
}

void ShopUpgradeBuindingTip::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, -128, true);
}

void ShopUpgradeBuindingTip::PlayPreview(int buildingId) {
    const auto hasLevel = [buildingId](int level) {
        return config<BuildingConfigData>().getBuildingUpgradeByKey(buildingId, level) != nullptr;
    };
    card_->showBuilding(buildingId, 1);
    if (!hasLevel(2)) return;
    // The lambda keeps its own level between ticks, hence mutable. With three levels the card goes
    // 1, 2, 3, 1; the first missing level ends the round.
    const auto showNext = [this, buildingId, hasLevel, level = 1](float) mutable {
        level = hasLevel(level + 1) ? level + 1 : 1;
        card_->showBuilding(buildingId, level);
    };
    schedule("preview", showNext, 1);
}
