/*
 * Draws one place at the tour terminal in layers: the apron's picture, the parts on it, the plane
 * that stands there and the balloons above. A new offset or a call of setImage looks up the
 * apron's row and redraws all of it from the item's status and the flight data of its slot. The
 * apron comes first, because balloons and tips take their place from the middle of its picture.
 */
#include "Classes/funcmodules/MapItemModule/image/TourItemImage.h"

#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/TourItem.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"

using engine::Point;

namespace {

enum Part { toOpen, ground };
// Slots 0 to 3 are drawn mirrored, slots from 4 on as their pictures are.
constexpr uint32_t firstOnTheRight = 4;
constexpr int isBack = 4;  // a plane's state: its reward waits
constexpr Point balloon{0, 40}, tipPlace{0, 40};

}  // namespace

TourItem* TourItemImage::item() {
    return static_cast<TourItem*>(getBaseItem());
}

// Before there is a picture the bare offset stands in, so callers always get a point to place
// things at.
Point TourItemImage::middle() {
    return mainImage_ ? mainImage_->boundingBox().middle() : offset_;
}

void TourItemImage::setOffsetMap(Point offset) {
    offset_ = offset;
    setImage();
}

void TourItemImage::setImage() {
    const auto* looks = item() ? ::config<PlaneConfigData>().getApronResourceByID(item()->getApronID()) : nullptr;
    if (!looks) return;
    setApronImage(*looks);
    setPlaneImage(*looks);
    showTopTips(true);
}

void TourItemImage::setApronImage(const tagApronResource_Client& looks) {
    const TourStatus status = item()->getTourStatus();
    // While building, the picture is chosen by slot, otherwise by the row's image: slot 2 gives
    // "planes/2_building_0.png", image 7 gives "planes/7_0.png".
    const int slot = static_cast<int>(item()->getTourSlot());
    setMainImage(status == TOUR_BUILDING ? engine::formatText("planes/%d_building_0.png", {slot})
                                         : engine::formatText("planes/%d_0.png", {looks.dwImgID}));
    if (!mainImage_) return;
    mainImage_->setPosition(offset_);
    // Relies on the order of TourStatus: each status before TOUR_BUILDING is drawn half
    // transparent.
    mainImage_->setOpacity(status < TOUR_BUILDING ? 128 : 255);
    if (status == TOUR_CAN_OPEN) {
        showPart(toOpen, 2, "planes/toopen.png", middle(), {0.5f, 0.5f});
    } else {
        removePart(toOpen);
    }
    showWork(status == TOUR_BUILDING, offset_ + engine::pointOf(looks.iTourX, looks.iTourY));
    // Taken away whatever the status is, so an apron that is no longer open keeps no effect and an
    // open one starts it afresh.
    removePart(ground);
    if (const auto& effect = looks.stGroundAni; status == TOUR_OPEN && effect.bShow) {
        const std::string name = std::to_string(effect.dwAniRes);
        playPart(ground, 3, name + "_AniConfig.plist", name, offset_ + engine::pointOf(effect.iX, effect.iY),
                 {1, static_cast<unsigned>(effect.iBlend)});
    }
}

void TourItemImage::setPlaneImage(const tagApronResource_Client& looks) {
    const auto& planes = ::config<PlaneConfigData>();
    // Flight, plane and model are looked up in a chain, and a gap anywhere leaves null, which
    // clears the place of its vehicle.
    const auto* flight = tours()->getAirFlightData(item()->getTourSlot());
    const auto* plane = flight ? planes.getQualityCfgByID(static_cast<int>(flight->dwPlaneID)) : nullptr;
    const auto* model = plane ? planes.getPlaneResCfgByID(plane->dwResID) : nullptr;
    if (!model) return removeVehicle();
    const bool mirrored = item()->getTourSlot() < firstOnTheRight;
    VehicleImage* picture = park(static_cast<int>(flight->dwPlaneID), flight->wPlaneLevel, {}, 4);
    const auto& place = model->astTourPos[0];
    constexpr float size = 0.6f;  // at full size great planes would stand in one another
    // A negative x scale flips the picture, so the x of its place has to change sign as well. With
    // iX 50 the plane moves by -30 when mirrored and by 30 when not; iTourX and iTourY are added
    // unscaled.
    picture->setScale(mirrored ? -size : size, size);
    picture->setPosition(offset_ + engine::pointOf(mirrored ? -place.iX : place.iX, place.iY) * size +
                         engine::pointOf(looks.iTourX, looks.iTourY));
}

void TourItemImage::showTopTips(bool show) {
    // Comes before the checks, so that hiding and a place that isn't open get here too.
    beSilent();
    if (!show || !item() || item()->getTourStatus() != TOUR_OPEN) return;
    const uint32_t slot = item()->getTourSlot();
    DataManager* data = DataManager::getInstance();
    const TourApronData* tours = planes()->getTourApronData();
    const auto* flight = tours->getAirFlightData(slot);
    if (!flight) return;
    // Index 0 counts as no plane, so such a flight asks for no help.
    if (flight->dwPlaneIdx && tours->canHelp(slot)) {
        callOut(BALLOON_TOUR_CAN_HELP, data->getCurrentUid(), middle() + balloon);
    }
    // On a visit this stays null, so the reward balloon comes up only at home. It uses the same
    // place as the help balloon and is called out after it.
    const PlaneData* own = data->isAtHome() ? planes()->getPlaneDataByAirFlight(slot) : nullptr;
    if (own && own->plane.bState == isBack) {
        callOut(BALLOON_TOUR_REWARD, data->getCurrentUid(), middle() + balloon);
    }
}

void TourItemImage::showItemTip() {
    const auto* row = ::config<PlaneConfigData>().getAirFlightByID(static_cast<int>(item()->getTourSlot()));
    if (!row) return;
    ParkingItemTxtTip* tip = ParkingItemTxtTip::getInstance();
    tip->show(gameText(texts::tourTerminalName), gameText(texts::neededLevel, {row->dwNeedLevel}));
    openTip(tip, middle() + tipPlace);
}

void TourItemImage::showItemBtnTip() {
    TourItemBtnTip* tip = TourItemBtnTip::getInstance();
    tip->show(item()->getTourSlot());
    openTip(tip, middle() + tipPlace);
}
