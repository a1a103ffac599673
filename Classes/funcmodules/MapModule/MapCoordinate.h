#pragma once

#include "engine/core/Geometry.h"

// Arithmetic between the world, a rectangle of points, and the diamond tiles that lie over it.
//
// Tiles are points of whole numbers. In the town, tile (x, y) has its middle at
// ((60 + x - y) * 20, 1700 - (x + y - 60) * 10).
class MapCoordinate {
public:
    void Init(int worldWidth, int worldHeight, int tileWidth, int tileHeight);

    engine::Point ConvertTileToWorld(engine::Point tile) const;
    engine::Point ConvertWorldToTile(engine::Point world) const;
    int side() const { return side_; }  // of the square grid that covers the world
    int halfTileWidth() const { return tileWidth_ / 2; }
    int halfTileHeight() const { return tileHeight_ / 2; }

private:
    struct Step {
        int u = 0, v = 0;
    };
    // A cell of the rectangular raster holds a whole diamond and the corners of four others. Tells in which of
    // them the point (a, b) of a cell lies.
    Step ComputeOffsets(int a, int b) const;

    int rows_ = 0, side_ = 0;
    int worldHeight_ = 0, tileWidth_ = 0, tileHeight_ = 0;
};
