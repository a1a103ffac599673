#include "Classes/funcmodules/ParkingModule/ParkingMgr.h"

#include "Classes/framework/Singleton.h"

ParkingMgr* ParkingMgr::getInstance() {
    return singleton<ParkingMgr>();
}
void ParkingMgr::addToUpgradeDialog(const PelkoProtocol::AcceInfo&) {}
