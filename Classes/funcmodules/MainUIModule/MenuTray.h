#pragma once

#include <vector>

#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"

namespace hud {

constexpr int mostEntries = 14;  // that a menu has room for

// Puts the entries of a menu that are shown side by side, in rows of 7, and sets the size of the tray behind them.
// A tap beside them calls `tapped`.
void placeEntries(engine::NineSlice* tray, std::vector<engine::Node*> entries, const engine::Callback<>& tapped);

// A tap on the tray, beside its entries, isn't meant for what lies behind it. For a tray whose size the code has
// set.
void keepTouches(engine::NineSlice& tray, const engine::Callback<>& tapped = nullptr);

}  // namespace hud
