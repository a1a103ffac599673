/*
 * Opens, refreshes and closes the windows of the dock for `SailMgr`. Their references live in one
 * shared `DockWindows`. The methods that open a window go through `madeOnce`, which fills the
 * reference when it is first needed, so the lines after it may use the reference directly. Methods
 * that bring news to a window go through `whileOpen` and do nothing if it isn't open.
 */
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/UI/DockAdvanceDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockPartDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockPartSelectDialog.h"
#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"
#include "Classes/funcmodules/SailModule/UI/Ship/ShipChangeDialog.h"
#include "Classes/funcmodules/SailModule/UI/Ship/ShipDrawingDialog.h"
#include "Classes/funcmodules/SailModule/UI/Ship/ShipResultDialogs.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "engine/core/Singleton.h"

// The part of `SailMgr` that keeps the dock's windows.

using PelkoProtocol::Ship;

namespace {

// A reference may still be empty if its window was never asked for. Reach it through `madeOnce` or
// `whileOpen`, unless an earlier line of the same method has done so.
struct DockWindows {
    engine::Ref<DockDialog> ships;
    engine::Ref<DockPartDialog> parts;
    engine::Ref<ShipDrawingDialog> drawings;
    engine::Ref<DockUpgradeDialog> upgrade;
    engine::Ref<DockPartSelectDialog> material;
    engine::Ref<DockAdvanceDialog> advance;
    engine::Ref<ShipChangeDialog> change;
    engine::Ref<ShipUpgradeDialog> upgraded;
    engine::Ref<ShipUpStageDialog> upstaged;
    engine::Ref<ShipChangeEffectDialog> changed;
};

DockWindows& dockWindows() {
    return *singleton<DockWindows>();
}

template <class Dialog>
void hide(const engine::Ref<Dialog>& dialog) {
    // Going through `madeOnce` here would build a window just to hide it.
    if (whileOpen(dialog)) dialog->show(false);
}

// The tables' switch for sharing also decides whether the dock has windows for drawings and for a ship's new look,
// level or stage.
bool areLooksOn() {
    // The parameter is a number; anything but 0 counts as on.
    return gameParameter(parameters::sharing);
}

}  // namespace

// --- The pages.

void SailMgr::showDockDialog(bool show) {
    hasNewShip_ = false;
    // The dock and the parts share one icon, so it goes out when neither has news left. With a new
    // ship and a new part, opening the dock leaves it lit and opening the parts then puts it out.
    if (!hasNewShipPart_) _setNewIcon(false);
    madeOnce(dockWindows().ships)->show(show);
}

void SailMgr::showDockPartDialog(bool show) {
    hasNewShipPart_ = false;
    if (!hasNewShip_) _setNewIcon(false);
    madeOnce(dockWindows().parts)->show(show);
}

void SailMgr::showShipDrawingDialog() {
    if (areLooksOn()) madeOnce(dockWindows().drawings)->show(true);
}

void SailMgr::updateTableViewPosInDockDlg() {
    if (auto* dock = getDockDialog()) dock->updateTableViewPos();
}

void SailMgr::showDockAnew() {
    if (auto* dock = getDockDialog()) dock->updateWithDockShip();
    if (auto* drawings = whileOpen(dockWindows().drawings)) drawings->updateDialog();
}

void SailMgr::showPartsAnew() {
    if (auto* parts = whileOpen(dockWindows().parts)) parts->updateWithDockShipPart();
}

// --- Windows in which a ship is fed or changed.

void SailMgr::showDockUpgradeDialog(bool show) {
    madeOnce(dockWindows().upgrade)->show(show);
    // The index may belong to no ship in the dock; then the window opens without being given a
    // ship.
    const Ship* ship = data_.getShipByIdx(data_.getCurrentUpgradeIdx());
    if (show && ship) dockWindows().upgrade->updateWithShipData(*ship);
}

void SailMgr::updateUpgradeDialog() {
    if (auto* upgrade = getDockUpgradeDialogForGuide()) upgrade->updateUI();
}

void SailMgr::showDockPartSelectDialog(bool show) {
    madeOnce(dockWindows().material)->show(show);
}

void SailMgr::showUpgraded(const Ship& ship) {
    // If the player has closed the window before this is called, the experience isn't shown
    // anywhere.
    if (auto* upgrade = getDockUpgradeDialogForGuide()) upgrade->updateWithUpgradeExp(ship);
}

void SailMgr::showShipUpgradeDialog(const Ship& ship) {
    if (areLooksOn())
        madeOnce(dockWindows().upgraded)->showDialog(static_cast<int>(ship.dwShipID), ship.wShipLevel);
}

void SailMgr::showDockAdvanceDialog(const Ship& ship) {
    // Unlike the windows for looks, this one opens whatever the tables' switch says.
    madeOnce(dockWindows().advance)->show(true);
    dockWindows().advance->setData(ship);
}

void SailMgr::showUpstaged(const Ship& ship) {
    hide(dockWindows().advance);
    auto* const upgrade = getDockUpgradeDialogForGuide();
    // `dwShipIdx` tells one ship from another, while `dwShipID` can be the same for several. The
    // upgrade window may be showing another ship by now, and that one must not be replaced.
    if (upgrade && data_.getCurrentUpgradeIdx() == ship.dwShipIdx) upgrade->updateWithShipData(ship);
    if (areLooksOn())
        madeOnce(dockWindows().upstaged)->showDialog(static_cast<int>(ship.dwShipID), ship.wShipLevel);
}

void SailMgr::showShipChangeDialog(const Ship& ship) {
    if (!areLooksOn()) return;
    madeOnce(dockWindows().change)->show(true);
    dockWindows().change->UpdateDialog(ship);
}

void SailMgr::showRemade(uint32_t oldShipId, uint32_t newShipId) {
    // Takes the ship's `dwShipID` from before and after the change. The effect is opened first,
    // then the windows behind it are closed if they are open.
    madeOnce(dockWindows().changed)->showDialog(static_cast<int>(oldShipId), static_cast<int>(newShipId));
    hide(dockWindows().change);
    hide(dockWindows().ships);
}

// --- For the beginner's guide.

DockDialog* SailMgr::getDockDialog() {
    return whileOpen(dockWindows().ships);
}
DockUpgradeDialog* SailMgr::getDockUpgradeDialogForGuide() {
    return whileOpen(dockWindows().upgrade);
}
DockPartSelectDialog* SailMgr::getDockPartSelectDialogForGuide() {
    return whileOpen(dockWindows().material);
}
NumberSelectDialog* SailMgr::getNumSelectDialogForGuide() {
    NumberSelectDialog* const dialog = NumberSelectDialog::GetInstance();
    // This dialog has an instance of its own and no place in `DockWindows`, so it is asked
    // directly whether it is showing.
    return dialog->isShowing() ? dialog : nullptr;
}
