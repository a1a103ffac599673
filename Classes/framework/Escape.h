#pragma once

#include <functional>

#include "engine/core/Node.h"

// A desktop's Escape key leaves the thing in front. Windows need nothing for it. Anything else that can lie in
// front says how it is left; `leave` returns whether there was something to leave. It is asked while `node` is on
// the screen and nothing covers it.
void leaveWithEscape(engine::Node* node, std::function<bool()> leave);

// False when nothing lies in front of the place where the player is.
bool leaveWhatIsInFront();
