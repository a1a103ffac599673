#pragma once

#include <vector>

#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"

namespace hud {

constexpr int mostEntries = 14;  // that a menu has room for

// Puts the entries of a menu that are shown side by side, in rows of 7, and sets the size of the tray behind them.
void placeEntries(engine::NineSlice* tray, std::vector<engine::Node*> entries);

}  // namespace hud
