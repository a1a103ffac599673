#include "Classes/funcmodules/SailModule/SailMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

SailMgr* SailMgr::getInstance() {
    return singleton<SailMgr>();
}
bool SailMgr::ResetModuleData() {
    return true;
}
bool SailMgr::isMapPointOpen(int pointId) {
    return pointId == 0;
}
void SailMgr::_setNewIcon(bool) {}
void SailMgr::addShipPart(int, int) {}
bool SailMgr::isCrewOfPort(int) {
    return false;
}
bool SailMgr::isCrewOfMooredShip(int) {
    return false;
}
int SailMgr::getMaterialType() const {
    return 1;
}
void SailMgr::setMaterialID(int) {}
void SailMgr::setMaterialCount(int) {}
void SailMgr::updateUpgradeDialog() {}
void SailMgr::showDockPartSelectDialog(bool) {}
void SailMgr::showPortDialog(int) {
    notBuiltYet("SailMgr::showPortDialog");
}
void SailMgr::showDockDialog(bool) {
    notBuiltYet("SailMgr::showDockDialog");
}
void SailMgr::showDockPartDialog(bool) {
    notBuiltYet("SailMgr::showDockPartDialog");
}
void SailMgr::setOpenMapPoints(int, const int32_t*) {}
void SailMgr::sendFetchPortReq(uint8_t) {}
void SailMgr::sendFetchDockShipReq(uint8_t) {}
void SailMgr::sendFetchDockShipPartReq(uint8_t) {}
void SailMgr::addNotify() {}
void SailMgr::onekeySail() {
    notBuiltYet("SailMgr::onekeySail");
}
bool SailMgr::checkOnekeySailOpenNew() {
    return false;
}
void SailMgr::onAcceleratePortRsp(const PelkoProtocol::AcceleratePortRspParam&) {}
