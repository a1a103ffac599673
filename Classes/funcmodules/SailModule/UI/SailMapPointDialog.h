#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// One of those places, before the ship leaves.
class SailMapPointDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getBeginSailPos();
};
