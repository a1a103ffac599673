#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// A building beside its next level.
class BuildingUpgradePreviewDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point GetChooseMaterialBtnPos();
};
