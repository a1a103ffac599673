// Walls and what is in them. Places are in tiles from the footprint's lower corner, a to the upper left and b to
// the upper right; heights and sizes in points. Windows and the rest go into the block or tower before them.
#include <algorithm>
#include <cmath>

#include "tools/pictures/Solid.h"

namespace {

// block [A B WIDE LONG] h=20 walls=cream up=0 in=0.2: without a place it stands `in` tiles from the footprint's
// edge
void blockPart(Pen& pen) {
    const Stage& stage = pen.stage;
    const double in = pen.number("in", 0.2);
    Body body{in, in, stage.w - in, stage.l - in};
    if (pen.more()) {
        body.a0 = pen.number(), body.b0 = pen.number();
        body.a1 = body.a0 + pen.number(), body.b1 = body.b0 + pen.number();
    }
    body.bottom = pen.number("up", 0);
    body.top = body.bottom + pen.number("h", 20);
    block(pen, body, pen.colour("walls", named("cream")));
}

// slab: as block, but what follows still goes onto the body before it
void slab(Pen& pen) {
    const Body old = pen.stage.body;
    blockPart(pen);
    pen.stage.body = old;
}

// tower [A B RADIUS] h=40 walls=cream up=0 narrow=1 shadow=yes: a round one; narrow = its width above. Before a
// wall it needs no shadow, which would fall on that.
void tower(Pen& pen) {
    Stage& stage = pen.stage;
    cairo_t* cr = pen.cr;
    double a = stage.w / 2, b = stage.l / 2, r = std::min(a, b) - 0.2;
    if (pen.more()) a = pen.number(), b = pen.number(), r = pen.number();
    const double up = pen.number("up", 0), low = roundWidth * r, high = low * pen.number("narrow", 1);
    const Colour walls = pen.colour("walls", named("cream"));
    const Body body{a - r, b - r, a + r, b + r, up, up + pen.number("h", 40), true};
    if (pen.is("shadow", up == 0)) castShadow(pen, body);
    stage.body = body;

    const Point top = stage.at(a, b, body.top), foot = stage.at(a, b, body.bottom);
    cairo_move_to(cr, top.x - high, top.y);
    cairo_line_to(cr, foot.x - low, foot.y);
    cairo_save(cr);
    cairo_translate(cr, foot.x, foot.y);
    cairo_scale(cr, low, low / 2);
    cairo_arc_negative(cr, 0, 0, 1, M_PI, 0);
    cairo_restore(cr);
    cairo_line_to(cr, top.x + high, top.y);
    cairo_close_path(cr);
    setRoundShade(cr, foot.x - low, foot.x + low, walls);
    cairo_fill_preserve(cr);
    outline(cr, walls.darker(40).faded(0.7), 0.8);
    spot(cr, top, high, high / 2, walls.lighter(24));
}

std::vector<Side> sidesOf(Pen& pen, const char* otherwise = "both") {
    const std::string side = pen.word("side", otherwise);
    if (side == "left") return {Side::left};
    if (side == "right") return {Side::right};
    return {Side::left, Side::right};
}

// A shape that stands on x with its upper edge at y, as a path.
void opening(cairo_t* cr, const std::string& kind, double x, double y, double wide, double high) {
    if (kind == "round") {
        ellipse(cr, {x, y + high / 2}, wide / 2, wide / 2);
    } else if (kind == "arch") {
        cairo_move_to(cr, x - wide / 2, y + high);
        cairo_arc(cr, x, y + wide / 2, wide / 2, M_PI, 0);
        cairo_line_to(cr, x + wide / 2, y + high);
        cairo_close_path(cr);
    } else {
        cairo_rectangle(cr, x - wide / 2, y, wide, high);
    }
}

struct WindowLook {
    std::string kind;
    double wide, high;
    Colour glass, frame, flowers;
};

void drawWindow(cairo_t* cr, const WindowLook& look, Side side, double x, double y) {
    const auto& [kind, wide, high, glass, frame, flowers] = look;
    opening(cr, kind, x, y - 1.3, wide + 2.6, high + 2.6);
    paint(cr, side == Side::left ? frame : frame.darker(14));
    opening(cr, kind, x, y, wide, high);
    setShade(cr, side == Side::left ? glass : glass.darker(12), 26);
    cairo_fill(cr);
    if (kind == "frame" && wide > 4) {
        cairo_rectangle(cr, x - 0.4, y, 0.8, high);
        cairo_rectangle(cr, x - wide / 2, y + high * 0.45, wide, 0.8);
        paint(cr, frame);
    }
    if (kind != "round") {
        cairo_rectangle(cr, x - wide / 2 - 2, y + high + 1.2, wide + 4, 1.3);
        paint(cr, frame.darker(side == Side::left ? 6 : 24));
    }
    if (flowers.a == 0) return;
    const int blossoms = static_cast<int>(wide / 2.2) + 2;
    for (int i = 0; i < blossoms; ++i) {
        const double dx = (i - (blossoms - 1) / 2.0) * 2.2;
        spot(cr, {x + dx, y + high + 0.8}, 1.5, 1.5, i % 2 ? named("leaf") : flowers);
    }
}

// windows rows=1 columns=N side=both kind=frame|plain|arch|round|shop wide=6 high=8 glass=COLOUR frame=COLOUR
//         low=6 (from the ground to the first sill) step=17 (from row to row) from=0 to=1 (of the wall)
//         flowers=COLOUR
void windows(Pen& pen) {
    const std::string kind = pen.word("kind", "frame");
    const bool shop = kind == "shop";
    const WindowLook look{kind,
                          pen.number("wide", shop ? 14 : 6),
                          pen.number("high", shop ? 10 : 8),
                          pen.colour("glass", named("glass-8")),
                          pen.colour("frame", named("white")),
                          pen.colour("flowers", {0, 0, 0, 0})};
    const int rows = static_cast<int>(pen.number("rows", 1)), wanted = static_cast<int>(pen.number("columns", 0));
    const double low = pen.number("low", 6), step = pen.number("step", 17);
    const double from = pen.number("from", 0), to = pen.number("to", 1);
    for (Side side : sidesOf(pen)) {
        const OnWall wall(pen, side);
        const double span = wall.width * (to - from);
        const int columns = wanted > 0 ? wanted : std::max(1, static_cast<int>(span / (look.wide + 6)));
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                const double x = wall.width * from + span * (column + 0.5) / columns;
                drawWindow(pen.cr, look, side, x, wall.height - low - row * step - look.high);
            }
        }
    }
}

// door COLOUR side=left at=0.5 wide=8 high=13 kind=plain|arch|double|gate
void door(Pen& pen) {
    cairo_t* cr = pen.cr;
    const Colour colour = pen.colour(), frame = pen.colour("frame", named("white"));
    const double at = pen.number("at", 0.5), wide = pen.number("wide", 8), high = pen.number("high", 13);
    const std::string kind = pen.word("kind", "plain");
    for (Side side : sidesOf(pen, "left")) {
        const OnWall wall(pen, side);
        const double x = wall.width * at, y = wall.height - high;
        opening(cr, kind, x, y - 1.6, wide + 3.2, high + 1.6);
        paint(cr, side == Side::left ? frame : frame.darker(16));
        opening(cr, kind, x, y, wide, high);
        const Colour leaf = lit(colour, side), dark = leaf.darker(34);
        paint(cr, leaf);
        if (kind == "double" || kind == "gate") {
            cairo_rectangle(cr, x - 0.5, y, 1, high);
            paint(cr, dark);
        }
        if (kind == "gate") {
            for (double bar = y + 3; bar < wall.height; bar += 3)
                cairo_rectangle(cr, x - wide / 2, bar, wide, 0.8);
            paint(cr, dark.faded(0.7));
        } else {
            cairo_rectangle(cr, x - wide * 0.28, y + 2.5, wide * 0.56, high * 0.28);
            paint(cr, named("glass+20"));
            spot(cr, {x + wide * 0.28, y + high * 0.6}, 0.9, 0.9, named("gold"));
        }
        // The step in front of the door.
        cairo_move_to(cr, x - wide / 2 - 2, wall.height);
        cairo_rel_line_to(cr, wide + 4, 0);
        cairo_rel_line_to(cr, side == Side::left ? -3 : 3, 3);
        cairo_rel_line_to(cr, -wide - 4, 0);
        cairo_close_path(cr);
        paint(cr, named(side == Side::left ? "stone+25" : "stone"));
    }
}

// awning COLOUR COLOUR side=left from=0.06 to=0.94 low=17 out=0.26: striped cloth over a shop window
void awning(Pen& pen) {
    cairo_t* cr = pen.cr;
    const Colour one = pen.colour(), two = pen.colour();
    const double from = pen.number("from", 0.06), to = pen.number("to", 0.94), low = pen.number("low", 17);
    const double out = pen.number("out", 0.26) * 20, down = out + 2;
    for (Side side : sidesOf(pen, "left")) {
        const OnWall wall(pen, side);
        const double y = wall.height - low, x0 = wall.width * from, x1 = wall.width * to;
        const double towards = side == Side::left ? -out : out;
        cairo_rectangle(cr, x0, y, x1 - x0, down + 1);
        paint(cr, {0.3, 0.2, 0.25, 0.18});
        const int stripes = std::max(4, static_cast<int>((x1 - x0) / 4)) | 1;
        const double wide = (x1 - x0) / stripes;
        for (int i = 0; i < stripes; ++i) {
            const Colour stripe = lit(i % 2 ? two : one, side);
            const double x = x0 + i * wide;
            cairo_move_to(cr, x, y);
            cairo_line_to(cr, x + wide, y);
            cairo_line_to(cr, x + wide + towards, y + down);
            cairo_arc(cr, x + wide / 2 + towards, y + down, wide / 2, 0, M_PI);
            cairo_close_path(cr);
            fillAndOutline(cr, stripe, stripe.darker(30).faded(0.4), 0.5);
        }
    }
}

// band COLOUR low=0 high=4 side=both: a stripe around the walls
void band(Pen& pen) {
    const Colour colour = pen.colour();
    const double low = pen.number("low", 0), high = pen.number("high", 4);
    for (Side side : sidesOf(pen)) {
        const OnWall wall(pen, side);
        cairo_rectangle(pen.cr, 0, wall.height - low - high, wall.width, high);
        paint(pen.cr, lit(colour, side));
    }
}

// board SIZE side=left at=0.5 low=20 ground=COLOUR wide=SIZE PART ...: a sign flat on the wall
void board(Pen& pen) {
    cairo_t* cr = pen.cr;
    const double size = pen.number(), at = pen.number("at", 0.5), low = pen.number("low", 20);
    const double wide = pen.number("wide", size);
    const Colour ground = pen.colour("ground", {0, 0, 0, 0});
    for (Side side : sidesOf(pen, "left")) {
        const OnWall wall(pen, side);
        cairo_translate(cr, wall.width * at, wall.height - low - size / 2);
        if (ground.a > 0) {
            cairo_rectangle(cr, -wide / 2 - 1.5, -size / 2 - 1.5, wide + 3, size + 3);
            paint(cr, lit(ground.darker(40), side));
            cairo_rectangle(cr, -wide / 2 - 0.5, -size / 2 - 0.5, wide + 1, size + 1);
            paint(cr, lit(ground, side));
        }
        cairo_scale(cr, size / 100, size / 100);
        pen.drawInside();
    }
}

}  // namespace

void addWallParts(Parts& parts) {
    parts.insert({{"block", {blockPart}},
                  {"slab", {slab}},
                  {"tower", {tower}},
                  {"windows", {windows}},
                  {"door", {door}},
                  {"awning", {awning}},
                  {"band", {band}},
                  {"board", {board, 1}}});
}
