/*
 * Looks up what a building is worth at a level and writes it on a list card. `showBuilding` asks
 * `buildingFacts` for the figures, draws the picture through `showPicture` and then fills those
 * labels that the card's layout has. A derived card can call `showPicture` by itself for something
 * that isn't a building.
 */
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"

#include <algorithm>
#include <cstdlib>

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/GreenConfigData.h"
#include "engine/core/Format.h"

BuildingFacts buildingFacts(int id, int level) {
    const auto& buildings = config<BuildingConfigData>();
    const tagBuilding_Client* building = buildings.getBuildingConfigByID(id);
    if (!building) return {};
    BuildingFacts facts{building, building->iGreen, building->dwProsperity};
    // The building's own row gives the figures of level 1, so only higher levels look for an
    // upgrade row. If there is none, the figures of the first row stay.
    const auto* upgrade = level > 1 ? buildings.getBuildingUpgradeByKey(id, level) : nullptr;
    if (upgrade) {
        facts.green = upgrade->iGreen;
        facts.prosperity = upgrade->dwProsperity;
    }
    if (building->bMainClass == BUILDING_PRODUCTION) {
        const int count =
            DataManager::getInstance()->getCityData()->getBuildingCountByMainClass(BUILDING_PRODUCTION);
        facts.extraGreen = config<GreenConfigData>().GetExtraGreen(count);
    }
    return facts;
}

const LayoutBinding BuildingCard::layout{
    "",
    "",
    {member<&BuildingCard::thumbHolder>("thumbHolder"), optionalMember<&BuildingCard::name>("name"),
     optionalMember<&BuildingCard::size>("size"), optionalMember<&BuildingCard::tfNumber>("tfNumber"),
     optionalMember<&BuildingCard::tfGreen>("tfGreen"), optionalMember<&BuildingCard::tfPros>("tfPros"),
     optionalMember<&BuildingCard::tfBuildingLevelNumber>("tfBuildingLevelNumber")},
    {}};

void BuildingCard::showBuilding(int id, int level) {
    // The labels are optional in the layout, so each of them may be null here.
    const auto write = [](engine::Label* label, std::string_view text) {
        if (label) label->setText(text);
    };
    const BuildingFacts facts = buildingFacts(id, level);
    showPicture(PelkoUtil::getMapItemIconPath(id, level), PelkoUtil::getShopBuildingIconScale(facts.building));
    write(tfNumber, "");
    write(tfBuildingLevelNumber, std::to_string(level));
    // Picture, level and the emptied number are set even without a row; the labels below need one.
    if (!facts.building) return;
    write(name, facts.building->szName);
    write(size, engine::formatText("%dx%d", {facts.building->bWidth, facts.building->bHeight}));
    // With `green` at -10 and `extraGreen` at 5 the card shows -15.
    write(tfGreen, std::to_string(facts.green - facts.extraGreen));  // below 0: what it takes
    write(tfPros, std::to_string(facts.prosperity));
}

void BuildingCard::showPicture(std::string_view path, float maximum) {
    if (!picture_) {
        picture_ = engine::Sprite::create();
        thumbHolder->addChild(picture_);
    }
    // The sprite is kept between calls, so without this an empty or unreadable path would leave
    // the former picture standing.
    if (path.empty() || !picture_->setPicture(path)) picture_->setTexture(nullptr);
    const engine::Size room = thumbHolder->contentSize();
    PelkoUtil::fitInto(picture_, room, maximum);
    picture_->setAnchor({0.5f, 0});
    picture_->setPosition({room.width / 2, 0});
}
