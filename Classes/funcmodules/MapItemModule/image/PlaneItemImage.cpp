/*
 * Draws an apron by its status: the main picture with the effects from its resource row, the works
 * or the rewards, the parked plane, then the plus sign and the hangar's door. setImage drives all
 * of it and asks the item for its state each time, so it can be repeated after a change; parts
 * that no longer apply are taken away in the same pass. The balloon is renewed from setApronImage
 * and can also be switched through showTopTips. The floor and the effects take their places from
 * the resource table, the signs and the door from the constants below.
 */
#include "Classes/funcmodules/MapItemModule/image/PlaneItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/PlaneItem.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"

using engine::Point;

namespace {

enum Part { ground, rewards, plus, door, doorAni, sky };
constexpr Point middle{0.5f, 0.5f};
constexpr Point builders{0, 150}, rewardsPlace{0, 100}, plusPlace{-317, 131}, doorPlace{-320, 181},
    balloon{0, 130}, emptyBalloon{0, 85}, tipPlace{-20, 90};

engine::Blend blendOf(const tagPictureAni& effect) {
    return {1, static_cast<unsigned>(effect.iBlend)};
}

Point placeOf(const tagPictureAni& effect) {
    // The table counts offsets the other way: iX 40 and iY -12 put the effect at (-40, 12).
    return {static_cast<float>(-effect.iX), static_cast<float>(-effect.iY)};
}

}  // namespace

PlaneItem* PlaneItemImage::item() {
    return static_cast<PlaneItem*>(getBaseItem());
}

void PlaneItemImage::setImage() {
    if (!item()) return;
    setApronImage();
    const auto* apron = item()->getApronInfo();
    if (apron && item()->getPlaneStatus() == PLANE_PARKED) {
        park(static_cast<int>(apron->dwPlaneID), apron->wPlaneLevel, {}, 2);
    } else {
        removeVehicle();
    }
    RefreshApronPlus();
}

void PlaneItemImage::setApronImage() {
    const auto* looks = ::config<PlaneConfigData>().getApronResourceByID(item()->getApronID());
    // Without a row the picture, the effects and the balloon stay as they were, but setImage still
    // goes on to the plane and the door.
    if (!looks) return;
    const PlaneStatus status = item()->getPlaneStatus();
    constexpr const char* states[]{"invalid", "toopen", "steps"};
    // The status itself is the index, so the states below PLANE_EMPTY have to be 0, 1 and 2 in the
    // order of these names.
    setMainImage(picturePath("planes", status < PLANE_EMPTY ? states[status] : ""));
    showEffects(*looks);
    showWork(status == PLANE_BUILDING, builders);
    if (status == PLANE_FINISHED) {
        showPart(rewards, 1, "icon/planerewards.png", rewardsPlace, middle);
    } else {
        removePart(rewards);
    }
    showTopTips(layers()->getOperationStatus() == OPERATION_NORMAL);
}

void PlaneItemImage::setOffsetByDir(int) {
    const auto* looks = ::config<PlaneConfigData>().getApronResourceByID(item()->getID());
    if (!looks || !mainImage_) return;
    mainImage_->setPosition({static_cast<float>(-looks->iFloorX), static_cast<float>(-looks->iFloorY)});
}

void PlaneItemImage::showEffects(const tagApronResource_Client& looks) {
    // Both go first, so that a row which no longer shows an effect, or an apron below PLANE_EMPTY,
    // doesn't keep the old one.
    removePart(ground);
    removePart(sky);
    if (item()->getPlaneStatus() < PLANE_EMPTY) return;
    if (const auto& effect = looks.stGroundAni; effect.bShow) {
        const std::string name = std::to_string(effect.dwAniRes);
        playPart(ground, 1, name + "_AniConfig.plist", name, placeOf(effect), blendOf(effect));
    }
    if (const auto& effect = looks.stSkyAni; effect.bShow) {
        // Sky animations carry a suffix that ground ones don't: resource 12 plays "12_0" from
        // 12_0_AniConfig.plist.
        const std::string name = std::to_string(effect.dwAniRes) + "_0";
        playPart(sky, 4, name + "_AniConfig.plist", name, placeOf(effect), blendOf(effect));
    }
}

void PlaneItemImage::RefreshApronPlus() {
    // The plus follows the item's own flag and the door follows the status, so either can be there
    // without the other.
    if (item()->getNeedShowApronPlus()) {
        showPart(plus, 1, "planes/apronplus.png", plusPlace, middle);
    } else {
        removePart(plus);
    }
    if (item()->getPlaneStatus() >= PLANE_EMPTY) {
        showPart(door, 2, "planes/apronDoor.png", doorPlace, middle);
        playPart(doorAni, 3, "ani/apronDoor_AniConfig.plist", "apronDoor", doorPlace, engine::Blend::none(),
                 middle);
    } else {
        removePart(door);
        removePart(doorAni);
    }
}

int PlaneItemImage::planeStyle() {
    const auto* apron = item()->getApronInfo();
    // The apron is used without a test: showTopTips has already turned away items that have none.
    const auto* plane = ::config<PlaneConfigData>().getQualityCfgByID(static_cast<int>(apron->dwPlaneID));
    if (!plane) return BALLOON_PLANE;
    // Full comes before locked: with 4 of 4 seats taken, a plane with a password still shows as
    // full.
    if (apron->wNumber >= plane->dwSeatNum) return BALLOON_PLANE_FULL;
    return apron->wPassward ? BALLOON_PLANE_LOCKED : BALLOON_PLANE;
}

void PlaneItemImage::showTopTips(bool show) {
    beSilent();
    if (!show || !item() || !item()->getApronInfo()) return;
    const uint64_t owner = item()->getPlaneOwnerUID();
    switch (item()->getPlaneStatus()) {
        case PLANE_EMPTY:
            if (!isAtHome()) callOut(BALLOON_EMPTY_APRON, owner, emptyBalloon);
            return;
        case PLANE_PARKED:
            return callOut(planeStyle(), owner, balloon);
        case PLANE_FINISHED:
            return callOut(BALLOON_PLANE_DONE, owner, balloon);
        default:
            return;
    }
}

void PlaneItemImage::showItemTip() {
    const auto* row = ::config<PlaneConfigData>().getAirportCfgByID(item()->getUID());
    if (!row) return;
    ParkingItemTxtTip* tip = ParkingItemTxtTip::getInstance();
    tip->show(gameText(texts::apronName), gameText(texts::neededLevel, {row->dwNeedLevel}));
    openTip(tip, tipPlace);
}

void PlaneItemImage::showItemBtnTip() {
    const int apron = static_cast<int>(item()->getUID());
    if (!::config<ParkingConfigData>().getParkingLotByID(apron)) return;
    PlaneItemBtnTip* tip = PlaneItemBtnTip::getInstance();
    tip->show(apron, item()->getApronInfo());
    openTip(tip, tipPlace);
}
