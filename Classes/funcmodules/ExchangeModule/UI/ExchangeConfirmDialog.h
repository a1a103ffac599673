#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// One exchange and how often.
class ExchangeConfirmDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getExchangeBtnPos();
};
