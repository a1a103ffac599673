#pragma once

#include <functional>

#include "engine/core/Geometry.h"

namespace engine {

// What happens to the game from outside: fingers, keys, leaving and coming back. It comes in at the start of the
// next frame, in order, from the window as from journeys and tests. Any thread may add to it.
void addInput(std::function<void()> event);
void addInputPause();  // what follows waits for the frame after
void deliverInput();

// A turn of the mouse wheel moves the list under it. Elsewhere it is two fingers that move apart or together about
// that point.
void turnWheel(Point middle, float notches);
void moveWheelFingers();  // once a frame

// A desktop's Escape key closes what is in front: the game knows how. Where nothing is, it is the phone's back
// key.
void pressEscape();
void setEscape(std::function<bool()> leaveWhatIsInFront);

}  // namespace engine
