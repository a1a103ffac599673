#pragma once

#include "engine/core/Geometry.h"

class MapMgr;

// Where somebody could go next. The directions are 0 = tile x - 1 (up and to the left), 1 = tile y + 1 (down and
// to the left), 2 = tile x + 1 (down and to the right), 3 = tile y - 1 (up and to the right), -1 = nowhere.
class AIPathMgr {
public:
    // One of the straight roads that leave a tile, to its end: how many tiles that is.
    static int getLongPath(MapMgr* map, engine::Point start, engine::Point& target, int& direction);
    // A step of so many tiles, unless it leaves the rectangle.
    static int getRandomPosInRect(engine::Point place, engine::Point step, const engine::Rect& area,
                                  engine::Point& target);
};
