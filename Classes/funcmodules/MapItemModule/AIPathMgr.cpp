/*
 * Finds destinations for walkers, either along roads on the tile grid or by a single diagonal step
 * in world points. Both methods report the direction and write the end to `target`.
 */
#include "Classes/funcmodules/MapItemModule/AIPathMgr.h"

#include <array>

#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/device/Clock.h"

using engine::Point;

int AIPathMgr::getLongPath(MapMgr* map, Point start, Point& target, int& direction) {
    struct Road {
        int direction, length;
        Point end;
    };
    constexpr std::array<Point, 4> steps{{{-1, 0}, {0, 1}, {1, 0}, {0, -1}}};
    std::array<Road, 4> roads;
    int count = 0;
    for (int way = 0; way < 4; ++way) {
        const Point step = steps[static_cast<size_t>(way)];
        Road road{way, 0, start};
        // The start tile itself is not checked. The road ends before the first tile that is no
        // road.
        while (map->getGridFlag(road.end + step) == TILE_ROAD) {
            road.end += step;
            ++road.length;
        }
        if (road.length) roads[static_cast<size_t>(count++)] = road;
    }
    direction = -1;
    // `target` stays untouched here.
    if (!count) return 0;
    const Road& road = roads[static_cast<size_t>(engine::Random::below(count))];
    direction = road.direction;
    target = road.end;
    return road.length;
}

int AIPathMgr::getRandomPosInRect(Point place, Point step, const engine::Rect& area, Point& target) {
    // A step of {2, 2} gives x = 40 and y = 20, so direction 0 leads to (-40, +20).
    const float x = step.x * 20, y = step.y * 10;
    const int direction = engine::Random::below(4);
    const Point ways[] = {{-x, y}, {-x, -y}, {x, -y}, {x, y}};
    target = place + ways[direction];
    if (area.contains(target)) return direction;
    // No other direction is tried; the caller gets its own place back.
    target = place;
    return -1;
}
