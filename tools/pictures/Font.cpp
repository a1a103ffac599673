/*
 * Turns one line of a description into a bitmap font: it renders characters with Cairo or takes
 * drawn pictures in their place, packs them onto one page, and writes that page beside a text
 * table. The options become one Look, which all glyphs share. Pictures are collected before the
 * letters, so that a letter which already has a picture can be left out. From then on glyphs and
 * places go by the same index, so neither list may be reordered alone.
 */
#include "tools/pictures/Font.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "tools/pictures/Drawing.h"
#include "tools/pictures/Paint.h"
#include "tools/pictures/Sheet.h"

namespace {

struct Glyph {
    uint32_t code;
    Surface picture;
    int left, top;  // of the picture, from the pen's place and the line's upper edge
    // How far the pen moves on. This can be less than the picture's width, as the edges of
    // neighbours may overlap.
    int advance;
};

struct Look {
    double size;
    Colour upper, lower, edge;
    // How far the edge reaches out from the letter, on each side.
    double thick;
    int lineHeight, base;
};

// Three bytes reach up to 0xFFFF, the largest code that codesOf can give. For example 0xE9 becomes
// C3 A9: its upper bits, 3, go behind 0xC0 and its lower six, 0x29, behind 0x80.
std::string utf8(uint32_t code) {
    if (code < 0x80) return {static_cast<char>(code)};
    if (code < 0x800) return {static_cast<char>(0xC0 | code >> 6), static_cast<char>(0x80 | (code & 63))};
    return {static_cast<char>(0xE0 | code >> 12), static_cast<char>(0x80 | (code >> 6 & 63)),
            static_cast<char>(0x80 | (code & 63))};
}

// The reverse of utf8: the lead byte tells how many bytes follow, and each of them adds six bits.
// C3 A9 gives 3 << 6 | 0x29 = 0xE9. A character cut short by the end of the text yields the bits
// read so far.
std::vector<uint32_t> codesOf(std::string_view text) {
    std::vector<uint32_t> codes;
    for (size_t i = 0; i < text.size();) {
        unsigned char lead = text[i++];
        int more = lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
        uint32_t code = lead >= 0xE0 ? lead & 15 : lead >= 0xC0 ? lead & 31 : lead;
        for (; more > 0 && i < text.size(); --more) code = code << 6 | (text[i++] & 63);
        codes.push_back(code);
    }
    return codes;
}

Glyph glyphOf(uint32_t code, const Look& look) {
    std::string text = utf8(code);
    // Room for the edge on all sides. It is taken off again below, where the offsets are made.
    int margin = static_cast<int>(std::ceil(look.thick)) + 2;
    Surface canvas(static_cast<int>(look.size * 1.6) + 2 * margin, look.lineHeight + 2 * margin);
    Context cr(canvas);
    cairo_select_font_face(cr, code < 0x2000 ? "Quicksand" : "WenQuanYi Micro Hei", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(cr, look.size);
    cairo_text_extents_t extents;
    cairo_text_extents(cr, text.c_str(), &extents);
    double x = margin, y = margin + look.base;
    // The edge is drawn twice, first lower by half its thickness, which makes it heavier below the
    // letter. With thick=2.4 the first pass lies 1.2 lower.
    for (double lower : {look.thick * 0.5, 0.0}) {
        if (look.thick == 0) break;
        cairo_move_to(cr, x, y + lower);
        cairo_text_path(cr, text.c_str());
        // Half of a stroke falls inside the letter, where the filling covers it. So it needs twice
        // the thickness.
        outline(cr, look.edge, look.thick * 2);
    }
    // Stroking has ended the path, so the letter must be laid out once more.
    cairo_move_to(cr, x, y);
    cairo_text_path(cr, text.c_str());
    // At size 28 the gradient begins 19.6 above the base line. The upper colour holds down to
    // 12.74 above it, and the lower one is reached at 1.96.
    cairo_pattern_t* paint = cairo_pattern_create_linear(0, y - look.size * 0.7, 0, y);
    cairo_pattern_add_color_stop_rgb(paint, 0.35, look.upper.r, look.upper.g, look.upper.b);
    cairo_pattern_add_color_stop_rgb(paint, 0.9, look.lower.r, look.lower.g, look.lower.b);
    cairo_set_source(cr, paint);
    cairo_pattern_destroy(paint);
    cairo_fill_preserve(cr);
    cairo_set_line_width(cr, look.size * 0.035);  // a little bolder than the font
    cairo_stroke(cr);

    Box seen = canvas.content();
    // The edges add 2 * thick to the letter, but only 0.9 * thick to the advance, so those of
    // neighbours run into each other.
    int advance = static_cast<int>(std::lround(extents.x_advance + look.thick * 0.9));
    // Left can be negative, since the edge reaches back over the pen's place.
    return {code, canvas.part(seen), seen.x - margin, seen.y - margin, advance};
}

// A picture of its own in place of a letter, in the middle of the line's height.
Glyph pictureGlyph(const Book& book, const Line& line, const Values& values, const Look& look) {
    Surface whole = drawing(book, line, 1, values, false);
    Box seen = whole.content();
    return {codesOf(line.words[0])[0], whole.part(seen), 0, (look.lineHeight - seen.height) / 2, seen.width + 1};
}

}  // namespace

bool writeFont(const Book& book, const Line& line, const Values& values, const std::string& path) {
    const Values options = optionsOf(line, 2, values);
    auto text = [&](const char* name, const std::string& otherwise) {
        auto found = options.find(name);
        return found == options.end() ? otherwise : found->second;
    };
    auto colour = [&](const char* name, const std::string& otherwise) {
        // An unknown colour is a complaint, and the font is then made with opaque black.
        auto found = colourNamed(text(name, otherwise));
        if (!found) complain(line.place, "there is no colour " + text(name, ""));
        return found.value_or(Colour{});
    };
    double size = std::atof(text("size", "28").c_str());
    // Kept as text, because it is also what the lower colour falls back to: without lower= the
    // letters have no gradient.
    std::string upper = text("colour", "white");
    Look look{size,
              colour("colour", "white"),
              colour("lower", upper),
              colour("edge", "text"),
              std::atof(text("thick", "2.4").c_str()),
              static_cast<int>(size * 1.3),
              static_cast<int>(size)};

    std::vector<Glyph> glyphs;
    std::vector<uint32_t> pictured;
    for (const Line& inner : line.inside) {
        glyphs.push_back(pictureGlyph(book, inner, values, look));
        pictured.push_back(glyphs.back().code);
    }
    std::string letters = text("letters", "");
    if (text("ascii", "yes") == "yes") {
        for (char c = ' '; c <= '~'; ++c) letters += c;
    }
    for (uint32_t code : codesOf(letters)) {
        if (std::find(pictured.begin(), pictured.end(), code) == pictured.end())
            glyphs.push_back(glyphOf(code, look));
    }

    std::vector<Box> places;
    for (const Glyph& glyph : glyphs) places.push_back({0, 0, glyph.picture.width(), glyph.picture.height()});
    Box all = arrange(places);
    Surface page(all.width, all.height);
    Context cr(page);
    std::string name = std::filesystem::path(path).filename().string();
    std::ofstream file(path + ".fnt");
    file << "info face=\"" << name << "\" size=" << size << " bold=1 italic=0 unicode=1\n"
         << "common lineHeight=" << look.lineHeight << " base=" << look.base << " scaleW=" << all.width
         << " scaleH=" << all.height << " pages=1 packed=0\npage id=0 file=\"" << name << ".png\"\n"
         << "chars count=" << glyphs.size() << '\n';
    // Relies on arrange having set each place's corner while keeping the order of the list.
    for (size_t i = 0; i < glyphs.size(); ++i) {
        const Box& place = places[i];
        cairo_set_source_surface(cr, glyphs[i].picture.image(), place.x, place.y);
        cairo_paint(cr);
        file << "char id=" << glyphs[i].code << " x=" << place.x << " y=" << place.y << " width=" << place.width
             << " height=" << place.height << " xoffset=" << glyphs[i].left << " yoffset=" << glyphs[i].top
             << " xadvance=" << glyphs[i].advance << " page=0 chnl=15\n";
    }
    // Flushing first makes a failed write of the buffered table show in the result.
    return page.write(path + ".png") && file.flush().good();
}
