#include "Classes/funcmodules/ParkingModule/ParkingMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ParkingMgr* ParkingMgr::getInstance() {
    return singleton<ParkingMgr>();
}
void ParkingMgr::addToUpgradeDialog(const PelkoProtocol::AcceInfo&) {}
void ParkingMgr::showGarageDialog(bool) {
    notBuiltYet("ParkingMgr::showGarageDialog");
}
void ParkingMgr::showCarSelectDialog(bool, int, int) {}
void ParkingMgr::showParkingNoteDialog(bool, engine::Point) {}
void ParkingMgr::sendParkingRequest() {}
void ParkingMgr::addNotify() {}
void ParkingMgr::SendBatchCarFetchProfitRequest() {
    notBuiltYet("ParkingMgr::SendBatchCarFetchProfitRequest");
}
void ParkingMgr::OnAccelerateBuildResponse(int) {}
