#include "tools/pictures/Solid.h"

#include <algorithm>
#include <cmath>

Colour lit(Colour colour, Side side) { return side == Side::left ? colour.lighter(5) : colour.darker(24); }

Point between(Point from, Point to, double share) {
    return {from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share};
}

void face(Pen& pen, const std::vector<Point>& corners, Colour colour, double deeper) {
    double top = corners[0].y, bottom = top;
    for (Point corner : corners) {
        cairo_line_to(pen.cr, corner.x, corner.y);
        top = std::min(top, corner.y);
        bottom = std::max(bottom, corner.y);
    }
    cairo_close_path(pen.cr);
    cairo_pattern_t* paint = cairo_pattern_create_linear(0, top, 0, bottom);
    Colour low = colour.darker(deeper), high = colour.lighter(deeper * 0.4);
    cairo_pattern_add_color_stop_rgba(paint, 0, high.r, high.g, high.b, high.a);
    cairo_pattern_add_color_stop_rgba(paint, 1, low.r, low.g, low.b, low.a);
    cairo_set_source(pen.cr, paint);
    cairo_pattern_destroy(paint);
    cairo_fill_preserve(pen.cr);
    // The rim also closes the hair's breadth that two neighbouring faces would leave open.
    Colour rim = colour.darker(34);
    cairo_set_source_rgba(pen.cr, rim.r, rim.g, rim.b, colour.a * 0.7);
    cairo_set_line_width(pen.cr, 0.8);
    cairo_set_line_join(pen.cr, CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(pen.cr);
}

void castShadow(Pen& pen, const Body& body) {
    Stage& stage = pen.stage;
    cairo_save(pen.cr);
    for (Point corner : {stage.at(0, 0), stage.at(stage.w, 0), stage.at(stage.w, stage.l), stage.at(0, stage.l)}) {
        cairo_line_to(pen.cr, corner.x, corner.y);
    }
    cairo_close_path(pen.cr);
    cairo_clip(pen.cr);
    cairo_set_source_rgba(pen.cr, 0.25, 0.2, 0.25, 0.09);
    for (double share : {0.7, 0.85, 1.0}) {
        double length = std::min((body.top - body.bottom) / 45, 1.2) * share;
        double da = -length * 0.75, db = length * 0.5;
        if (body.round) {
            double a = (body.a0 + body.a1) / 2, b = (body.b0 + body.b1) / 2, r = (body.a1 - body.a0) / 2;
            roundSpot(pen, a + da * 0.5, b + db * 0.5, 0, r + length * 0.35);
        } else {
            for (Point corner : {stage.at(body.a0, body.b0), stage.at(body.a0 + da, body.b0 + db),
                                 stage.at(body.a0 + da, body.b1 + db), stage.at(body.a1 + da, body.b1 + db),
                                 stage.at(body.a1, body.b1)}) {
                cairo_line_to(pen.cr, corner.x, corner.y);
            }
            cairo_close_path(pen.cr);
        }
        cairo_fill(pen.cr);
    }
    cairo_restore(pen.cr);
}

OnWall::OnWall(Pen& pen, Side side) : pen_(pen) {
    const Body& body = pen.stage.body;
    bool left = side == Side::left;
    width = 20 * (left ? body.a1 - body.a0 : body.b1 - body.b0);
    height = body.top - body.bottom;
    Point start = left ? pen.stage.at(body.a1, body.b0, body.top) : pen.stage.at(body.a0, body.b0, body.top);
    cairo_save(pen.cr);
    cairo_matrix_t slant;
    cairo_matrix_init(&slant, 1, left ? 0.5 : -0.5, 0, 1, start.x, start.y);
    cairo_transform(pen.cr, &slant);
}

void block(Pen& pen, const Body& body, Colour walls) {
    Stage& stage = pen.stage;
    if (body.bottom == 0) castShadow(pen, body);
    auto [a0, b0, a1, b1, z0, z1, round] = body;
    face(pen, {stage.at(a1, b0, z1), stage.at(a0, b0, z1), stage.at(a0, b0, z0), stage.at(a1, b0, z0)},
         lit(walls, Side::left), 9);
    face(pen, {stage.at(a0, b0, z1), stage.at(a0, b1, z1), stage.at(a0, b1, z0), stage.at(a0, b0, z0)},
         lit(walls, Side::right), 9);
    face(pen, {stage.at(a0, b0, z1), stage.at(a1, b0, z1), stage.at(a1, b1, z1), stage.at(a0, b1, z1)},
         walls.lighter(22));
    stage.body = body;
}

void roundSpot(Pen& pen, double a, double b, double up, double radius) {
    Point middle = pen.stage.at(a, b, up);
    cairo_save(pen.cr);
    cairo_translate(pen.cr, middle.x, middle.y);
    cairo_scale(pen.cr, roundWidth * radius, roundWidth / 2 * radius);
    cairo_new_sub_path(pen.cr);
    cairo_arc(pen.cr, 0, 0, 1, 0, 2 * M_PI);
    cairo_restore(pen.cr);
}
