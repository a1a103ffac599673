#include "Classes/funcmodules/ParkingModule/ParkingMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ParkingMgr* ParkingMgr::getInstance() {
    return singleton<ParkingMgr>();
}
void ParkingMgr::updateParkingItems(bool, int) {}
void ParkingMgr::removeParkingItem() {}
void ParkingMgr::showSeekHelpTopTip(bool) {}
void ParkingMgr::OnAccelerateBuildResponse(int lot) {
    data_.completeConstructParkingLot(lot);
}
bool ParkingMgr::canSteal(const PelkoProtocol::Parkinglot&) {
    return false;
}
void ParkingMgr::setCheckedLotData(int, uint64_t, bool) {}
bool ParkingMgr::isChecked(int, uint64_t) {
    return false;
}
void ParkingMgr::showGarageDialog(bool) {
    notBuiltYet("ParkingMgr::showGarageDialog");
}
void ParkingMgr::showCarSelectDialog(bool show, SELECT_DIALOG_PARA, int) {
    if (show) notBuiltYet("ParkingMgr::showCarSelectDialog");
}
void ParkingMgr::showParkingInfoDialog(const PelkoProtocol::Parkinglot&, int, ParkingStatus) {
    notBuiltYet("ParkingMgr::showParkingInfoDialog");
}
void ParkingMgr::showParkingNoteDialog(bool show, engine::Point) {
    if (show) notBuiltYet("ParkingMgr::showParkingNoteDialog");
}
void ParkingMgr::addToUpgradeDialog(const GarageItemData&) {}
void ParkingMgr::sendParkingRequest() {}
void ParkingMgr::SendFetchGarageRequest() {}
void ParkingMgr::SendCarExpandParkingLotRequest() {
    notBuiltYet("ParkingMgr::SendCarExpandParkingLotRequest");
}
void ParkingMgr::SendBatchCarFetchProfitRequest() {
    notBuiltYet("ParkingMgr::SendBatchCarFetchProfitRequest");
}
void ParkingMgr::addNotify() {}
