#pragma once

#include <functional>
#include <string_view>

#include "engine/core/Geometry.h"

namespace engine {

class Node;

// What happens to the game from outside: fingers, keys, leaving and coming back. Events from the window, from
// journeys and from tests wait in one queue, and reach the game in their order when the next frame starts. Any
// thread may add some.
void addInput(std::function<void()> event);
void addInputPause();  // events added after this one wait for one more frame
void deliverInput();

void tap(Node* node);
void tap(Point point);
void fingerDown(int finger, Point point);
void fingerMove(int finger, Point point);
void fingerUp(int finger);
struct Landing {
    Point place;
    int64_t time = 0;  // by the steady clock, in milliseconds
};
const Landing& lastLanding();       // of a finger
constexpr int64_t doubleTap = 500;  // in milliseconds; a tap so soon after another may be its second half
void cancelFingers();               // for a device that won't tell when they are lifted
void pressBackKey();
void typeText(std::string_view text);  // character by character

// The mouse wheel scrolls the list under the pointer; turned sideways, to the right above 0, only one that lies
// so. Elsewhere it acts like two fingers that move apart or together around `middle`, which only the maps feel.
void turnWheel(Point middle, float notches, float sideways = 0);
void moveWheelFingers();  // once a frame

// The Escape key of a desktop calls `leaveWhatIsInFront`, with which the game closes what is in front. If that
// returns false, or a message box or a text field is open, Escape acts like the phone's back key.
void pressEscape();
void setEscape(std::function<bool()> leaveWhatIsInFront);

// The Enter key belongs to the open text field, or closes a message box. Else it calls `confirmWhatIsInFront`.
void pressEnter();
void setEnter(std::function<void()> confirmWhatIsInFront);

}  // namespace engine
