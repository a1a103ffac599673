/*
 * Shows the plane models as a list that three buttons narrow down. Both opening the page and
 * pressing a button end in showOnly, which takes the drawings anew from the plane manager, counts
 * them, filters them and turns the rest into list entries.
 */
#include "Classes/funcmodules/PlaneModule/UI/Drawing/DrawingDialog.h"

#include <algorithm>
#include <utility>

#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"

using engine::formatText;

namespace {

// Looks up the name and picture of each model. A model without a row in the table is skipped, so
// the result may be shorter than the input.
std::vector<VehicleDrawing> drawingsOf(const std::vector<PlaneDrawingData>& models) {
    std::vector<VehicleDrawing> drawings;
    for (const PlaneDrawingData& drawing : models) {
        const auto* model = config<PlaneConfigData>().getPlaneResCfgByID(drawing.model);
        if (!model) continue;
        drawings.push_back({.name = model->szName,
                            .pictures = {formatText("planes/%d_shop.png", {model->dwPicID})},
                            .isLocked = drawing.isLocked != 0,
                            .vipLevel = drawing.neededVip});
    }
    return drawings;
}

}  // namespace

const LayoutBinding DrawingDialog::layout{
    "panelAirport_BlueprintLayer",
    "UI/Airport/panelAirport_Blueprint.ccbi",
    {member<&DrawingDialog::itemHolder>("itemHolder"), member<&DrawingDialog::tfNum>("tfNum"),
     member<&DrawingDialog::btnAll>("btnAll"), member<&DrawingDialog::btnOn>("btnOn"),
     member<&DrawingDialog::btnOff>("btnOff")},
    {button<&DrawingDialog::pressFilter>("pressAll"), button<&DrawingDialog::pressFilter>("pressOn"),
     button<&DrawingDialog::pressFilter>("pressOff")},
    &AirportPage::layout};

DrawingDialog::DrawingDialog() : AirportPage(Tab::drawings, 519) {}

void DrawingDialog::_initUI() {
    AirportPage::_initUI();
    list_ = ListLayer::createIn<VehicleDrawingTable>(itemHolder);
    list_->sayWhenEmpty(gameText(texts::noneHere));
    // With 0 here, the first list that has entries counts as changed in showOnly.
    listed_ = 0;
}

void DrawingDialog::_beforeShow() {
    AirportPage::_beforeShow();
    // Each opening starts with all models, whatever was chosen before.
    showOnly(btnAll);
}

void DrawingDialog::pressFilter(engine::Node* sender, unsigned) {
    showOnly(static_cast<engine::Button*>(sender));
}

// The chosen filter can't be pressed again.
void DrawingDialog::showOnly(engine::Button* filter) {
    for (engine::Button* button : {btnAll.get(), btnOn.get(), btnOff.get()}) button->setEnabled(button != filter);
    std::vector<PlaneDrawingData> drawings = planes()->GetPlaneDrawingData();
    // Counted before the filter removes anything, so the numbers are the same under all three
    // buttons: 4 unlocked of 10 gives "4/10".
    const auto owned = std::ranges::count(drawings, false, &PlaneDrawingData::isLocked);
    tfNum->setText(formatText("%d/%d", {owned, drawings.size()}));
    if (filter != btnAll) {
        const bool missing = filter == btnOff;
        // btnOff keeps the locked drawings, btnOn the unlocked ones.
        std::erase_if(drawings,
                      [missing](const PlaneDrawingData& drawing) { return drawing.isLocked != missing; });
    }
    // exchange stores the new count and returns the old one. Going from 10 entries to 4 asks the
    // list to begin from the start; 4 after 4 doesn't.
    const bool fromStart = std::exchange(listed_, drawings.size()) != drawings.size();
    list_->setData(drawingsOf(drawings), fromStart);
}
