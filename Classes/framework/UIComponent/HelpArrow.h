#pragma once

#include <functional>

#include "engine/core/Node.h"

// The first two times that a player sees a window, an arrow points at its help button. Then `explain` is called,
// unless the window has gone or isn't in front any more. The times are counted under `setting`, for each account.
void pointAtHelp(engine::Node* button, const char* setting, std::function<void()> explain);
