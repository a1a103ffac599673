/*
 * Shows a port and the ship in it, and chooses the balloon that the ship carries. setImage picks
 * the building's picture by the port's status and puts the ship in when the port's data names one.
 * showTopTips hangs the balloon on that ship, so it needs an earlier setImage that has parked one.
 * The choice lies in styleOf, which goes by the port's record, whether the player is at home, and
 * the clicks that SailItemMgr remembers.
 */
#include "Classes/funcmodules/MapItemModule/image/PortItemImage.h"

#include "Classes/funcmodules/MapItemModule/PortItem.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "data/player/DataManager.h"

using engine::Point;

namespace {

constexpr Point builders{0, 110}, tipPlace{0, 100};

// What a port's ship says; BALLOON_NONE when it has nothing to say.
int styleOf(const PelkoProtocol::Port& port, bool atHome) {
    const uint64_t visitor = port.ullUidVisitor;
    // Time left decides first, whatever the ship's state: with 30 left and a visitor it's
    // BALLOON_SAILING, until the player at home has clicked that visitor's port.
    if (port.dwLeftTime) {
        if (visitor) {
            const bool seen = SailItemMgr::getInstance()->hasClickedPort(static_cast<int>(port.dwPortID), visitor);
            return atHome && seen ? BALLOON_NONE : BALLOON_SAILING;
        }
        return atHome ? BALLOON_NONE : BALLOON_SHIP_SEAT;
    }
    if (port.stShip.bShipState == SHIP_BACK) return visitor ? BALLOON_SAIL_PROFIT_OF_FRIEND : BALLOON_SAIL_PROFIT;
    if (port.stShip.bShipState == SHIP_IN_PORT) return visitor ? BALLOON_PASSENGER : BALLOON_SHIP_SEAT;
    return BALLOON_NONE;
}

}  // namespace

PortItem* PortItemImage::item() {
    return static_cast<PortItem*>(getBaseItem());
}

std::string PortItemImage::_getBuildingImage() {
    if (!item()) return {};
    switch (item()->getPortStatus()) {
        case PORT_LOCKED:
            return picturePath("building", "invlid");
        case PORT_CAN_OPEN:
            return picturePath("building", "toopen");
        case PORT_BUILDING:
            return picturePath("building", "building");
        default:
            return picturePath("building", "");
    }
}

void PortItemImage::setImage() {
    if (!item()) return;
    setMainImage(_getBuildingImage());
    showWork(item()->getPortStatus() == PORT_BUILDING, builders);
    const PortData* port = item()->getData();
    // A ship ID of 0 stands for a port without a ship.
    if (port && port->portInfo.stShip.dwShipID) {
        park(static_cast<int>(port->portInfo.stShip.dwShipID), port->portInfo.stShip.wShipLevel, {}, 1);
    } else {
        removeVehicle();
    }
}

void PortItemImage::showTopTips(bool show) {
    beSilent();
    const PortData* port = item() ? item()->getData() : nullptr;
    if (!show || !vehicle_ || !port || !port->isReal || port->isPlaceholder) return;
    const int style = styleOf(port->portInfo, isAtHome());
    if (style == BALLOON_NONE) return;
    // The balloon hangs 50 below the top middle of the ship's box: for a box at (10, 20) of 100 by
    // 120 that is (60, 90).
    const engine::Rect ship = vehicle_->boundingBox();
    callOut(style, port->portInfo.ullUidVisitor, ship.origin() + Point{ship.width / 2, ship.height - 50},
            port->portInfo.wPassword != 0);
}

void PortItemImage::showItemTextTip() {
    PortItemTxtTip* tip = PortItemTxtTip::getInstance();
    tip->show(item()->getUID());
    openTip(tip, tipPlace);
}

void PortItemImage::showItemBtnTip() {
    PortItemBtnTip* tip = PortItemBtnTip::getInstance();
    tip->show(item()->getUID(), item()->getData());
    openTip(tip, tipPlace);
}
