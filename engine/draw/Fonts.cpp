#include "engine/draw/Fonts.h"

#include <ft2build.h>

#include <atomic>
#include <map>
#include <memory>
#include <unordered_map>

#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/device/SystemFonts.h"
#include "engine/device/View.h"
#include "engine/device/Workers.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/TextLayout.h"

namespace engine {
namespace {

// A letter that has no place on a page yet.
struct Painted {
    int width = 0, height = 0;
    std::vector<uint8_t> alpha;  // of each pixel
    Point corner;
};

// Each thread that paints needs its own.
struct Fonts {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    struct Face {
        FT_Face face;
        bool isBold;
    };
    std::vector<Face> faces;

    Fonts() {
        FT_Init_FreeType(&library);
        FT_Stroker_New(library, &stroker);
        for (const FontFile& file : systemFonts()) {
            if (!open(file.path, file.isBold)) log("Unreadable font: %s", file.path.c_str());
        }
        if (faces.empty()) log("No font at all: texts stay invisible");
    }

    ~Fonts() {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library);  // and the faces
    }

    bool open(const std::string& path, bool isBold) {
        FT_Face face = nullptr;
        if (FT_New_Face(library, path.c_str(), 0, &face) != 0) return false;
        faces.push_back({face, isBold});
        return true;
    }

    Letter find(char32_t character) const;
    Painted paint(const GlyphKey& key) const;
};

Letter Fonts::find(char32_t character) const {
    for (size_t i = 0; i < faces.size(); ++i) {
        FT_Face face = faces[i].face;
        const FT_UInt glyph = FT_Get_Char_Index(face, character);
        if (glyph == 0 || FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0) continue;
        const auto advance = static_cast<float>(face->glyph->metrics.horiAdvance);
        return {glyph, static_cast<uint8_t>(i), advance / static_cast<float>(face->units_per_EM)};
    }
    return {};
}

// --- Painting.

Painted Fonts::paint(const GlyphKey& key) const {
    if (key.size == 0 || key.glyph == 0) return {};  // without any font there is no face either
    const auto [face, isBold] = faces[key.face];
    FT_Set_Char_Size(face, 0, key.size * 16, 72, 72);
    // The light hinting moves edges up and down only: sharp lines, true widths.
    if (FT_Load_Glyph(face, key.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};
    FT_Outline& outline = face->glyph->outline;
    if (!isBold) {
        // Letters of thin fonts are thickened, so that they look as strong as those of bold fonts beside them.
        const FT_Pos weight = key.size * 16 / 32;
        FT_Outline_Embolden(&outline, weight);
        FT_Outline_Translate(&outline, -weight / 2, -weight / 2);
    }
    FT_Outline_Translate(&outline, key.quarter * 16, 0);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (key.outline > 0) {
        FT_Stroker_Set(stroker, key.outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
    }
    Painted result;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* letter = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = letter->bitmap;
        result = {static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows)};
        result.corner = {static_cast<float>(letter->left), static_cast<float>(letter->top)};
        for (int y = 0; y < result.height; ++y) {
            const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
            result.alpha.insert(result.alpha.end(), row, row + result.width);
        }
    }
    FT_Done_Glyph(glyph);
    return result;
}

// --- Letters that are painted before they are needed.

struct Ahead {
    std::map<GlyphKey, Painted> letters;
    // Paints all later letters too. These fonts have all been used by then, and the first letter of a font takes
    // longer than a frame has.
    const Fonts fonts;
    std::atomic<bool> isDone = false;

    void paint(const std::vector<GlyphKey>& styles) {
        for (const GlyphKey& style : styles) {
            for (char32_t character = ' '; character <= '~'; ++character) paint(character, style);
        }
        for (char32_t character : U"\u05d0\u0e01\u0915\u4e00\U0001f600") paint(character, styles.front());
        isDone = true;
    }
    void paint(char32_t character, GlyphKey key) {
        const Letter letter = fonts.find(character);
        key.glyph = letter.glyph;
        key.face = letter.face;
        for (key.quarter = 0; key.quarter < 4; ++key.quarter) letters.emplace(key, fonts.paint(key));
    }
};

std::shared_ptr<Ahead>& ahead() {
    static auto& instance = *new std::shared_ptr<Ahead>;
    return instance;
}

const Fonts& fonts() {
    if (ahead() && ahead()->isDone) return ahead()->fonts;
    static const auto& own = *new Fonts;
    return own;
}

Painted paint(const GlyphKey& key) {
    if (ahead() && ahead()->isDone) {
        if (auto known = ahead()->letters.extract(key)) return std::move(known.mapped());
    }
    return fonts().paint(key);
}

// --- The pages. Letters stand in rows; a row is as high as its highest one.

constexpr int letterPageSide = 1024;
constexpr size_t maxPages = 4;
constexpr int margin = 1;  // blank, so that no letter sees its neighbour

struct Pages {
    std::vector<Ref<Texture>> pages;
    int x = 0, y = 0, rowHeight = 0;
    std::map<GlyphKey, GlyphImage> images;
    unsigned version = 1, clearedIn = 0;

    GlyphImage add(const Painted& letter) {
        // GL wants the bytes of each row to be a multiple of 4, and a pixel has 2 here. So the width is even.
        const int width = (letter.width + 2 * margin + 1) / 2 * 2, height = letter.height + 2 * margin;
        if (width > letterPageSide || height > letterPageSide) return {};
        if (x + width > letterPageSide) {
            x = 0;
            y += std::exchange(rowHeight, 0);
        }
        if (pages.empty() || y + height > letterPageSide) turnPage();
        std::vector<uint8_t> pixels(size_t(width) * height * 2);
        for (int row = 0; row < letter.height; ++row) {
            uint8_t* to = &pixels[(size_t(row + margin) * width + margin) * 2];
            const uint8_t* from = &letter.alpha[size_t(row) * letter.width];
            for (int i = 0; i < letter.width; ++i, to += 2) to[0] = to[1] = from[i];
        }
        pages.back()->paste(pixels, width, x, y);
        const Rect part{pointOf(x + margin, y + margin),
                        {static_cast<float>(letter.width), static_cast<float>(letter.height)}};
        x += width;
        rowHeight = std::max(rowHeight, height);
        return {pages.back(), part, {}};
    }

    void turnPage() {
        // The pages are emptied at most once a frame. A screen whose letters need more than that gets more pages.
        if (pages.size() >= maxPages && clearedIn != currentFrame()) {
            clearedIn = currentFrame();
            Renderer::get().flush();
            forget();
        }
        x = y = rowHeight = 0;
        pages.push_back(Texture::createForLetters(letterPageSide));
    }

    void forget() {
        pages.clear();
        images.clear();
        ++version;
    }
};

Pages& pages() {
    static auto& instance = *new Pages;
    return instance;
}

}  // namespace

Letter letterOf(char32_t character) {
    static auto& letters = *new std::unordered_map<char32_t, Letter>;
    const auto [entry, isNew] = letters.try_emplace(character);
    if (isNew && !isSilent(character)) {
        entry->second = fonts().find(character);
        if (!entry->second.glyph) entry->second = fonts().find(U'\u25a1');
    }
    return entry->second;
}

bool isReadable(std::string_view utf8) {
    return std::ranges::any_of(charactersOf(utf8), [](char32_t character) {
        if (isSilent(character)) return false;
        const Letter letter = fonts().find(character);
        if (!letter.glyph) return false;
        FT_Face face = fonts().faces[letter.face].face;
        return FT_Load_Glyph(face, letter.glyph, FT_LOAD_NO_SCALE) == 0 && face->glyph->outline.n_points > 0;
    });
}

GlyphImage imageOf(const GlyphKey& key) {
    if (const auto known = pages().images.find(key); known != pages().images.end()) return known->second;
    const Painted letter = paint(key);
    GlyphImage image;
    if (letter.width > 0) image = pages().add(letter);
    image.corner = letter.corner;
    pages().images.emplace(key, image);
    return image;
}

void paintLettersAhead(const std::vector<LetterStyle>& styles) {
    std::vector<GlyphKey> keys;
    const auto quarters = [](float points) {
        return static_cast<uint16_t>(points * View::get().scale() * 4 + 0.5f);
    };
    for (const LetterStyle& style : styles) {
        keys.push_back({.size = quarters(style.size), .outline = quarters(style.outline)});
    }
    ahead() = std::make_shared<Ahead>();
    workAside([job = ahead(), keys] { job->paint(keys); });
}

void forgetGlyphs() {
    pages().forget();
}

unsigned glyphPagesVersion() {
    return pages().version;
}

}  // namespace engine
