#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/draw/Texture.h"

// The scalable fonts. Every font name means the same row of faces, and the first that has a letter draws it.
namespace engine {

struct Letter {
    uint32_t glyph = 0;
    uint8_t face = 0;
    float advance = 0;  // at font size 1
};

// What no face has becomes an empty box; what is never seen, such as a joiner, gets no glyph and no width.
Letter letterOf(char32_t character);
// Whether the fonts have any letter of the text, or it would all be empty boxes.
bool isReadable(std::string_view utf8);

// The height of a line, and where its letters stand below its top, at font size 1.
constexpr float lineHeight = 1.25f, baseline = 1;

// A letter as pixels, on a page that it shares with others.
struct GlyphImage {
    Texture* page = nullptr;  // null for a blank
    Rect part;
    Point corner;  // the upper left one, from the pen, y up
};

// How a letter is painted. `quarter`, `size` and `outline` are in quarters of a pixel.
struct GlyphKey {
    uint32_t glyph = 0;
    uint8_t face = 0;
    uint8_t quarter = 0;  // how far the letter begins right of a whole pixel
    uint16_t size;        // of the font
    uint16_t outline;     // the border's width; 0 = the letter itself
    auto operator<=>(const GlyphKey&) const = default;
};

GlyphImage imageOf(const GlyphKey& key);
// In points.
struct LetterStyle {
    float size, outline;
};
// Lets a worker paint the alphabet in these styles before the next screens need it.
void paintLettersAhead(const std::vector<LetterStyle>& styles);
void forgetGlyphs();  // their GL context is gone
// Changes when the pages begin anew, for they were full or forgotten: images from before are void.
unsigned glyphPagesVersion();

}  // namespace engine
