#pragma once

#include "engine/core/Log.h"

// For what a player can press already though the feature behind it is still missing.
inline void notBuiltYet(const char* operation) {
    engine::log("Not built yet: %s", operation);
}
