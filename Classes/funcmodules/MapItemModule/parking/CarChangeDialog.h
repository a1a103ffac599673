/*
 * Fits the shared vehicle change window to cars. It keeps the car being changed, and the private
 * overrides give the base class the car's own way to send the change and draw the figures.
 */
#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleChangeDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"

// Turns a car into another model of the same grade.
class CarChangeDialog : public VehicleChangeDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CarChangeDialog; }
    CarChangeDialog();

    void UpdateDialog(const PelkoProtocol::CarInfo& car);
    const PelkoProtocol::CarInfo& getCar() const { return car_; }

private:
    void changeInto(int carId) override;
    void showFigures(engine::Point place, int vehicleId, int level) override;

    // Held by value, so the reference from getCar() lasts no longer than the dialog.
    PelkoProtocol::CarInfo car_;
};

class CarChangeEffectDialog : public VehicleChangeEffectDialog {
public:
    DialogType GetDialogType() override { return DialogType::CarChangeEffectDialog; }
};
