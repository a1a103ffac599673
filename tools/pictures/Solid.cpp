/*
 * Draws boxes as three shaded faces with a shadow, and lets later drawing lie on their walls.
 * block paints the shadow first, then both walls and the top, and leaves the body in the stage.
 * OnWall reads its measures from there, so the body must be set before one is made. It slants the
 * context with lean until its destructor restores the saved state.
 */
#include "tools/pictures/Solid.h"

#include <algorithm>
#include <cmath>

Colour lit(Colour colour, Side side) {
    return side == Side::left ? colour.lighter(5) : colour.darker(24);
}

void face(Pen& pen, const std::vector<Point>& corners, Colour colour, double deeper) {
    // Needs at least one corner. The highest and lowest of them set the span of the gradient.
    double top = corners[0].y, bottom = top;
    for (Point corner : corners) {
        // Without a current point cairo_line_to acts as cairo_move_to, so the first corner starts
        // the path. That works only while no older path is left in the context.
        cairo_line_to(pen.cr, corner.x, corner.y);
        top = std::min(top, corner.y);
        bottom = std::max(bottom, corner.y);
    }
    cairo_close_path(pen.cr);
    cairo_pattern_t* paint = cairo_pattern_create_linear(0, top, 0, bottom);
    const Colour high = colour.lighter(deeper * 0.4), low = colour.darker(deeper);
    cairo_pattern_add_color_stop_rgba(paint, 0, high.r, high.g, high.b, high.a);
    cairo_pattern_add_color_stop_rgba(paint, 1, low.r, low.g, low.b, low.a);
    cairo_set_source(pen.cr, paint);
    // The context holds its own reference to the pattern, so this one can be given up before the
    // fill.
    cairo_pattern_destroy(paint);
    cairo_fill_preserve(pen.cr);
    // The rim also closes the hair's breadth that two neighbouring faces would leave open.
    outline(pen.cr, colour.darker(34).faded(0.7), 0.8);
}

void castShadow(Pen& pen, const Body& body) {
    const Stage& stage = pen.stage;
    cairo_t* cr = pen.cr;
    auto draw = [&](std::initializer_list<Point> corners) {
        for (Point corner : corners) cairo_line_to(cr, corner.x, corner.y);
        cairo_close_path(cr);
    };
    cairo_save(cr);
    draw({stage.at(0, 0), stage.at(stage.w, 0), stage.at(stage.w, stage.l), stage.at(0, stage.l)});
    cairo_clip(cr);
    for (double share : {0.7, 0.85, 1.0}) {  // three of them make a soft edge
        // The length is in tiles and grows with the height up to 1.2, which is reached at 54. A
        // body 36 high gets 0.8, drawn in steps of 0.56, 0.68 and 0.8.
        const double length = std::min((body.top - body.bottom) / 45, 1.2) * share;
        const double da = -length * 0.75, db = length * 0.5;
        if (body.round) {
            const Point middle = stage.at((body.a0 + body.a1 + da) / 2, (body.b0 + body.b1 + db) / 2);
            const double wide = roundWidth * ((body.a1 - body.a0) / 2 + length * 0.35);
            ellipse(cr, middle, wide, wide / 2);
        } else {
            // Follows the footprint as it is moved by da and db. The closing line runs across the
            // footprint itself, where block paints the body afterwards.
            draw({stage.at(body.a0, body.b0), stage.at(body.a0 + da, body.b0 + db),
                  stage.at(body.a0 + da, body.b1 + db), stage.at(body.a1 + da, body.b1 + db),
                  stage.at(body.a1, body.b1)});
        }
        paint(cr, {0.25, 0.2, 0.25, 0.09});
    }
    cairo_restore(cr);
}

void block(Pen& pen, const Body& body, Colour walls) {
    Stage& stage = pen.stage;
    // Only what stands on the ground casts a shadow, and it comes first so that the walls cover
    // its inner part.
    if (body.bottom == 0) castShadow(pen, body);
    const double low = body.bottom, high = body.top;
    auto corner = [&](bool back, bool right, double up) {
        return stage.at(back ? body.a1 : body.a0, right ? body.b1 : body.b0, up);
    };
    face(pen,
         {corner(true, false, high), corner(false, false, high), corner(false, false, low),
          corner(true, false, low)},
         lit(walls, Side::left), 9);
    face(pen,
         {corner(false, false, high), corner(false, true, high), corner(false, true, low),
          corner(false, false, low)},
         lit(walls, Side::right), 9);
    face(pen,
         {corner(false, false, high), corner(true, false, high), corner(true, true, high),
          corner(false, true, high)},
         walls.lighter(22));
    stage.body = body;
}

OnWall::OnWall(Pen& pen, Side side) : pen_(pen) {
    const Body& body = pen.stage.body;
    const bool left = side == Side::left;
    width = 20 * (left ? body.a1 - body.a0 : body.b1 - body.b0);
    height = body.top - body.bottom;
    cairo_save(pen.cr);
    // The origin is the upper left corner of the wall as it is seen: the far end a1 for the left
    // wall, the near edge a0 for the right one.
    lean(pen.cr, pen.stage.at(left ? body.a1 : body.a0, body.b0, body.top), side);
}

void lean(cairo_t* cr, Point origin, Side side) {
    cairo_matrix_t slant;
    // Only y changes with x, so upright lines stay upright. A step of 20 points along the left
    // wall goes down by 10, along the right wall up by 10.
    cairo_matrix_init(&slant, 1, side == Side::left ? 0.5 : -0.5, 0, 1, origin.x, origin.y);
    cairo_transform(cr, &slant);
}
