#include "Classes/funcmodules/CommUI/itempage/VehicleItemPages.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;
using engine::Point;

namespace {

Point point(int x, int y) {
    return {static_cast<float>(x), static_cast<float>(y)};
}

}  // namespace

const LayoutBinding CarNewItemPage::layout{
    "panelNewObjMulti_carInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_carInfo.ccbi",
    {member<&CarNewItemPage::pictureHolder>("imgCarHolder"), member<&CarNewItemPage::tfCarLevel>("tfCarLevel"),
     member<&CarNewItemPage::tfPros>("tfPros"), member<&CarNewItemPage::pros>("pros")},
    {},
    &BaseNewItemPage::layout};

void CarNewItemPage::SetData(int itemId, int count) {
    const auto& cars = config<ParkingConfigData>();
    const tagCar_Client* car = cars.getCarConfigByID(itemId);
    if (!car && PelkoUtil::GetItemTypeByID(itemId) == PelkoProtocol::ITEM_CAR) return;

    showPicture(PelkoUtil::getCarIconPath(itemId), 1);
    setText(tfCarLevel, car ? PelkoUtil::getUIStrByConfigStr(car->szStar) : "");
    setText(tfNumber, formatText("+%d", {count}));

    const tagCarLevel* level = cars.getCarInfoByCarLevel(itemId, 0);
    const int prosperity = level ? level->dwProsperity : 0;
    setNumber(tfPros, prosperity);
    setVisible(tfPros, prosperity > 0);
    setVisible(pros, prosperity > 0);

    showEffects(car);
}

// The one that its first level brings, and the car's own.
void CarNewItemPage::showEffects(const tagCar_Client* car) {
    Effect ofLevel, own;
    if (car) {
        const Point picture = point(car->iPosX, car->iPosY);
        const tagCarEffect& first = car->astEffect[1];
        ofLevel = {first.dwAniRes, first.iBlend, picture - point(first.iX, first.iY)};
        own = {car->dwAniRes, car->iAniBlend, picture - point(car->iAniX, car->iAniY)};
    }
    play(effects_[0], ofLevel);
    play(effects_[1], own);
}

// Over the picture and as large as it: its points are the picture's own.
void CarNewItemPage::play(engine::Weak<engine::Sprite>& sprite, const Effect& effect) {
    if (!picture) return;
    if (!sprite) {
        sprite = engine::Sprite::create();
        sprite->setAnchor({0, 0});
        picture->addChild(sprite);
    }
    sprite->stopAllActions();
    sprite->setTexture(nullptr);
    sprite->setPosition(effect.place);
    if (effect.animation <= 0) return;
    const std::string name = std::to_string(effect.animation);
    engine::Action* shine = AnimationUtil::getAnimate(name + "_AniConfig.plist", name, engine::forEver,
                                                      {1, static_cast<unsigned>(effect.blend)});
    if (shine) sprite->runAction(shine);
}

const LayoutBinding ShipNewItemPage::layout{
    "panelNewObjMulti_shipInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_shipInfo.ccbi",
    {member<&ShipNewItemPage::pictureHolder>("imgShipHolder"), member<&ShipNewItemPage::tfPros>("tfPros"),
     member<&ShipNewItemPage::tfShipStarLevel>("tfShipStarLevel"),
     member<&ShipNewItemPage::btnShipDetail>("btnShipDetail"), member<&ShipNewItemPage::levelGroup>("levelGroup"),
     member<&ShipNewItemPage::prosGroup>("prosGroup")},
    {},
    &BaseNewItemPage::layout};

void ShipNewItemPage::SetData(int itemId, int count) {
    const auto& ships = config<SailConfigData>();
    const auto* level = ships.getSailShipUpgradeInfo(itemId, 1);
    const auto* stage = ships.getSailUpStageInfoByID(itemId);
    fill(itemId, count, stage ? PelkoUtil::getUIStrByConfigStr(stage->szQuality) : "",
         level ? level->iProsperity : 0);
}

void ShipNewItemPage::fill(int itemId, int count, std::string_view grade, int prosperity) {
    showPicture(PelkoUtil::GetIconPathByID(itemId), 1);
    setText(tfNumber, formatText("+%d", {count}));
    setText(tfShipStarLevel, grade);
    setNumber(tfPros, prosperity);
    setVisible(prosGroup, prosperity > 0);
    setVisible(btnShipDetail, false);
    setVisible(levelGroup, false);
}

const LayoutBinding PlaneNewItemPage::layout{"panelNewObjMulti_planeInfo_layer",
                                             "UI/Panel/panelNewObject/panelNewObjectMulti_planeInfo.ccbi",
                                             {},
                                             {},
                                             &ShipNewItemPage::layout};

void PlaneNewItemPage::SetData(int itemId, int count) {
    const auto& planes = config<PlaneConfigData>();
    const auto* plane = planes.getQualityCfgByID(itemId);
    const auto* level = plane ? planes.getLevelCfgByID(plane->dwGrade, 1) : nullptr;
    fill(itemId, count, plane ? PelkoUtil::getPlaneQualityStr(plane->dwGrade) : "",
         level ? level->dwProsperity : 0);
}
