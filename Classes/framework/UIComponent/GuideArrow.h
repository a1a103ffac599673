#pragma once

#include "Classes/framework/UIComponent/LayoutUI.h"

// Gives windows that are still opening their full size at once, so that the places of their buttons can be
// measured within this frame.
void settleWindows();

// The arrow that shows a player where to press. It stands beside its place, and points at it.
LayoutUI* makeGuideArrow(engine::Object* owner);
// Turns the arrow by degrees: 0 down, 90 to the right, 180 up, 270 to the left; 45, 225 and 315 point into
// corners. Any other value changes nothing.
void turnGuideArrow(LayoutUI* arrow, int direction);
