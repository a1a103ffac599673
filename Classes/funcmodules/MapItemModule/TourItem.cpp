/*
 * Shows one tour's building and answers taps on it. The item holds only a slot, a status and
 * whether the plane was in the air; the flight itself is looked up by slot when a visitor taps.
 * Setting the status changes nothing on screen until RefreshImage runs. Items come from a pool and
 * go back to it.
 */
#include "Classes/funcmodules/MapItemModule/TourItem.h"

#include "Classes/funcmodules/MapItemModule/image/TourItemImage.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"

// Never deleted, so the pool is still there for items given back while the program ends.
ObjectPool<TourItem>& TourItem::m_gItemPool = *new ObjectPool<TourItem>(6);

TourItem* TourItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void TourItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void TourItem::initController(int viewType) {
    makeImage(&TourItemImage::create, viewType);
}

void TourItem::reset() {
    tourStatus_ = TOUR_LOCKED;
    slot_ = 0;
    // Left set, it would make the next tour that uses this item seem to have just landed.
    isInTheAir_ = false;
    BesideItem::reset();
}

TourItemImage* TourItem::image() const {
    return static_cast<TourItemImage*>(getItemImage());
}

void TourItem::RefreshImage() {
    if (!image()) return;
    image()->reset();
    image()->setImage();
}

void TourItem::setOffsetMap(engine::Point offset) {
    if (image()) image()->setOffsetMap(offset);
}

int TourItem::getApronID() const {
    const auto* looks = config<PlaneConfigData>().getApronResourceByID(id_);
    // An id without a row in the table stands for itself, here and in getImgID.
    return looks ? looks->dwID : id_;
}

int TourItem::getImgID() {
    const auto* looks = config<PlaneConfigData>().getApronResourceByID(id_);
    return looks ? looks->dwImgID : id_;
}

// --- Taps.

void TourItem::onClick() {
    if (!tapCounts() || !image()) return;
    switch (tourStatus_) {
        case TOUR_LOCKED:
            return image()->showItemTip();
        case TOUR_CAN_OPEN:
        case TOUR_BUILDING:
            return image()->showItemBtnTip();
        case TOUR_OPEN:
            return PlaneMgr::getInstance()->showTourDialog(slot_);
    }
}

void TourItem::onVisitorClick() {
    const TourApronData* tours = planes()->getTourApronData();
    const auto* flight = tours->getAirFlightData(slot_);
    if (tourStatus_ != TOUR_OPEN || !flight || !flight->dwAirFlightID) return;
    // The password matters only where help is still possible. Otherwise the visitor just sees the
    // flight's details, and without a password he goes straight to loading.
    if (!tours->canHelp(slot_)) {
        planes()->showTourPlaneInfoDialog(slot_);
    } else if (!flight->wPassward) {
        planes()->showTourLoadItemDialog(slot_);
    } else {
        planes()->showTourPasswordDialog(false, 0, DataManager::getInstance()->getCurrentUid(),
                                         flight->dwPlaneIdx);
    }
}
