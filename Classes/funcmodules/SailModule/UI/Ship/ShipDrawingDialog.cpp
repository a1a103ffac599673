/*
 * Lists the looks of ships and filters them by whether the player owns them. updateDialog rebuilds
 * the full list in drawings_ and the count above it, then choose copies out what the current
 * filter lets through and hands it to the table. The three filter buttons call choose directly,
 * without fetching the drawings again.
 */
#include "Classes/funcmodules/SailModule/UI/Ship/ShipDrawingDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

const LayoutBinding ShipDrawingDialog::layout{
    "panelShip_DrawingLayer",
    "UI/Port/panelPort_Draw.ccbi",
    {member<&ShipDrawingDialog::holder>("holder"), member<&ShipDrawingDialog::defaultGroup>("defaultGroup"),
     member<&ShipDrawingDialog::tfSize>("tfSize"), member<&ShipDrawingDialog::btnAll>("btnAll"),
     member<&ShipDrawingDialog::btnOn>("btnOn"), member<&ShipDrawingDialog::btnOff>("btnOff")},
    {button<&ShipDrawingDialog::press<Shown::all>>("pressAll"),
     button<&ShipDrawingDialog::press<Shown::owned>>("pressOn"),
     button<&ShipDrawingDialog::press<Shown::missing>>("pressOff")},
    &DockPage::layout};

ShipDrawingDialog::ShipDrawingDialog() : DockPage(Tab::drawings, 660) {}

void ShipDrawingDialog::_initUI() {
    DockPage::_initUI();
    list_ = ListLayer::createIn<VehicleDrawingTable>(holder);
}

void ShipDrawingDialog::_beforeShow() {
    DockPage::_beforeShow();
    // Each opening starts with everything. This has to precede updateDialog, which applies
    // whatever filter shown_ holds.
    shown_ = Shown::all;
    updateDialog();
}

void ShipDrawingDialog::updateDialog() {
    drawings_.clear();
    for (const ShipDrawingData& drawing : sail()->getSailData()->getShipAllDrawing()) {
        const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(static_cast<uint32_t>(drawing.shipID));
        // A drawing whose ship has no stage row is still listed and counted, only without a name.
        drawings_.push_back({.name = stage ? stage->szName : "",
                             .pictures = {formatText("ship/%d_shop.png", {drawing.resID}),
                                          PelkoUtil::GetIconPathByID(drawing.shipID)},
                             .isLocked = drawing.isLocked,
                             .vipLevel = drawing.vipLevel});
    }
    const auto owned = std::ranges::count(drawings_, false, &VehicleDrawing::isLocked);
    // Owned against all, whatever the filter: with 3 of 8 unlocked it reads "3/8".
    tfSize->setText(formatText("%d/%d", {owned, drawings_.size()}));
    // The data has changed but not the player's choice, so the filter is kept and the table isn't
    // told to start from the beginning.
    choose(shown_, false);
}

void ShipDrawingDialog::choose(Shown shown, bool fromStart) {
    shown_ = shown;
    // The button of the current filter is disabled, which marks the choice and leaves only the
    // other two to press.
    btnAll->setEnabled(shown != Shown::all);
    btnOn->setEnabled(shown != Shown::owned);
    btnOff->setEnabled(shown != Shown::missing);
    // Filters a copy, since drawings_ must stay complete for the next choice.
    std::vector<VehicleDrawing> drawings = drawings_;
    // The comparison on the right is true for missing and false for owned, so missing drops the
    // unlocked drawings and owned drops the locked ones.
    if (shown != Shown::all)
        std::erase_if(drawings,
                      [shown](const auto& drawing) { return drawing.isLocked != (shown == Shown::missing); });
    // Shown in place of an empty list. It has to be decided before the drawings are moved into the
    // table.
    defaultGroup->setVisible(drawings.empty());
    list_->setData(std::move(drawings), fromStart);
}
