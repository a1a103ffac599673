// Roofs. They go onto the block or tower before them; h is their height in points.
#include <algorithm>
#include <cmath>

#include "tools/pictures/Solid.h"

namespace {

// Rows of tiles: the eave from p0 to p1, the ridge from p3 to p2.
void slope(Pen& pen, Point p0, Point p1, Point p2, Point p3, Colour colour) {
    face(pen, {p3, p2, p1, p0}, colour, 7);
    // Counted from the length of the p0 side on the canvas: 20 points give 4 rows with 3 lines
    // between them. The least of 2 leaves one line on even the lowest roof.
    const int rows = std::max(2, static_cast<int>(std::hypot(p3.x - p0.x, p3.y - p0.y) / 4.5));
    for (int row = 1; row < rows; ++row) {
        const double share = static_cast<double>(row) / rows;
        const Point from = between(p0, p3, share), to = between(p1, p2, share);
        line(pen.cr, from, to, 0.9, colour.darker(34).faded(0.5));
        line(pen.cr, {from.x, from.y + 1}, {to.x, to.y + 1}, 0.9, colour.lighter(30).faded(0.45));
    }
    line(pen.cr, {p0.x, p0.y + 0.5}, {p1.x, p1.y + 0.5}, 1.8, colour.darker(30));
}

// gable COLOUR h=14 along=a over=0.14 trim=COLOUR walls=COLOUR: two slopes; `along` is the way its ridge runs
void gable(Pen& pen) {
    const Body body = pen.stage.body;
    const Colour roof = pen.colour(), trim = pen.colour("trim", roof.lighter(30));
    const Colour walls = pen.colour("walls", named("cream"));
    const double h = pen.number("h", 14), over = pen.number("over", 0.14);
    const bool alongA = pen.word("along", "a") == "a";
    // Measured across the ridge, from near to far, and along it, from the gable that can be seen on.
    const double near = alongA ? body.b0 : body.a0, far = alongA ? body.b1 : body.a1, middle = (near + far) / 2;
    const double front = alongA ? body.a0 : body.b0, back = alongA ? body.a1 : body.b1;
    // The overhang carries on the pitch of the slope and so ends below the top of the body: h=14
    // over half a width of 1 tile gives 1.96 for over=0.14. The body must have some width here.
    const double drop = h * over / (middle - near);
    // Lets the rest speak of along and across only; for a ridge along b the two change places.
    auto at = [&](double along, double across, double up) {
        return alongA ? pen.stage.at(along, across, body.top + up) : pen.stage.at(across, along, body.top + up);
    };
    const Point ridgeFront = at(front - over, middle, h), ridgeBack = at(back + over, middle, h);
    // With half a width of 1 tile the limit is 20, so h=14 draws the far slope; with 0.5 it is 10
    // and the slope is left out.
    if (h < 20 * (middle - near)) {  // else the far slope is hidden
        slope(pen, at(back + over, far + over, -drop), at(front - over, far + over, -drop), ridgeFront, ridgeBack,
              roof.lighter(alongA ? -12 : 16));
    }
    // Drawn between the slopes: it covers the end of the far one, and the overhang of the near one
    // then covers its edge.
    face(pen, {at(front, middle, h), at(front, far, 0), at(front, near, 0)},
         lit(walls, alongA ? Side::right : Side::left));
    slope(pen, at(front - over, near - over, -drop), at(back + over, near - over, -drop), ridgeBack, ridgeFront,
          roof.lighter(alongA ? 10 : -16));
    const Colour board = alongA ? trim.darker(12) : trim;
    line(pen.cr, at(front - over, far, 0), ridgeFront, 2.2, board);
    line(pen.cr, ridgeFront, at(front - over, near - over, -drop), 2.2, board);
    line(pen.cr, ridgeFront, ridgeBack, 1.8, roof.lighter(26));
}

// hip COLOUR h=14 over=0.14 flat=0: four slopes; flat = how much of their upper part is cut off
void hip(Pen& pen) {
    const Body body = pen.stage.body;
    const Colour roof = pen.colour();
    const double h = pen.number("h", 14), o = pen.number("over", 0.14), cut = pen.number("flat", 0);
    // How far the slopes reach in from the walls. On 3 by 2 tiles it is 1, which leaves a ridge 1
    // long; on a square the upper corners meet in a point. `flat` must stay below 1, as drop
    // divides by this.
    const double half = std::min(body.a1 - body.a0, body.b1 - body.b0) / 2 * (1 - cut), drop = h * o / half;
    auto at = [&](double a, double b, double up) { return pen.stage.at(a, b, body.top + up); };
    const Point front = at(body.a0 - o, body.b0 - o, -drop), left = at(body.a1 + o, body.b0 - o, -drop);
    const Point right = at(body.a0 - o, body.b1 + o, -drop), back = at(body.a1 + o, body.b1 + o, -drop);
    const Point upFront = at(body.a0 + half, body.b0 + half, h), upLeft = at(body.a1 - half, body.b0 + half, h);
    const Point upRight = at(body.a0 + half, body.b1 - half, h), upBack = at(body.a1 - half, body.b1 - half, h);
    if (h < 20 * half) {
        slope(pen, left, back, upBack, upLeft, roof.lighter(18));
        slope(pen, right, back, upBack, upRight, roof.darker(8));
    }
    slope(pen, front, left, upLeft, upFront, roof.lighter(10));
    slope(pen, front, right, upRight, upFront, roof.darker(16));
    if (cut > 0) face(pen, {upFront, upLeft, upBack, upRight}, roof.lighter(30));
    // The type of the list comes from the first entry, the only one that spells out std::pair. The
    // hip at the back gets no line.
    for (auto [from, to] :
         {std::pair{left, upLeft}, {front, upFront}, {right, upRight}, {upFront, upLeft}, {upFront, upRight}}) {
        line(pen.cr, from, to, 1.6, roof.lighter(30));
    }
}

// terrace COLOUR rim=4 floor=COLOUR over=0.06: a flat roof behind a low wall
void terrace(Pen& pen) {
    const Body body = pen.stage.body;
    const Colour colour = pen.colour(), floor = pen.colour("floor", colour.darker(10));
    // Makes the wall 0.14 thick for any `over`: at 0.06 its outer edge lies 0.06 outside the body
    // and its inner edge 0.08 within.
    const double rim = pen.number("rim", 4), o = pen.number("over", 0.06), in = o - 0.14;
    const double up = body.top + rim;
    block(pen, {body.a0 - o, body.b0 - o, body.a1 + o, body.b1 + o, body.top - 1.5, up}, colour);
    auto corner = [&](bool back, bool right, double height) {
        return pen.stage.at(back ? body.a1 + in : body.a0 - in, right ? body.b1 + in : body.b0 - in, height);
    };
    const std::vector<Point> hole{corner(false, false, up), corner(true, false, up), corner(true, true, up),
                                  corner(false, true, up)};
    // The floor lies lower than the opening, so on the canvas its near corners slip out below it.
    // The clip cuts off what the near walls would hide.
    cairo_save(pen.cr);
    for (Point point : hole) cairo_line_to(pen.cr, point.x, point.y);
    cairo_clip(pen.cr);
    face(pen,
         {corner(false, false, body.top), corner(true, false, body.top), corner(true, true, body.top),
          corner(false, true, body.top)},
         floor);
    // Only the two far walls show their inner sides; the near two turn theirs away.
    face(pen, {hole[1], hole[2], corner(true, true, body.top), corner(true, false, body.top)},
         lit(colour, Side::right));
    face(pen, {hole[2], hole[3], corner(false, true, body.top), corner(true, true, body.top)},
         lit(colour, Side::left));
    cairo_restore(pen.cr);
    // block has changed the current body; with the old one back, later parts measure from the
    // floor and not from the rim.
    pen.stage.body = body;
}

// saw COLOUR teeth=3 h=11 walls=COLOUR: the roof of a factory, glass to the left
void saw(Pen& pen) {
    const Body body = pen.stage.body;
    const Colour roof = pen.colour(), walls = pen.colour("walls", named("cream"));
    const int teeth = static_cast<int>(pen.number("teeth", 3));
    // Needs at least 1 tooth. Three teeth on 2 tiles are about 0.67 deep each.
    const double h = pen.number("h", 11), depth = (body.b1 - body.b0) / teeth;
    auto at = [&](double a, double b, double up) { return pen.stage.at(a, b, body.top + up); };
    // From far to near, so each tooth covers the one behind. Its glass stands upright at the near
    // edge, and the tiles fall from there to the far edge.
    for (int tooth = teeth - 1; tooth >= 0; --tooth) {
        const double near = body.b0 + tooth * depth, far = near + depth;
        const Point left = at(body.a1, near, h), right = at(body.a0, near, h);
        slope(pen, at(body.a0, far, 0), at(body.a1, far, 0), left, right, roof.darker(4));
        face(pen, {right, at(body.a0, far, 0), at(body.a0, near, 0)}, lit(walls, Side::right));
        face(pen, {left, right, at(body.a0, near, 0), at(body.a1, near, 0)}, named("glass+10"), 12);
        // Two panes to a tile: a width of 1.5 gives 3 panes and so 2 bars.
        const int panes = std::max(2, static_cast<int>((body.a1 - body.a0) * 2));
        for (int pane = 1; pane < panes; ++pane) {
            const double a = body.a0 + (body.a1 - body.a0) * pane / panes;
            line(pen.cr, at(a, near, h), at(a, near, 0), 1, named("white"));
        }
        line(pen.cr, left, right, 2, roof.lighter(22));
    }
}

// vault COLOUR h=14 along=a walls=COLOUR: half round, as on a hall or a greenhouse
void vault(Pen& pen) {
    const Body body = pen.stage.body;
    const Colour roof = pen.colour(), walls = pen.colour("walls", named("cream"));
    const double h = pen.number("h", 14);
    const bool alongA = pen.word("along", "a") == "a";
    const double near = alongA ? body.b0 : body.a0, far = alongA ? body.b1 : body.a1;
    const double front = alongA ? body.a0 : body.b0, back = alongA ? body.a1 : body.b1;
    auto at = [&](double along, double angle) {
        // Angle 0 is the near eave, half of pi the ridge and pi the far eave; cosine gives the way
        // across, sine the height.
        const double across = (near + far) / 2 - std::cos(angle) * (far - near) / 2;
        const double up = body.top + std::sin(angle) * h;
        return alongA ? pen.stage.at(along, across, up) : pen.stage.at(across, along, up);
    };
    constexpr int strips = 14;
    // Far strips first, so that the near side covers them on a high vault.
    for (int i = strips - 1; i >= 0; --i) {
        const double from = M_PI * i / strips, to = M_PI * (i + 1) / strips;
        // Brightest where it looks up and to the left.
        const double light = alongA ? std::sin(from + 0.9) : std::sin(from) * 0.9 - std::cos(from) * 0.55;
        face(pen, {at(front, from), at(back, from), at(back, to), at(front, to)}, roof.lighter(light * 34 - 16));
    }
    std::vector<Point> end;
    for (int i = 0; i <= strips; ++i) end.push_back(at(front, M_PI * i / strips));
    face(pen, end, lit(walls, alongA ? Side::right : Side::left));
    for (int i = 0; i < strips; ++i) line(pen.cr, end[i], end[i + 1], 2.2, roof.lighter(24));
}

// The near half of the circle under a round roof, from its right end to its left.
void eave(cairo_t* cr, Point middle, double radius) {
    // Only adds to the path. As y grows downward, the arc from 0 to pi passes through the lowest
    // point and ends at the left, where cone and dome go on. The restore keeps the path but drops
    // the scale, which would squash a later outline.
    cairo_save(cr);
    cairo_translate(cr, middle.x, middle.y);
    cairo_scale(cr, radius, radius / 2);
    cairo_arc(cr, 0, 0, 1, 0, M_PI);
    cairo_restore(cr);
}

struct Round {
    Point middle;
    double radius;
};

Round roundTop(const Body& body, const Stage& stage, double over) {
    // The shorter side counts, so that the circle suits a narrow body too; roundWidth turns tiles
    // into points.
    return {stage.at((body.a0 + body.a1) / 2, (body.b0 + body.b1) / 2, body.top),
            roundWidth * (std::min(body.a1 - body.a0, body.b1 - body.b0) / 2 + over)};
}

void fillRoof(cairo_t* cr, const Round& top, Colour roof) {
    // Expects the closed shape as the current path, and the fill preserves it for the outline.
    setRoundShade(cr, top.middle.x - top.radius, top.middle.x + top.radius, roof);
    cairo_fill_preserve(cr);
    outline(cr, roof.darker(46).faded(0.8), 1);
}

// cone COLOUR h=24 over=0.12
void cone(Pen& pen) {
    cairo_t* cr = pen.cr;
    const Colour roof = pen.colour();
    const double h = pen.number("h", 24);
    const Round top = roundTop(pen.stage.body, pen.stage, pen.number("over", 0.12));
    const auto [x, y] = top.middle;
    const double r = top.radius;
    spot(cr, top.middle, r, r / 2, roof.lighter(12));  // the far half, which a low roof does not hide
    eave(cr, top.middle, r);
    // Goes on from the left end of the eave to the tip; the next curve comes down to the right
    // end.
    cairo_curve_to(cr, x - r * 0.55, y - h * 0.35, x - 2, y - h * 0.8, x, y - h);
    cairo_curve_to(cr, x + 2, y - h * 0.8, x + r * 0.55, y - h * 0.35, x + r, y);
    cairo_close_path(cr);
    fillRoof(cr, top, roof);
    // With h=24 the lower ring lies 24 * 0.3 * 0.8 = 5.76 points up and has 0.7 of the radius.
    for (double share : {0.3, 0.58}) {
        eave(cr, {x, y - h * share * 0.8}, r * (1 - share));
        outline(cr, roof.darker(30).faded(0.45), 1);
    }
    spot(cr, {x, y - h}, 2, 2, named("gold"));
}

// dome COLOUR h=HALF-ITS-WIDTH over=0.02
void dome(Pen& pen) {
    cairo_t* cr = pen.cr;
    const Colour roof = pen.colour();
    const Round top = roundTop(pen.stage.body, pen.stage, pen.number("over", 0.02));
    const auto [x, y] = top.middle;
    // The radius is already in points, so it can serve as the usual height.
    const double r = top.radius, h = pen.number("h", r);
    eave(cr, top.middle, r);
    cairo_curve_to(cr, x - r, y - h * 0.75, x - r * 0.5, y - h, x, y - h);
    cairo_curve_to(cr, x + r * 0.5, y - h, x + r, y - h * 0.75, x + r, y);
    cairo_close_path(cr);
    fillRoof(cr, top, roof);
    // The glint is placed and tilted by moving the axes. They are not put back here, so it has to
    // come last.
    cairo_translate(cr, x - r * 0.36, y - h * 0.62);
    cairo_rotate(cr, -0.6);
    spot(cr, {}, r * 0.24, h * 0.12, {1, 1, 1, 0.55});
}

}  // namespace

void addRoofParts(Parts& parts) {
    parts.insert({{"gable", {gable}},
                  {"hip", {hip}},
                  {"terrace", {terrace}},
                  {"saw", {saw}},
                  {"vault", {vault}},
                  {"cone", {cone}},
                  {"dome", {dome}}});
}
