#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// Ships and parts that can feed another ship.
class DockPartSelectDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getFirstMaterialPos();
};
