#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>

#include "engine/draw/Texture.h"

namespace engine {

// The letters of a .fnt file in its text form, with one page picture beside it.
struct BitmapFont {
    struct Glyph {
        Rect part;     // in the picture
        Point offset;  // of the upper left corner, from the pen at the line's top, y down
        float advance = 0;
    };
    Ref<Texture> picture;
    float lineHeight = 0;
    std::unordered_map<char32_t, Glyph> glyphs;

    // Shared while a label uses it. Null for a missing or broken one, with one log line.
    static std::shared_ptr<const BitmapFont> load(std::string_view file);
};

}  // namespace engine
