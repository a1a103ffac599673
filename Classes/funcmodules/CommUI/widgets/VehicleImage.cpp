/*
 * Draws a vehicle's picture and hangs looping animations on it as child sprites. Both ways to show
 * one, fitted into a card or standing at its parking place, load the picture through
 * `showPicture`, which first removes the children of the vehicle before; effects therefore have to
 * be added after it, and only when the real picture was found. Offsets from the tables place the
 * parked picture, and their differences place the effects on it. The rest fills a card's level
 * bars, picks the first existing picture from a list and switches grade badges.
 */
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"

#include <algorithm>

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"
#include "engine/device/Files.h"
#include "rules/CarIncome.h"

using engine::Blend;
using engine::formatText;
using engine::Point;
using namespace PelkoProtocol;

namespace {

// The tables give only the second factor of a blend; the first is 1 for each effect that comes
// through here.
Blend blendOnto(int factor) {
    return {1, static_cast<unsigned>(factor)};
}

}  // namespace

// One animation to lay on the picture. A negative `z` puts it behind the picture, and `folder` is
// written in front of the file's name, so it needs its closing slash.
struct VehicleImage::Effect {
    int animation;  // 0 or less: none
    Blend blend;
    Point place;  // from the picture's corner, in its points
    const char* folder = "";
    int z = 0;
};

VehicleImage* VehicleImage::createIn(engine::Node* holder) {
    if (!holder) return nullptr;
    VehicleImage* image = create();
    holder->addChild(image);
    return image;
}

// The children go too, or the effects would keep shining without their vehicle.
void VehicleImage::clear() {
    removeAllChildren();
    setTexture(nullptr);
}

bool VehicleImage::showPicture(std::string_view path, int id) {
    removeAllChildren();
    if (setPicture(path)) return true;
    const ITEM_CLASSIFY_TYPE kind = PelkoUtil::GetItemTypeByID(id);
    const bool isOfCars = kind == ITEM_CAR || kind == ITEM_CAR_PART;
    if (!setPicture(isOfCars ? "icon/default.png" : "icon/defaultImg.png")) setTexture(nullptr);
    return false;
}

void VehicleImage::show(int id, int level) {
    const bool isThere = showPicture(PelkoUtil::GetIconPathByID(id), id);
    // Comes after the picture, whose size decides the scale. Without a parent there is no room to
    // fit into, so the image should be added to its holder before.
    if (parent()) PelkoUtil::fitInto(this, parent()->contentSize(), 1);
    if (isThere) addCarEffects(id, level);
}

void VehicleImage::park(int id, int level) {
    // An earlier `show` may have scaled and moved the image, so it starts from the parent's origin
    // again.
    setAnchor({0, 0});
    setScale(1);
    setPosition({0, 0});
    switch (PelkoUtil::GetItemTypeByID(id)) {
        case ITEM_PLANE:
            return parkPlane(id);
        case ITEM_SHIP:
            return parkShip(id, level);
        default:
            break;
    }
    // Whatever is neither plane nor ship is looked up as a car, so an unknown id ends in `clear`.
    const tagCar_Client* car = config<ParkingConfigData>().getCarConfigByID(id);
    if (!car) return clear();
    if (!showPicture(PelkoUtil::getCarIconPath(id), id)) return;
    setPosition(engine::pointOf(-car->iPosX, -car->iPosY));
    addCarEffects(id, level);
}

// The effect is a child, so that it moves, grows and turns with the picture.
void VehicleImage::addEffect(const Effect& effect) {
    if (effect.animation <= 0) return;
    // The number names both the file and the movement in it: 12 in "ship/ani/" plays "12" from
    // "ship/ani/12_AniConfig.plist".
    const std::string name = std::to_string(effect.animation);
    const std::string file = effect.folder + name + "_AniConfig.plist";
    engine::Action* shine = AnimationUtil::getAnimate(file, name, engine::forEver, effect.blend);
    // Checked before the sprite is made, so a missing animation leaves no empty child behind.
    if (!shine) return;
    Sprite* sprite = Sprite::create();
    sprite->setAnchor({0, 0});
    sprite->setPosition(effect.place);
    addChild(sprite, effect.z);
    sprite->runAction(shine);
}

void VehicleImage::addCarEffects(int id, int level) {
    const tagCar_Client* car = config<ParkingConfigData>().getCarConfigByID(id);
    if (!car) return;
    // The tables measure picture and effect from the same point, but a child is placed from the
    // picture's corner. With the picture at 40, 30 and an effect at 25, 10 the child lies at 15,
    // 20. The parked picture is at -40, -30, so the effect ends up at -25, -10 from the parking
    // point.
    const Point picture = engine::pointOf(car->iPosX, car->iPosY);
    // A negative row means that this level has no effect; the car's own one below doesn't depend
    // on it.
    if (const int row = carRow(*car, level); row >= 0) {
        const tagCarEffect& effect = car->astEffect[row];
        addEffect({effect.dwAniRes, blendOnto(effect.iBlend), picture - engine::pointOf(effect.iX, effect.iY)});
    }
    addEffect({car->dwAniRes, blendOnto(car->iAniBlend), picture - engine::pointOf(car->iAniX, car->iAniY)});
}

void VehicleImage::parkPlane(int id) {
    const auto& planes = config<PlaneConfigData>();
    const auto* plane = planes.getQualityCfgByID(id);
    // The plane's row only names a model, and picture, offset and effects come from the model's
    // row. If either is missing, nothing is shown.
    const auto* model = plane ? planes.getPlaneResCfgByID(plane->dwResID) : nullptr;
    if (!model) return clear();
    if (!showPicture(formatText("planes/%d.png", {model->dwPicID}), id)) return;
    const Point picture = engine::pointOf(model->iPicX, model->iPicY);
    setPosition(picture * -1);
    for (const tagPictureAni* effect : {&model->stAni, &model->stAni2}) {
        if (!effect->bShow) continue;
        addEffect(
            {effect->dwAniRes, blendOnto(effect->iBlend), picture - engine::pointOf(effect->iX, effect->iY)});
    }
}

void VehicleImage::parkShip(int id, int level) {
    const auto& ships = config<SailConfigData>();
    const auto* ship = ships.getSailUpStageInfoByID(id);
    if (!ship) return clear();
    // A ship without a picture name uses its number: 7 leads to "ship/7.png".
    const std::string name = *ship->szPicName ? ship->szPicName : std::to_string(ship->iPicID);
    if (!showPicture("ship/" + name + ".png", id)) return;
    const Point picture = engine::pointOf(ship->iPicX, ship->iPicY);
    setPosition(picture * -1);

    const auto add = [&](int animation, bool shines, int x, int y, int z) {
        // Ships have a flag where cars and planes have a blend factor, so there are just two ways
        // to blend.
        addEffect({animation, shines ? Blend::additive() : Blend::normal(), picture - engine::pointOf(x, y),
                   "ship/ani/", z});
    };
    add(ship->iAniID, false, ship->iAniX, ship->iAniY, -1);  // the waves, behind it
    add(ship->iAni2ID, ship->bAni2Flag, ship->iAni2X, ship->iAni2Y, 0);
    // The effect of the level. Without a row for it the ship keeps the two effects above.
    const auto* row = ships.getSailShipUpgradeInfo(id, level);
    if (row) add(row->iAniID, row->bAniFlag, row->iAniX, row->iAniY, 0);
}

void VehicleLevelBar::show(engine::Node* place, engine::Sprite* yellow, engine::Sprite* blue,
                           const VehicleFacts& facts) {
    // The bars take the place of the layout's sprites at the first call and are used again later.
    // The references are weak, so when a layout is gone the next call builds bars from the new
    // one.
    if (!yellow_) yellow_ = engine::ProgressBar::replace(yellow, place);
    if (!blue_) blue_ = engine::ProgressBar::replace(blue, place);
    const float percentage = facts.levelShare * 100;
    // Both bars are set each time, since a car that passes its last gold level must empty the
    // yellow one as the blue one fills.
    if (yellow_) yellow_->setPercentage(facts.isBlue ? 0 : percentage);
    if (blue_) blue_->setPercentage(facts.isBlue ? percentage : 0);
}

void showFirstPicture(engine::Sprite& sprite, const std::vector<std::string>& pictures, engine::Size room,
                      float maximum) {
    // The order of the list is the order of preference.
    const auto found =
        std::ranges::find_if(pictures, [](auto& path) { return engine::Files::get().exists(path); });
    sprite.setPicture(found == pictures.end() ? "icon/defaultImg.png" : *found);
    PelkoUtil::fitInto(&sprite, room, maximum);
}

void showCarStar(engine::Node* layout, int grade, std::string_view ending) {
    constexpr std::string_view start = "carStar";
    for (const auto& child : layout->children()) {
        // Badges may lie at any depth, so the whole tree is searched.
        showCarStar(child, grade, ending);
        std::string_view name = child->name();
        if (!name.starts_with(start) || !name.ends_with(ending)) continue;
        // What is left between start and ending is the grade: "SSS" of "carStarSSS", or of
        // "carStarSSS_b" with the ending "_b". If it translates to no letter, the node isn't a
        // badge and its visibility stays untouched.
        name.remove_prefix(start.size());
        name.remove_suffix(ending.size());
        const std::string letter = PelkoUtil::getUIStrByConfigStr(name);
        if (!letter.empty()) child->setVisible(letter == PelkoUtil::getPlaneQualityStr(grade));
    }
}
