// The part of `SailMgr` that keeps the windows of the ports and the sea.
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/UI/Common/ShipInfoTipLayer.h"
#include "Classes/funcmodules/SailModule/UI/Port/NpcSelectDialog.h"
#include "Classes/funcmodules/SailModule/UI/Port/PortDialog.h"
#include "Classes/funcmodules/SailModule/UI/Port/ShipInfoDialog.h"
#include "Classes/funcmodules/SailModule/UI/Port/ShipPasswordDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/MapPointInfoDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/OpenPointSuccessDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapPointDialog.h"
#include "engine/core/Singleton.h"

using PelkoProtocol::Port;

namespace {

// These references outlast a single showing, so a window that is opened again is the same object.
// One that was never opened may be empty here.
struct PortWindows {
    engine::Ref<PortDialog> port;
    engine::Ref<NpcSelectDialog> crew;
    engine::Ref<ShipInfoDialog> friendsShip;
    engine::Ref<ShipPasswordDialog> password;
    engine::Ref<SailMapDialog> map;
    engine::Ref<SailMapPointDialog> place;
    engine::Ref<MapPointInfoDialog> voyage;
    engine::Ref<OpenPointSuccessDialog> discovery;
};

PortWindows& portWindows() {
    return *singleton<PortWindows>();
}

}  // namespace

// --- The port.

void SailMgr::showPortDialog(int portId) {
    // The window gets just the port's number, whereas the crew's and the voyage's windows get the
    // whole port.
    madeOnce(portWindows().port)->showDialog(portId);
}

void SailMgr::showNpcSelectDialog(const Port& port) {
    madeOnce(portWindows().crew)->showDialog(port);
}

void SailMgr::showSetPasswordDialog(const Port& port) {
    // One window serves for setting a password and for entering one. The ship is set before each
    // showing, as the window may still hold the one from last time.
    madeOnce(portWindows().password)->setShip(port.stShip.dwShipIdx);
    // True is for setting: the present password goes along and no owner is needed.
    portWindows().password->showDialog(true, port.wPassword, 0);
}

void SailMgr::showMapPointInfoDailog(const Port& port) {
    madeOnce(portWindows().voyage)->showDialog(port);
}

void SailMgr::voyageTold(const PelkoProtocol::FetchSailRewardRsp& voyage) {
    // The voyage's rewards arrive on their own; if the player has closed the window meanwhile,
    // they are not shown.
    if (auto* dialog = whileOpen(portWindows().voyage)) dialog->updateRewardInfo(voyage);
}

// --- A friend's port.

void SailMgr::showShipInfoDialog(const Port& port) {
    madeOnce(portWindows().friendsShip)->showDialog(port.dwPortID);
}

void SailMgr::showJoinPasswordDialog(const Port& port, uint64_t owner) {
    madeOnce(portWindows().password)->setShip(port.stShip.dwShipIdx);
    // False is for entering a friend's password: the 0 stands in for the password, and the owner
    // says whose ship it is.
    portWindows().password->showDialog(false, 0, owner);
}

void SailMgr::closePasswordDialog() {
    if (auto* dialog = whileOpen(portWindows().password)) dialog->show(false);
}

// --- The sea.

void SailMgr::showMapDialog(const Port& port) {
    // The data goes in before the window is shown, so it doesn't open with the port of an earlier
    // visit.
    madeOnce(portWindows().map)->setData(port);
    portWindows().map->show(true);
}

void SailMgr::closeMapDialog() {
    // Does nothing if the map isn't open, so it may be called at any time.
    if (auto* map = getSailMapDialogForGuide()) map->show(false);
}

void SailMgr::showSailMapPointDialog(const Port& port, int pointId) {
    // The port goes along with the place, since this window is opened for a ship's port and not
    // just to look at the map.
    madeOnce(portWindows().place)->setData(port, pointId);
    portWindows().place->show(true);
}

void SailMgr::showSailOpenSuccessDialog() {
    madeOnce(portWindows().discovery)->show(true);
}

void SailMgr::showPointsAnew() {
    if (auto* map = getSailMapDialogForGuide()) map->updateSrollView();
}

// --- All these windows at once, and the tip about a ship.

void SailMgr::showPortsAnew() {
    // Own and friends' ports have different windows. Both are tried, and a closed one is skipped.
    if (auto* dialog = getPortDialogForGuide()) dialog->updateDialog();
    if (auto* dialog = whileOpen(portWindows().friendsShip)) dialog->updateDialog();
}

// The lighter counterpart of `showPortsAnew`: it renews the times alone. It also reaches the
// voyage's window, which the other leaves as it is.
void SailMgr::showTimeAnew() {
    if (auto* dialog = getPortDialogForGuide()) dialog->updateTime();
    if (auto* dialog = whileOpen(portWindows().friendsShip)) dialog->updateTime();
    if (auto* dialog = whileOpen(portWindows().voyage)) dialog->updateTime();
}

void SailMgr::showShipInfoTipLayer(engine::Point place, const PelkoProtocol::Ship& ship) {
    // The tip has an instance of its own, so neither showing nor closing it touches `PortWindows`.
    ShipInfoTipLayer::getInstance()->showAt(place, ship);
}

void SailMgr::closeShipInfoTipLayer() {
    ShipInfoTipLayer::getInstance()->close();
}

PortDialog* SailMgr::getPortDialogForGuide() {
    // Null while the window is closed, so callers must check, as the methods above do. Ask again
    // each time instead of keeping the pointer.
    return whileOpen(portWindows().port);
}
SailMapDialog* SailMgr::getSailMapDialogForGuide() {
    return whileOpen(portWindows().map);
}
SailMapPointDialog* SailMgr::getSailMapPointDialogForGuide() {
    return whileOpen(portWindows().place);
}
