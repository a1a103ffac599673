/*
 * Declares the ship's version of the vehicle change dialog, which supplies the looks, the price
 * and the request, and the matching effect dialog.
 */
#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleChangeDialog.h"
#include "protocol/Ships.records.h"

// Gives a ship another look of its grade, for ship paint.
class ShipChangeDialog : public VehicleChangeDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipChangeDialog; }
    ShipChangeDialog();

    void UpdateDialog(const PelkoProtocol::Ship& ship);

private:
    void changeInto(int vehicleId) override;
    void showFigures(engine::Point place, int vehicleId, int level) override;

    // Set by UpdateDialog and read by both overrides above.
    PelkoProtocol::Ship ship_{};
};

// Differs from its base only in the type it reports.
class ShipChangeEffectDialog : public VehicleChangeEffectDialog {
public:
    DialogType GetDialogType() override { return DialogType::ShipChangeEffectDialog; }
};
