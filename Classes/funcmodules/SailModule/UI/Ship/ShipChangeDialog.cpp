/*
 * Feeds the shared vehicle dialog with the looks that one ship can take. UpdateDialog keeps a copy
 * of the ship and turns each of its drawings into a VehicleLook; changeInto and showFigures later
 * combine that copy with the look's vehicleId, so UpdateDialog has to come first.
 */
#include "Classes/funcmodules/SailModule/UI/Ship/ShipChangeDialog.h"

#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

using PelkoProtocol::Ship;

const LayoutBinding ShipChangeDialog::layout{
    "panelShip_ChangeLayer", "UI/Port/panelShip_Change.ccbi", {}, {}, &VehicleChangeDialog::layout};

ShipChangeDialog::ShipChangeDialog() : VehicleChangeDialog({.tooDear = 655, .noSuchModel = 657, .help = 663}) {}

void ShipChangeDialog::UpdateDialog(const Ship& ship) {
    ship_ = ship;
    const auto& ships = config<SailConfigData>();
    const auto* stage = ships.getSailUpStageInfoByID(ship.dwShipID);
    if (!stage) return;
    std::vector<VehicleLook> looks;
    for (const ShipDrawingData& drawing : sail()->getSailData()->getShipCurrSelectDrawing(ship)) {
        // The same picture number can belong to several ships, so the row is sought by both ids.
        // Without one the look stays in the list, with an empty name and vehicleId 0.
        const auto* changed = ships.getSailUpStageInfoByResIDAndID(drawing.resID, ship.dwShipID);
        looks.push_back({.pictures = {engine::formatText("ship/%d_shop.png", {drawing.resID}),
                                      engine::formatText("ship/%d.png", {drawing.resID})},
                         .name = changed ? changed->szName : "",
                         .vehicleId = changed ? static_cast<int>(changed->dwID) : 0});
    }
    showVehicle(static_cast<int>(ship.dwShipID), ship.wShipLevel, {BASEINFO_TYPE_SHIPPAINT, stage->iNeedPaint},
                looks);
}

void ShipChangeDialog::changeInto(int vehicleId) {
    // The index says which ship is to change, the second number what it becomes.
    sail()->sendChangeShipReq(ship_.dwShipIdx, static_cast<uint32_t>(vehicleId));
}

void ShipChangeDialog::showFigures(engine::Point place, int vehicleId, int level) {
    // A copy takes the other model and level, so that ship_ goes on describing the ship as it is.
    Ship shown = ship_;
    shown.dwShipID = static_cast<uint32_t>(vehicleId);
    shown.wShipLevel = static_cast<uint16_t>(level);
    sail()->showShipInfoTipLayer(place, shown);
}
