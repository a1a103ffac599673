#pragma once

#include <cairo.h>

#include "tools/pictures/Colour.h"

// Short words for what the parts do with Cairo all the time.

struct Point {
    double x = 0, y = 0;
};
Point between(Point from, Point to, double share);

void setColour(cairo_t* cr, Colour colour);
void paint(cairo_t* cr, Colour colour);                  // fills the path
void outline(cairo_t* cr, Colour colour, double width);  // draws along the path, with round corners, and ends it
void fillAndOutline(cairo_t* cr, Colour colour, Colour rim, double width);
void line(cairo_t* cr, Point from, Point to, double width, Colour colour);

void ellipse(cairo_t* cr, Point middle, double wide, double high);  // as a path
void spot(cairo_t* cr, Point middle, double wide, double high, Colour colour);

// The present path from light at the upper left to shade at the lower right.
void setShade(cairo_t* cr, Colour colour, double contrast);
// As if the path were a pillar between left and right: brightest a little left of its middle.
void setRoundShade(cairo_t* cr, double left, double right, Colour colour);
