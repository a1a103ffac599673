// What stands about the houses: ground, trees, plants, fences. Places are in tiles, sizes in points.
#include <algorithm>
#include <cmath>

#include "tools/pictures/Solid.h"

namespace {

Colour named(const char* name) { return *colourNamed(name); }

void paint(cairo_t* cr, Colour colour) {
    cairo_set_source_rgba(cr, colour.r, colour.g, colour.b, colour.a);
    cairo_fill(cr);
}

void spot(cairo_t* cr, double x, double y, double rx, double ry, Colour colour) {
    cairo_save(cr);
    cairo_translate(cr, x, y);
    cairo_scale(cr, rx, ry);
    cairo_arc(cr, 0, 0, 1, 0, 2 * M_PI);
    cairo_restore(cr);
    paint(cr, colour);
}

// A rectangle that lies on the ground, as a path.
void flatBox(Pen& pen, double a0, double b0, double a1, double b1, double up = 0) {
    const Stage& stage = pen.stage;
    for (Point corner : {stage.at(a0, b0, up), stage.at(a1, b0, up), stage.at(a1, b1, up), stage.at(a0, b1, up)}) {
        cairo_line_to(pen.cr, corner.x, corner.y);
    }
    cairo_close_path(pen.cr);
}

// plot KIND COLOUR h=3 in=0.03: the piece of ground that a building brings along. Kinds: grass, paving, plain,
// planks, furrows
void plot(Pen& pen) {
    std::string kind = pen.word();
    Stage& stage = pen.stage;
    Colour colour = pen.more() ? pen.colour() : named(kind == "grass"     ? "lawn-3"
                                                      : kind == "paving"  ? "paving"
                                                      : kind == "planks"  ? "plank"
                                                      : kind == "furrows" ? "soil"
                                                                          : "sand");
    double in = pen.number("in", 0.04), h = pen.number("h", 3);
    Colour rim = pen.colour("rim", kind == "grass" ? named("soil+12") : colour.darker(14));
    Body old = stage.body;
    double a1 = stage.w - in, b1 = stage.l - in;
    face(pen, {stage.at(a1, in, h), stage.at(in, in, h), stage.at(in, in), stage.at(a1, in)}, lit(rim, Side::left));
    face(pen, {stage.at(in, in, h), stage.at(in, b1, h), stage.at(in, b1), stage.at(in, in)}, lit(rim, Side::right));
    face(pen, {stage.at(in, in, h), stage.at(a1, in, h), stage.at(a1, b1, h), stage.at(in, b1, h)}, colour);
    stage.body = old;
    // Everything that comes later stands on this ground.
    stage.foot.y -= h;
    cairo_save(pen.cr);
    flatBox(pen, in, in, a1, b1);
    cairo_clip(pen.cr);
    if (kind == "grass") {
        int tufts = static_cast<int>(stage.w * stage.l * 5);
        for (int i = 0; i < tufts; ++i) {
            Point at = stage.at(stage.chance(0, stage.w), stage.chance(0, stage.l));
            spot(pen.cr, at.x, at.y, stage.chance(1.5, 4), 1, colour.lighter(i % 2 ? 22 : -12).faded(0.6));
        }
    } else if (kind != "plain") {
        double step = kind == "paving" ? 0.5 : kind == "planks" ? 0.25 : 0.34;
        Colour dark = colour.darker(18).faded(0.7), light = colour.lighter(30).faded(0.8);
        for (double a = step; a < stage.w; a += step) {
            if (kind == "furrows") {
                flatBox(pen, a - 0.13, in + 0.1, a + 0.05, b1 - 0.1);
                paint(pen.cr, colour.darker(20));
                flatBox(pen, a - 0.13, in + 0.1, a - 0.05, b1 - 0.1, 1);
                paint(pen.cr, colour.lighter(14));
                continue;
            }
            flatBox(pen, a - 0.02, 0, a + 0.02, stage.l);
            paint(pen.cr, dark);
        }
        for (double b = step; kind == "paving" && b < stage.l; b += step) {
            flatBox(pen, 0, b - 0.02, stage.w, b + 0.02);
            paint(pen.cr, dark);
        }
        if (kind == "paving") {
            for (int i = 0; i < stage.w * stage.l * 2; ++i) {
                double a = std::floor(stage.chance(0, stage.w / step)) * step, b = std::floor(stage.chance(0, stage.l / step)) * step;
                flatBox(pen, a + 0.03, b + 0.03, a + step - 0.03, b + step - 0.03);
                paint(pen.cr, light.faded(0.5));
            }
        }
    }
    cairo_restore(pen.cr);
}

// patch A B WIDE LONG COLOUR edge=yes water=no: a path, a bed or a pool, flat on the ground
void patch(Pen& pen) {
    double a = pen.number(), b = pen.number(), wide = pen.number(), deep = pen.number();
    Colour colour = pen.colour();
    bool water = pen.is("water");
    if (pen.is("edge", true)) {
        flatBox(pen, a - 0.05, b - 0.05, a + wide + 0.05, b + deep + 0.05);
        paint(pen.cr, water ? named("stone+20") : colour.darker(22));
    }
    flatBox(pen, a, b, a + wide, b + deep);
    paint(pen.cr, colour);
    if (!water) return;
    cairo_save(pen.cr);
    flatBox(pen, a, b, a + wide, b + deep);
    cairo_clip(pen.cr);
    flatBox(pen, a + wide - 0.12, b, a + wide, b + deep);
    flatBox(pen, a, b + deep - 0.12, a + wide, b + deep);
    paint(pen.cr, colour.darker(26).faded(0.6));
    for (int i = 0; i < wide * deep * 4 + 2; ++i) {
        Point at = pen.stage.at(a + pen.stage.chance(0.1, wide), b + pen.stage.chance(0.1, deep));
        spot(pen.cr, at.x, at.y, 4, 0.7, {1, 1, 1, 0.6});
    }
    cairo_restore(pen.cr);
}

void groundShadow(Pen& pen, Point foot, double radius) {
    radius = std::min(radius, (pen.stage.w + pen.stage.l) * 6.5);  // it must not be cut off at the footprint's edge
    spot(pen.cr, foot.x + radius * 0.35, foot.y + 1, radius * 1.15, radius * 0.5, {0.2, 0.2, 0.2, 0.13});
    spot(pen.cr, foot.x + radius * 0.25, foot.y + 0.5, radius * 0.85, radius * 0.38, {0.2, 0.2, 0.2, 0.13});
}

struct Puff {
    double x, y, r;
};

// Rounded leaves: a dark rim, the colour, and light from the upper left on each puff.
void crown(cairo_t* cr, const std::vector<Puff>& puffs, Colour leaf, double scale) {
    for (const Puff& p : puffs) spot(cr, p.x, p.y, p.r + scale, p.r + scale, leaf.darker(44));
    for (const Puff& p : puffs) {
        cairo_pattern_t* light = cairo_pattern_create_radial(p.x - p.r * 0.35, p.y - p.r * 0.45, p.r * 0.1, p.x, p.y, p.r);
        Colour high = leaf.lighter(32), low = leaf.darker(22);
        cairo_pattern_add_color_stop_rgba(light, 0, high.r, high.g, high.b, 1);
        cairo_pattern_add_color_stop_rgba(light, 0.55, leaf.r, leaf.g, leaf.b, 1);
        cairo_pattern_add_color_stop_rgba(light, 1, low.r, low.g, low.b, 1);
        cairo_arc(cr, p.x, p.y, p.r, 0, 2 * M_PI);
        cairo_set_source(cr, light);
        cairo_pattern_destroy(light);
        cairo_fill(cr);
    }
}

void trunk(cairo_t* cr, double foot, double top, double wide, Colour bark) {
    cairo_move_to(cr, -wide * 0.8, foot);
    cairo_curve_to(cr, -wide * 0.35, foot - 2, -wide * 0.4, top, -wide * 0.4, top);
    cairo_line_to(cr, wide * 0.4, top);
    cairo_curve_to(cr, wide * 0.4, top, wide * 0.35, foot - 2, wide * 0.8, foot);
    cairo_close_path(cr);
    cairo_set_source_rgb(cr, bark.r, bark.g, bark.b);
    cairo_fill_preserve(cr);
    Colour rim = bark.darker(40);
    cairo_set_source_rgb(cr, rim.r, rim.g, rim.b);
    cairo_set_line_width(cr, 0.9);
    cairo_stroke(cr);
}

void berries(Pen& pen, const std::vector<Puff>& puffs, Colour colour, double size, int each) {
    for (size_t i = 0; i < puffs.size(); ++i) {
        for (int k = 0; k < each; ++k) {
            double angle = 2.4 * (k * 3 + static_cast<double>(i)) + 0.6, away = puffs[i].r * (k ? 0.6 : 0.15);
            double x = puffs[i].x + std::cos(angle) * away, y = puffs[i].y + std::sin(angle) * away;
            spot(pen.cr, x, y, size + 0.7, size + 0.7, colour.darker(40));
            spot(pen.cr, x, y, size, size, colour);
            spot(pen.cr, x - size * 0.3, y - size * 0.35, size * 0.35, size * 0.35, {1, 1, 1, 0.8});
        }
    }
}

// tree A B SIZE kind=round|tall|pine|palm|bush leaf=COLOUR fruit=COLOUR
void tree(Pen& pen) {
    double a = pen.number(), b = pen.number(), size = pen.number();
    std::string kind = pen.word("kind", "round");
    Colour leaf = pen.colour("leaf", named(kind == "pine" ? "pine" : "leaf")), bark = pen.colour("bark", named("bark"));
    Colour fruit = pen.colour("fruit", {0, 0, 0, 0});
    Point foot = pen.stage.at(a, b, pen.number("up", 0));
    groundShadow(pen, foot, size * (kind == "tall" || kind == "palm" ? 0.24 : 0.34));
    cairo_save(pen.cr);
    cairo_translate(pen.cr, foot.x, foot.y);
    double s = size / 100, edge = std::max(0.8, size * 0.022);
    std::vector<Puff> puffs;
    if (kind == "pine") {
        trunk(pen.cr, 0, -20 * s, 8 * s, bark);
        for (int tier = 0; tier < 3; ++tier) {
            double y = -(14 + tier * 25) * s, wide = (34 - tier * 8) * s, high = (44 - tier * 4) * s;
            cairo_move_to(pen.cr, 0, y - high);
            cairo_curve_to(pen.cr, wide * 0.3, y - high * 0.5, wide * 0.8, y - high * 0.15, wide, y);
            cairo_curve_to(pen.cr, wide * 0.5, y + 7 * s, -wide * 0.5, y + 7 * s, -wide, y);
            cairo_curve_to(pen.cr, -wide * 0.8, y - high * 0.15, -wide * 0.3, y - high * 0.5, 0, y - high);
            cairo_close_path(pen.cr);
            Colour high0 = leaf.lighter(24), low = leaf.darker(24), rim = leaf.darker(46);
            cairo_pattern_t* light = cairo_pattern_create_linear(-wide, 0, wide, 0);
            cairo_pattern_add_color_stop_rgb(light, 0, high0.r, high0.g, high0.b);
            cairo_pattern_add_color_stop_rgb(light, 0.45, leaf.r, leaf.g, leaf.b);
            cairo_pattern_add_color_stop_rgb(light, 1, low.r, low.g, low.b);
            cairo_set_source(pen.cr, light);
            cairo_pattern_destroy(light);
            cairo_fill_preserve(pen.cr);
            cairo_set_source_rgb(pen.cr, rim.r, rim.g, rim.b);
            cairo_set_line_width(pen.cr, edge);
            cairo_stroke(pen.cr);
            puffs.push_back({0, y - high * 0.2, wide * 0.7});
        }
    } else if (kind == "palm") {
        trunk(pen.cr, 0, -66 * s, 8 * s, bark.lighter(16));
        for (double angle : {200.0, 340.0, 170.0, 10.0, 235.0, 305.0, 270.0}) {
            cairo_save(pen.cr);
            cairo_translate(pen.cr, 0, -68 * s);
            cairo_rotate(pen.cr, angle * M_PI / 180);
            cairo_move_to(pen.cr, 0, 0);
            bool right = std::cos(angle * M_PI / 180) > 0;
            double bend = right ? 1 : -1;
            cairo_curve_to(pen.cr, 14 * s, -12 * s * bend, 30 * s, -8 * s * bend, 40 * s, 9 * s * bend);
            cairo_curve_to(pen.cr, 28 * s, 3 * s * bend, 12 * s, 6 * s * bend, 0, 0);
            cairo_close_path(pen.cr);
            Colour blade = leaf.lighter(angle > 180 && angle < 320 ? 14 : -10), rim = leaf.darker(44);
            cairo_set_source_rgb(pen.cr, blade.r, blade.g, blade.b);
            cairo_fill_preserve(pen.cr);
            cairo_set_source_rgb(pen.cr, rim.r, rim.g, rim.b);
            cairo_set_line_width(pen.cr, edge * 0.9);
            cairo_stroke(pen.cr);
            cairo_restore(pen.cr);
        }
        puffs = {{0, -62 * s, 7 * s}};
    } else {
        if (kind == "bush") {
            puffs = {{-20, -14, 17}, {20, -14, 17}, {0, -22, 21}, {0, -10, 18}};
        } else if (kind == "tall") {
            puffs = {{0, -82, 14}, {-7, -66, 16}, {8, -62, 16}, {-5, -46, 18}, {7, -42, 17}, {0, -32, 15}};
        } else {
            puffs = {{-3, -78, 19}, {-22, -60, 19}, {20, -62, 20}, {-14, -44, 17}, {15, -43, 18}, {0, -58, 21}};
        }
        for (Puff& p : puffs) p = {p.x * s, p.y * s, p.r * s};
        if (kind != "bush") trunk(pen.cr, 0, -40 * s, 11 * s, bark);
        crown(pen.cr, puffs, leaf, edge);
    }
    if (fruit.a > 0) berries(pen, puffs, fruit, std::max(1.3, pen.number("berry", 4.5) * s), kind == "palm" ? 3 : 2);
    cairo_restore(pen.cr);
}

// flowers A B WIDE LONG COLOUR COLOUR2 many=10
void flowers(Pen& pen) {
    double a = pen.number(), b = pen.number(), wide = pen.number(), deep = pen.number();
    Colour one = pen.colour(), two = pen.more() ? pen.colour() : one;
    int many = static_cast<int>(pen.number("many", std::max(4.0, wide * deep * 26)));
    double size = pen.number("size", 1.7);
    std::vector<std::pair<double, double>> places;
    for (int i = 0; i < many; ++i) places.emplace_back(a + pen.stage.chance(0, wide), b + pen.stage.chance(0, deep));
    std::sort(places.begin(), places.end(), [](auto x, auto y) { return x.first + x.second > y.first + y.second; });
    for (size_t i = 0; i < places.size(); ++i) {
        Point at = pen.stage.at(places[i].first, places[i].second);
        spot(pen.cr, at.x, at.y, size * 1.25, size * 0.9, named("leaf"));
        spot(pen.cr, at.x, at.y - size * 1.4, size, size, (i % 2 ? two : one).darker(20));
        spot(pen.cr, at.x - 0.2, at.y - size * 1.5, size * 0.75, size * 0.75, i % 2 ? two : one);
        spot(pen.cr, at.x, at.y - size * 1.4, size * 0.3, size * 0.3, named("butter"));
    }
}

// rows A B WIDE LONG SIZE PART ...: plants in lines, each an upright picture of that size
void rows(Pen& pen) {
    double a = pen.number(), b = pen.number(), wide = pen.number(), deep = pen.number(), size = pen.number();
    double stepA = pen.number("stepa", 0.5), stepB = pen.number("stepb", 0.5), uneven = pen.number("uneven", 0.06);
    int linesA = std::max(1, static_cast<int>(std::lround(wide / stepA)));
    int linesB = std::max(1, static_cast<int>(std::lround(deep / stepB)));
    for (int i = linesA - 1; i >= 0; --i) {
        for (int k = linesB - 1; k >= 0; --k) {
            double da = pen.stage.chance(-uneven, uneven), db = pen.stage.chance(-uneven, uneven);
            Point foot = pen.stage.at(a + wide * (i + 0.5) / linesA + da, b + deep * (k + 0.5) / linesB + db);
            spot(pen.cr, foot.x + size * 0.08, foot.y, size * 0.34, size * 0.13, {0.2, 0.15, 0.15, 0.25});
            cairo_save(pen.cr);
            cairo_translate(pen.cr, foot.x, foot.y - size / 2);
            cairo_scale(pen.cr, size / 100, size / 100);
            pen.drawInside({{"i", std::to_string(i * linesB + k)}});
            cairo_restore(pen.cr);
        }
    }
}

// fence A B A2 B2 COLOUR h=7 kind=pickets|rails|hedge|wall
void fence(Pen& pen) {
    double a = pen.number(), b = pen.number(), a2 = pen.number(), b2 = pen.number();
    Colour colour = pen.colour();
    double h = pen.number("h", 7);
    std::string kind = pen.word("kind", "pickets");
    const Stage& stage = pen.stage;
    Point from = stage.at(a, b), to = stage.at(a2, b2);
    Side side = std::abs(a2 - a) > std::abs(b2 - b) ? Side::left : Side::right;
    double length = std::hypot(a2 - a, b2 - b);
    if (kind == "hedge" || kind == "wall") {
        double thick = kind == "hedge" ? 0.16 : 0.1;
        bool alongA = side == Side::left;
        Body old = pen.stage.body;
        block(pen, {std::min(a, a2), std::min(b, b2), std::max(a, a2) + (alongA ? 0 : thick),
                    std::max(b, b2) + (alongA ? thick : 0), 0, h},
              colour);
        pen.stage.body = old;
        return;
    }
    int posts = std::max(1, static_cast<int>(length * (kind == "rails" ? 2.2 : 5)));
    Colour wood = lit(colour, side), rim = colour.darker(42);
    auto bar = [&](double height) {
        for (double width : {2.2, 1.2}) {
            Colour c = width > 2 ? rim.faded(0.6) : wood;
            cairo_set_source_rgba(pen.cr, c.r, c.g, c.b, c.a);
            cairo_set_line_width(pen.cr, width);
            cairo_move_to(pen.cr, from.x, from.y - h * height);
            cairo_line_to(pen.cr, to.x, to.y - h * height);
            cairo_stroke(pen.cr);
        }
    };
    bar(0.35);
    bar(0.72);
    cairo_set_line_cap(pen.cr, CAIRO_LINE_CAP_ROUND);
    for (int i = 0; i <= posts; ++i) {
        Point at = between(from, to, static_cast<double>(i) / posts);
        for (double width : {2.8, 1.7}) {
            Colour c = width > 2 ? rim.faded(0.7) : wood;
            cairo_set_source_rgba(pen.cr, c.r, c.g, c.b, c.a);
            cairo_set_line_width(pen.cr, width);
            cairo_move_to(pen.cr, at.x, at.y);
            cairo_line_to(pen.cr, at.x, at.y - h);
            cairo_stroke(pen.cr);
        }
    }
}

// lamp A B h=22 COLOUR
void lamp(Pen& pen) {
    Point foot = pen.stage.at(pen.number(), pen.number());
    double h = pen.number("h", 24);
    Colour colour = pen.colour("colour", named("slate"));
    groundShadow(pen, foot, 3);
    for (double width : {2.6, 1.4}) {
        Colour c = width > 2 ? colour.darker(40) : colour.lighter(15);
        cairo_set_source_rgb(pen.cr, c.r, c.g, c.b);
        cairo_set_line_width(pen.cr, width);
        cairo_set_line_cap(pen.cr, CAIRO_LINE_CAP_ROUND);
        cairo_move_to(pen.cr, foot.x, foot.y);
        cairo_line_to(pen.cr, foot.x, foot.y - h);
        cairo_stroke(pen.cr);
    }
    spot(pen.cr, foot.x, foot.y - h - 1, 7, 7, named("butter").faded(0.3));
    spot(pen.cr, foot.x, foot.y - h - 1, 3.6, 3.6, colour.darker(30));
    spot(pen.cr, foot.x, foot.y - h - 1, 2.8, 2.8, named("butter"));
    spot(pen.cr, foot.x - 0.8, foot.y - h - 2, 1, 1, named("white"));
}

// ball A B UP RADIUS COLOUR: tanks, balloons, snowmen
void ball(Pen& pen) {
    double a = pen.number(), b = pen.number(), up = pen.number(), radius = pen.number();
    Colour colour = pen.colour();
    Point at = pen.stage.at(a, b, up + radius);
    if (up == 0) groundShadow(pen, pen.stage.at(a, b), radius);
    crown(pen.cr, {{at.x, at.y, radius}}, colour, 0.9);
}

}  // namespace

void addGardenParts(Parts& parts) {
    parts.insert({{"plot", {plot}}, {"patch", {patch}}, {"tree", {tree}}, {"flowers", {flowers}}, {"rows", {rows, 5}},
                  {"fence", {fence}}, {"lamp", {lamp}}, {"ball", {ball}}});
}
