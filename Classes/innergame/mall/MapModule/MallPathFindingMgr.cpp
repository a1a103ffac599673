/*
 * Searches the grid with A*: open tiles wait in a heap, ordered by the steps taken plus the
 * straight distance to the goal. Equal sums go to the tile found first, and neighbours are tried
 * in a fixed order, which makes the result repeatable. Each search resets the tiles, and a success
 * reads the way back through the parents.
 */
#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"

#include <algorithm>
#include <functional>

using engine::Point;

namespace {

constexpr int side = MallMapData::side, first = MallMapData::firstTile;

bool canWalk(MALL_TILE_FLAG flag) {
    return flag == MALL_TILE_FLOOR || flag == MALL_TILE_WAIT || flag == MALL_TILE_DOOR;
}

}  // namespace

void MallPathFindingMgr::push(const GRID_INFO& tile) {
    open_.push_back(keyOf(tile));
    std::ranges::push_heap(open_, std::greater());
}

// Takes the open tile that promises the shortest way. Returns its index, or -1 when there is none.
int MallPathFindingMgr::takeNearest() {
    while (!open_.empty()) {
        std::ranges::pop_heap(open_, std::greater());
        // The remainder of a key is the tile's turn: 7 * allTiles + 12 leads to `found_[12]`.
        const int index = found_[open_.back() % allTiles];
        open_.pop_back();
        // An improved tile has an older entry too; by the time that one surfaces the tile is
        // closed, and it is skipped.
        if (tiles_[index].state == GRID_INFO::open) return index;
    }
    return -1;
}

bool MallPathFindingMgr::FindPath(const MallMapData& map, Point start, Point goal) {
    path_.clear();
    const int startX = static_cast<int>(start.x), startY = static_cast<int>(start.y);
    const int goalX = static_cast<int>(goal.x), goalY = static_cast<int>(goal.y);
    if (!MallMapData::holds(startX, startY) || !MallMapData::holds(goalX, goalY) || start == goal) return false;

    std::ranges::fill(tiles_, GRID_INFO());
    open_.clear();
    int turn = 0;
    const auto open = [&](int index) {
        GRID_INFO& tile = tiles_[index];
        tile.state = GRID_INFO::open;
        tile.turn = static_cast<int16_t>(turn);
        found_[turn++] = static_cast<int16_t>(index);
        push(tile);
    };
    const int goalIndex = MallMapData::ConvertTileToIndex(goal);
    open(MallMapData::ConvertTileToIndex(start));
    // Finding the goal is enough: its finder had the lowest sum and lies one step away, so no
    // other way is shorter.
    while (tiles_[goalIndex].state != GRID_INFO::open) {
        const int from = takeNearest();
        if (from < 0) return false;
        tiles_[from].state = GRID_INFO::closed;
        const int steps = tiles_[from].steps + 1;
        constexpr int neighbours[][2] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}};
        for (const auto& [dx, dy] : neighbours) {
            const int x = from % side + first + dx, y = from / side + first + dy;
            // Neighbours may lie just outside the grid, so this check must precede the index into
            // `tiles_`.
            if (!canWalk(map.GetTileFlag(x, y))) continue;
            GRID_INFO& tile = tiles_[x - first + (y - first) * side];
            const bool isNew = tile.state == GRID_INFO::unknown;
            if (!isNew && (tile.state == GRID_INFO::closed || steps >= tile.steps)) continue;
            tile.parent = static_cast<int16_t>(from);
            tile.steps = static_cast<int16_t>(steps);
            tile.estimate = static_cast<int16_t>(std::abs(x - goalX) + std::abs(y - goalY));
            isNew ? open(x - first + (y - first) * side) : push(tile);
        }
    }
    // The start has parent -1, which ends the loop.
    for (int index = goalIndex; index >= 0; index = tiles_[index].parent)
        path_.push_back(MallMapData::ConvertIndexToTile(index));
    std::ranges::reverse(path_);
    return true;
}
