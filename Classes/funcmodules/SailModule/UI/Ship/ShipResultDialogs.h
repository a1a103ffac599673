/*
 * Declares two result dialogs for ships that differ from each other only in layout and dialog
 * type; what they show and how they behave comes from VehicleResultDialog.
 */
#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleResultDialog.h"

// Celebrates a ship's new level.
class ShipUpgradeDialog : public VehicleResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipUpgradeDialog; }
};

// Celebrates a ship's new stage.
class ShipUpStageDialog : public VehicleResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipUpStageDialog; }
};
