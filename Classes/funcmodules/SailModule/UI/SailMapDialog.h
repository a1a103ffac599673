#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// The places that ships can sail to.
class SailMapDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getFirstSailPlacePos();
};
