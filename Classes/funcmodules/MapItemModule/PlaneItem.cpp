/*
 * Shows one apron beside the town and answers the taps on it. The item itself keeps only a status,
 * given from outside, and whether the sign to the next apron is due. The apron's record is looked
 * up by uid in the data of PlaneMgr whenever it is needed. A new status draws nothing by itself,
 * so RefreshImage has to follow it.
 */
#include "Classes/funcmodules/MapItemModule/PlaneItem.h"

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/image/PlaneItemImage.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"

ObjectPool<PlaneItem>& PlaneItem::m_gItemPool = *new ObjectPool<PlaneItem>(6);

PlaneItem* PlaneItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void PlaneItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void PlaneItem::initController(int viewType) {
    makeImage(&PlaneItemImage::create, viewType);
}

// An item from the pool may have served another apron before, whose status and sign must not
// linger.
void PlaneItem::reset() {
    planeStatus_ = PLANE_LOCKED;
    showsPlus_ = false;
    BesideItem::reset();
}

PlaneItemImage* PlaneItem::image() const {
    return static_cast<PlaneItemImage*>(getItemImage());
}

void PlaneItem::RefreshImage() {
    if (!image()) return;
    image()->reset();
    image()->setImage();
}

void PlaneItem::RefreshApronPlusImage() {
    if (image()) image()->RefreshApronPlus();
}

// --- Its record, as it stands now.

const PelkoProtocol::Apron* PlaneItem::getApronInfo() const {
    return PlaneMgr::getInstance()->GetApronData()->getApronData(static_cast<int>(uid_));
}

uint64_t PlaneItem::getPlaneOwnerUID() const {
    const auto* apron = getApronInfo();
    return apron ? apron->ullOwnerID : 0;
}

// The look follows the plane: the record gives the plane, the plane's quality row gives the apron.
// Without a record or such a row, game parameter 295 decides.
int PlaneItem::getApronID() const {
    constexpr int plainApron = 295;
    const auto* apron = getApronInfo();
    const auto* plane =
        apron ? config<PlaneConfigData>().getQualityCfgByID(static_cast<int>(apron->dwPlaneID)) : nullptr;
    return plane ? plane->dwApronID : gameParameter(plainApron);
}

int PlaneItem::getImgID() {
    // An id without a row of its own serves as the image number itself.
    const auto* looks = config<PlaneConfigData>().getApronResourceByID(id_);
    return looks ? looks->dwImgID : id_;
}

// --- Taps.

void PlaneItem::onClick() {
    if (!tapCounts() || !guideAllows() || !image()) return;
    switch (planeStatus_) {
        case PLANE_LOCKED:
            return image()->showItemTip();
        case PLANE_CAN_OPEN:
        case PLANE_BUILDING:
            return image()->showItemBtnTip();
        case PLANE_EMPTY:
            return;
        case PLANE_PARKED:
        case PLANE_FINISHED:
            return PlaneMgr::getInstance()->showPlaneInfoDialog(static_cast<int>(uid_));
    }
}

// Unlike the owner, a visitor can choose a plane for an empty apron, and gets no dialog from a
// finished one.
void PlaneItem::onVisitorClick() {
    if (planeStatus_ == PLANE_EMPTY) planes()->showPlaneSelectDialog(static_cast<uint16_t>(uid_), true);
    if (planeStatus_ == PLANE_PARKED) planes()->showPlaneInfoDialog(static_cast<int>(uid_));
}
