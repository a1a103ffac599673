#include "Classes/funcmodules/SailModule/UI/Common/ShipCardCell.h"

#include "Classes/funcmodules/SailModule/SailMgr.h"

using Cell = ShipCardCell;

const LayoutBinding Cell::layout{
    "",
    "",
    {member<&Cell::imgShipHolder>("imgShipHolder"), member<&Cell::tfName>("tfName"),
     member<&Cell::tfLevel>("tfLevel"), member<&Cell::tfShipLevel>("tfShipLevel"),
     member<&Cell::tfStrenth>("tfStrenth"), member<&Cell::bgOn>("bgOn"), member<&Cell::bgOff>("bgOff"),
     member<&Cell::barBg>("barBg"), member<&Cell::barYellow>("barYellow")},
    {button<&Cell::pressInfoTip>("pressInfoTip")}};

void Cell::show(const PelkoProtocol::Ship& ship) {
    ship_ = ship;
    card_.show(ship, {.picture = imgShipHolder,
                      .name = tfName,
                      .grade = tfLevel,
                      .level = tfShipLevel,
                      .strength = tfStrenth,
                      .barPlace = barBg,
                      .bar = barYellow});
}

void Cell::pressInfoTip(engine::Node* sender, unsigned) {
    SailMgr::getInstance()->showShipInfoTipLayer(sender->toWorld(engine::Point{}), ship_);
}
