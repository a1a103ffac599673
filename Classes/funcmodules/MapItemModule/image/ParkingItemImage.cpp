/*
 * Draws a parking lot from its item's status: setImage picks the main picture, lays the skin over
 * it, adds the car, the coin or the building works, and last refreshes the balloon. The status is
 * read from the item on each call and not kept here, so setImage has to run again after it
 * changes. The skin comes from the parking manager's data rather than from the lot. The balloon
 * and the two tips also read the item anew, but they leave the picture alone.
 */
#include "Classes/funcmodules/MapItemModule/image/ParkingItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItem.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"

using engine::Point;

namespace {

enum Part { skin, money };
constexpr int moreLots = 697;  // the number of a text
constexpr Point deck{0, 75}, skinPlace{0, 82}, builders{0, 150}, coin{-30, 154}, balloon{-30, 180},
    freeLotBalloon{-20, 130}, overSign{30, 65}, overSite{-20, 90};
constexpr float onMap = 0.6f;  // cars are drawn for the garage's windows

}  // namespace

ParkingItem* ParkingItemImage::item() {
    return static_cast<ParkingItem*>(getBaseItem());
}

void ParkingItemImage::setImage() {
    if (!item()) return;
    const ParkingStatus status = item()->getParkingStatus();
    switch (status) {
        case PARKING_LOCKED:
            setMainImage(picturePath("building", "invalid"));
            break;
        case PARKING_CAN_OPEN:
            setMainImage(picturePath("building", "toopen"));
            break;
        case PARKING_BUILDING:
            setMainImage("building/steps/parking_0.png");
            break;
        default:
            setMainImage(picturePath("building", ""));
    }
    // The main picture has to be set by now, because the skin's place is counted from its
    // position.
    _setSkinImage();
    if (status == PARKING_EARNING) {
        park(item()->getCarId(), item()->getCarLv(), deck, 1)->setScale(onMap);
    } else {
        removeVehicle();
    }
    // This comparison and the one in _setSkinImage lean on the order of ParkingStatus: a value put
    // in elsewhere could change which lots show coins or a skin.
    if (status > PARKING_EARNING) {
        showPart(money, 2, "icon/7.png", coin, {0.5f, 0.5f}, coinScale);
    } else {
        removePart(money);
    }
    showWork(status == PARKING_BUILDING, builders);
    showTopTips(layers()->getOperationStatus() == OPERATION_NORMAL);
}

void ParkingItemImage::_setSkinImage() {
    const int id = parking()->getParkingData()->getCurrentSkin();
    if (item()->getParkingStatus() < PARKING_EMPTY || !mainImage_ ||
        !::config<ParkingConfigData>().getGarageSkin(id)) {
        return removePart(skin);
    }
    const std::string picture = engine::formatText("icon/garageskin_%d.png", {id});
    showPart(skin, 0, picture, mainImage_->position() + skinPlace);
}

void ParkingItemImage::showTopTips(bool show) {
    // Called before the tests below, so that each early return leaves the lot without a new
    // balloon.
    beSilent();
    const auto* lot = item() ? item()->getParkingLotInfo() : nullptr;
    if (!show || !lot) return;
    const bool isHome = isAtHome();
    switch (item()->getParkingStatus()) {
        case PARKING_EMPTY:
            if (!isHome && townItems()->canOperateInVisitorByHelp(PelkoProtocol::ENROLL_PARKING)) {
                callOut(BALLOON_EMPTY_LOT, 0, freeLotBalloon);
            }
            return;
        case PARKING_EARNING:
            // At home a car that has been checked already stays quiet; otherwise an earning car
            // gets the same balloon as a protected one.
            if (isHome && parking()->isChecked(static_cast<int>(item()->getUID()), lot->ullOwnerID)) return;
            [[fallthrough]];
        case PARKING_PROTECTED:
            return callOut(BALLOON_PARKED_CAR, lot->ullOwnerID, balloon);
        case PARKING_OPEN_TO_THIEVES:
            return callOut(parking()->canSteal(*lot) ? BALLOON_STEAL_CAR : BALLOON_PARKED_CAR, lot->ullOwnerID,
                           balloon);
        default:
            return;
    }
}

void ParkingItemImage::showItemTip() {
    // Rows are numbered one higher than lots: UID 4 reads row 5. Without a row the tip says that
    // the lot isn't open yet.
    const auto* row = ::config<ParkingConfigData>().getParkingLotByID(static_cast<int>(item()->getUID()) + 1);
    ParkingItemTxtTip* tip = ParkingItemTxtTip::getInstance();
    if (row) {
        tip->show(gameText(texts::parkingLotName), gameText(texts::neededLevel, {row->wNeedLevel}));
    } else {
        tip->show(gameText(moreLots), gameText(texts::notOpenYet));
    }
    openTip(tip, overSign);
}

void ParkingItemImage::showItemBtnTip() {
    const int lot = static_cast<int>(item()->getUID());
    if (!::config<ParkingConfigData>().getParkingLotByID(lot + 1)) return;
    ParkingItemBtnTip* tip = ParkingItemBtnTip::getInstance();
    tip->show(lot, item()->getParkingLotInfo());
    openTip(tip, item()->getParkingStatus() == PARKING_BUILDING ? overSite : overSign);
}
