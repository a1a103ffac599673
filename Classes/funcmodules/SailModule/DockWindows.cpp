#include "Classes/framework/Singleton.h"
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
#include "data/Texts.h"

// The part of `SailMgr` that keeps the dock's windows.

using PelkoProtocol::Ship;

namespace {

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

DockWindows& windows() {
    static DockWindows& kept = *new DockWindows;
    return kept;
}

template <class Dialog>
void hide(const engine::Ref<Dialog>& dialog) {
    if (whileOpen(dialog)) dialog->show(false);
}

// A switch of the tables for drawings, looks and what becomes of ships.
bool areLooksOn() {
    constexpr int looks = 46;
    return gameParameter(looks);
}

}  // namespace

// --- The pages.

void SailMgr::showDockDialog(bool show) {
    hasNewShip_ = false;
    if (!hasNewShipPart_) _setNewIcon(false);
    madeOnce(windows().ships)->show(show);
}

void SailMgr::showDockPartDialog(bool show) {
    hasNewShipPart_ = false;
    if (!hasNewShip_) _setNewIcon(false);
    madeOnce(windows().parts)->show(show);
}

void SailMgr::showShipDrawingDialog() {
    if (areLooksOn()) madeOnce(windows().drawings)->show(true);
}

void SailMgr::updateTableViewPosInDockDlg() {
    if (auto* dock = getDockDialog()) dock->updateTableViewPos();
}

void SailMgr::showDockAnew() {
    if (auto* dock = getDockDialog()) dock->updateWithDockShip();
    if (auto* drawings = whileOpen(windows().drawings)) drawings->updateDialog();
}

void SailMgr::showPartsAnew() {
    if (auto* parts = whileOpen(windows().parts)) parts->updateWithDockShipPart();
}

// --- What becomes of a ship.

void SailMgr::showDockUpgradeDialog(bool show) {
    madeOnce(windows().upgrade)->show(show);
    const Ship* ship = data_.getShipByIdx(data_.getCurrentUpgradeIdx());
    if (show && ship) windows().upgrade->updateWithShipData(*ship);
}

void SailMgr::updateUpgradeDialog() {
    if (auto* upgrade = getDockUpgradeDialogForGuide()) upgrade->updateUI();
}

void SailMgr::showDockPartSelectDialog(bool show) {
    madeOnce(windows().material)->show(show);
}

void SailMgr::showUpgraded(const Ship& ship) {
    if (auto* upgrade = getDockUpgradeDialogForGuide()) upgrade->updateWithUpgradeExp(ship);
}

void SailMgr::showShipUpgradeDialog(const Ship& ship) {
    if (areLooksOn()) madeOnce(windows().upgraded)->showDialog(static_cast<int>(ship.dwShipID), ship.wShipLevel);
}

void SailMgr::showDockAdvanceDialog(const Ship& ship) {
    madeOnce(windows().advance)->show(true);
    windows().advance->setData(ship);
}

void SailMgr::showUpstaged(const Ship& ship) {
    hide(windows().advance);
    auto* const upgrade = getDockUpgradeDialogForGuide();
    if (upgrade && data_.getCurrentUpgradeIdx() == ship.dwShipIdx) upgrade->updateWithShipData(ship);
    if (areLooksOn()) madeOnce(windows().upstaged)->showDialog(static_cast<int>(ship.dwShipID), ship.wShipLevel);
}

void SailMgr::showShipChangeDialog(const Ship& ship) {
    if (!areLooksOn()) return;
    madeOnce(windows().change)->show(true);
    windows().change->UpdateDialog(ship);
}

void SailMgr::showRemade(uint32_t oldShipId, uint32_t newShipId) {
    madeOnce(windows().changed)->showDialog(static_cast<int>(oldShipId), static_cast<int>(newShipId));
    hide(windows().change);
    hide(windows().ships);
}

// --- For the guide.

DockDialog* SailMgr::getDockDialog() {
    return whileOpen(windows().ships);
}
DockUpgradeDialog* SailMgr::getDockUpgradeDialogForGuide() {
    return whileOpen(windows().upgrade);
}
DockPartSelectDialog* SailMgr::getDockPartSelectDialogForGuide() {
    return whileOpen(windows().material);
}
NumberSelectDialog* SailMgr::getNumSelectDialogForGuide() {
    NumberSelectDialog* const dialog = NumberSelectDialog::GetInstance();
    return dialog->isShowing() ? dialog : nullptr;
}
