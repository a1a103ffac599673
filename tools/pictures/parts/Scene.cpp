// What stands freely on the tiles: upright pictures, bodies from an outline, chimneys, flags, and whole lots.
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <sstream>

#include "tools/pictures/Solid.h"

namespace {

// stand A B UP SIZE outline=0.9 edge=COLOUR PART ...: an upright picture with its foot there; UP may be "top", on
// the body
void stand(Pen& pen) {
    const double a = pen.number(), b = pen.number();
    const std::string up = pen.word();
    const double size = pen.number(), thick = pen.number("outline", 0.9);
    const Point foot = pen.stage.at(a, b, up == "top" ? pen.stage.body.top : std::atof(up.c_str()));
    cairo_translate(pen.cr, foot.x, foot.y - size / 2);
    cairo_scale(pen.cr, size / 100, size / 100);
    const Surface thing = pen.picture();
    if (thick > 0) pen.put(thing.silhouette(pen.colour("edge", named("text")), thick));
    pen.put(thing);
}

// wall SIDE A B UP size=20 PART ...: flat on an upright plane through that place that looks to that side
void wall(Pen& pen) {
    const Side side = pen.word() == "left" ? Side::left : Side::right;
    const double a = pen.number(), b = pen.number(), up = pen.number(), size = pen.number("size", 20);
    lean(pen.cr, pen.stage.at(a, b, up), side);
    cairo_scale(pen.cr, size / 100, size / 100);
    pen.drawInside();
}

std::vector<Point> pointsOf(const std::string& text) {
    std::vector<Point> points;
    std::istringstream words(text);
    for (std::string pair; words >> pair;) {
        const size_t comma = std::min(pair.find(','), pair.size() - 1);
        points.push_back({std::atof(pair.c_str()), std::atof(pair.c_str() + comma + 1)});
    }
    return points;
}

// beam SIDE NEAR FAR "ALONG,UP ALONG,UP ..." COLOUR: an outline on the plane that looks to that side, drawn out
// across it from NEAR to FAR. The outline goes round as a clock does, seen from that side: up, then to the right,
// then down.
void beam(Pen& pen) {
    const bool left = pen.word() == "left";
    const double near = pen.number(), far = pen.number();
    const std::vector<Point> corners = pointsOf(pen.word());
    const Colour colour = pen.colour();
    if (corners.size() < 3) return pen.complain("beam needs three or more ALONG,UP");
    auto at = [&](Point p, double across) {
        return left ? pen.stage.at(p.x, across, p.y) : pen.stage.at(across, p.x, p.y);
    };
    struct Strip {  // what an edge of the outline becomes
        Point from, to;
        double light;
    };
    std::vector<Strip> strips;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Point from = corners[i], to = corners[(i + 1) % corners.size()];
        const double run = (to.x - from.x) * 20, rise = to.y - from.y,
                     length = std::max(std::hypot(run, rise), 0.001);
        // On the left plane `along` grows to the left. Only the end that is nearer to the eye can be seen.
        const double upwards = (left ? -run : run) / length, endwards = (left ? -rise : rise) / length;
        if (upwards * 0.5 + endwards * 0.6 <= 0) continue;
        strips.push_back({from, to, upwards * 20 + endwards * (left ? -24 : 5)});
    }
    std::stable_sort(strips.begin(), strips.end(),
                     [](const Strip& x, const Strip& y) { return x.from.x + x.to.x > y.from.x + y.to.x; });
    for (const Strip& strip : strips) {
        face(pen, {at(strip.from, near), at(strip.to, near), at(strip.to, far), at(strip.from, far)},
             colour.lighter(strip.light));
    }
    std::vector<Point> side;
    for (Point corner : corners) side.push_back(at(corner, near));
    face(pen, side, lit(colour, left ? Side::left : Side::right), 8);
}

// chimney A B COLOUR h=12 size=0.2 up=UP smoke=no: from the walls' top on, unless `up` says otherwise
void chimney(Pen& pen) {
    const Body old = pen.stage.body;
    const double a = pen.number(), b = pen.number();
    const Colour colour = pen.colour();
    const double size = pen.number("size", 0.2), up = pen.number("up", old.top), top = up + pen.number("h", 12);
    block(pen, {a, b, a + size, b + size, up, top}, colour);
    block(pen, {a - 0.03, b - 0.03, a + size + 0.03, b + size + 0.03, top, top + 2}, colour.lighter(25));
    pen.stage.body = old;
    if (!pen.is("smoke")) return;
    const Point mouth = pen.stage.at(a + size / 2, b + size / 2, top + 4);
    for (int puff = 0; puff < 4; ++puff) {
        const double r = 2.4 + puff * 1.1;
        spot(pen.cr, {mouth.x + puff * 3.2 + puff * puff * 0.5, mouth.y - puff * 4.4}, r, r,
             {1, 1, 1, 0.85 - puff * 0.17});
    }
}

// flag A B UP COLOUR h=17 wide=10
void flag(Pen& pen) {
    cairo_t* cr = pen.cr;
    const double a = pen.number(), b = pen.number(), up = pen.number();
    const Colour colour = pen.colour();
    const double h = pen.number("h", 17), wide = pen.number("wide", 10);
    const Point foot = pen.stage.at(a, b, up), top{foot.x, foot.y - h};
    line(cr, foot, top, 1.4, named("wood"));
    cairo_move_to(cr, top.x + 0.7, top.y);
    cairo_rel_curve_to(cr, wide * 0.4, -2, wide * 0.6, 2, wide, 0);
    cairo_rel_line_to(cr, 0, 7);
    cairo_rel_curve_to(cr, -wide * 0.4, 2, -wide * 0.6, -2, -wide, 0);
    cairo_close_path(cr);
    fillAndOutline(cr, colour, colour.darker(40), 0.8);
}

// lot A B WIDE LONG up=0 PART ...: a smaller footprint in this one, so that a picture can show several buildings
void lot(Pen& pen) {
    Stage& stage = pen.stage;
    const Stage old = stage;
    const double a = pen.number(), b = pen.number();
    const std::string wide = pen.word(), deep = pen.word();
    stage.w = std::atof(wide.c_str());
    stage.l = std::atof(deep.c_str());
    stage.foot = old.at(a, b, pen.number("up", 0));
    stage.body = {0, 0, stage.w, stage.l};
    pen.drawInside({{"w", wide}, {"l", deep}});
    const auto random = stage.random;
    stage = old;
    stage.random = random;
}

}  // namespace

void addSceneParts(Parts& parts) {
    parts.insert({{"stand", {stand, 4}},
                  {"wall", {wall, 4}},
                  {"beam", {beam}},
                  {"chimney", {chimney}},
                  {"flag", {flag}},
                  {"lot", {lot, 4}}});
}
