#pragma once

#include <functional>

#include "engine/core/Node.h"

// On a desktop the Escape key closes what lies in front. Windows need nothing for that; anything else that can lie
// in front says here how it is closed. `leave` is called only while `node` is on the screen and nothing covers it,
// and returns whether there was something to close.
void leaveWithEscape(engine::Node* node, std::function<bool()> leave);

// False when nothing lies in front of the place where the player is.
bool leaveWhatIsInFront();

// The Enter key presses the only button of a message.
void confirmWhatIsInFront();
