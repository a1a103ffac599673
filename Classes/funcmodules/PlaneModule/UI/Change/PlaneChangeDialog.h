/*
 * Adapts the shared change window to planes, supplying the request and the figures for a chosen
 * model.
 */
#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleChangeDialog.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"

// Turns a plane into another model.
class PlaneChangeDialog : public VehicleChangeDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::PlaneChangeDialog; }
    PlaneChangeDialog();

    void UpdateDialog(const PelkoProtocol::Plane& plane);

private:
    void changeInto(int vehicleId) override;
    void showFigures(engine::Point place, int vehicleId, int level) override;

    // A copy set by UpdateDialog, which must run before a model is chosen: the request needs its
    // dwIdx and the tip its dwExp.
    PelkoProtocol::Plane plane_;
};

class PlaneChangeEffectDialog : public VehicleChangeEffectDialog {
public:
    DialogType GetDialogType() override { return DialogType::PlaneChangeEffectDialog; }
};
