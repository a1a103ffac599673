#pragma once

#include <cstdint>

#include "Classes/innergame/mall/MapModule/MallMapData.h"

// Finds the customers' way over the free floor: straight from tile to tile, the shortest there is. Of several
// equally short ones it always finds the same, since the server has to find it as well.
class MallPathFindingMgr {
public:
    // False when there is none; the path is empty then.
    bool FindPath(const MallMapData& map, engine::Point start, engine::Point goal);
    const std::vector<engine::Point>& GetPath() const { return path_; }  // from the start to the goal

private:
    static constexpr int allTiles = MallMapData::side * MallMapData::side;
    struct GRID_INFO {
        int16_t parent = -1;
        int16_t steps = 0;     // from the start
        int16_t estimate = 0;  // of those to the goal
        int16_t turn = 0;      // how many tiles were found before this one
        enum : uint8_t { unknown, open, closed } state = unknown;
    };
    // A tile's place in the search. The one with the shortest way has the lowest
    // key; of several, the one found first.
    uint32_t keyOf(const GRID_INFO& tile) const {
        return static_cast<uint32_t>(tile.steps + tile.estimate) * allTiles + static_cast<uint32_t>(tile.turn);
    }
    void push(const GRID_INFO& tile);
    int takeNearest();

    GRID_INFO tiles_[allTiles];
    int16_t found_[allTiles];     // the index of each tile, in the order in which they were found
    std::vector<uint32_t> open_;  // a heap; a tile that was improved is in it twice
    std::vector<engine::Point> path_;
};
