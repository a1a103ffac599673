/*
 * Lets the player pick a docked ship for a given berth and opens the berth's window with it. The
 * berth number travels from showDialog through the table into each card, whose click joins it with
 * the ship. showShips refills the list at each opening and whenever the filter changes.
 */
#include "Classes/funcmodules/MoorModule/UI/ShipSelectDialog.h"

#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

using PelkoProtocol::Ship;

const LayoutBinding ShipSelectItem::layout{
    "panelGuild_sailShipItem_layer",
    "UI/Guild/sail/panelGuild_sailShipItem.ccbi",
    {},
    {button<&ShipSelectItem::ItemDefaultButtonClick>("ItemDefaultButtonClick")},
    &ShipCardCell::layout};

void ShipSelectItem::setData(const Ship& ship, uint16_t berth) {
    show(ship);
    berth_ = berth;
    bgOff->setVisible(false);
}

void ShipSelectItem::ItemDefaultButtonClick() {
    // The fields left out are zero, so the berth's window finds no owner, no crew and no time
    // left.
    berths()->ShowMoorDialog({.dwShipIdx = ship().dwShipIdx,
                              .dwShipID = ship().dwShipID,
                              .wShipLevel = ship().wShipLevel,
                              .wPosID = berth_});
}

void ShipSelectTable::setData(std::vector<Ship> ships, uint16_t berth) {
    ships_ = std::move(ships);
    // Must be set before reload(), as fillCell passes it to the cards.
    berth_ = berth;
    reload();
}

void ShipSelectTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShipSelectItem*>(cell)->setData(ships_[static_cast<size_t>(row)], berth_);
}

// --- The window.

const LayoutBinding ShipSelectDialog::layout{
    "panelGuild_sailShip_layer",
    "UI/Guild/sail/panelGuild_sailShip.ccbi",
    {member<&ShipSelectDialog::tfName>("tfName"), member<&ShipSelectDialog::listRect>("listRect"),
     extraMember<&ShipSelectDialog::noShip>("noShip")},
    {},
    &AbstractDialog::layout,
    {widget<&ShipSelectDialog::filter_>()}};

void ShipSelectDialog::showDialog(uint16_t berth) {
    berth_ = berth;
    show(true);
}

void ShipSelectDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<ShipSelectTable>(listRect);
    filter_->begin(GradeFilter::ships, {this, &ShipSelectDialog::showShips});
}

void ShipSelectDialog::_beforeShow() {
    tfName->setText(gameText(texts::berthName));
    filter_->reset();
    showShips();
}

void ShipSelectDialog::showShips() {
    std::vector<Ship> ships = sail()->getSailData()->getMyDockShip();
    // Works on a copy, so the player's own data keeps its ships.
    std::erase_if(ships, [](const Ship& ship) { return ship.bShipState != SHIP_IN_DOCK; });
    // Decided before the grade filter, to tell two cases apart. Without docked ships noShip
    // appears; with three that the filter rejects, the list says that none is of this grade.
    noShip->setVisible(ships.empty());
    list_->sayWhenEmpty(ships.empty() ? "" : gameText(texts::noneOfGrade));
    std::erase_if(ships, [this](const Ship& ship) { return !filter_->accepts(static_cast<int>(ship.dwShipID)); });
    list_->setData(std::move(ships), berth_);
}
