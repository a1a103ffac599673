#pragma once

#include "Classes/framework/UIComponent/DialogType.h"
#include "engine/core/Events.h"

inline void fire(std::string_view event, DialogType dialog) {
    fire(event, static_cast<int>(dialog));
}
