#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleResultDialog.h"

// A ship has a new level.
class ShipUpgradeDialog : public VehicleResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipUpgradeDialog; }
};

// A ship has a new stage.
class ShipUpStageDialog : public VehicleResultDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipUpStageDialog; }
};
