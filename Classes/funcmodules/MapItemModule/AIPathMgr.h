#pragma once

#include "engine/core/Geometry.h"

class MapMgr;

// Where somebody could go next. The directions are 0 = tile x - 1 (up and to the left), 1 = tile y + 1 (down and
// to the left), 2 = tile x + 1 (down and to the right), 3 = tile y - 1 (up and to the right), -1 = nowhere.
class AIPathMgr {
public:
    // Chooses one of the straight roads that leave a tile. `target` is its end, the result its length in tiles.
    static int getLongPath(MapMgr* map, engine::Point start, engine::Point& target, int& direction);
    // Chooses the direction of a step, whose size `step` tells in tiles; `target` becomes its end. -1 if that
    // would leave `area`.
    static int getRandomPosInRect(engine::Point place, engine::Point step, const engine::Rect& area,
                                  engine::Point& target);
};
