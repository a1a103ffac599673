#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// Where members put their ships into the guild's fleet.
class EnrollSailDialog : public AbstractDialog {
public:
    engine::Point getEnrollPos();  // of its button, in the world
};
