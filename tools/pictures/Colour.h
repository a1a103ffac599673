#pragma once

#include <optional>
#include <string_view>

struct Colour {
    double r = 0, g = 0, b = 0, a = 1;

    // Towards warm light or warm shade, in percent. Below 0 is the other way.
    Colour lighter(double percent) const;
    Colour darker(double percent) const { return lighter(-percent); }
    Colour faded(double opacity) const { return {r, g, b, a * opacity}; }
};

Colour mix(Colour from, Colour to, double share);

// A name of the palette or #rrggbb; then, as wanted, +20 lighter or -20 darker, and /50 for half transparent.
std::optional<Colour> colourNamed(std::string_view text);
Colour named(std::string_view text);  // for those that the program itself names
