/*
 * Shows a small tip with a ship's name and figures near a given point, kept within the window.
 * `showAt` places the tip, has the base show it and then fills in the texts. The figures come from
 * two table rows, both looked up by the ship's id and level.
 */
#include "Classes/funcmodules/SailModule/UI/Common/ShipInfoTipLayer.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Singleton.h"

const LayoutBinding ShipInfoTipLayer::layout{
    "panelShip_tipInfoLayer",
    "UI/Port/panelShip_tipInfo.ccbi",
    {member<&ShipInfoTipLayer::tfLevel>("tfLevel"), member<&ShipInfoTipLayer::tfStrength>("tfStrength"),
     member<&ShipInfoTipLayer::tfPros>("tfPros"), member<&ShipInfoTipLayer::tfCrew>("tfCrew"),
     member<&ShipInfoTipLayer::tfFight>("tfFight"), member<&ShipInfoTipLayer::tfCulture>("tfCulture"),
     member<&ShipInfoTipLayer::tfLucky>("tfLucky"), member<&ShipInfoTipLayer::tfAdv>("tfAdv"),
     member<&ShipInfoTipLayer::tfLoadOr>("tfLoadOr")},
    {},
    &DefaultTip::layout};

ShipInfoTipLayer* ShipInfoTipLayer::getInstance() {
    return singleton<ShipInfoTipLayer>(&DefaultTip::init);
}

// The position is treated as the middle of the tip's top edge: half the width is kept free on both
// sides and the full height below. With a tip of 200 by 300 in a window of 960 by 640, x stays
// within 108 and 852 and y within 308 and 632, so a press at (50, 100) puts it at (108, 308). The
// inner `max` keeps the upper bound from falling below the lower one, which `std::clamp` forbids.
void ShipInfoTipLayer::showAt(engine::Point place, const PelkoProtocol::Ship& ship) {
    constexpr float gap = 24, margin = 8;
    const engine::Size window = engine::Director::get().winSize(), size = bg->contentSize();
    const float aside = size.width / 2 + margin, least = size.height + margin;
    setPosition({std::clamp(place.x, aside, window.width - aside),
                 std::clamp(place.y - gap, least, std::max(least, window.height - margin))});
    DefaultTip::showAt(nullptr);
    updateWithShipID(ship);
}

void ShipInfoTipLayer::updateWithShipID(const PelkoProtocol::Ship& ship) {
    const ShipUpgradeIdx index{ship.dwShipID, ship.wShipLevel};
    const auto* row = config<SailConfigData>().getSailShipUpgradeInfo(index);
    if (!row) return;
    infoTf->setText(PelkoUtil::getNameByItemID(static_cast<int>(ship.dwShipID)));
    const std::pair<engine::Label*, int> figures[] = {{tfLevel, ship.wShipLevel}, {tfStrength, row->iPower},
                                                      {tfPros, row->iProsperity}, {tfCrew, row->bCrew},
                                                      {tfFight, row->iFight},     {tfCulture, row->iCulture},
                                                      {tfLucky, row->iLucky},     {tfAdv, row->iAdventure}};
    for (const auto& [label, figure] : figures) label->setText(std::to_string(figure));
    // A ship without a mooring row still gets its other figures, with a load of 0.
    const auto* berth = config<SailConfigData>().getSailMoorConfigInfo(index);
    tfLoadOr->setText(std::to_string(berth ? berth->iLoad : 0));
}
