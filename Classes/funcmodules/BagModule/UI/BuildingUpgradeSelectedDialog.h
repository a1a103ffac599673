#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// Buildings that can be upgraded.
class BuildingUpgradeSelectedDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point GetSelectedBuildingPos(int buildingId);
};
