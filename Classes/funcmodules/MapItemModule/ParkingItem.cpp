/*
 * Shows one lot according to its status and answers taps on it. The item keeps just the status;
 * the car's values are looked up in the parking data by uid at each call, so they follow the
 * record without a copy. A new status redraws the lot. Owners and visitors have separate tap
 * handlers, which both choose by status.
 */
#include "Classes/funcmodules/MapItemModule/ParkingItem.h"

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/ParkingItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"

ObjectPool<ParkingItem>& ParkingItem::m_gItemPool = *new ObjectPool<ParkingItem>(6);

ParkingItem* ParkingItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void ParkingItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void ParkingItem::initController(int viewType) {
    makeImage(&ParkingItemImage::create, viewType);
}

void ParkingItem::reset() {
    // Back to locked, so that a reused lot doesn't look for a record before its new status is set.
    parkingStatus_ = PARKING_LOCKED;
    BesideItem::reset();
}

ParkingItemImage* ParkingItem::image() const {
    return static_cast<ParkingItemImage*>(getItemImage());
}

void ParkingItem::setParkingStatus(ParkingStatus status) {
    parkingStatus_ = status;
    drawAnew();
}

// --- Its record, as it stands now.

const PelkoProtocol::Parkinglot* ParkingItem::getParkingLotInfo() const {
    // Relies on the order of the statuses: those before PARKING_BUILDING have no record. The
    // getters below turn a null record into 0.
    if (parkingStatus_ < PARKING_BUILDING) return nullptr;
    return ParkingMgr::getInstance()->getParkingData()->getParkingInfoByID(static_cast<int>(uid_));
}
int ParkingItem::getCarId() const {
    const auto* lot = getParkingLotInfo();
    return lot ? static_cast<int>(lot->dwCarID) : 0;
}
uint64_t ParkingItem::getCarOwnerID() const {
    const auto* lot = getParkingLotInfo();
    return lot ? lot->ullOwnerID : 0;
}
int ParkingItem::getCarLv() const {
    const auto* lot = getParkingLotInfo();
    return lot ? lot->wCarLv : 0;
}

// --- Taps.

void ParkingItem::onClick() {
    if (!tapCounts() || !guideAllows() || !image()) return;
    const int lot = static_cast<int>(uid_);
    switch (parkingStatus_) {
        case PARKING_LOCKED:
            return image()->showItemTip();
        case PARKING_CAN_OPEN:
        case PARKING_BUILDING:
            return image()->showItemBtnTip();
        case PARKING_EMPTY:
            return;
        case PARKING_EARNING:
            // An earning lot is first noted as checked and loses its tip, then falls through to
            // the dialog that the later statuses open too.
            parking()->setCheckedLotData(lot, getCarOwnerID(), true);
            image()->showTopTips(false);
            [[fallthrough]];
        case PARKING_PROTECTED:
        case PARKING_OPEN_TO_THIEVES:
            parking()->showParkingInfoDialog(lot);
    }
}

void ParkingItem::onVisitorClick() {
    const int lot = static_cast<int>(uid_);
    // Again by order: from PARKING_EARNING on, a visitor gets the dialog. Before that, just an
    // empty lot can be of use to him, and only if help with parking is allowed here.
    if (parkingStatus_ >= PARKING_EARNING) return parking()->showParkingInfoDialog(lot);
    MapItemMgr* town = townItems();
    if (parkingStatus_ != PARKING_EMPTY || !town->canOperateInVisitorByHelp(PelkoProtocol::ENROLL_PARKING)) return;
    if (help()->needShowAlert(PelkoProtocol::ENROLL_PARKING)) {
        town->showHelpAlert(PelkoProtocol::ENROLL_PARKING, uid_);
    } else {
        parking()->showCarSelectDialog(true, SELECT_CAR_TO_PARK, lot);
    }
}
