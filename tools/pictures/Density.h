#pragma once

// Pictures are drawn with this many pixels a point, and their files say so. All lengths in descriptions, sheets
// and fonts are points.
constexpr int pixelsAPoint = 2;
