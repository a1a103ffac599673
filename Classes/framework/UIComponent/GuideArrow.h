#pragma once

#include "Classes/framework/UIComponent/LayoutUI.h"

// Windows that are still opening have their full size, for whoever measures within this frame where something is.
void settleWindows();

// The arrow that shows a player where to press. It stands beside its place, and points at it.
LayoutUI* makeGuideArrow(engine::Object* owner);
// 0 down, 90 to the right, 180 up, 270 to the left; it rests with any other.
void turnGuideArrow(LayoutUI* arrow, int direction);
