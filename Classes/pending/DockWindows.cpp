/*
 * Clears the marks for new ships and new ship parts when the dock windows are shown or hidden, and
 * otherwise answers calls about those windows with nothing. The two flags share one icon: each
 * show method drops its own flag first and then turns the icon off only if the other flag is also
 * clear. The getters return null and the position methods return a default point, so callers have
 * to test the window before they use it.
 */
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/UI/DockDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockPartSelectDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"
#include "Classes/pending/NotBuiltYet.h"

using PelkoProtocol::Ship;

void SailMgr::showDockDialog(bool show) {
    // Cleared whatever show is, so a call that closes the window also counts as having seen the
    // new ship.
    hasNewShip_ = false;
    if (!hasNewShipPart_) _setNewIcon(false);
    if (show) notBuiltYet("SailMgr::showDockDialog");
}
void SailMgr::showDockPartDialog(bool show) {
    hasNewShipPart_ = false;
    // With both flags set, showDockDialog leaves the icon on because hasNewShipPart_ still holds;
    // this later call then finds both clear and turns it off.
    if (!hasNewShip_) _setNewIcon(false);
    if (show) notBuiltYet("SailMgr::showDockPartDialog");
}
void SailMgr::updateTableViewPosInDockDlg() {}
void SailMgr::showDockUpgradeDialog(bool) {}
void SailMgr::updateUpgradeDialog() {}
void SailMgr::showDockPartSelectDialog(bool) {}
void SailMgr::showDockAdvanceDialog(const Ship&) {}
void SailMgr::showShipDrawingDialog() {}
void SailMgr::showShipChangeDialog(const Ship&) {}

void SailMgr::showDockAnew() {}
void SailMgr::showPartsAnew() {}
void SailMgr::showUpgraded(const Ship&) {}
void SailMgr::showUpstaged(const Ship&) {}
void SailMgr::showRemade(uint32_t, uint32_t) {}

DockDialog* SailMgr::getDockDialog() {
    return nullptr;
}
DockUpgradeDialog* SailMgr::getDockUpgradeDialogForGuide() {
    return nullptr;
}
DockPartSelectDialog* SailMgr::getDockPartSelectDialogForGuide() {
    return nullptr;
}
NumberSelectDialog* SailMgr::getNumSelectDialogForGuide() {
    return nullptr;
}

engine::Node* DockDialog::getDockItemCellById(int) {
    return nullptr;
}
engine::Point DockDialog::getFirstItemUpgradeBtnPos(int) {
    return {};
}
engine::Point DockUpgradeDialog::getChooseMaterialBtnPos() {
    return {};
}
engine::Point DockUpgradeDialog::getUpgradeBtnPos() {
    return {};
}
engine::Point DockPartSelectDialog::getFirstMaterialPos() {
    return {};
}
