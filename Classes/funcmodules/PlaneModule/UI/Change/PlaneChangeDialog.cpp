/*
 * Fills the shared window for changing vehicles with the models a plane can become. UpdateDialog
 * keeps the plane and passes on the looks and the price; changeInto and showFigures later use the
 * kept plane for the request and the tip.
 */
#include "Classes/funcmodules/PlaneModule/UI/Change/PlaneChangeDialog.h"

#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Format.h"

const LayoutBinding PlaneChangeDialog::layout{
    "panelAirport_ChangeLayer", "UI/Airport/panelAirport_Change.ccbi", {}, {}, &VehicleChangeDialog::layout};

PlaneChangeDialog::PlaneChangeDialog() : VehicleChangeDialog({.tooDear = 522, .noSuchModel = 523, .help = 520}) {}

void PlaneChangeDialog::UpdateDialog(const PelkoProtocol::Plane& plane) {
    plane_ = plane;
    const auto& tables = config<PlaneConfigData>();
    const auto* quality = tables.getQualityCfgByID(static_cast<int>(plane.dwID));
    // Without a quality row there is neither grade nor price, so what was shown before stays.
    if (!quality) return;
    std::vector<VehicleLook> looks;
    for (const PlaneChangeData& change : planes()->GetPlaneChangeData(plane)) {
        const auto* model = tables.getPlaneResCfgByID(change.model);
        // A model without a row is left out of the choice.
        if (!model) continue;
        looks.push_back({.pictures = {engine::formatText("planes/%d_shop.png", {model->dwPicID})},
                         .name = model->szName,
                         .vehicleId = tables.getChangeDataPlaneID(change.model, quality->dwGrade)});
    }
    // The price depends on the present plane's quality, so it is the same for each model offered.
    // The new plane is looked up by the same grade.
    showVehicle(static_cast<int>(plane.dwID), plane.wLevel, {BASEINFO_TYPE_PLANEPAINT, quality->dwPaint}, looks);
}

void PlaneChangeDialog::changeInto(int vehicleId) {
    planes()->sendPlaneRemakeReq(plane_.dwIdx, static_cast<uint32_t>(vehicleId));
}

void PlaneChangeDialog::showFigures(engine::Point place, int vehicleId, int level) {
    planes()->showPlaneInfoTip(place, static_cast<uint32_t>(vehicleId), static_cast<uint16_t>(level),
                               plane_.dwExp);
}
