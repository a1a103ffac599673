/*
 * Fits the general dialog for changing a vehicle's look to cars. UpdateDialog stores the car and
 * hands over the looks it can take, and changeInto later sends the chosen one for that stored car.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarChangeDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MapItemModule/parking/CarTips.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Format.h"

// No bindings of its own: nodes and buttons come from the base table at the end.
const LayoutBinding CarChangeDialog::layout{
    "panelCar_ChangeLayer", "UI/Panel/panelParking/panelCar_Change.ccbi", {}, {}, &VehicleChangeDialog::layout};

CarChangeDialog::CarChangeDialog() : VehicleChangeDialog({.tooDear = 654, .noSuchModel = 656, .help = 662}) {}

void CarChangeDialog::UpdateDialog(const PelkoProtocol::CarInfo& car) {
    car_ = car;
    const int id = static_cast<int>(car.dwCarID);
    const auto* quality = config<ParkingConfigData>().getCarInfoByCarID(id);
    if (!quality) return;
    std::vector<VehicleLook> looks;
    // Each look takes its shop picture from the model number, but its icon, name and id from the
    // model's car id.
    for (const CarDrawingData& model : parking()->getDrawings().modelsFor(id)) {
        looks.push_back(
            {{engine::formatText("cars/%d_shop.png", {model.model}), PelkoUtil::getCarIconPath(model.carId)},
             PelkoUtil::getNameByItemID(model.carId),
             model.carId});
    }
    // The price is an amount of car paint, set by the quality row of the present car.
    showVehicle(id, car.wCarLv, {BASEINFO_TYPE_CARPAINT, quality->dwPaint}, looks);
}

void CarChangeDialog::changeInto(int carId) {
    // dwCarIdx tells which of the player's cars changes, carId what it becomes.
    parking()->getHandler()->sendCarChangeSkinRequest(static_cast<int>(car_.dwCarIdx), carId);
}

void CarChangeDialog::showFigures(engine::Point place, int vehicleId, int level) {
    ParkingItemTip::getInstance()->show(vehicleId, level, getLayoutRoot(), place);
}
