/*
 * Wraps common Cairo steps around the context's present path and source. The functions that fill
 * or stroke use the path up, ellipse only adds to it, and the shades only set the source, so a
 * fill must follow them.
 */
#include "tools/pictures/Paint.h"

#include <cmath>
#include <initializer_list>
#include <utility>

namespace {

void setGradient(cairo_t* cr, Point from, Point to, std::initializer_list<std::pair<double, Colour>> stops) {
    cairo_pattern_t* gradient = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    for (auto [place, c] : stops) cairo_pattern_add_color_stop_rgba(gradient, place, c.r, c.g, c.b, c.a);
    cairo_set_source(cr, gradient);
    // Gives up only this reference; the context holds its own.
    cairo_pattern_destroy(gradient);
}

}  // namespace

Point between(Point from, Point to, double share) {
    return {from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share};
}

void setColour(cairo_t* cr, Colour colour) {
    cairo_set_source_rgba(cr, colour.r, colour.g, colour.b, colour.a);
}

void paint(cairo_t* cr, Colour colour) {
    setColour(cr, colour);
    cairo_fill(cr);
}

void outline(cairo_t* cr, Colour colour, double width) {
    setColour(cr, colour);
    cairo_set_line_width(cr, width);
    cairo_set_line_join(cr, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cr, CAIRO_LINE_CAP_ROUND);
    cairo_stroke(cr);
}

void fillAndOutline(cairo_t* cr, Colour colour, Colour rim, double width) {
    setColour(cr, colour);
    // Keeps the path for the outline, whose inner half then covers the border of the filling.
    cairo_fill_preserve(cr);
    outline(cr, rim, width);
}

void line(cairo_t* cr, Point from, Point to, double width, Colour colour) {
    cairo_move_to(cr, from.x, from.y);
    cairo_line_to(cr, to.x, to.y);
    outline(cr, colour, width);
}

// Wide and high are radii and must not be 0, as Cairo refuses such a scale. The scale is undone
// before anything is stroked, so a later outline is equally thick all round. The new sub-path
// avoids a line from the last point to the arc.
void ellipse(cairo_t* cr, Point middle, double wide, double high) {
    cairo_save(cr);
    cairo_translate(cr, middle.x, middle.y);
    cairo_scale(cr, wide, high);
    cairo_new_sub_path(cr);
    cairo_arc(cr, 0, 0, 1, 0, 2 * M_PI);
    cairo_restore(cr);
}

void spot(cairo_t* cr, Point middle, double wide, double high, Colour colour) {
    ellipse(cr, middle, wide, high);
    paint(cr, colour);
}

// Measures the path, so it must be called before the fill. A box of 100 x 40 at the origin gets
// its light at 25, 0 and its shade at 75, 40.
void setShade(cairo_t* cr, Colour colour, double contrast) {
    double x0, y0, x1, y1;
    cairo_path_extents(cr, &x0, &y0, &x1, &y1);
    setGradient(cr, {x0 + (x1 - x0) * 0.25, y0}, {x0 + (x1 - x0) * 0.75, y1},
                {{0, colour.lighter(contrast)}, {0.5, colour}, {1, colour.darker(contrast)}});
}

void setRoundShade(cairo_t* cr, double left, double right, Colour colour) {
    setGradient(
        cr, {left, 0}, {right, 0},
        {{0, colour.darker(3)}, {0.29, colour.lighter(20)}, {0.6, colour.darker(8)}, {1, colour.darker(35)}});
}
