// The manager itself, and the windows of lots and garage, each made when it is first needed.
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/CarChangeDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/CarLevelUpDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/CarSelectDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/CarStageUpDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageUpgradeDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingInfoDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingNoteDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/StealGoldSuccessDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "engine/core/Singleton.h"

using PelkoProtocol::CarInfo;

namespace {

// Ties words to windows of this module. Where a lot is needed, the text passed along is read as
// its number, so "2" opens lot 2.
const WindowWords words{
    {"garage", [](auto&) { parking()->showGarageDialog(true); }},
    {"lot", [](const std::string& lot) { parking()->showParkingInfoDialog(std::atoi(lot.c_str())); }},
    {"park", [](const std::string& lot) {
         parking()->showCarSelectDialog(true, SELECT_CAR_TO_PARK, std::atoi(lot.c_str()));
     }}};

// One game parameter switches the windows that celebrate a result, here a theft or a level gained.
// At 0 they are neither made nor shown.
bool showsResults() {
    return gameParameter(parameters::sharing);
}

}  // namespace

ParkingMgr* ParkingMgr::getInstance() {
    return singleton<ParkingMgr>();
}

// The handler lives as long as the manager, so getHandler() never returns null.
ParkingMgr::ParkingMgr() : handler_(std::make_unique<ParkingHandler>()) {}

// Defined here and not in the header, because destroying the unique_ptr needs the full
// ParkingHandler, which the header only declares.
ParkingMgr::~ParkingMgr() = default;

// --- Lots.

void ParkingMgr::showParkingInfoDialog(int lot) {
    const auto* const parked = getParkingData()->getParkingInfoByID(lot);
    if (!parked || !parked->dwCarID) return;  // it has driven away
    // The lot goes in before the window is shown, because the window draws from the copied record
    // while it opens.
    madeOnce(info_)->setData(lot);
    info_->show(true);
}

// Hiding touches only an open window, so none is made just to be closed. For showing, the holder
// is set before the place and before opening; it is the friend view, as this window belongs to a
// visit.
void ParkingMgr::showParkingNoteDialog(bool show, engine::Point place) {
    if (!show) {
        if (auto* note = whileOpen(note_)) note->show(false);
        return;
    }
    madeOnce(note_)->setHolder(friends()->GetFriendUI());
    note_->setPosition(place);
    note_->show(true);
}

void ParkingMgr::showStealSuccessDialog(int rank, int fee) {
    if (showsResults()) madeOnce(stealSuccess_)->showDialog(rank, fee);
}

void ParkingMgr::showCarSelectDialog(bool show, SELECT_DIALOG_PARA purpose, int parameter) {
    if (show) {
        // Purpose and parameter are set anew at each opening, because one window serves both
        // parking and the choice of material.
        madeOnce(select_)->setPara(purpose, parameter);
        select_->show(true);
    } else if (whileOpen(select_)) {
        select_->show(false);
    }
}

// --- The garage.

void ParkingMgr::showGarageDialog(bool show) {
    // A call to hide with no garage open does nothing, so madeOnce doesn't create a window for it.
    if (show || whileOpen(garage_)) madeOnce(garage_)->show(show);
}

void ParkingMgr::showGarageUpgradeDialog(const CarInfo& car) {
    // As with the lot's window, the data goes in before opening.
    madeOnce(upgrade_)->setData(car);
    upgrade_->show(true);
}

void ParkingMgr::addToUpgradeDialog(const GarageItemData& item) {
    // While the upgrade window is closed the item is dropped, not kept for the next opening.
    if (auto* upgrade = whileOpen(upgrade_)) upgrade->addMaterialCar(item);
}

void ParkingMgr::showCarStageUpDialog(const CarInfo& car) {
    // The next lines read the garage from that window, so it must have been made; it needn't be
    // open.
    if (!garage_) return;  // only the garage's window opens this one
    // This window is shown first and filled afterwards, unlike the upgrade window. The same holds
    // for updataCarChangeDialog.
    madeOnce(stageUp_)->show(true);
    stageUp_->setData(car, garage_->getGarage());
}

void ParkingMgr::updataCarChangeDialog(const CarInfo& car) {
    madeOnce(change_)->show(true);
    change_->UpdateDialog(car);
}

void ParkingMgr::showCarLevelUpDialog(const CarInfo& car) {
    // With results switched off the car still gains its level; just the window is left out.
    if (showsResults()) madeOnce(levelUp_)->showDialog(car);
}
