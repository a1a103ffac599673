/*
 * Turns a text such as "red-20/50" into a colour: a name, or # with six digits, followed by
 * changes that apply from left to right. colourNamed() splits the text, gets the start from
 * plainColour() and passes it through lighter() and faded(). An unknown start gives no colour
 * there, while named() answers with magenta, which stands out.
 */
#include "tools/pictures/Colour.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdlib>
#include <string>
#include <unordered_map>

namespace {

const std::unordered_map<std::string_view, uint32_t> palette = {
    // panels and words
    {"cream", 0xFFF3DA},
    {"inset", 0xF2DDB4},
    {"frame", 0x8A5A2B},
    {"text", 0x592E1E},
    {"quiet", 0x827B76},
    // what a thing means
    {"yes", 0x66B93B},
    {"go", 0xF2972B},
    {"tell", 0x3C9FD2},
    {"warn", 0xD8432F},
    {"gold", 0xF6C544},
    // roofs, clothes, fruit
    {"red", 0xDF4B3C},
    {"brick", 0xC4643F},
    {"orange", 0xF08A2C},
    {"yellow", 0xFBCB3E},
    {"lime", 0xA6D13F},
    {"green", 0x5FB23A},
    {"mint", 0x74CFA6},
    {"teal", 0x2FA6A0},
    {"sky", 0x79CDEE},
    {"blue", 0x3D8FD9},
    {"navy", 0x35589E},
    {"violet", 0x8A63C8},
    {"plum", 0xA7478F},
    {"pink", 0xF48FB0},
    {"rose", 0xE85D86},
    // walls and stuff
    {"white", 0xFFFFFF},
    {"ivory", 0xFBF4E6},
    {"sand", 0xEFDDB0},
    {"peach", 0xFBD9BC},
    {"butter", 0xFDEBAE},
    {"blush", 0xF9D5D3},
    {"ice", 0xDCEFF5},
    {"pale", 0xDDEBCB},
    {"stone", 0xCFC6B8},
    {"grey", 0x9EA0A6},
    {"slate", 0x66748A},
    {"steel", 0xB9C6D2},
    {"black", 0x43322E},
    {"wood", 0xB9793F},
    {"plank", 0xD9A566},
    {"bark", 0x8A5732},
    {"soil", 0x9A6536},
    {"copper", 0xCE7B48},
    {"glass", 0xA5DCF2},
    {"water", 0x58BCE4},
    {"grass", 0x96CC4C},
    {"lawn", 0xA9D65A},
    {"leaf", 0x58A938},
    {"pine", 0x3C8B52},
    {"straw", 0xEBC866},
    {"paving", 0xE7DAC2},
    {"road", 0xC9BFB2},
    {"skin", 0xFCD3B0},
    {"tan", 0xE0A574},
    {"dusk", 0x9C6643},
};

Colour fromHex(uint32_t rgb) {
    // Each channel goes from 0 to 255 down to a share of 1: 0xFFF3DA gives 1, 0.953 and 0.855.
    return {(rgb >> 16 & 255) / 255.0, (rgb >> 8 & 255) / 255.0, (rgb & 255) / 255.0};
}

std::optional<Colour> plainColour(std::string_view name) {
    // strtoul() needs a terminated text, which a string_view doesn't promise, so the digits are
    // copied.
    if (name.size() == 7 && name[0] == '#')
        return fromHex(std::strtoul(std::string(name.substr(1)).c_str(), nullptr, 16));
    auto found = palette.find(name);
    if (found == palette.end()) return std::nullopt;
    return fromHex(found->second);
}

}  // namespace

// A share of 0 gives the first colour and 1 the second; alpha is mixed as well.
Colour mix(Colour from, Colour to, double share) {
    auto between = [share](double x, double y) { return x + (y - x) * share; };
    return {between(from.r, to.r), between(from.g, to.g), between(from.b, to.b), between(from.a, to.a)};
}

Colour Colour::lighter(double percent) const {
    // Shade keeps its colour: darker parts grow redder and fuller, as in evening light, and never grey.
    const Colour light{1, 0.99, 0.90, a}, shade{r * 0.42, g * 0.26, b * 0.30, a};
    // Both goals carry this colour's own alpha, so it stays. At -50, white goes half way to its
    // shade, to 0.71, 0.63 and 0.65. Beyond 100 percent nothing more changes.
    return mix(*this, percent > 0 ? light : shade, std::min(std::abs(percent) / 100, 1.0));
}

std::optional<Colour> colourNamed(std::string_view text) {
    size_t end = std::min(text.find_first_of("+-/"), text.size());
    auto colour = plainColour(text.substr(0, end));
    while (colour && end < text.size()) {
        // Each round reads one sign and the number up to the next sign or the end. A sign without
        // digits counts as 0, which leaves + and - without effect.
        size_t next = std::min(text.find_first_of("+-/", end + 1), text.size());
        double number = std::atof(std::string(text.substr(end + 1, next - end - 1)).c_str());
        if (text[end] == '/') {
            colour = colour->faded(number / 100);
        } else {
            colour = colour->lighter(text[end] == '+' ? number : -number);
        }
        end = next;
    }
    return colour;
}

Colour named(std::string_view text) {
    return colourNamed(text).value_or(Colour{1, 0, 1});
}
