#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// A port, its ship and crew, and where it sails to.
class PortDialog : public AbstractDialog {
public:
    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getDockBtnPos();
    engine::Point getFirstShipPos();
    engine::Point getBeginSailBtnPos();
};
