/*
 * Keeps the sailing data in data_ and answers the calls of the port, dock and map windows around
 * it. Port lists, speed-up responses and new ship parts go into data_, and isMapPointOpen reads
 * from it. The window calls either return at once or pass their names to notBuiltYet, and the
 * requests send nothing. The getters for windows return null and the positions are default points.
 */
#include "Classes/funcmodules/SailModule/SailMgr.h"

#include <algorithm>

#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/SailModule/UI/DockDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockPartSelectDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"
#include "Classes/funcmodules/SailModule/UI/PortDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMapDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMapPointDialog.h"
#include "Classes/pending/NotBuiltYet.h"
#include "protocol/town/Accelerate.records.h"

SailMgr* SailMgr::getInstance() {
    return singleton<SailMgr>();
}
// Reports success but leaves data_ as it is, so ports and parts outlast a reset.
bool SailMgr::ResetModuleData() {
    return true;
}
// Point 0 is open without a look at the list. For the others the count serves as a yes or no: with
// open points 2 and 5, asking for 5 counts 1 and gives true, asking for 3 counts 0 and gives
// false.
bool SailMgr::isMapPointOpen(int pointId) {
    return pointId == 0 || std::ranges::count(data_.getOpenMapPoints(), pointId);
}
// Passes on the whole list at once; the second argument has no effect.
void SailMgr::updateAllPorts(const PelkoProtocol::PortList& ports, int) {
    data_.setAllPortsData(ports);
}
// Only the port's number is read from the response: the time left becomes 0, whatever else the
// response holds.
void SailMgr::onAcceleratePortRsp(const PelkoProtocol::AcceleratePortRspParam& port) {
    data_.setPortLeftTimeByID(port.wPortID, 0);
}
void SailMgr::_setNewIcon(bool) {}
// Both numbers must be zero or more, since the casts are unsigned: a count of -1 would arrive as
// 4294967295.
void SailMgr::addShipPart(int id, int count) {
    data_._addShipPart(static_cast<uint32_t>(id), static_cast<uint32_t>(count));
}
// Fixed at 1; neither setMaterialID nor setMaterialCount has an influence on it.
int SailMgr::getMaterialType() const {
    return 1;
}
void SailMgr::setMaterialID(int) {}
void SailMgr::setMaterialCount(int) {}
// Remains 0 after setMaterialCount too, as that setter drops its value.
int SailMgr::getMaterialCount() const {
    return 0;
}
void SailMgr::updateUpgradeDialog() {}
void SailMgr::showPortDialog(int) {
    notBuiltYet("SailMgr::showPortDialog");
}
void SailMgr::showDockDialog(bool) {
    notBuiltYet("SailMgr::showDockDialog");
}
void SailMgr::showDockPartDialog(bool) {
    notBuiltYet("SailMgr::showDockPartDialog");
}
void SailMgr::showDockPartSelectDialog(bool) {}
void SailMgr::showShipInfoDialog(const PelkoProtocol::Port&) {
    notBuiltYet("SailMgr::showShipInfoDialog");
}
void SailMgr::showShipInfoTipLayer(engine::Point, const PelkoProtocol::Ship&) {
    notBuiltYet("SailMgr::showShipInfoTipLayer");
}
// Like the getters for the guide below, this returns null, so callers must test the result before
// they use the window.
DockDialog* SailMgr::getDockDialog() {
    return nullptr;
}
PortDialog* SailMgr::getPortDialogForGuide() {
    return nullptr;
}
DockUpgradeDialog* SailMgr::getDockUpgradeDialogForGuide() {
    return nullptr;
}
DockPartSelectDialog* SailMgr::getDockPartSelectDialogForGuide() {
    return nullptr;
}
NumberSelectDialog* SailMgr::getNumSelectDialogForGuide() {
    return nullptr;
}
SailMapDialog* SailMgr::getSailMapDialogForGuide() {
    return nullptr;
}
SailMapPointDialog* SailMgr::getSailMapPointDialogForGuide() {
    return nullptr;
}
void SailMgr::onekeySail() {
    notBuiltYet("SailMgr::onekeySail");
}
bool SailMgr::checkOnekeySailOpenNew() {
    return false;
}
void SailMgr::sendBuildPortReq(int) {
    notBuiltYet("SailMgr::sendBuildPortReq");
}
void SailMgr::sendFetchPortReq(uint8_t) {}
void SailMgr::sendFetchDockShipReq(uint8_t) {}
void SailMgr::sendFetchDockShipPartReq(uint8_t) {}
void SailMgr::addNotify() {}

engine::Point PortDialog::getDockBtnPos() {
    return {};
}
engine::Point PortDialog::getFirstShipPos() {
    return {};
}
engine::Point PortDialog::getBeginSailBtnPos() {
    return {};
}
// Null for every id, so a caller cannot count on a cell to point at.
engine::Node* DockDialog::getDockItemCellById(int) {
    return nullptr;
}
engine::Point DockDialog::getFirstItemUpgradeBtnPos(int) {
    return {};
}
engine::Point DockUpgradeDialog::getChooseMaterialBtnPos() {
    return {};
}
engine::Point DockUpgradeDialog::getUpgradeBtnPos() {
    return {};
}
engine::Point DockPartSelectDialog::getFirstMaterialPos() {
    return {};
}
engine::Point SailMapDialog::getFirstSailPlacePos() {
    return {};
}
engine::Point SailMapPointDialog::getBeginSailPos() {
    return {};
}
