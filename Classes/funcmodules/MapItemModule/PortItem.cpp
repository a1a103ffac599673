/*
 * Shows a port and leads taps on it to the right tip or dialog. Its status is worked out from a
 * PortData record in setData, and can be changed alone by setPortStatus; both draw the port anew
 * and show its tips. The record isn't kept, so taps fetch it again by uid. The owner's tap goes by
 * the status, a visitor's by the ship.
 */
#include "Classes/funcmodules/MapItemModule/PortItem.h"

#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/PortItemImage.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"

namespace {

constexpr int portBuilding = 570003;

PortItemStatus statusOf(const PortData& port) {
    if (!port.isReal) return PORT_LOCKED;
    if (port.isPlaceholder) return PORT_CAN_OPEN;
    // The same dwLeftTime serves two purposes, and the ship tells which: 30 seconds left with a
    // ship mean sailing, without one building. At 0 the port is ready either way.
    if (!port.portInfo.dwLeftTime) return PORT_READY;
    return port.portInfo.stShip.dwShipID ? PORT_SAILING : PORT_BUILDING;
}

}  // namespace

PortItem* PortItem::create(int viewType) {
    return prepare(engine::Ref<PortItem>(new PortItem), viewType);
}

void PortItem::initController(int viewType) {
    makeImage(&PortItemImage::create, viewType);
}

PortItemImage* PortItem::image() const {
    return static_cast<PortItemImage*>(getItemImage());
}

void PortItem::setData(const PortData& port, bool ownTown) {
    ownTown_ = ownTown;
    portStatus_ = statusOf(port);
    uid_ = port.portInfo.dwPortID;
    // Every port gets this one id; uid_ tells them apart.
    id_ = portBuilding;
    directionCount_ = level_ = 1;
    if (const auto* row = building()) fitTileSize(*row);
    drawAnew();
    showTopTips(true);
}

void PortItem::setPortStatus(PortItemStatus status) {
    // An unchanged status draws nothing, so it doesn't bring back tips that were hidden meanwhile.
    if (portStatus_ == status) return;
    portStatus_ = status;
    drawAnew();
    showTopTips(true);
}

PortData* PortItem::getData() const {
    return SailMgr::getInstance()->getSailData()->getPortDataByID(uid_);
}

// --- Taps.

void PortItem::onClick() {
    if (!image() || !SailItemMgr::getInstance()->portsAreOpen()) return;
    SailMgr* ships = sail();
    const PortData* port = getData();
    switch (portStatus_) {
        case PORT_LOCKED:
            return image()->showItemTextTip();
        case PORT_CAN_OPEN:
        case PORT_BUILDING:
            return image()->showItemBtnTip();
        case PORT_READY:
            if (!port) return;
            // A ready port without a ship opens the dock, one with a ship its own dialog.
            if (!port->portInfo.stShip.dwShipID) return ships->showDockDialog(true);
            return ships->showPortDialog(static_cast<int>(uid_));
        case PORT_SAILING:
            if (!port) return;
            SailItemMgr::getInstance()->saveClickedPort(static_cast<int>(uid_), port->portInfo.ullUidVisitor);
            // The tips make way for the dialog. They return with the next setData or with a change
            // of status.
            image()->showTopTips(false);
            ships->showPortDialog(static_cast<int>(uid_));
    }
}

// A ship can be looked at whether it is sailing or lying in a ready port, as the status isn't
// asked.
void PortItem::onVisitorClick() {
    if (!image() || !townItems()->canOperateInVisitor()) return;
    const PortData* port = getData();
    if (port && port->portInfo.stShip.dwShipID) sail()->showShipInfoDialog(port->portInfo);
}
