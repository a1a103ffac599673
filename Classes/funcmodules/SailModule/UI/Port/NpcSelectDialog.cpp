/*
 * Lets the player put free residents on a port's ship and sends the choice. `showDialog` remembers
 * the ship and passes its crew and the free residents to `showCrew`, which fills the table. The
 * table calls `updateDialog` back when the choice changes, so that count and profit follow it, and
 * `pressOk` sends the result.
 */
#include "Classes/funcmodules/SailModule/UI/Port/NpcSelectDialog.h"

#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

const LayoutBinding NpcSelectDialog::layout{
    "panelPort_crewSelectLayer",
    "UI/Port/panelPort_crewSelect.ccbi",
    {member<&NpcSelectDialog::holder>("holder"), member<&NpcSelectDialog::tfCrewNumber>("tfCrewNumber"),
     member<&NpcSelectDialog::tfShipProfit>("tfShipProfit"),
     member<&NpcSelectDialog::defaultGroup>("defaultGroup")},
    {button<&NpcSelectDialog::pressOk>("pressOk")},
    &AbstractDialog::layout};

void NpcSelectDialog::_initUI() {
    AbstractDialog::_initUI();
    table_ =
        NpcSelectTable::createIn<NpcSelectTable>(holder, engine::Callback<>(this, &NpcSelectDialog::updateDialog));
}

void NpcSelectDialog::showDialog(const PelkoProtocol::Port& port) {
    ship_ = port.stShip.dwShipIdx;
    // The first `wNumber` entries of `shipMember` are the present crew. The two pointers make a
    // vector of just those.
    showCrew(port.stShip, sail()->getFreeNpcs(port.dwPortID), {port.shipMember, port.shipMember + port.wNumber});
}

void NpcSelectDialog::showCrew(const PelkoProtocol::Ship& ship, const std::vector<int>& free,
                               const std::vector<int>& crew) {
    const auto* row = config<SailConfigData>().getSailShipUpgradeInfo({ship.dwShipID, ship.wShipLevel});
    // The number of places comes from this row, so without it the window isn't opened.
    if (!row) return;
    show(true);
    table_->setCrew(Crew(row->bCrew, free, crew));
    updateDialog();
}

void NpcSelectDialog::updateDialog() {
    const Crew& crew = table_->crew();
    const bool isAnybodyFree = !crew.candidates().empty();
    defaultGroup->setVisible(!isAnybodyFree);
    tfCrewNumber->setText(formatText("%d/%d", {crew.count(), crew.places()}));
    // The profit is per member: a parameter of 5 and 2 chosen give "+10%".
    tfShipProfit->setText(
        isAnybodyFree ? formatText("+%d%%", {gameParameter(parameters::crewMemberProfit) * crew.count()}) : "");
}

void NpcSelectDialog::pressOk() {
    show(false);
    // Reads the crew after hiding, so hiding must leave the table's choice untouched.
    sail()->sendSelectNpcReq(ship_, crew().chosenInListOrder());
}
