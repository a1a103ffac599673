#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// What the player can exchange, by kind.
class ExchangeDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getzhenbaoBtnPos();
    engine::Point getFirstzhenbaoPos();
};
