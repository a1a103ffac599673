// What lies and grows about the houses. Places are in tiles, sizes in points.
#include <algorithm>
#include <cmath>

#include "tools/pictures/Solid.h"

namespace {

// A rectangle that lies on the ground, as a path.
void flatBox(Pen& pen, double a0, double b0, double a1, double b1, double up = 0) {
    // Only lays the path; the caller then paints it or clips to it. With no current point, cairo
    // takes the first line_to as a move. `up` lifts the whole rectangle, in points.
    const Stage& stage = pen.stage;
    for (Point corner : {stage.at(a0, b0, up), stage.at(a1, b0, up), stage.at(a1, b1, up), stage.at(a0, b1, up)}) {
        cairo_line_to(pen.cr, corner.x, corner.y);
    }
    cairo_close_path(pen.cr);
}

void drawTufts(Pen& pen, Colour colour) {
    Stage& stage = pen.stage;
    // Five tufts to a tile, so a plot of 2 by 2 gets 20. Places run over the full stage, and the
    // clip in plot cuts off what falls outside its edge.
    for (int i = 0; i < stage.w * stage.l * 5; ++i) {
        const double a = stage.chance(0, stage.w), b = stage.chance(0, stage.l);
        spot(pen.cr, stage.at(a, b), stage.chance(1.5, 4), 1, colour.lighter(i % 2 ? 22 : -12).faded(0.6));
    }
}

void drawStones(Pen& pen, Colour colour) {
    Stage& stage = pen.stage;
    constexpr double size = 0.5;
    const Colour joint = colour.darker(18).faded(0.7);
    for (double a = size; a < stage.w; a += size) flatBox(pen, a - 0.02, 0, a + 0.02, stage.l);
    for (double b = size; b < stage.l; b += size) flatBox(pen, 0, b - 0.02, stage.w, b + 0.02);
    paint(pen.cr, joint);
    // There are four stones to a tile but two draws, so at most about half are lightened: 2 by 2
    // tiles make 8 draws over 16 stones. A stone drawn twice gets the layer twice and comes out
    // brighter.
    for (int i = 0; i < stage.w * stage.l * 2; ++i) {
        // floor picks a whole stone: a draw of 2.7 becomes 2, and that stone starts at 1.0.
        const double a = std::floor(stage.chance(0, stage.w / size)) * size;
        const double b = std::floor(stage.chance(0, stage.l / size)) * size;
        flatBox(pen, a + 0.03, b + 0.03, a + size - 0.03, b + size - 0.03);
        paint(pen.cr, colour.lighter(30).faded(0.4));
    }
}

void drawPlanks(Pen& pen, Colour colour) {
    for (double a = 0.25; a < pen.stage.w; a += 0.25) flatBox(pen, a - 0.02, 0, a + 0.02, pen.stage.l);
    paint(pen.cr, colour.darker(18).faded(0.7));
}

void drawFurrows(Pen& pen, Colour colour) {
    const double end = pen.stage.l - 0.14;
    // A width of 1 gives furrows at 0.34 and 0.68, for 1.02 is past the edge.
    for (double a = 0.34; a < pen.stage.w; a += 0.34) {
        flatBox(pen, a - 0.13, 0.14, a + 0.05, end);
        paint(pen.cr, colour.darker(20));
        // Painted second, over the first 0.08 of the dark 0.18 and 1 point higher, so the rest of
        // the dark strip shows as the shaded side.
        flatBox(pen, a - 0.13, 0.14, a - 0.05, end, 1);
        paint(pen.cr, colour.lighter(14));
    }
}

// plot KIND [COLOUR] h=3 in=0.04 rim=COLOUR: the piece of ground that a building brings along
void plot(Pen& pen) {
    // A row holds the word, the colour used when none is given, and the function for the surface.
    // A null draw leaves the ground bare.
    struct Kind {
        const char* name;
        const char* colour;
        void (*draw)(Pen&, Colour);
    };
    static constexpr Kind kinds[] = {{"grass", "lawn-3", drawTufts},
                                     {"paving", "paving", drawStones},
                                     {"planks", "plank", drawPlanks},
                                     {"furrows", "soil", drawFurrows},
                                     {"plain", "sand", nullptr}};
    const std::string name = pen.word();
    const Kind* kind =
        std::find_if(std::begin(kinds), std::end(kinds), [&](const Kind& k) { return name == k.name; });
    if (kind == std::end(kinds)) return pen.complain("plot knows no " + name);

    Stage& stage = pen.stage;
    const Colour colour = pen.more() ? pen.colour() : named(kind->colour);
    const Colour rim = pen.colour("rim", name == "grass" ? named("soil+12") : colour.darker(14));
    const double in = pen.number("in", 0.04), h = pen.number("h", 3), a1 = stage.w - in, b1 = stage.l - in;
    // The two sides that can be seen, at the near b and then the near a. They must come while
    // stage.foot still marks the old ground, as h is measured from there.
    face(pen, {stage.at(a1, in, h), stage.at(in, in, h), stage.at(in, in), stage.at(a1, in)},
         lit(rim, Side::left));
    face(pen, {stage.at(in, in, h), stage.at(in, b1, h), stage.at(in, b1), stage.at(in, in)},
         lit(rim, Side::right));
    // y grows downward, so taking h away raises the ground. From here stage.at without a height
    // lands on the upper edge of the sides just drawn, which is why the top face passes no h.
    stage.foot.y -= h;  // everything that comes later stands on this ground
    face(pen, {stage.at(in, in), stage.at(a1, in), stage.at(a1, b1), stage.at(in, b1)}, colour);
    if (!kind->draw) return;
    flatBox(pen, in, in, a1, b1);
    // Holds the surface inside the inset edge. The clip is not lifted again in this function, so
    // the sides and the top have to be drawn before it.
    cairo_clip(pen.cr);
    kind->draw(pen, colour);
}

// patch A B WIDE LONG COLOUR edge=yes water=no: a path, a bed or a pool, flat on the ground
void patch(Pen& pen) {
    // Plain values are taken in the order of these calls, so the lines must keep the order of the
    // words above; options such as water are asked for by name.
    const double a = pen.number(), b = pen.number(), wide = pen.number(), deep = pen.number();
    const Colour colour = pen.colour();
    const bool water = pen.is("water");
    if (pen.is("edge", true)) {
        // A box 0.05 larger on all four sides, painted first; the patch then covers its middle and
        // leaves a border of that width.
        flatBox(pen, a - 0.05, b - 0.05, a + wide + 0.05, b + deep + 0.05);
        paint(pen.cr, water ? named("stone+20") : colour.darker(22));
    }
    flatBox(pen, a, b, a + wide, b + deep);
    paint(pen.cr, colour);
    if (!water) return;
    // The pool becomes the clip, because a glint reaches 4 points to each side of its place and
    // would run over the edge.
    flatBox(pen, a, b, a + wide, b + deep);
    cairo_clip(pen.cr);
    flatBox(pen, a + wide - 0.12, b, a + wide, b + deep);
    flatBox(pen, a, b + deep - 0.12, a + wide, b + deep);
    paint(pen.cr, colour.darker(26).faded(0.6));
    // The 2 keeps some glints on a small pool: 2 by 1 tiles get 10, a quarter of a tile gets 3.
    for (int i = 0; i < wide * deep * 4 + 2; ++i) {
        const double x = a + pen.stage.chance(0.1, wide), y = b + pen.stage.chance(0.1, deep);
        spot(pen.cr, pen.stage.at(x, y), 4, 0.7, {1, 1, 1, 0.6});
    }
}

// Call it before drawing the thing itself, which then covers the middle of its shadow. On a stage
// of 1 by 1 the cap is 13 points, so a radius of 20 shrinks to 13.
void groundShadow(Pen& pen, Point foot, double radius) {
    const double footprint = pen.stage.w + pen.stage.l;  // its edge would cut a larger one off; `flat` has none
    const double r = footprint > 0 ? std::min(radius, footprint * 6.5) : radius;
    // Both ellipses are shifted right, away from the light at the upper left. Where they overlap,
    // two layers of 0.13 make about 0.24, so the shadow is weaker at its rim.
    spot(pen.cr, {foot.x + r * 0.35, foot.y + 1}, r * 1.15, r * 0.5, {0.2, 0.2, 0.2, 0.13});
    spot(pen.cr, {foot.x + r * 0.25, foot.y + 0.5}, r * 0.85, r * 0.38, {0.2, 0.2, 0.2, 0.13});
}

// For a tree the place is measured from its foot, with y negative above it; ball passes a place on
// the canvas. The list also tells drawFruit where fruit can hang.
struct Puff {
    double x, y, r;
};

// Rounded leaves: a dark rim about them all, and light from the upper left on each.
void drawCrown(cairo_t* cr, const std::vector<Puff>& puffs, Colour leaf, double rim) {
    // All rims come in a pass of their own. Drawn along with its puff, a later rim would leave a
    // dark ring across the leaves painted before it.
    for (const Puff& p : puffs) spot(cr, {p.x, p.y}, p.r + rim, p.r + rim, leaf.darker(44));
    for (const Puff& p : puffs) {
        cairo_pattern_t* light =
            cairo_pattern_create_radial(p.x - p.r * 0.35, p.y - p.r * 0.45, p.r * 0.1, p.x, p.y, p.r);
        for (auto [place, c] : {std::pair{0.0, leaf.lighter(32)}, {0.55, leaf}, {1.0, leaf.darker(22)}}) {
            cairo_pattern_add_color_stop_rgb(light, place, c.r, c.g, c.b);
        }
        ellipse(cr, {p.x, p.y}, p.r, p.r);
        cairo_set_source(cr, light);
        // cairo_set_source holds its own reference to the pattern, so ours can be given up before
        // the fill.
        cairo_pattern_destroy(light);
        cairo_fill(cr);
    }
}

// `top` is negative, as the foot is at 0 0 and y grows downward. The trunk is 1.6 times `wide` at
// the ground and 0.8 times at the top.
void drawTrunk(cairo_t* cr, double top, double wide, Colour bark) {
    cairo_move_to(cr, -wide * 0.8, 0);
    cairo_curve_to(cr, -wide * 0.35, -2, -wide * 0.4, top, -wide * 0.4, top);
    cairo_line_to(cr, wide * 0.4, top);
    cairo_curve_to(cr, wide * 0.4, top, wide * 0.35, -2, wide * 0.8, 0);
    cairo_close_path(cr);
    fillAndOutline(cr, bark, bark.darker(40), 0.9);
}

void drawFruit(cairo_t* cr, const std::vector<Puff>& puffs, Colour colour, Colour rim, double size, int each) {
    for (size_t i = 0; i < puffs.size(); ++i) {
        for (int k = 0; k < each; ++k) {
            // Worked out, not left to chance: puff 0 has its first fruit at 0.6 radians and its
            // second at 7.8, puff 1 starts at 3.0. The first sits near the middle, the others at
            // 0.6 of the radius.
            const double angle = 2.4 * (k * 3 + static_cast<double>(i)) + 0.6,
                         away = puffs[i].r * (k ? 0.6 : 0.15);
            const Point at{puffs[i].x + std::cos(angle) * away, puffs[i].y + std::sin(angle) * away};
            spot(cr, at, size + 0.7, size + 0.7, rim);
            spot(cr, at, size, size, colour);
            spot(cr, {at.x - size * 0.3, at.y - size * 0.35}, size * 0.35, size * 0.35,
                 Colour{1, 1, 1, 0.8}.faded(colour.a));
        }
    }
}

// Each kind draws itself with its foot at 0 0 and gives the places for its fruit; s is a hundredth of its height.
std::vector<Puff> drawPine(cairo_t* cr, double s, Colour leaf, Colour bark) {
    std::vector<Puff> puffs;
    drawTrunk(cr, -20 * s, 8 * s, bark);
    // From the bottom up, so each tier covers the tip of the one below. In hundredths, the lowest
    // runs from -14 to -58 and the last from -64 to -100, the full height.
    for (int tier = 0; tier < 3; ++tier) {
        const double y = -(14 + tier * 25) * s, wide = (34 - tier * 8) * s, high = (44 - tier * 4) * s;
        cairo_move_to(cr, 0, y - high);
        cairo_curve_to(cr, wide * 0.3, y - high * 0.5, wide * 0.8, y - high * 0.15, wide, y);
        cairo_curve_to(cr, wide * 0.5, y + 7 * s, -wide * 0.5, y + 7 * s, -wide, y);
        cairo_curve_to(cr, -wide * 0.8, y - high * 0.15, -wide * 0.3, y - high * 0.5, 0, y - high);
        cairo_close_path(cr);
        setRoundShade(cr, -wide, wide, leaf);
        cairo_fill_preserve(cr);
        outline(cr, leaf.darker(46), std::max(0.8, 2.2 * s));
        // Not drawn as leaves; it only gives drawFruit a middle and a reach within the tier.
        puffs.push_back({0, y - high * 0.2, wide * 0.7});
    }
    return puffs;
}

std::vector<Puff> drawPalm(cairo_t* cr, double s, Colour leaf, Colour bark) {
    drawTrunk(cr, -66 * s, 8 * s, bark.lighter(16));
    // The order is that of painting: the low side leaves first, and last the one at 270, which
    // points straight up because cairo turns clockwise when y grows downward.
    for (double degrees : {200.0, 340.0, 170.0, 10.0, 235.0, 305.0, 270.0}) {
        // A leaf that points left is turned by about half a circle and would arch downward. The
        // changed sign flips it, so leaves on both sides rise and then droop.
        const double angle = degrees * M_PI / 180, bend = std::cos(angle) > 0 ? s : -s;
        cairo_save(cr);
        cairo_translate(cr, 0, -68 * s);
        cairo_rotate(cr, angle);
        cairo_move_to(cr, 0, 0);
        cairo_curve_to(cr, 14 * s, -12 * bend, 30 * s, -8 * bend, 40 * s, 9 * bend);
        cairo_curve_to(cr, 28 * s, 3 * bend, 12 * s, 6 * bend, 0, 0);
        cairo_close_path(cr);
        fillAndOutline(cr, leaf.lighter(degrees > 180 && degrees < 320 ? 14 : -10), leaf.darker(44),
                       std::max(0.8, 2 * s));
        cairo_restore(cr);
    }
    return {{0, -62 * s, 7 * s}};
}

std::vector<Puff> drawLeafy(cairo_t* cr, const std::string& kind, double s, Colour leaf, Colour bark) {
    // In hundredths of the size. This set is the round tree, and it also serves a kind that none
    // of the tests below knows.
    std::vector<Puff> puffs{{-3, -78, 19},  {-22, -60, 19}, {20, -62, 20},
                            {-14, -44, 17}, {15, -43, 18},  {0, -58, 21}};
    // A bush reaches only 22 + 21 = 43 hundredths up, so its SIZE is more than twice its height.
    if (kind == "bush") puffs = {{-20, -14, 17}, {20, -14, 17}, {0, -22, 21}, {0, -10, 18}};
    if (kind == "tall")
        puffs = {{0, -82, 14}, {-7, -66, 16}, {8, -62, 16}, {-5, -46, 18}, {7, -42, 17}, {0, -32, 15}};
    for (Puff& p : puffs) p = {p.x * s, p.y * s, p.r * s};
    if (kind != "bush") drawTrunk(cr, -40 * s, 11 * s, bark);
    drawCrown(cr, puffs, leaf, std::max(0.8, 2.2 * s));
    return puffs;
}

// tree A B SIZE kind=round|tall|pine|palm|bush leaf=COLOUR bark=COLOUR fruit=COLOUR rim=COLOUR berry=4.5 up=0
// shadow=yes
void tree(Pen& pen) {
    const double a = pen.number(), b = pen.number(), size = pen.number(), s = size / 100;
    const std::string kind = pen.word("kind", "round");
    const Colour leaf = pen.colour("leaf", named(kind == "pine" ? "pine" : "leaf"));
    // Alpha 0 stands for no fruit; the test at the end of the function relies on it.
    const Colour bark = pen.colour("bark", named("bark")), fruit = pen.colour("fruit", {0, 0, 0, 0});
    const Colour rim = pen.colour("rim", fruit.darker(40));  // of each fruit
    // At SIZE 40 the usual berry is 4.5 * 0.4 = 1.8 points; at SIZE 20 it would be 0.9 and is held
    // at 1.3.
    const double berry = std::max(1.3, pen.number("berry", 4.5) * s);
    const Point foot = pen.stage.at(a, b, pen.number("up", 0));
    // Before cairo_translate, since groundShadow takes the foot as a place on the canvas.
    if (pen.is("shadow", true)) groundShadow(pen, foot, size * (kind == "tall" || kind == "palm" ? 0.24 : 0.34));
    cairo_translate(pen.cr, foot.x, foot.y);
    const std::vector<Puff> puffs = kind == "pine"   ? drawPine(pen.cr, s, leaf, bark)
                                    : kind == "palm" ? drawPalm(pen.cr, s, leaf, bark)
                                                     : drawLeafy(pen.cr, kind, s, leaf, bark);
    if (fruit.a > 0) drawFruit(pen.cr, puffs, fruit, rim, berry, kind == "palm" ? 3 : 2);
}

// flowers A B WIDE LONG COLOUR [COLOUR] many=N size=1.7
void flowers(Pen& pen) {
    const double a = pen.number(), b = pen.number(), wide = pen.number(), deep = pen.number();
    const Colour one = pen.colour(), two = pen.more() ? pen.colour() : one;
    // Without `many`, 1 by 0.5 tiles get 13 flowers, and a bed too small for 4 still gets 4. A
    // given number is not raised, so many=0 draws none.
    const int many = static_cast<int>(pen.number("many", std::max(4.0, wide * deep * 26)));
    const double s = pen.number("size", 1.7);
    std::vector<Point> places;
    for (int i = 0; i < many; ++i) {
        const double x = a + pen.stage.chance(0, wide), y = b + pen.stage.chance(0, deep);
        places.push_back(pen.stage.at(x, y));
    }
    // Lower on the canvas is nearer, so near flowers are painted last and overlap those behind
    // them.
    std::sort(places.begin(), places.end(), [](Point x, Point y) { return x.y < y.y; });
    for (size_t i = 0; i < places.size(); ++i) {
        const auto [x, y] = places[i];
        const Colour colour = i % 2 ? two : one;
        spot(pen.cr, {x, y}, s * 1.25, s * 0.9, named("leaf"));
        spot(pen.cr, {x, y - s * 1.4}, s, s, colour.darker(20));
        spot(pen.cr, {x - 0.2, y - s * 1.5}, s * 0.75, s * 0.75, colour);
        spot(pen.cr, {x, y - s * 1.4}, s * 0.3, s * 0.3, named("butter"));
    }
}

// rows A B WIDE LONG SIZE stepa=0.5 stepb=0.5 uneven=0.06 PART ...: plants in lines, each an upright picture
void rows(Pen& pen) {
    const double a = pen.number(), b = pen.number(), wide = pen.number(), deep = pen.number(), size = pen.number();
    const double uneven = pen.number("uneven", 0.06);
    // The step is only a wish: a width of 1.6 at 0.5 gives 3.2, rounded to 3, and the plants then
    // stand about 0.53 apart.
    const int countA = std::max(1, static_cast<int>(std::lround(wide / pen.number("stepa", 0.5))));
    const int countB = std::max(1, static_cast<int>(std::lround(deep / pen.number("stepb", 0.5))));
    // From the far corner to the near one, so that nearer plants cover those behind.
    for (int i = countA - 1; i >= 0; --i) {
        for (int k = countB - 1; k >= 0; --k) {
            const double da = pen.stage.chance(-uneven, uneven), db = pen.stage.chance(-uneven, uneven);
            const Point foot =
                pen.stage.at(a + wide * (i + 0.5) / countA + da, b + deep * (k + 0.5) / countB + db);
            spot(pen.cr, {foot.x + size * 0.08, foot.y}, size * 0.34, size * 0.13, {0.2, 0.15, 0.15, 0.25});
            cairo_save(pen.cr);
            // The origin goes half a SIZE above the foot, so y = 50 in the inner picture falls on
            // the foot once scaled.
            cairo_translate(pen.cr, foot.x, foot.y - size / 2);
            cairo_scale(pen.cr, size / 100, size / 100);
            // Each plant has a number of its own: 3 by 2 plants count down from 5 to 0.
            pen.drawInside({{"i", std::to_string(i * countB + k)}});
            cairo_restore(pen.cr);
        }
    }
}

// fence A B A2 B2 COLOUR h=7 kind=pickets|rails|hedge|wall
void fence(Pen& pen) {
    const double a = pen.number(), b = pen.number(), a2 = pen.number(), b2 = pen.number();
    const Colour colour = pen.colour();
    const double h = pen.number("h", 7);
    const std::string kind = pen.word("kind", "pickets");
    const bool alongA = std::abs(a2 - a) > std::abs(b2 - b);
    if (kind == "hedge" || kind == "wall") {
        // block changes the current body. Putting the old one back lets a roof that follows go
        // onto the building and not onto the hedge.
        const Body old = pen.stage.body;
        const double thick = kind == "hedge" ? 0.16 : 0.1;
        // The ends may be given in either order, but the box needs the lower one first.
        const auto [a0, a1] = std::minmax(a, a2);
        const auto [b0, b1] = std::minmax(b, b2);
        block(pen, {a0, b0, a1 + (alongA ? 0 : thick), b1 + (alongA ? thick : 0), 0, h}, colour);
        pen.stage.body = old;
        return;
    }
    const Point from = pen.stage.at(a, b), to = pen.stage.at(a2, b2);
    const Colour wood = lit(colour, alongA ? Side::left : Side::right), rim = colour.darker(42);
    auto bar = [&](Point start, Point end, double width) {
        line(pen.cr, start, end, width + 1, rim.faded(0.65));
        line(pen.cr, start, end, width, wood);
    };
    for (double height : {0.35, 0.72}) bar({from.x, from.y - h * height}, {to.x, to.y - h * height}, 1.2);
    const double length = std::hypot(a2 - a, b2 - b);
    // Counts the gaps, so the loop draws one post more: 2 tiles of pickets make 10 gaps and 11
    // posts. The least of 1 avoids a division by 0 when both ends are the same.
    const int posts = std::max(1, static_cast<int>(length * (kind == "rails" ? 2.2 : 5)));
    for (int i = 0; i <= posts; ++i) {
        const Point foot = between(from, to, static_cast<double>(i) / posts);
        bar(foot, {foot.x, foot.y - h}, 1.7);
    }
}

// lamp A B h=24 colour=slate
void lamp(Pen& pen) {
    const double a = pen.number(), b = pen.number(), h = pen.number("h", 24);
    const Colour colour = pen.colour("colour", named("slate"));
    const Point foot = pen.stage.at(a, b), light{foot.x, foot.y - h - 1};
    groundShadow(pen, foot, 3);
    line(pen.cr, foot, {foot.x, foot.y - h}, 2.6, colour.darker(40));
    line(pen.cr, foot, {foot.x, foot.y - h}, 1.4, colour.lighter(15));
    // From large to small, as each spot would hide a smaller one painted before it.
    spot(pen.cr, light, 7, 7, named("butter/30"));
    spot(pen.cr, light, 3.6, 3.6, colour.darker(30));
    spot(pen.cr, light, 2.8, 2.8, named("butter"));
    spot(pen.cr, {light.x - 0.8, light.y - 1}, 1, 1, named("white"));
}

// ball A B UP RADIUS COLOUR: a tank, a bale, a table from above
void ball(Pen& pen) {
    const double a = pen.number(), b = pen.number(), up = pen.number(), radius = pen.number();
    // Adding the radius puts the underside of the ball, not its middle, at `up`.
    const Point middle = pen.stage.at(a, b, up + radius);
    if (up == 0) groundShadow(pen, pen.stage.at(a, b), radius);
    drawCrown(pen.cr, {{middle.x, middle.y, radius}}, pen.colour(), 0.9);
}

}  // namespace

// The functions above are in the unnamed namespace, so other code reaches them only through this
// table.
void addGardenParts(Parts& parts) {
    parts.insert({{"plot", {plot}},
                  {"patch", {patch}},
                  {"tree", {tree}},
                  {"flowers", {flowers}},
                  {"rows", {rows, 5}},
                  {"fence", {fence}},
                  {"lamp", {lamp}},
                  {"ball", {ball}}});
}
