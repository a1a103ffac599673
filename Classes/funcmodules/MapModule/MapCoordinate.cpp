/*
 * Converts between world points and diamond tiles by way of two slanted axes: u grows to the right
 * and up, v to the right and down. A tile keeps v as its x and side_ - u as its y. World y points
 * up while rows count down from the top, hence the subtractions from worldHeight_. Init has to run
 * first, since the tile sizes are divisors.
 */
#include "Classes/funcmodules/MapModule/MapCoordinate.h"

void MapCoordinate::Init(int worldWidth, int worldHeight, int tileWidth, int tileHeight) {
    worldHeight_ = worldHeight;
    tileWidth_ = tileWidth;
    tileHeight_ = tileHeight;
    rows_ = (worldHeight + tileHeight - 1) / tileHeight;
    side_ = rows_ + (worldWidth + tileWidth - 1) / tileWidth;
}

engine::Point MapCoordinate::ConvertTileToWorld(engine::Point tile) const {
    const float u = static_cast<float>(side_) - tile.y;
    const float v = std::trunc(tile.x);
    const auto rows = static_cast<float>(rows_);
    return {(u + v - rows) * static_cast<float>(halfTileWidth()),
            static_cast<float>(worldHeight_) - (v - u + rows) * static_cast<float>(halfTileHeight())};
}

engine::Point MapCoordinate::ConvertWorldToTile(engine::Point world) const {
    const float down = static_cast<float>(worldHeight_) - world.y;
    const int column = static_cast<int>(world.x / static_cast<float>(tileWidth_));
    const int row = static_cast<int>(down / static_cast<float>(tileHeight_));
    // With the town's sizes, world (1220, 1090) is column 30, row 30 and (a, b) = (20, 10). The
    // step is (0, 1), so u = 85, v = 61 and the tile is (61, 60).
    const Step step = ComputeOffsets(static_cast<int>(world.x) % tileWidth_, static_cast<int>(down) % tileHeight_);
    const int u = column - row + rows_ + step.u;
    const int v = column + row + step.v;
    return {static_cast<float>(v), static_cast<float>(side_ - u)};
}

MapCoordinate::Step MapCoordinate::ComputeOffsets(int a, int b) const {
    if (a < 0 || b < 0) return {};
    const int halfHeight = halfTileHeight();
    // The diamond's edges move by this much at a. In a cell of 40 x 20, a = 10 gives 5: b up to 5
    // is the upper left tile, b above 15 the lower left one, and the whole diamond lies between.
    const int slope = tileHeight_ * a / tileWidth_;
    if (a <= halfTileWidth()) {
        if (b <= halfHeight - slope) return {0, 0};
        if (b > halfHeight + slope) return {-1, 1};
        return {0, 1};
    }
    if (b <= slope - halfHeight) return {1, 1};
    if (b > 3 * halfHeight - slope) return {0, 2};
    return {0, 1};
}
