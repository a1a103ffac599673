/*
 * Shows the saved layouts as a list with one card for each slot, and starts saving or placing from
 * a card. `fetch` asks for the layouts, and once the answer is stored `TownCopyMgr` calls
 * `UpdateUI`, which reloads the list. The cards read the manager's slots directly. A button on a
 * card closes the window, switches the editor's state and hands the slot's number to the manager.
 */
#include "Classes/funcmodules/TownCopyModule/UI/TownCopyDialog.h"

#include "Classes/framework/OperationStatus.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

constexpr int frameSide = 10;  // tiles, to begin with

}  // namespace

// --- The cell of a slot.

const LayoutBinding TownCopyTableViewItem::layout{
    "panelMapSaving_mine_itemLayer",
    "UI/Panel/panelMapSaving/panelMapSaving_mine_item.ccbi",
    {member<&TownCopyTableViewItem::name>("name"), member<&TownCopyTableViewItem::size>("size"),
     member<&TownCopyTableViewItem::tfInfo>("tfInfo"), member<&TownCopyTableViewItem::btnEdit>("btnEdit"),
     member<&TownCopyTableViewItem::btnRestore>("btnRestore"),
     member<&TownCopyTableViewItem::iconNormal>("iconNormal"),
     member<&TownCopyTableViewItem::iconEmpty>("iconEmpty"), member<&TownCopyTableViewItem::bg>("bg")},
    {button<&TownCopyTableViewItem::pressEdit>("pressEdit"),
     button<&TownCopyTableViewItem::pressRestore>("pressRestore")}};

// Each part is set to shown or hidden every time, so a card that is filled again keeps nothing
// from its former slot. A locked slot that holds a layout still shows its size, but neither
// button.
void TownCopyTableViewItem::setdata(const TownCopyData& slot) {
    slot_ = slot.mapIndex;
    // Free slots have level 0. An open VIP slot has the player's own level from the last fetch, so
    // it isn't locked either.
    const bool isLocked = player()->getCurVipLevel() < slot.vipLevel;
    const bool isFilled = !slot.buildings.empty();
    constexpr int layoutNumber = 349, opensAtVipLevel = 350;
    // Slots count from 0 and the player's numbers from 1, so slot 0 is shown as 1.
    name->setText(gameText(layoutNumber, {slot.mapIndex + 1}));
    size->setText(engine::formatText("%dx%d", {slot.width, slot.length}));
    tfInfo->setText(gameText(opensAtVipLevel, {slot.vipLevel}));
    bg->setOpacity(isLocked ? 122 : 255);
    size->setVisible(isFilled);
    iconNormal->setVisible(isFilled);
    iconEmpty->setVisible(!isFilled);
    tfInfo->setVisible(isLocked);
    btnEdit->setVisible(!isLocked);
    btnRestore->setVisible(!isLocked && isFilled);
}

// The player may be in a friend's town by now, which he can't edit.
void TownCopyTableViewItem::pressEdit() {
    copies()->ShowTownCopyDialog(false);
    if (!isAtHome()) return;
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_SAVE);
    // The frame starts at 10 by 10 tiles, whatever size the slot's present layout has.
    copies()->createSaveItem(slot_, frameSide, frameSide);
}

void TownCopyTableViewItem::pressRestore() {
    copies()->ShowTownCopyDialog(false);
    if (!isAtHome()) return;
    EditorMgr::GetInstance()->setOperationStatus(OPERATION_LAYOUT_PLACE);
    // The shop index of 0 makes the manager take the layout from the slot.
    copies()->createPlaceItem(slot_, 0);
}

int TownCopyTableview::cellCount() {
    return static_cast<int>(copies()->GetTownCopyList().size());
}

// `cellCount` is the size of the same vector, so a row is also a slot's index.
void TownCopyTableview::fillCell(engine::TableCell* cell, int row) {
    const auto& slots = copies()->GetTownCopyList();
    static_cast<TownCopyTableViewItem*>(cell)->setdata(slots[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding TownCopyDialog::layout{
    "panelMapSaving_mine_layer",
    "UI/Panel/panelMapSaving/panelMapSaving_mine.ccbi",
    {member<&TownCopyDialog::menu1>("menu1"), member<&TownCopyDialog::contentHolder>("contentHolder"),
     member<&TownCopyDialog::btnHelp>("btnHelp")},
    {button<&TownCopyDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void TownCopyDialog::_initUI() {
    AbstractDialog::_initUI();
    menu1->setEnabled(false);
    list_ = ListLayer::createIn<TownCopyTableview>(contentHolder);
}

void TownCopyDialog::fetch() {
    copies()->SendFetchCopyList();
}

void TownCopyDialog::UpdateUI() {
    // The answer may come after the window was closed, and then there is nothing to redraw.
    if (isShowing() && list_) list_->SetData();
}

void TownCopyDialog::pressHelp() {
    constexpr int help = 369;
    DefaultTipR::getInstance()->show(gameText(help), btnHelp, 304, engine::Align::left, -20);
}
