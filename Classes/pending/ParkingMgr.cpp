/*
 * Connects parking data, the parking items on the map and requests to the server. Changes to a lot
 * go into data_ first and then reach the map through ParkingItemMgr. Which cars have been checked
 * is remembered in a set beside the class. The dialogs lead to the notBuiltYet message.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"

#include <set>

#include "Classes/framework/Requests.h"
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/pending/BesideHandler.h"
#include "Classes/pending/NotBuiltYet.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

ParkingMgr* ParkingMgr::getInstance() {
    // Runs on each access, not just the first, so listenForBeside has to bear repeated calls.
    listenForBeside();
    return singleton<ParkingMgr>();
}
void ParkingMgr::updateParkingItems(bool, int level) {
    ParkingItemMgr::getInstance()->updateParkingItems(level);
}
void ParkingMgr::removeParkingItem() {
    ParkingItemMgr::getInstance()->removeParkingItems();
}
void ParkingMgr::showSeekHelpTopTip(bool) {}
void ParkingMgr::OnAccelerateBuildResponse(int lot) {
    // The lot is marked complete before the items are refreshed, so that the refresh sees the new
    // state.
    data_.completeConstructParkingLot(lot);
    updateParkingItems(true, 0);
}
bool ParkingMgr::canSteal(const PelkoProtocol::Parkinglot&) {
    return false;
}
namespace {
// Keyed by lot and owner together: after (3, 1001) is checked, another owner's car in lot 3 still
// counts as unchecked.
std::set<std::pair<int, uint64_t>> checkedLots;  // and whose car stood there
}
// Checking twice leaves one entry, and unchecking an absent pair changes nothing.
void ParkingMgr::setCheckedLotData(int lot, uint64_t carOwner, bool checked) {
    if (checked) {
        checkedLots.emplace(lot, carOwner);
    } else {
        checkedLots.erase({lot, carOwner});
    }
}
bool ParkingMgr::isChecked(int lot, uint64_t carOwner) {
    return checkedLots.contains({lot, carOwner});
}
void ParkingMgr::showGarageDialog(bool) {
    notBuiltYet("ParkingMgr::showGarageDialog");
}
void ParkingMgr::showCarSelectDialog(bool show, SELECT_DIALOG_PARA, int) {
    // Hiding a dialog stays silent; the same holds for showParkingNoteDialog.
    if (show) notBuiltYet("ParkingMgr::showCarSelectDialog");
}
void ParkingMgr::showParkingInfoDialog(const PelkoProtocol::Parkinglot&, int, ParkingStatus) {
    notBuiltYet("ParkingMgr::showParkingInfoDialog");
}
void ParkingMgr::showParkingNoteDialog(bool show, engine::Point) {
    if (show) notBuiltYet("ParkingMgr::showParkingNoteDialog");
}
void ParkingMgr::addToUpgradeDialog(const GarageItemData&) {}
void ParkingMgr::sendParkingRequest() {
    ask<Car_Request>(CAR_FETCH_PARKINGLOT, [](Car_Request& request) {
        // The request names the player's own user ID, so it asks for the player's own lots.
        request.stRequestParam.stCarFetchParkinglotReq.ullUid = UserData::g_UserId;
    });
}
void ParkingMgr::SendFetchGarageRequest() {}
void ParkingMgr::SendCarExpandParkingLotRequest() {
    // Carries nothing but the command.
    askAndWait<Car_Request>(CAR_EXPAND_PARKINGLOT);
}
void ParkingMgr::SendBatchCarFetchProfitRequest() {
    notBuiltYet("ParkingMgr::SendBatchCarFetchProfitRequest");
}
void ParkingMgr::addNotify() {}
