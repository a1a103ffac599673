#include "engine/draw/Fonts.h"

#include <ft2build.h>

#include <filesystem>
#include <unordered_map>

#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/TextLayout.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// --- The faces.

constexpr const char* fontFolder = "/usr/share/fonts";

struct FaceFile {
    const char* path;
    const char* name;  // what its file is called where distributions keep it elsewhere
    bool isBold;
};
constexpr FaceFile faceFiles[] = {
    {"/usr/share/fonts/truetype/quicksand/Quicksand-Bold.ttf", "Quicksand-Bold", true},
    {"/usr/share/fonts/truetype/wqy/wqy-microhei.ttc", "wqy-microhei", false},          // Chinese
    {"/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", "DejaVuSans-Bold", true},  // Hebrew, Arabic
    {"/usr/share/fonts/truetype/ancient-scripts/Symbola_hint.ttf", "Symbola", false},   // emoji
    {"/usr/share/fonts/truetype/freefont/FreeSerifBold.ttf", "FreeSerifBold.", true},   // Thai, Hindi
    {"/usr/share/fonts/truetype/freefont/FreeSerif.ttf", "FreeSerif.", false},          // and their neighbours
};

std::string findByName(const std::string& name) {
    std::error_code problem;
    for (auto entry = fs::recursive_directory_iterator(fontFolder, problem); entry != fs::end(entry);
         entry.increment(problem)) {
        if (problem) break;
        const auto& path = entry->path();
        const bool scalable =
            path.extension() == ".ttf" || path.extension() == ".ttc" || path.extension() == ".otf";
        if (scalable && path.filename().string().find(name) != std::string::npos) return path;
    }
    return {};
}

struct Fonts {
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    struct Face {
        FT_Face face;
        bool isBold;
    };
    std::vector<Face> faces;
    std::unordered_map<char32_t, Letter> letters;

    Fonts() {
        FT_Init_FreeType(&library);
        FT_Stroker_New(library, &stroker);
        for (auto& file : faceFiles) {
            if (!open(file.path, file.isBold) && !open(findByName(file.name), file.isBold))
                log("Missing font: %s", file.path);
        }
        if (faces.empty() && !open(findByName("Sans"), true)) log("No font at all: texts stay invisible");
    }

    bool open(const std::string& path, bool isBold) {
        FT_Face face = nullptr;
        if (FT_New_Face(library, path.c_str(), 0, &face) != 0) return false;
        faces.push_back({face, isBold});
        return true;
    }
};

Fonts& fonts() {
    static auto& instance = *new Fonts;
    return instance;
}

Letter findLetter(char32_t character) {
    auto& faces = fonts().faces;
    for (size_t i = 0; i < faces.size(); ++i) {
        FT_Face face = faces[i].face;
        const FT_UInt glyph = FT_Get_Char_Index(face, character);
        if (glyph == 0 || FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0) continue;
        const auto advance = static_cast<float>(face->glyph->metrics.horiAdvance);
        return {glyph, static_cast<uint8_t>(i), advance / static_cast<float>(face->units_per_EM)};
    }
    return {};
}

// Joiners, marks of direction, variants and skin tones: they only change their neighbours.
bool isSilent(char32_t c) {
    constexpr std::pair<char32_t, char32_t> ranges[] = {
        {0, 0x1f},        {0x7f, 0x9f},     {0xad, 0xad},       {0x34f, 0x34f},    {0x61c, 0x61c},
        {0x115f, 0x1160}, {0x17b4, 0x17b5}, {0x180b, 0x180f},   {0x200b, 0x200f},  {0x2028, 0x202e},
        {0x2060, 0x206f}, {0x3164, 0x3164}, {0xfe00, 0xfe0f},   {0xfeff, 0xfeff},  {0xffa0, 0xffa0},
        {0xfff0, 0xfffb}, {0xfffe, 0xffff}, {0x1f3fb, 0x1f3ff}, {0xe0000, 0xe0fff}};
    return std::ranges::any_of(ranges, [c](auto& range) { return c >= range.first && c <= range.second; });
}

// --- The pages. Letters stand in rows; a row is as high as its highest one.

constexpr int pageSide = 1024;
constexpr size_t maxPages = 4;
constexpr int gap = 1;  // so that no letter sees its neighbour

struct Pages {
    std::vector<Ref<Texture>> pages;
    int x = 0, y = 0, rowHeight = 0;
    std::map<GlyphKey, GlyphImage> images;
    unsigned version = 1, clearedIn = 0;

    GlyphImage add(const Image& image) {
        if (image.width + gap > pageSide || image.height + gap > pageSide) return {};
        if (x + image.width + gap > pageSide) {
            x = 0;
            y += std::exchange(rowHeight, 0);
        }
        if (pages.empty() || y + image.height + gap > pageSide) turnPage();
        const Rect part{static_cast<float>(x), static_cast<float>(y), static_cast<float>(image.width),
                        static_cast<float>(image.height)};
        pages.back()->paste(image, x, y);
        x += image.width + gap;
        rowHeight = std::max(rowHeight, image.height + gap);
        return {pages.back(), part, {}};
    }

    void turnPage() {
        // At most once a frame: a screen that needs more than all pages gets more.
        if (pages.size() >= maxPages && clearedIn != currentFrame()) {
            clearedIn = currentFrame();
            Renderer::get().flush();
            pages.clear();
            images.clear();
            ++version;
        }
        x = y = rowHeight = 0;
        pages.push_back(Texture::create(Image::blank(pageSide, pageSide)));
    }
};

Pages& pages() {
    static auto& instance = *new Pages;
    return instance;
}

Image toImage(const FT_Bitmap& bitmap) {
    Image image = Image::blank(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < image.height; ++y) {
        const uint8_t* from = bitmap.buffer + y * bitmap.pitch;
        uint8_t* to = image.row(y);
        for (int x = 0; x < image.width; ++x, to += 4) std::fill_n(to, 4, from[x]);
    }
    return image;
}

GlyphImage paint(const GlyphKey& key) {
    if (key.size == 0) return {};
    const auto [face, isBold] = fonts().faces[key.face];
    FT_Set_Char_Size(face, 0, key.size * 16, 72, 72);
    // The light hinting moves edges up and down only: sharp lines, true widths.
    if (FT_Load_Glyph(face, key.glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};
    FT_Outline& outline = face->glyph->outline;
    if (!isBold) {
        // Side by side they should weigh the same.
        const FT_Pos weight = key.size * 16 / 32;
        FT_Outline_Embolden(&outline, weight);
        FT_Outline_Translate(&outline, -weight / 2, -weight / 2);
    }
    FT_Outline_Translate(&outline, key.quarter * 16, 0);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph) != 0) return {};
    if (key.outline > 0) {
        FT_Stroker_Set(fonts().stroker, key.outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, fonts().stroker, false, true);
    }
    GlyphImage result;
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* bitmap = reinterpret_cast<FT_BitmapGlyph>(glyph);
        if (bitmap->bitmap.width > 0) result = pages().add(toImage(bitmap->bitmap));
        result.corner = {static_cast<float>(bitmap->left), static_cast<float>(bitmap->top)};
    }
    FT_Done_Glyph(glyph);
    return result;
}

}  // namespace

Letter letterOf(char32_t character) {
    const auto [entry, isNew] = fonts().letters.try_emplace(character);
    if (isNew && !isSilent(character)) {
        entry->second = findLetter(character);
        if (!entry->second.glyph) entry->second = findLetter(U'\u25a1');
    }
    return entry->second;
}

bool isReadable(std::string_view utf8) {
    return std::ranges::any_of(charactersOf(utf8), [](char32_t character) {
        if (isSilent(character)) return false;
        const Letter letter = findLetter(character);
        if (!letter.glyph) return false;
        FT_Face face = fonts().faces[letter.face].face;
        return FT_Load_Glyph(face, letter.glyph, FT_LOAD_NO_SCALE) == 0 && face->glyph->outline.n_points > 0;
    });
}

GlyphImage imageOf(const GlyphKey& key) {
    if (const auto known = pages().images.find(key); known != pages().images.end()) return known->second;
    const GlyphImage image = paint(key);
    pages().images.emplace(key, image);
    return image;
}

unsigned glyphPagesVersion() {
    return pages().version;
}

}  // namespace engine
