/*
 * Fills a vertical list with one cell for each port and hands a touched row to the callback given
 * at init. New ports come in through setData, which stores them before it redraws, because the
 * cell count and the cells' contents are read from the stored vector.
 */
#include "Classes/funcmodules/SailModule/UI/Port/PortShipTable.h"

#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

using PelkoProtocol::Port;
using PelkoProtocol::Ship;

const LayoutBinding PortShipItem::layout{
    "panelPort_portSubMenuItemLayer",
    "UI/Port/panelPort_portSubMenuItem.ccbi",
    {member<&PortShipItem::subMenuIconHolder>("subMenuIconHolder"),
     member<&PortShipItem::tfShipLevel>("tfShipLevel"), member<&PortShipItem::subMenu>("subMenu"),
     member<&PortShipItem::iconSailing>("iconSailing"), member<&PortShipItem::iconComplete>("iconComplete"),
     member<&PortShipItem::iconFree>("iconFree")},
    {}};

void PortShipItem::setData(const Ship& ship, bool isSelected) {
    const int id = static_cast<int>(ship.dwShipID);
    // The picture is made at the first fill and kept, so a cell that is filled again for another
    // ship only changes what it shows.
    if (!picture_) picture_ = VehicleImage::createIn(subMenuIconHolder);
    picture_->show(id, ship.wShipLevel);
    tfShipLevel->setText(vehicleFacts(id, ship.wShipLevel).letter);
    // The chosen ship's button is disabled, which marks it and keeps it from being pressed again.
    subMenu->setEnabled(!isSelected);
    iconSailing->setVisible(ship.bShipState == SHIP_SAILING);
    iconComplete->setVisible(ship.bShipState == SHIP_BACK);
    iconFree->setVisible(ship.bShipState == SHIP_IN_PORT);
}

bool PortShipTable::init(engine::Size size, std::function<void(const Port&, int)> chosen) {
    chosen_ = std::move(chosen);
    return ListLayer::init(size, {.cell = {123, 117}, .direction = engine::Direction::vertical, .grid = false});
}

void PortShipTable::setData(std::vector<Port> ports, uint32_t selectedPort) {
    const bool isSameCount = ports.size() == ports_.size();
    ports_ = std::move(ports);
    selected_ = selectedPort;
    // With as many ports as before, the rows stay and only need new contents; another number of
    // rows needs a full reload.
    if (isSameCount) {
        refresh();
    } else {
        reload();
    }
}

void PortShipTable::fillCell(engine::TableCell* cell, int row) {
    const Port& port = ports_[static_cast<size_t>(row)];
    static_cast<PortShipItem*>(cell)->setData(port.stShip, port.dwPortID == selected_);
}

void PortShipTable::cellTouched(engine::TableCell*, int row) {
    const Port port = ports_[static_cast<size_t>(row)];  // the list may change meanwhile
    chosen_(port, row);
}
