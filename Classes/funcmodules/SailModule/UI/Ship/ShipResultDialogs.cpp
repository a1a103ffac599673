/*
 * Supplies the layouts for a ship's new level and new stage, both built on that of
 * VehicleResultDialog.
 */
#include "Classes/funcmodules/SailModule/UI/Ship/ShipResultDialogs.h"

const LayoutBinding ShipUpgradeDialog::layout{
    "panelShipUpgradeLayer", "UI/Panel/panelLevelUp/panelShipUpgrade.ccbi", {}, {}, &VehicleResultDialog::layout};

const LayoutBinding ShipUpStageDialog::layout{
    "panelShipLevelUpLayer", "UI/Panel/panelLevelUp/panelShipLevelUp.ccbi", {}, {}, &VehicleResultDialog::layout};
