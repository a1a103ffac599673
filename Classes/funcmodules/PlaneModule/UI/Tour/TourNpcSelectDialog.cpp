/*
 * Lets the player choose the crew for one flight and sends the choice. The table holds the choice:
 * showDialog fills it with the flight's present crew, the callback given in _initUI brings the
 * labels up to date, and pressOk reads the result back.
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourNpcSelectDialog.h"

#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "engine/core/Format.h"

const LayoutBinding TourNpcSelectDialog::layout{
    "panelAirport_NpcSelectLayer",
    "UI/Airport/panelAirport_NpcSelect.ccbi",
    {member<&TourNpcSelectDialog::holder>("holder"), member<&TourNpcSelectDialog::tfCrewNumber>("tfCrewNumber"),
     member<&TourNpcSelectDialog::tfShipProfit>("tfShipProfit"),
     member<&TourNpcSelectDialog::defaultGroup>("defaultGroup")},
    {button<&TourNpcSelectDialog::pressOk>("pressOk")},
    &AbstractDialog::layout};

void TourNpcSelectDialog::_initUI() {
    AbstractDialog::_initUI();
    table_ =
        ListLayer::createIn<NpcSelectTable>(holder, engine::Callback<>(this, &TourNpcSelectDialog::updateDialog));
}

void TourNpcSelectDialog::showDialog(uint32_t flight) {
    flight_ = flight;
    show(true);
    // The crew is set before updateDialog, which reads it from the table; the other way round, the
    // labels would show the previous flight's numbers.
    table_->setCrew(planes()->tourCrew(flight));
    updateDialog();
}

void TourNpcSelectDialog::updateDialog() {
    const Crew& crew = table_->crew();
    const bool isAnybodyFree = !crew.candidates().empty();
    defaultGroup->setVisible(!isAnybodyFree);
    // One count feeds both labels: with 3 of 5 places they read "3/5" and "+3".
    tfCrewNumber->setText(engine::formatText("%d/%d", {crew.count(), crew.places()}));
    tfShipProfit->setText(isAnybodyFree ? engine::formatText("+%d", {crew.count()}) : "");
}

// An empty choice is sent, too: then nobody flies along.
void TourNpcSelectDialog::pressOk() {
    // Copied before the window closes, so that hiding it can't affect what is sent.
    const std::vector<int> crew = table_->crew().chosenInListOrder();
    show(false);
    planes()->sendPlaneNPCReq(planes()->getTourApronData()->getPlaneIdxByAirFlight(flight_), crew);
}
