/*
 * Shows how many parkings are left and either the button to buy one more or the reason why there
 * is none. Opening asks for the garage, whose answer tells whether the player has a car; later
 * changes of the count use the remembered answer.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingNoteDialog.h"

#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingTimes.h"
#include "data/player/DataManager.h"

const LayoutBinding ParkingNoteDialog::layout{
    "panelParking_tipsLayer",
    "UI/Panel/panelParking/panelParking_tips.ccbi",
    {member<&ParkingNoteDialog::parkingNumber>("parkingNumber"),
     member<&ParkingNoteDialog::buyNumber>("buyNumber"), member<&ParkingNoteDialog::btn>("btn"),
     member<&ParkingNoteDialog::words>("words"), member<&ParkingNoteDialog::reachMax>("reachMax"),
     member<&ParkingNoteDialog::noCar>("noCar")},
    {button<&ParkingNoteDialog::press>("press")},
    &AbstractDialog::layout};

void ParkingNoteDialog::_initUI() {
    AbstractDialog::_initUI();
    // Button and words stay hidden and the number blank until the first update, so that nothing
    // untrue shows meanwhile.
    btn->setVisible(false);
    words->setVisible(false);
    parkingNumber->setText("");
}

void ParkingNoteDialog::fetch() {
    parking()->getHandler()->SendFetchGarageRequest();
}

void ParkingNoteDialog::updateDialog(const PelkoProtocol::GarageInfo& garage) {
    hasCar_ = garage.bNumber;
    updateDialog();
}

// Button and words exclude each other. With a price of 20 and a car the button shows; with a price
// of 0 and a car, reachMax; without a car, noCar, whatever the price.
void ParkingNoteDialog::updateDialog() {
    const int price = ParkingTimes::price();
    btn->setVisible(price && hasCar_);
    words->setVisible(!price || !hasCar_);
    reachMax->setVisible(!price && hasCar_);
    noCar->setVisible(!hasCar_);
    parkingNumber->setText(std::to_string(player()->getLeftParkingTimes()));
    buyNumber->setText(std::to_string(price));
}

void ParkingNoteDialog::press() {
    ParkingTimes::buyOne();
}
