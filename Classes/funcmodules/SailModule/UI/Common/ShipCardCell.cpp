/*
 * Shows a ship in a list's cell by passing the cell's bound nodes to a `ShipCard`, and opens the
 * ship's info tip when its button is pressed. The cell keeps the ship from the last `show`, so the
 * tip tells of the same ship as the card.
 */
#include "Classes/funcmodules/SailModule/UI/Common/ShipCardCell.h"

#include "Classes/funcmodules/SailModule/SailMgr.h"

const LayoutBinding ShipCardCell::layout{
    "",
    "",
    {member<&ShipCardCell::imgShipHolder>("imgShipHolder"), member<&ShipCardCell::tfName>("tfName"),
     member<&ShipCardCell::tfLevel>("tfLevel"), member<&ShipCardCell::tfShipLevel>("tfShipLevel"),
     member<&ShipCardCell::tfStrenth>("tfStrenth"), member<&ShipCardCell::bgOn>("bgOn"),
     member<&ShipCardCell::bgOff>("bgOff"), member<&ShipCardCell::barBg>("barBg"),
     member<&ShipCardCell::barYellow>("barYellow")},
    {button<&ShipCardCell::pressInfoTip>("pressInfoTip")}};

void ShipCardCell::show(const PelkoProtocol::Ship& ship) {
    ship_ = ship;
    card_.show(ship, {.picture = imgShipHolder,
                      .name = tfName,
                      .grade = tfLevel,
                      .level = tfShipLevel,
                      .strength = tfStrenth,
                      .barPlace = barBg,
                      .bar = barYellow});
}

void ShipCardCell::pressInfoTip(engine::Node* sender, unsigned) {
    // The button's own origin, turned into world coordinates, is where the tip is asked to appear.
    sail()->showShipInfoTipLayer(sender->toWorld(engine::Point{}), ship_);
}
