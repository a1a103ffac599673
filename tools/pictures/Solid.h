#pragma once

#include <string>
#include <vector>

#include "tools/pictures/Pen.h"

// Things with volume on a footprint of tiles. Light comes from the upper left: tops are brightest, left faces
// full, right faces three quarters.

enum class Side { left, right };  // the two walls that can be seen: below the left and the right corner

Colour lit(Colour colour, Side side);

// A flat face with a thin soft rim; `deeper` darkens it towards its lower edge.
void face(Pen& pen, const std::vector<Point>& corners, Colour colour, double deeper = 0);

// The shadow of a box or tower on the ground, within the footprint.
void castShadow(Pen& pen, const Body& body);

void block(Pen& pen, const Body& body, Colour walls);  // a box that becomes the body

// While it lives, x runs along that wall of the last body in points, 20 a tile, and y from its upper edge down.
class OnWall {
public:
    OnWall(Pen& pen, Side side);
    ~OnWall() { cairo_restore(pen_.cr); }
    double width, height;

private:
    Pen& pen_;
};

// Turns upright pictures so that they lie flat on a wall that looks to that side.
void lean(cairo_t* cr, Point origin, Side side);

constexpr double roundWidth = 28.28;  // half the width in points of a flat circle with the radius of one tile
