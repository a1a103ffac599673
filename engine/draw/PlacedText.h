#pragma once

#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Label.h"

namespace engine {

// A text in its lines, and where each character stands in them.
struct PlacedText {
    struct Character {
        Letter letter;
        float begin = 0, end = 0;  // in the order of reading: Hebrew ends left of its beginning
        float baseline = 0;

        float left() const { return std::min(begin, end); }
    };

    // Width 0 = as wide as the text; height 0 = as high as its lines. Lines below that height are left out.
    PlacedText(std::string_view text, float fontSize, Size dimensions, Align align);

    // The characters of `charactersOf(text)`, and one more without a letter for the text's end.
    std::vector<Character> characters;
    Size size;
};

}  // namespace engine
