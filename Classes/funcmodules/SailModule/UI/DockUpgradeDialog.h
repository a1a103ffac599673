#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// A ship's next level and the material for it.
class DockUpgradeDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getChooseMaterialBtnPos();
    engine::Point getUpgradeBtnPos();
};
