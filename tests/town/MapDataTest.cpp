/*
 * Checks the tile grid without any scene: the conversion between tiles and world points, growth by
 * numbered blocks, and the flags that footprints leave on tiles. Each test starts from a 50 x 50
 * town whose first tile is 60, 60, and either reads positions and sizes or sets flags and asks
 * what still fits.
 */
#include "Classes/funcmodules/MapModule/MapData.h"

#include <gtest/gtest.h>

using engine::Point;
using engine::Size;

namespace {

MapData town(int expansionCount = 0) {
    MapData data;
    data.Init(2400, 1700, 40, 20);
    data.initMapData({60, 60}, 50, 50, expansionCount);
    return data;
}

int ownedTiles(const MapData& data) {
    // GetAllPos gives four entries for each owned tile.
    return static_cast<int>(data.GetAllPos().size()) / 4;
}

}  // namespace

TEST(MapGrid, TilesAndWorldPointsMatch) {
    const MapData data = town();
    // With tiles of 40 x 20, x is 1200 + 20 * (tile.x - tile.y) and y is 2300 - 10 * (tile.x +
    // tile.y). For 72, 58 that is 1200 + 280 and 2300 - 1300.
    const struct {
        Point tile, world;
    } cases[] = {{{0, 0}, {1200, 2300}},
                 {{60, 0}, {2400, 1700}},
                 {{72, 58}, {1480, 1000}},
                 {{85, 85}, {1200, 600}},
                 {{100, 40}, {2400, 900}}};
    for (auto& c : cases) EXPECT_EQ(data.ConvertTileToWorld(c.tile), c.world);
    for (int index = 0; index < 145 * 145; ++index) {
        const Point tile = data.ConvertIndexToTile(index);
        const float sum = tile.x + tile.y, difference = tile.x - tile.y;
        // Tiles at or beyond the border of the 2400 x 1700 map are left out. The steps below stay
        // within a tile's half width of 20 and half height of 10.
        if (sum <= 61 || sum >= 229 || std::abs(difference) >= 59) continue;
        const Point middle = data.ConvertTileToWorld(tile);
        for (Point step : {Point{0, 0}, Point{15, 0}, Point{-15, 0}, Point{0, 7}, Point{0, -7}}) {
            ASSERT_EQ(data.ConvertWorldToTile(middle + step), tile) << tile.x << ' ' << tile.y;
        }
    }
}

TEST(MapGrid, GrowsByNumberedBlocks) {
    // Blocks 1 to 25 run down the column at x = 51, 26 to 51 run along the row at y = 51, and 52
    // starts the next ring.
    const struct {
        int block;
        Point corner;
        Size extra;
    } cases[] = {{1, {51, 49}, {2, 0}},
                 {25, {51, 1}, {2, 0}},
                 {26, {51, 51}, {2, 2}},
                 {51, {1, 51}, {2, 2}},
                 {52, {53, 51}, {4, 2}}};
    for (auto& c : cases) {
        EXPECT_EQ(MapData::getXYbyExpandIndex(c.block), c.corner) << c.block;
        EXPECT_EQ(town(c.block).getExtraSize(), c.extra) << c.block;
        EXPECT_EQ(ownedTiles(town(c.block)), 2500 + 4 * c.block);
    }
    EXPECT_EQ(town().getExtraSize(), Size{});
}

TEST(MapGrid, BearsAnyNumberFromTheServer) {
    MapData data = town();
    data.initMapData({60, 60}, 2000000000, -5, 2000000000);
    data.computeValidScale(0);
    EXPECT_GT(data.getMinScale(), 0);
    const float scale = data.getMinScale();
    data.initMapData({60, 60}, 0, 0, 0);
    data.computeValidScale(0);
    EXPECT_EQ(data.getMinScale(), scale);
}

TEST(MapGrid, FootprintsReachDownFromTheirAnchor) {
    MapData data = town();
    // The anchor is the highest tile: 3 x 2 at 70, 70 covers x 68 to 70 and y 69 to 70.
    data.SetGridFlag(TILE_OCCUPIED, {70, 70}, 3, 2);
    EXPECT_EQ(data.GetTileFlag({68, 69}), TILE_OCCUPIED);
    EXPECT_EQ(data.GetTileFlag({67, 69}), TILE_FREE);
    EXPECT_FALSE(data.IsGridEmpty({71, 71}, 2, 2));
    EXPECT_TRUE(data.IsGridValid({71, 71}, 2, 2));
    EXPECT_FALSE(data.IsGridValid({60, 60}, 2, 2));
    EXPECT_EQ(data.GetTileFlag({-1, -1}), TILE_OUTSIDE);
    data.SetTileFlag(Point{500, 500}, TILE_ROAD);
    data.resetMapData({60, 60}, 50, 50, 1);
    EXPECT_EQ(data.GetTileFlag({68, 69}), TILE_OCCUPIED);
}

TEST(MapGrid, AGrowingItemKeepsItsAnchorWhenItCan) {
    const struct {
        Point taken;  // one tile beside the item
        bool fits;
        Point anchor;
    } cases[] = {{{90, 90}, true, {70, 70}}, {{68, 69}, true, {71, 71}}};
    // Growing to 3 x 3 at 70, 70 needs x and y from 68 to 70. With 68, 69 taken, the anchor 71, 71
    // needs 69 to 71 and fits.
    for (auto& c : cases) {
        MapData data = town();
        data.SetGridFlag(TILE_OCCUPIED, {70, 70}, 2, 2);
        data.SetTileFlag(c.taken, TILE_OCCUPIED);
        Point anchor;
        EXPECT_EQ(data.IsGridSpaceEnough({70, 70}, 2, 2, 3, 3, 5, anchor), c.fits);
        EXPECT_EQ(anchor, c.anchor);
        EXPECT_EQ(data.GetTileFlag({70, 70}), TILE_FREE);
    }
}
