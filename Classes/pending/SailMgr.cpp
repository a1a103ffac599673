#include "Classes/funcmodules/SailModule/SailMgr.h"

#include "Classes/framework/Singleton.h"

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
void SailMgr::setShipUpdate(bool) {}
void SailMgr::setShipPartUpdate(bool) {}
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
