#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// The home of all that a guild does.
class GuildDialog : public AbstractDialog {
public:
    engine::Point getEnterBtnPos();  // in the world
};
