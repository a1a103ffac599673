#pragma once

#include "Classes/framework/UIComponent/LayoutUI.h"

// The arrow that shows a player where to press. It stands beside its place, and points at it.
LayoutUI* makeGuideArrow(engine::Object* owner);
// 0 down, 90 to the right, 180 up, 270 to the left; it rests with any other.
void turnGuideArrow(LayoutUI* arrow, int direction);
