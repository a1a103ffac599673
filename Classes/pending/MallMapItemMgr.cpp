/*
 * Connects the mall's map with the people in it. Init creates the people controller, initMapData
 * has the path drawn and then lets the controller place its staff, and removeAllMapItems takes
 * that staff away again. Item lookups answer with null or empty containers, so callers have to
 * cope with finding nothing.
 */
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/innergame/mall/MapItemModule/people/MallPeopleController.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/pending/NotBuiltYet.h"

// Both types are complete from here on, ahead of the constructor and destructor defaulted below.
class MallItemController : public engine::Object {};
class MallMapItemHandler {};

MallMapItemMgr* MallMapItemMgr::getInstance() {
    return singleton<MallMapItemMgr>();
}
MallMapItemMgr::MallMapItemMgr() = default;
MallMapItemMgr::~MallMapItemMgr() = default;
bool MallMapItemMgr::Init() {
    // initMapData and removeAllMapItems use people_ without a null check, so Init has to run
    // before either. It is set before the base class's Init, whose result becomes the result here.
    people_ = MallPeopleController::create();
    return IModuleMgr::Init();
}
bool MallMapItemMgr::ResetModuleData() {
    return true;
}
void MallMapItemMgr::initAllEvents() {}
void MallMapItemMgr::removeAllEvents() {}
void MallMapItemMgr::removeAllMapItems() {
    people_->removeAllItems();
}
// Things will stand there first; the customers' way leads around them.
void MallMapItemMgr::initMapData(const MallInfo*) {
    // The path comes before the people. A repeated call does not put a second clerk in the mall,
    // because enter ends in addStaff, which removes the earlier one first.
    MallMapMgr::GetInstance()->DrawPath(true, true);
    people_->enter();
}
void MallMapItemMgr::clearMapData() {}
MallMapItem* MallMapItemMgr::getMallMapItemBySeq(int) {
    return nullptr;
}
MallMapItem* MallMapItemMgr::getMallMapItemByPos(engine::Point, int) {
    return nullptr;
}
std::vector<MallShelfItem*> MallMapItemMgr::getShelfItemsInPathByTilePos(engine::Point) {
    return {};
}
std::map<int, int> MallMapItemMgr::getNeedsGoodsNumForShelf() {
    return {};
}
void MallMapItemMgr::SendAutoGoodRequest(int) {
    notBuiltYet("MallMapItemMgr::SendAutoGoodRequest");
}
void MallMapItemMgr::onUpgradeItemResponse(const PelkoProtocol::UpgradeItemRsp&) {}
void MallMapItemMgr::addItemInWinCenter(int, bool) {
    notBuiltYet("MallMapItemMgr::addItemInWinCenter");
}
void MallMapItemMgr::setBagBindMallID(uint8_t) {}
void MallMapItemMgr::doMapItemOperation(MallMapItem*, MALL_ITEM_OPERATION) {
    notBuiltYet("MallMapItemMgr::doMapItemOperation");
}
void MallMapItemMgr::saveCurrentEditItemData() {}
void MallMapItemMgr::resetCurrentEditItemData() {}
void MallMapItemMgr::setFlat(bool) {}
bool MallMapItemMgr::GetIsFlat() {
    return false;
}
bool MallMapItemMgr::isInService() {
    return false;
}
void MallMapItemMgr::startServiceCustomers(bool) {
    notBuiltYet("MallMapItemMgr::startServiceCustomers");
}
void MallMapItemMgr::endServiceCustomers() {}
void MallMapItemMgr::SendBossBeginReq(int, int, int, bool) {
    notBuiltYet("MallMapItemMgr::SendBossBeginReq");
}
void MallMapItemMgr::setGameSpeed(bool) {}
bool MallMapItemMgr::is2X() {
    return false;
}
engine::Point MallMapItemMgr::getHeartEffectEndPosition() {
    return {};
}
