#pragma once

#include "tools/pictures/Surface.h"
#include "tools/script/Script.h"

// Draws what a line describes from `firstWord` on: its kind (icon, flat, tiles) with its size, then parts.
// `whole`: keeps the empty space above, so that all frames of an animation have one size.
Surface drawing(const Book& book, const Line& line, size_t firstWord, const Values& values, bool whole);
