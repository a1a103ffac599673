// The clerk stands behind the till; nobody comes yet.
#include "Classes/innergame/mall/MapItemModule/people/MallPeopleController.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"

namespace {

// Looked up anew on each use rather than stored, so no pointer to an old scene's layer is kept
// here.
MallMapItemLayer* itemLayer() {
    return LayerManager::getInstance()->getMallSceneLayer()->getMapItemLayer();
}

}  // namespace

void MallPeopleController::initAllEvents() {}
void MallPeopleController::removeAllEvents() {}

void MallPeopleController::enter() {
    addStaff();
}

void MallPeopleController::addStaff() {
    // Takes an earlier clerk away first, so entering twice still leaves one.
    removeStaff();
    const auto staff = engine::make<MallStaffItem>();
    // The clerk stands one less in y than the checkout: a checkout at (5, 8) puts him at (5, 7).
    staff->setData(0, mall::clerkId, MallMapMgr::GetInstance()->getMallCheckout() - engine::Point{0, 1},
                   mall::TO_Y);
    // staff_ is set only if the layer accepted the image, so a non-null staff_ means a clerk who
    // was put on the layer.
    if (itemLayer()->addItem(staff->getImage(), false)) staff_ = staff;
}

void MallPeopleController::removeStaff() {
    // The image has to leave the layer while staff_ still leads to it. Without a clerk this does
    // nothing, so it may be called repeatedly.
    if (staff_) itemLayer()->removeItem(staff_->getImage(), false);
    staff_ = nullptr;
}

void MallPeopleController::onServiceCustonerResponse(const PelkoProtocol::ServiceMallRsp&) {}
void MallPeopleController::removeAllItems() {
    removeStaff();
}
void MallPeopleController::setGameSpeed(bool) {}
engine::Point MallPeopleController::getHeartEffectEndPosition() {
    return {};
}
void MallPeopleController::setFlat(bool flat) {
    // The clerk is hidden while flat is true and shown again when it is false.
    if (staff_) staff_->getImage()->setVisible(!flat);
}
