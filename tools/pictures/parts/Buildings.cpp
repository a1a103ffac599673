// Houses and what is on them. Places are in tiles from the footprint's lower corner, a to the upper left and b to the
// upper right; heights and sizes in points. Roofs, windows and the rest go onto the block or tower before them.
#include <algorithm>
#include <cmath>
#include <sstream>

#include "tools/pictures/Solid.h"

namespace {

// Draws the parts of a house with cairo. Each part reads its arguments from the Pen, turns tile
// places into screen points through pen.stage and paints straight away, so within a part the far
// faces must come before the near ones that cover them. What ties the parts together is
// pen.stage.body: the block and tower parts leave their box there, and roofs, windows and doors
// measure themselves from it. Parts that call block only as a helper copy that box first and put
// it back afterwards. The table filled at the end makes the parts reachable by name.
Colour named(const char* name) { return *colourNamed(name); }

// Filling also empties cairo's current path, so the next shape starts afresh. Code that wants to
// stroke the same outline as well uses cairo_fill_preserve instead.
void paint(cairo_t* cr, Colour colour) {
    cairo_set_source_rgba(cr, colour.r, colour.g, colour.b, colour.a);
    cairo_fill(cr);
}

// block [A B WIDE LONG] h=20 walls=cream up=0 in=0.2: without a place it stands `in` tiles from the footprint's edge
Body bodyOf(Pen& pen) {
    Stage& stage = pen.stage;
    double in = pen.number("in", 0.2);
    // On a footprint of 2 by 2 tiles with in=0.2 the body runs from 0.2 to 1.8 both ways.
    Body body{in, in, stage.w - in, stage.l - in};
    if (pen.more()) {
        // The comma operator fixes the order of reading: first both coordinates, then width and
        // length. As function arguments they could be read in any order.
        body.a0 = pen.number(), body.b0 = pen.number();
        body.a1 = body.a0 + pen.number(), body.b1 = body.b0 + pen.number();
    }
    body.bottom = pen.number("up", 0);
    // The height counts from the bottom, not from the ground: up=20 h=20 gives a body from 20 to
    // 40.
    body.top = body.bottom + pen.number("h", 20);
    return body;
}

void blockPart(Pen& pen) {
    Body body = bodyOf(pen);
    block(pen, body, pen.colour("walls", named("cream")));
}

// slab: as block, but what follows still goes onto the body before it
void slab(Pen& pen) {
    // A copy, not a reference, since blockPart makes its own block the current body.
    Body old = pen.stage.body;
    blockPart(pen);
    pen.stage.body = old;
}

// tower [A B RADIUS] h=40 walls=cream up=0: a round one
void tower(Pen& pen) {
    Stage& stage = pen.stage;
    // Without arguments the tower stands in the middle and keeps 0.2 tiles clear of the nearer
    // edges: on 2 by 2 tiles a and b are 1 and r is 0.8.
    double a = stage.w / 2, b = stage.l / 2, r = std::min(a, b) - 0.2;
    if (pen.more()) a = pen.number(), b = pen.number(), r = pen.number();
    // `narrow` is the share of the radius that is left at the top: 1 gives upright walls, less
    // makes them lean inwards.
    double up = pen.number("up", 0), narrow = pen.number("narrow", 1);
    Body body{a - r, b - r, a + r, b + r, up, up + pen.number("h", 40), true};
    Colour walls = pen.colour("walls", named("cream"));
    // Only a tower that stands on the ground casts a shadow; one set on another body with `up`
    // does not.
    if (up == 0) castShadow(pen, body);
    stage.body = body;

    Point top = stage.at(a, b, body.top), foot = stage.at(a, b, body.bottom);
    // Half widths on the screen, in points, at the foot and at the top.
    double low = roundWidth * r, high = low * narrow;
    // Goes down the left wall, along the near half of the foot circle and up the right wall. The
    // top is closed with a straight line, which the round spot painted at the end hides.
    auto outline = [&] {
        cairo_move_to(pen.cr, top.x - high, top.y);
        cairo_line_to(pen.cr, foot.x - low, foot.y);
        // Scaling the unit circle to half its width in height gives the flattened ellipse. The
        // path keeps its place when the matrix is restored, and the later stroke is then equally
        // thick all round.
        cairo_save(pen.cr);
        cairo_translate(pen.cr, foot.x, foot.y);
        cairo_scale(pen.cr, low, low / 2);
        // With y pointing down, going backwards from pi to 0 passes through the lowest point, so
        // this is the half nearer to the viewer.
        cairo_arc_negative(pen.cr, 0, 0, 1, M_PI, 0);
        cairo_restore(pen.cr);
        cairo_line_to(pen.cr, top.x + high, top.y);
        cairo_close_path(pen.cr);
    };
    // The shading runs from left to right only, brightest at three tenths of the width, which
    // makes the flat outline look round.
    cairo_pattern_t* shade = cairo_pattern_create_linear(foot.x - low, 0, foot.x + low, 0);
    auto stop = [&](double place, Colour c) { cairo_pattern_add_color_stop_rgba(shade, place, c.r, c.g, c.b, c.a); };
    stop(0, walls.darker(6));
    stop(0.3, walls.lighter(14));
    stop(0.6, walls.darker(8));
    stop(1, walls.darker(34));
    outline();
    cairo_set_source(pen.cr, shade);
    // The context holds its own reference to the pattern, so ours can be dropped before the fill.
    cairo_pattern_destroy(shade);
    cairo_fill_preserve(pen.cr);
    Colour rim = walls.darker(40).faded(0.7);
    cairo_set_source_rgba(pen.cr, rim.r, rim.g, rim.b, rim.a);
    cairo_set_line_width(pen.cr, 0.8);
    cairo_stroke(pen.cr);
    // Leaves the ellipse of the top as the current path, which the paint after it fills. It has to
    // come after the walls, as its near half lies over them.
    roundSpot(pen, a, b, body.top, r * narrow);
    paint(pen.cr, walls.lighter(24));
}

// Rows of tiles on a slope: eave from p0 to p1, ridge from p3 to p2.
void slope(Pen& pen, Point p0, Point p1, Point p2, Point p3, Colour colour, bool lines = true) {
    face(pen, {p3, p2, p1, p0}, colour, 7);
    // Rows are about 4.5 points high, measured on the screen along the edge from p0 to p3. A
    // length of 20 gives 4 rows and so 3 lines between them; short slopes still get 2 rows.
    // Without `lines` only the surface and the eave are drawn.
    double length = std::hypot(p3.x - p0.x, p3.y - p0.y);
    int rows = lines ? std::max(2, static_cast<int>(length / 4.5)) : 0;
    cairo_set_line_width(pen.cr, 0.9);
    for (int row = 1; row < rows; ++row) {
        double share = static_cast<double>(row) / rows;
        Point from = between(p0, p3, share), to = between(p1, p2, share);
        // Each line is drawn twice, dark and then light one point below, so that the row above
        // seems to lie over the next.
        for (double lower : {0.0, 1.0}) {
            Colour line = lower > 0 ? colour.lighter(30).faded(0.45) : colour.darker(34).faded(0.5);
            cairo_set_source_rgba(pen.cr, line.r, line.g, line.b, line.a);
            cairo_move_to(pen.cr, from.x, from.y + lower);
            cairo_line_to(pen.cr, to.x, to.y + lower);
            cairo_stroke(pen.cr);
        }
    }
    // The thick edge of the eave.
    Colour edge = colour.darker(30);
    cairo_set_source_rgba(pen.cr, edge.r, edge.g, edge.b, 1);
    cairo_set_line_width(pen.cr, 1.8);
    cairo_set_line_cap(pen.cr, CAIRO_LINE_CAP_ROUND);
    cairo_move_to(pen.cr, p0.x, p0.y + 0.5);
    cairo_line_to(pen.cr, p1.x, p1.y + 0.5);
    cairo_stroke(pen.cr);
}

// The round ends let lines that meet in a corner, such as the boards and the ridge of a gable,
// join without a notch.
void line(Pen& pen, Point from, Point to, double width, Colour colour) {
    cairo_set_source_rgba(pen.cr, colour.r, colour.g, colour.b, colour.a);
    cairo_set_line_width(pen.cr, width);
    cairo_set_line_cap(pen.cr, CAIRO_LINE_CAP_ROUND);
    cairo_move_to(pen.cr, from.x, from.y);
    cairo_line_to(pen.cr, to.x, to.y);
    cairo_stroke(pen.cr);
}

// gable COLOUR h=14 along=a over=0.14 trim=COLOUR: two slopes; `along` is the way its ridge runs
void gable(Pen& pen) {
    const Body body = pen.stage.body;
    // Separate declarators are evaluated from left to right, so the roof colour is known when the
    // default of the trim is made from it.
    Colour roof = pen.colour(), trim = pen.colour("trim", roof.lighter(30));
    double h = pen.number("h", 14), over = pen.number("over", 0.14);
    bool alongA = pen.word("along", "a") == "a";
    // The triangle under the roof does not ask the body for its colour: walls that are not cream
    // must be named here again.
    Colour walls = pen.colour("walls", named("cream"));
    // Measured across the ridge (from near to far) and along it (from the gable that can be seen on).
    double near = alongA ? body.b0 : body.a0, far = alongA ? body.b1 : body.a1, middle = (near + far) / 2;
    // Front and back are the two ends of the ridge; the lower coordinate is the one nearer to the
    // viewer.
    double front = alongA ? body.a0 : body.b0, back = alongA ? body.a1 : body.b1;
    // Carries the slope on past the wall, so the eave hangs lower than the top of the wall. With
    // h=14, over=0.14 and 0.8 tiles from wall to ridge it drops 14 * 0.14 / 0.8 = 2.45 points.
    double drop = h * over / (middle - near);
    // Lets the rest be written once for both directions: it swaps the two coordinates when the
    // ridge runs along b.
    auto at = [&](double along, double across, double up) {
        return alongA ? pen.stage.at(along, across, body.top + up) : pen.stage.at(across, along, body.top + up);
    };
    Side slopeSide = alongA ? Side::left : Side::right, gableSide = alongA ? Side::right : Side::left;
    Point ridgeFront = at(front - over, middle, h), ridgeBack = at(back + over, middle, h);
    // The far slope shows only under a low roof. With 0.8 tiles from wall to ridge the limit is 16
    // points, so the usual 14 still draws it. It comes first because the gable and the near slope
    // cover part of it.
    if (h < 20 * (middle - near)) {
        slope(pen, at(back + over, far + over, -drop), at(front - over, far + over, -drop), ridgeFront, ridgeBack,
              roof.lighter(alongA ? -12 : 16));
    }
    // The triangle stands flush with the wall, without the overhang, so it must be painted before
    // the near slope that juts out over it.
    face(pen, {at(front, middle, h), at(front, far, 0), at(front, near, 0)}, lit(walls, gableSide));
    slope(pen, at(front - over, near - over, -drop), at(back + over, near - over, -drop), ridgeBack, ridgeFront,
          slopeSide == Side::left ? roof.lighter(10) : roof.darker(16));
    Colour board = gableSide == Side::right ? trim.darker(12) : trim;
    // Boards and ridge come last, to cover the seams between the faces.
    line(pen, at(front - over, far, 0), ridgeFront, 2.2, board);
    line(pen, ridgeFront, at(front - over, near - over, -drop), 2.2, board);
    line(pen, ridgeFront, ridgeBack, 1.8, roof.lighter(26));
}

// hip COLOUR h=14 over=0.14 flat=0: four slopes; flat = how much of them is cut off above, for a small terrace
void hip(Pen& pen) {
    const Body body = pen.stage.body;
    Colour roof = pen.colour();
    double h = pen.number("h", 14), o = pen.number("over", 0.14), cut = pen.number("flat", 0);
    // `half` is how far each slope runs inwards, in tiles. On a body of 1.6 by 1.2 it is 0.6: the
    // slopes meet in a ridge along the longer side, and on a square they meet in a point. With
    // flat=0.5 it is 0.3 and a level field stays open. `flat` must stay below 1, as the drop is
    // divided by `half`.
    double wide = body.a1 - body.a0, deep = body.b1 - body.b0, half = std::min(wide, deep) / 2 * (1 - cut);
    double drop = h * o / half;
    auto at = [&](double a, double b, double up) { return pen.stage.at(a, b, body.top + up); };
    // The outer corners lie beyond the walls and below their top by the drop. The names tell where
    // a corner appears on the screen: left is at the far end of a, right at the far end of b.
    Point front = at(body.a0 - o, body.b0 - o, -drop), left = at(body.a1 + o, body.b0 - o, -drop);
    Point right = at(body.a0 - o, body.b1 + o, -drop), back = at(body.a1 + o, body.b1 + o, -drop);
    // The upper corners fall together in pairs when nothing is cut off, and a slope then becomes a
    // triangle.
    Point upFront = at(body.a0 + half, body.b0 + half, h), upLeft = at(body.a1 - half, body.b0 + half, h);
    Point upRight = at(body.a0 + half, body.b1 - half, h), upBack = at(body.a1 - half, body.b1 - half, h);
    // The two slopes at the back can be seen only when the roof is low, as with the gable, and are
    // painted first so that the near ones cover them.
    if (h < 20 * half) {
        slope(pen, left, back, upBack, upLeft, roof.lighter(18));
        slope(pen, right, back, upBack, upRight, roof.darker(8));
    }
    slope(pen, front, left, upLeft, upFront, roof.lighter(10));
    slope(pen, front, right, upRight, upFront, roof.darker(16));
    if (cut > 0) face(pen, {upFront, upLeft, upBack, upRight}, roof.lighter(30));
    Colour ridge = roof.lighter(30);
    // Spelling out the first pair gives the list its type, so the others can be plain braces. The
    // edges that end at the back corner are left out.
    for (auto [from, to] : {std::pair{left, upLeft}, {front, upFront}, {right, upRight}, {upFront, upLeft},
                            {upFront, upRight}}) {
        line(pen, from, to, 1.6, ridge);
    }
}

// terrace COLOUR rim=3 floor=COLOUR: a flat roof behind a low wall
void terrace(Pen& pen) {
    const Body body = pen.stage.body;
    Colour colour = pen.colour(), floor = pen.colour("floor", colour.darker(10));
    double rim = pen.number("rim", 4), o = pen.number("over", 0.06), in = 0.14;
    // The low wall starts 1.5 points below the top of the body and so laps over it: with a top of
    // 20 and rim=4 it reaches from 18.5 to 24.
    Body edge{body.a0 - o, body.b0 - o, body.a1 + o, body.b1 + o, body.top - 1.5, body.top + rim};
    Stage& stage = pen.stage;
    block(pen, edge, colour);
    double a0 = edge.a0 + in, b0 = edge.b0 + in, a1 = edge.a1 - in, b1 = edge.b1 - in, up = edge.top;
    // The opening inside the low wall, at the height of its upper edge and 0.14 tiles in from each
    // side.
    std::vector<Point> hole{stage.at(a0, b0, up), stage.at(a1, b0, up), stage.at(a1, b1, up), stage.at(a0, b1, up)};
    // The floor lies lower than the opening and so appears further down on the screen. Without the
    // clip it would be painted over the near walls that ought to hide it.
    cairo_save(pen.cr);
    // On an empty path the first cairo_line_to acts as a move, and clipping closes the shape and
    // empties the path again.
    for (Point corner : hole) cairo_line_to(pen.cr, corner.x, corner.y);
    cairo_clip(pen.cr);
    face(pen, hole, colour.darker(30));
    face(pen, {stage.at(a0, b0, up - rim), stage.at(a1, b0, up - rim), stage.at(a1, b1, up - rim),
               stage.at(a0, b1, up - rim)},
         floor);
    // The inner faces of the two far walls. They look the same way as the outer walls nearer to
    // the viewer, so they take the light of those sides.
    face(pen, {stage.at(a1, b0, up), stage.at(a1, b1, up), stage.at(a1, b1, up - rim), stage.at(a1, b0, up - rim)},
         lit(colour, Side::right));
    face(pen, {stage.at(a1, b1, up), stage.at(a0, b1, up), stage.at(a0, b1, up - rim), stage.at(a1, b1, up - rim)},
         lit(colour, Side::left));
    cairo_restore(pen.cr);
    // Parts that follow go on measuring from the top of the walls, not from the rim.
    stage.body = body;
}

// saw COLOUR teeth=3 h=10: the roof of a factory, glass to the left
void saw(Pen& pen) {
    const Body body = pen.stage.body;
    Colour roof = pen.colour(), walls = pen.colour("walls", named("cream"));
    // A fraction is cut off, and with 0 teeth nothing is drawn.
    int teeth = static_cast<int>(pen.number("teeth", 3));
    // A body 1.8 tiles deep with 3 teeth gets 0.6 tiles for each.
    double h = pen.number("h", 11), depth = (body.b1 - body.b0) / teeth;
    auto at = [&](double a, double b, double up) { return pen.stage.at(a, b, body.top + up); };
    // From the farthest tooth to the nearest, since each one covers part of the one behind it.
    for (int tooth = teeth - 1; tooth >= 0; --tooth) {
        double near = body.b0 + tooth * depth, far = near + depth;
        // The ridge stands right over the near edge of the tooth and the roof falls away to the
        // back. The upright side under the ridge becomes the glass.
        slope(pen, at(body.a0, far, 0), at(body.a1, far, 0), at(body.a1, near, h), at(body.a0, near, h),
              roof.darker(4));
        face(pen, {at(body.a0, near, h), at(body.a0, far, 0), at(body.a0, near, 0)}, lit(walls, Side::right));
        face(pen, {at(body.a1, near, h), at(body.a0, near, h), at(body.a0, near, 0), at(body.a1, near, 0)},
             named("glass").lighter(10), 12);
        // Two panes to a tile: a length of 1.6 gives 3 panes and so 2 bars, and there is at least
        // one bar.
        int panes = std::max(2, static_cast<int>((body.a1 - body.a0) * 2));
        for (int pane = 1; pane < panes; ++pane) {
            double a = body.a0 + (body.a1 - body.a0) * pane / panes;
            line(pen, at(a, near, h), at(a, near, 0), 1, named("white"));
        }
        line(pen, at(body.a1, near, h), at(body.a0, near, h), 2, roof.lighter(22));
    }
}

// vault COLOUR h=14 along=a: a half round roof, as on a hall or a greenhouse
void vault(Pen& pen) {
    const Body body = pen.stage.body;
    Colour roof = pen.colour(), walls = pen.colour("walls", named("cream"));
    double h = pen.number("h", 14);
    bool alongA = pen.word("along", "a") == "a";
    double near = alongA ? body.b0 : body.a0, far = alongA ? body.b1 : body.a1;
    double front = alongA ? body.a0 : body.b0, back = alongA ? body.a1 : body.b1;
    // The angle goes from 0 at the near wall over pi/2 at the crown to pi at the far wall. At pi/2
    // the cosine is 0 and the sine 1, which gives the middle of the body and the full height.
    auto at = [&](double along, double angle) {
        double across = (near + far) / 2 - std::cos(angle) * (far - near) / 2, up = std::sin(angle) * h;
        return alongA ? pen.stage.at(along, across, body.top + up) : pen.stage.at(across, along, body.top + up);
    };
    constexpr int strips = 14;
    // Starts at the far wall, so the strips nearer to the viewer cover those that turn away.
    for (int i = strips - 1; i >= 0; --i) {
        double from = M_PI * i / strips, to = M_PI * (i + 1) / strips;
        // Brightest where it looks up and to the left.
        double light = alongA ? std::sin(from + 0.9) : std::sin(from) * 0.9 - std::cos(from) * 0.55;
        // At full light of 1 a strip gets 18 steps lighter; below about 0.47 the sum is negative
        // and the strip darker than the roof's own colour.
        face(pen, {at(front, from), at(back, from), at(back, to), at(front, to)}, roof.lighter(light * 34 - 16));
    }
    std::vector<Point> end;
    // One point more than there are strips, so the arch reaches both walls. Closing it along the
    // top of the wall gives the end face.
    for (int i = 0; i <= strips; ++i) end.push_back(at(front, M_PI * i / strips));
    face(pen, end, lit(walls, alongA ? Side::right : Side::left));
    for (int i = 0; i < strips; ++i) line(pen, end[i], end[i + 1], 2.2, roof.lighter(24));
}

// Lower half of the circle under a round roof, from its right end to its left.
void eave(Pen& pen, Point middle, double radius) {
    cairo_save(pen.cr);
    cairo_translate(pen.cr, middle.x, middle.y);
    cairo_scale(pen.cr, radius, radius / 2);
    cairo_arc(pen.cr, 0, 0, 1, 0, M_PI);
    cairo_restore(pen.cr);
}

// What can be seen of the far half when the roof is low.
void farHalf(Pen& pen, Point middle, double radius, Colour roof) {
    // Both halves together make a full ellipse. The roof drawn afterwards hides what lies in
    // front, and the far rim remains only where the roof does not reach up to it.
    eave(pen, {middle.x, middle.y}, radius);
    cairo_save(pen.cr);
    cairo_translate(pen.cr, middle.x, middle.y);
    cairo_scale(pen.cr, radius, radius / 2);
    cairo_arc(pen.cr, 0, 0, 1, M_PI, 2 * M_PI);
    cairo_restore(pen.cr);
    paint(pen.cr, roof.lighter(12));
}

// Shades and outlines the path the caller has built, and uses it up. `left` and `right` are the
// screen places between which the shading runs, so they should be the ends of the shape.
void fillAcross(Pen& pen, double left, double right, Colour colour) {
    cairo_pattern_t* shade = cairo_pattern_create_linear(left, 0, right, 0);
    auto stop = [&](double place, Colour c) { cairo_pattern_add_color_stop_rgba(shade, place, c.r, c.g, c.b, c.a); };
    stop(0, colour);
    stop(0.28, colour.lighter(26));
    stop(0.6, colour.darker(8));
    stop(1, colour.darker(36));
    cairo_set_source(pen.cr, shade);
    cairo_pattern_destroy(shade);
    cairo_fill_preserve(pen.cr);
    Colour rim = colour.darker(46);
    cairo_set_source_rgba(pen.cr, rim.r, rim.g, rim.b, 0.8);
    cairo_set_line_width(pen.cr, 1);
    cairo_stroke(pen.cr);
}

// The point in the middle of the body's top, from which the round roofs are drawn.
Point roofMiddle(const Stage& stage) {
    const Body& body = stage.body;
    return stage.at((body.a0 + body.a1) / 2, (body.b0 + body.b1) / 2, body.top);
}

// In points on the screen: half the shorter side plus the overhang, both in tiles, times
// roundWidth. A tower of radius 0.8 with over=0.12 gives 0.92 * roundWidth.
double roofRadius(const Stage& stage, double over) {
    const Body& body = stage.body;
    return roundWidth * (std::min(body.a1 - body.a0, body.b1 - body.b0) / 2 + over);
}

// cone COLOUR h=24 over=0.12
void cone(Pen& pen) {
    Colour roof = pen.colour();
    double h = pen.number("h", 24), radius = roofRadius(pen.stage, pen.number("over", 0.12));
    Point middle = roofMiddle(pen.stage);
    farHalf(pen, middle, radius, roof);
    // The path goes along the near eave from right to left, then up the left side to the tip and
    // down the right side.
    eave(pen, middle, radius);
    // The sides are a little hollow: at 0.35 of the height a straight one would be 0.65 of the
    // radius from the middle, while the curve is pulled towards 0.55. The last control point is
    // only 2 points off the middle, for a slender tip.
    cairo_curve_to(pen.cr, middle.x - radius * 0.55, middle.y - h * 0.35, middle.x - 2, middle.y - h * 0.8, middle.x,
                   middle.y - h);
    cairo_curve_to(pen.cr, middle.x + 2, middle.y - h * 0.8, middle.x + radius * 0.55, middle.y - h * 0.35,
                   middle.x + radius, middle.y);
    cairo_close_path(pen.cr);
    fillAcross(pen, middle.x - radius, middle.x + radius, roof);
    // Two rows of tiles, at 0.24 and 0.464 of the height with 0.7 and 0.42 of the radius. They sit
    // lower than on a straight cone because the sides are hollow.
    for (double share : {0.3, 0.58}) {
        eave(pen, {middle.x, middle.y - h * share * 0.8}, radius * (1 - share));
        Colour row = roof.darker(30).faded(0.45);
        cairo_set_source_rgba(pen.cr, row.r, row.g, row.b, row.a);
        cairo_stroke(pen.cr);
    }
    cairo_arc(pen.cr, middle.x, middle.y - h, 2, 0, 2 * M_PI);
    paint(pen.cr, named("gold"));
}

// dome COLOUR h=18 over=0
void dome(Pen& pen) {
    Colour roof = pen.colour();
    // The radius comes first because it is also the usual height: the dome then rises as far as it
    // is wide from the middle to one side.
    double radius = roofRadius(pen.stage, pen.number("over", 0.02)), h = pen.number("h", radius);
    Point middle = roofMiddle(pen.stage);
    farHalf(pen, middle, radius, roof);
    eave(pen, middle, radius);
    // The control points lie straight above the eave's end and level with the crown, so the curve
    // leaves the eave upright and passes over the top without a point.
    cairo_curve_to(pen.cr, middle.x - radius, middle.y - h * 0.75, middle.x - radius * 0.5, middle.y - h, middle.x,
                   middle.y - h);
    cairo_curve_to(pen.cr, middle.x + radius * 0.5, middle.y - h, middle.x + radius, middle.y - h * 0.75,
                   middle.x + radius, middle.y);
    cairo_close_path(pen.cr);
    fillAcross(pen, middle.x - radius, middle.x + radius, roof);
    cairo_save(pen.cr);
    // A bright spot at the upper left. The scale comes after the rotation so that the circle is
    // flattened first and then tilted; the other way round it would be skewed.
    cairo_translate(pen.cr, middle.x - radius * 0.36, middle.y - h * 0.62);
    cairo_rotate(pen.cr, -0.6);
    cairo_scale(pen.cr, radius * 0.24, h * 0.12);
    cairo_arc(pen.cr, 0, 0, 1, 0, 2 * M_PI);
    cairo_restore(pen.cr);
    paint(pen.cr, {1, 1, 1, 0.55});
}

// Any word but left and right means both sides, also a misspelt one. `otherwise` counts only when
// no side is given.
std::vector<Side> sidesOf(Pen& pen, const char* otherwise = "both") {
    std::string side = pen.word("side", otherwise);
    if (side == "left") return {Side::left};
    if (side == "right") return {Side::right};
    return {Side::left, Side::right};
}

// x is the middle of the opening and y its upper edge, in the coordinates of the wall. `high` is
// measured downwards from y.
void pane(Pen& pen, Side side, double x, double y, double wide, double high, const std::string& kind, Colour glass,
          Colour frame) {
    // Builds the outline, grown by `more` on every side, so that the same shape serves for the
    // frame and, on top of it, for the glass.
    auto shape = [&](double more) {
        double left = x - wide / 2 - more, top = y - more, w = wide + 2 * more, h = high + 2 * more;
        if (kind == "arch") {
            // The arch takes half the width from the height: 6 wide and 8 high is a half circle of
            // radius 3 over an upright part of 5. A round window takes its size from the width
            // alone; the height only places its centre.
            double r = w / 2;
            cairo_move_to(pen.cr, left, top + h);
            cairo_arc(pen.cr, left + r, top + r, r, M_PI, 0);
            cairo_line_to(pen.cr, left + w, top + h);
            cairo_close_path(pen.cr);
        } else if (kind == "round") {
            cairo_arc(pen.cr, x, y + high / 2, w / 2, 0, 2 * M_PI);
        } else {
            cairo_rectangle(pen.cr, left, top, w, h);
        }
    };
    shape(1.3);
    paint(pen.cr, side == Side::left ? frame : frame.darker(14));
    shape(0);
    // Runs from the upper left corner to the lower right, light to dark, like a reflected sky.
    cairo_pattern_t* sky = cairo_pattern_create_linear(x - wide / 2, y, x + wide / 2, y + high);
    Colour high0 = glass.lighter(45), low = side == Side::left ? glass.darker(16) : glass.darker(30);
    cairo_pattern_add_color_stop_rgb(sky, 0, high0.r, high0.g, high0.b);
    cairo_pattern_add_color_stop_rgb(sky, 0.45, glass.r, glass.g, glass.b);
    cairo_pattern_add_color_stop_rgb(sky, 1, low.r, low.g, low.b);
    cairo_set_source(pen.cr, sky);
    cairo_pattern_destroy(sky);
    cairo_fill(pen.cr);
    // Panes up to 4 points wide stay without bars, which would hide most of the glass.
    if (kind == "frame" && wide > 4) {
        cairo_rectangle(pen.cr, x - 0.4, y, 0.8, high);
        cairo_rectangle(pen.cr, x - wide / 2, y + high * 0.45, wide, 0.8);
        paint(pen.cr, frame);
    }
    // The sill is 2 points wider than the glass at either end. A round window has no flat lower
    // edge to put it under.
    if (kind != "round") {
        cairo_rectangle(pen.cr, x - wide / 2 - 2, y + high + 1.2, wide + 4, 1.3);
        paint(pen.cr, side == Side::left ? frame.darker(6) : frame.darker(24));
    }
}

// windows rows=1 columns=N side=both kind=frame|arch|round|shop wide=6 high=8 glass=COLOUR frame=COLOUR
//         low=POINTS (from the ground to the first row's sill) step=POINTS (from row to row) flowers=COLOUR
void windows(Pen& pen) {
    int rows = static_cast<int>(pen.number("rows", 1));
    std::string kind = pen.word("kind", "frame");
    // A shop window differs from a framed one only in its usual size.
    double wide = pen.number("wide", kind == "shop" ? 14 : 6), high = pen.number("high", kind == "shop" ? 10 : 8);
    double low = pen.number("low", 6), step = pen.number("step", 17);
    Colour glass = pen.colour("glass", named("glass-8")), frame = pen.colour("frame", named("white"));
    // No opacity stands for no flowers, and the row loop tests just that.
    Colour flowers = pen.colour("flowers", {0, 0, 0, 0});
    // `from` and `to` are shares of the wall's width, and 0 columns means as many as fit.
    double wanted = pen.number("columns", 0), from = pen.number("from", 0), to = pen.number("to", 1);
    for (Side side : sidesOf(pen)) {
        OnWall wall(pen, side);
        double span = wall.width * (to - from);
        // Reckons 6 points of wall to each window: a span of 36 with windows 6 wide gives 3
        // columns, whose middles are at 6, 18 and 30. A narrow wall still gets one.
        int columns = wanted > 0 ? static_cast<int>(wanted) : std::max(1, static_cast<int>(span / (wide + 6)));
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                double x = wall.width * from + span * (column + 0.5) / columns;
                // y grows downwards on the wall, so row 0 is the lowest. On a wall 40 high the
                // usual values put the first sill at 34 and the second at 17.
                double sill = wall.height - low - row * step;
                pane(pen, side, x, sill - high, wide, high, kind, glass, frame);
                if (flowers.a == 0) continue;
                // For a window 6 wide the dots are at -3.5, -1.3, 0.9 and 3.1 from its middle.
                for (double dx = -wide / 2 - 0.5; dx <= wide / 2 + 1; dx += 2.2) {
                    cairo_arc(pen.cr, x + dx, sill + 0.8, 1.5, 0, 2 * M_PI);
                    // Chooses by place, so the same window always looks the same: these four give
                    // leaf, flower, leaf, flower. Adding 90 keeps the number from going negative
                    // for windows up to 17 wide.
                    paint(pen.cr, static_cast<int>(dx * 10 + 90) % 4 < 2 ? flowers : named("leaf"));
                }
            }
        }
    }
}

// door COLOUR side=left at=0.5 wide=8 high=13 kind=plain|arch|double|gate
void door(Pen& pen) {
    Colour colour = pen.colour();
    double at = pen.number("at", 0.5), wide = pen.number("wide", 8), high = pen.number("high", 13);
    std::string kind = pen.word("kind", "plain");
    Colour frame = pen.colour("frame", named("white"));
    for (Side side : sidesOf(pen, "left")) {
        OnWall wall(pen, side);
        double x = wall.width * at, y = wall.height - high;
        // Grows upwards and sideways but not down, since the door stands on the foot of the wall.
        // The arch keeps its centre at half the door's own width, so frame and leaf stay
        // concentric.
        auto shape = [&](double more) {
            double w = wide + 2 * more;
            if (kind == "arch") {
                cairo_move_to(pen.cr, x - w / 2, wall.height);
                cairo_arc(pen.cr, x, y + wide / 2, w / 2, M_PI, 0);
                cairo_line_to(pen.cr, x + w / 2, wall.height);
                cairo_close_path(pen.cr);
            } else {
                cairo_rectangle(pen.cr, x - w / 2, y - more, w, high + more);
            }
        };
        shape(1.6);
        paint(pen.cr, side == Side::left ? frame : frame.darker(16));
        shape(0);
        Colour leaf = lit(colour, side);
        cairo_set_source_rgb(pen.cr, leaf.r, leaf.g, leaf.b);
        cairo_fill(pen.cr);
        Colour dark = leaf.darker(34);
        if (kind == "double" || kind == "gate") {
            cairo_rectangle(pen.cr, x - 0.5, y, 1, high);
            paint(pen.cr, dark);
        }
        if (kind == "gate") {
            // One board line every 3 points: a gate 13 high gets lines at 3, 6, 9 and 12 from its
            // top. They are gathered in one path and filled together.
            for (double line = y + 3; line < wall.height; line += 3) cairo_rectangle(pen.cr, x - wide / 2, line, wide, 0.8);
            paint(pen.cr, dark.faded(0.7));
        } else {
            // Every kind but the gate gets a small window and a knob, the double door too.
            cairo_rectangle(pen.cr, x - wide * 0.28, y + 2.5, wide * 0.56, high * 0.28);
            paint(pen.cr, named("glass").lighter(20));
            cairo_arc(pen.cr, x + wide * 0.28, y + high * 0.6, 0.9, 0, 2 * M_PI);
            paint(pen.cr, named("gold"));
        }
        // A step before it.
        double out = side == Side::left ? -3 : 3;
        // The step leans away from the wall, to the left on the left side and to the right on the
        // right one, so it seems to lie on the ground before the door.
        cairo_move_to(pen.cr, x - wide / 2 - 2, wall.height);
        cairo_rel_line_to(pen.cr, wide + 4, 0);
        cairo_rel_line_to(pen.cr, out, 3);
        cairo_rel_line_to(pen.cr, -wide - 4, 0);
        cairo_close_path(pen.cr);
        paint(pen.cr, named("stone").lighter(side == Side::left ? 25 : 0));
    }
}

// awning COLOUR COLOUR2 side=left from=0 to=1 low=15 out=0.3: striped cloth over a shop window
void awning(Pen& pen) {
    Colour one = pen.colour(), two = pen.colour();
    double from = pen.number("from", 0.06), to = pen.number("to", 0.94), low = pen.number("low", 17);
    // `out` is given in tiles and turned into points at 20 to a tile: 0.26 becomes 5.2. `deep` is
    // how much further the cloth hangs down, in points.
    double out = pen.number("out", 0.26) * 20, deep = pen.number("deep", 2);
    for (Side side : sidesOf(pen, "left")) {
        OnWall wall(pen, side);
        double y = wall.height - low, x0 = wall.width * from, x1 = wall.width * to;
        double dx = side == Side::left ? -out : out, dy = out + deep;
        // The shadow on the wall, which must be there before the cloth is painted over it.
        cairo_rectangle(pen.cr, x0, y, x1 - x0, dy + 1);
        paint(pen.cr, {0.3, 0.2, 0.25, 0.18});
        // Setting the lowest bit makes the number odd, so both ends have the first colour. A cloth
        // 33 points wide gives 8 and so 9 stripes; the fewest are 5.
        int stripes = std::max(4, static_cast<int>((x1 - x0) / 4)) | 1;
        double wide = (x1 - x0) / stripes;
        for (int i = 0; i < stripes; ++i) {
            Colour stripe = lit(i % 2 ? two : one, side);
            double x = x0 + i * wide;
            cairo_move_to(pen.cr, x, y);
            cairo_line_to(pen.cr, x + wide, y);
            cairo_line_to(pen.cr, x + wide + dx, y + dy);
            // The half circle hangs from the front edge and leads from the stripe's right corner
            // to its left one, where the path closes up to the wall.
            cairo_arc(pen.cr, x + wide / 2 + dx, y + dy, wide / 2, 0, M_PI);
            cairo_close_path(pen.cr);
            cairo_set_source_rgb(pen.cr, stripe.r, stripe.g, stripe.b);
            cairo_fill_preserve(pen.cr);
            Colour rim = stripe.darker(30);
            cairo_set_source_rgba(pen.cr, rim.r, rim.g, rim.b, 0.4);
            cairo_set_line_width(pen.cr, 0.5);
            cairo_stroke(pen.cr);
        }
    }
}

// band COLOUR low=0 high=4 side=both: a stripe around the walls
void band(Pen& pen) {
    Colour colour = pen.colour();
    double low = pen.number("low", 0), high = pen.number("high", 4);
    for (Side side : sidesOf(pen)) {
        OnWall wall(pen, side);
        // `low` counts upwards from the foot of the wall, while the rectangle starts at its upper
        // edge.
        cairo_rectangle(pen.cr, 0, wall.height - low - high, wall.width, high);
        paint(pen.cr, lit(colour, side));
    }
}

// board SIZE PART ... side=left at=0.5 low=20 ground=COLOUR: a sign flat on the wall
void board(Pen& pen) {
    double size = pen.number(), at = pen.number("at", 0.5), low = pen.number("low", 20);
    Colour ground = pen.colour("ground", {0, 0, 0, 0});
    double wide = pen.number("wide", size);
    for (Side side : sidesOf(pen, "left")) {
        OnWall wall(pen, side);
        // Puts the origin in the middle of the sign, so the parts inside are drawn around 0,0 with
        // 100 units to `size` points.
        cairo_translate(pen.cr, wall.width * at, wall.height - low - size / 2);
        // Without a ground colour the picture goes straight onto the wall. Otherwise a dark plate
        // is covered by one a point smaller on each side, which leaves a rim.
        if (ground.a > 0) {
            cairo_rectangle(pen.cr, -wide / 2 - 1.5, -size / 2 - 1.5, wide + 3, size + 3);
            paint(pen.cr, lit(ground.darker(40), side));
            cairo_rectangle(pen.cr, -wide / 2 - 0.5, -size / 2 - 0.5, wide + 1, size + 1);
            paint(pen.cr, lit(ground, side));
        }
        cairo_scale(pen.cr, size / 100, size / 100);
        pen.drawInside();
    }
}

// stand A B UP SIZE PART ... outline=1.4: an upright picture at that place, its foot there; "top" as UP = on the body
void stand(Pen& pen) {
    double a = pen.number(), b = pen.number();
    // Read as a word because it may be "top"; atof turns any other text that is not a number into
    // 0.
    std::string up = pen.word();
    double size = pen.number(), outline = pen.number("outline", 1.3);
    double height = up == "top" ? pen.stage.body.top : std::atof(up.c_str());
    Point foot = pen.stage.at(a, b, height);
    cairo_save(pen.cr);
    // Lifts the middle of the picture by half its size, so that its lower edge is at the place.
    // foot=0 would centre it there.
    cairo_translate(pen.cr, foot.x, foot.y - size / 2 * pen.number("foot", 1));
    cairo_scale(pen.cr, size / 100, size / 100);
    // Has to happen while the matrix above is set; the finished picture is put down after it is
    // restored.
    Surface thing = pen.picture();
    cairo_restore(pen.cr);
    // The silhouette goes first, so that only its rim shows around the picture.
    if (outline > 0) pen.put(thing.silhouette(pen.colour("edge", named("text")), outline));
    pen.put(thing);
}

// chimney A B h=14 COLOUR smoke=yes up=top
void chimney(Pen& pen) {
    double a = pen.number(), b = pen.number();
    Colour colour = pen.colour();
    double h = pen.number("h", 12), up = pen.number("up", pen.stage.body.top), size = pen.number("size", 0.2);
    // Both blocks below replace the current body, and without this copy the next roof or window
    // would go onto the chimney.
    Body old = pen.stage.body;
    block(pen, {a, b, a + size, b + size, up, up + h}, colour);
    // The cap is 2 points high and 0.03 tiles wider on each side.
    block(pen, {a - 0.03, b - 0.03, a + size + 0.03, b + size + 0.03, up + h, up + h + 2}, colour.lighter(25));
    if (pen.is("smoke")) {
        Point at = pen.stage.at(a + size / 2, b + size / 2, up + h + 4);
        for (int puff = 0; puff < 4; ++puff) {
            // The puffs rise evenly but drift faster and faster, by 0, 3.7, 8.4 and 14.1 points,
            // while they grow from 2.4 to 5.7 and fade from 0.85 to 0.34.
            cairo_arc(pen.cr, at.x + puff * 3.2 + puff * puff * 0.5, at.y - puff * 4.4, 2.4 + puff * 1.1, 0, 2 * M_PI);
            paint(pen.cr, {1, 1, 1, 0.85 - puff * 0.17});
        }
    }
    pen.stage.body = old;
}

// wall SIDE A B UP PART ...: flat on an upright plane through that place that looks to that side; 100 units = 20 points
void wall(Pen& pen) {
    bool left = pen.word() == "left";
    double a = pen.number(), b = pen.number(), up = pen.number(), size = pen.number("size", 20);
    Point at = pen.stage.at(a, b, up);
    cairo_matrix_t slant;
    // Leaves upright lines upright and lets level ones slope by half a point for each point to the
    // right: down on the left side, up on the right one.
    cairo_matrix_init(&slant, 1, left ? 0.5 : -0.5, 0, 1, at.x, at.y);
    cairo_transform(pen.cr, &slant);
    cairo_scale(pen.cr, size / 100, size / 100);
    pen.drawInside();
}

// beam SIDE FROM TO "ALONG,UP ALONG,UP ..." COLOUR: an outline on the plane that looks to that side, drawn out across
// it from FROM to TO. The outline goes round with the clock, seen from that side: up first, then to the right.
void beam(Pen& pen) {
    bool left = pen.word() == "left";
    double near = pen.number(), far = pen.number();
    std::vector<Point> outline;
    std::istringstream text(pen.word());
    for (std::string pair; text >> pair;) {
        // A pair without a comma points at its last character, so the second number is read from
        // the empty rest and becomes 0. The size is never 0 here, as >> yields no empty words.
        size_t comma = std::min(pair.find(','), pair.size() - 1);
        outline.push_back({std::atof(pair.c_str()), std::atof(pair.c_str() + comma + 1)});
    }
    Colour colour = pen.colour();
    // In the outline x is the place along the plane in tiles and y the height in points.
    auto at = [&](Point p, double across) {
        return left ? pen.stage.at(p.x, across, p.y) : pen.stage.at(across, p.x, p.y);
    };
    // Each edge gives a strip; those that look away are drawn over by the others.
    struct Strip {
        Point from, to;
        double light;
    };
    std::vector<Strip> strips;
    for (size_t i = 0; i < outline.size(); ++i) {
        Point from = outline[i], to = outline[(i + 1) % outline.size()];
        // Tiles become points at 20 each, so that run and rise can be compared. The outline closes
        // from its last corner to the first; two equal corners in a row have no direction and are
        // skipped.
        double run = (to.x - from.x) * 20, rise = to.y - from.y, length = std::hypot(run, rise);
        if (length == 0) continue;
        // On the left plane `along` grows to the left. Only the end that is nearer to the eye can be seen.
        double upwards = (left ? -run : run) / length, endwards = (left ? -rise : rise) / length;
        // Because the outline goes clockwise, the direction of an edge tells which way its strip
        // looks. On the right plane the upper edge of a box has upwards 1 and is kept, and the
        // lower one has -1 and is dropped.
        if (upwards * 0.5 + endwards * 0.6 <= 0) continue;
        double light = upwards * 20 + endwards * (left ? -24 : 5);
        strips.push_back({from, to, light});
    }
    // Greater places along the plane are farther away and are painted first. A stable sort keeps
    // the outline's order where two are equal.
    std::stable_sort(strips.begin(), strips.end(), [](const Strip& x, const Strip& y) {
        return x.from.x + x.to.x > y.from.x + y.to.x;
    });
    for (const Strip& strip : strips) {
        face(pen, {at(strip.from, near), at(strip.to, near), at(strip.to, far), at(strip.from, far)},
             colour.lighter(strip.light));
    }
    // The face itself is painted last and at `near`, over the strips, so FROM must be the end
    // closer to the viewer.
    std::vector<Point> side;
    for (Point p : outline) side.push_back(at(p, near));
    face(pen, side, lit(colour, left ? Side::left : Side::right), 8);
}

// lot A B WIDE LONG PART ...: a smaller footprint in this one, so that a picture can show several buildings
void lot(Pen& pen) {
    // The whole stage is copied, because size, foot and body all change for the parts inside.
    Stage old = pen.stage;
    double a = pen.number(), b = pen.number();
    // Kept as text, because the same words are handed on to the inner parts as `w` and `l`.
    std::string wide = pen.word(), deep = pen.word();
    Stage& stage = pen.stage;
    stage.w = std::atof(wide.c_str());
    stage.l = std::atof(deep.c_str());
    stage.foot = old.at(a, b, pen.number("up", 0));
    // The inner parts start on their own empty footprint and not on the body of the building
    // around them.
    stage.body = {0, 0, stage.w, stage.l};
    pen.drawInside({{"w", wide}, {"l", deep}});
    // The random state is the one thing carried out of the lot, so later parts go on from it and
    // do not repeat the same numbers.
    old.random = stage.random;
    stage = old;
}

// flag A B UP COLOUR h=16
void flag(Pen& pen) {
    double a = pen.number(), b = pen.number(), up = pen.number();
    Colour colour = pen.colour();
    double h = pen.number("h", 17), wide = pen.number("wide", 10);
    Point foot = pen.stage.at(a, b, up);
    line(pen, foot, {foot.x, foot.y - h}, 1.4, named("wood"));
    double top = foot.y - h;
    // The cloth begins at the edge of the pole, half of whose width of 1.4 is 0.7.
    cairo_move_to(pen.cr, foot.x + 0.7, top);
    cairo_curve_to(pen.cr, foot.x + wide * 0.4, top - 2, foot.x + wide * 0.6, top + 2, foot.x + wide, top);
    cairo_line_to(pen.cr, foot.x + wide, top + 7);
    // The way back follows the same wave 7 points lower, so the cloth is equally high all along.
    cairo_curve_to(pen.cr, foot.x + wide * 0.6, top + 9, foot.x + wide * 0.4, top + 5, foot.x + 0.7, top + 7);
    cairo_close_path(pen.cr);
    cairo_set_source_rgb(pen.cr, colour.r, colour.g, colour.b);
    cairo_fill_preserve(pen.cr);
    Colour rim = colour.darker(40);
    cairo_set_source_rgb(pen.cr, rim.r, rim.g, rim.b);
    cairo_set_line_width(pen.cr, 0.8);
    cairo_stroke(pen.cr);
}

}  // namespace

// Everything above is local to this file, so a new part can be used only once it is entered here.
// The number after a part is how many plain arguments come before the parts nested in it: 1 for
// the SIZE of a board, 4 for stand, wall and lot.
void addBuildingParts(Parts& parts) {
    parts.insert({{"block", {blockPart}}, {"slab", {slab}}, {"tower", {tower}}, {"gable", {gable}}, {"hip", {hip}},
                  {"terrace", {terrace}}, {"saw", {saw}}, {"vault", {vault}}, {"cone", {cone}}, {"dome", {dome}},
                  {"windows", {windows}}, {"door", {door}}, {"awning", {awning}}, {"band", {band}},
                  {"board", {board, 1}}, {"stand", {stand, 4}}, {"wall", {wall, 4}}, {"beam", {beam}},
                  {"lot", {lot, 4}}, {"chimney", {chimney}}, {"flag", {flag}}});
}
