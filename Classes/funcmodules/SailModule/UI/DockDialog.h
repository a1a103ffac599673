#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// The player's ships.
class DockDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Node* getDockItemCellById(int shipId);  // scrolled into view; null for a ship that is not here
    engine::Point getFirstItemUpgradeBtnPos(int shipId);
};
