#pragma once

#include <map>
#include <span>
#include <vector>

#include "Classes/funcmodules/MapModule/MapCoordinate.h"
#include "data/tables/Malls.records.h"

enum MALL_TILE_FLAG {
    MALL_TILE_NONE = 0,  // outside
    MALL_TILE_FLOOR = 1,
    MALL_TILE_TAKEN = 2,
    MALL_TILE_DECORATION = 3,
    MALL_TILE_DECORATION_TAKEN = 4,
    MALL_TILE_LOCKED = 5,  // the floor grows by it next
    MALL_TILE_DOOR = 6,
    MALL_TILE_CHECKOUT = 7,
    MALL_TILE_WAIT = 8,  // where customers stop to pay
};

// The tile grid of a mall: 30 x 30 tiles, numbered from 15 to 44, in a world of 2400 x 1200. The game and its
// server both build one from a floor plan.
//
// A footprint is anchored at its largest x and y and covers width tiles in x and depth tiles in y from there down.
class MallMapData {
public:
    static constexpr int side = 30, firstTile = 15, lastTile = firstTile + side - 1;

    MallMapData();

    // --- Between tiles, their indexes, and world points.
    engine::Point ConvertTileToWorld(engine::Point tile) const { return coordinate_.ConvertTileToWorld(tile); }
    engine::Point ConvertWorldToTile(engine::Point world) const { return coordinate_.ConvertWorldToTile(world); }
    static engine::Point ConvertIndexToTile(int index);
    static int ConvertTileToIndex(engine::Point tile);
    engine::Point ConvertIndexToWorld(int index) const { return ConvertTileToWorld(ConvertIndexToTile(index)); }
    int ConvertWorldToIndex(engine::Point world) const { return ConvertTileToIndex(ConvertWorldToTile(world)); }
    static engine::Size getMapSize() { return {2400, 1200}; }

    // --- Tiles and footprints. Outside the grid nothing is set, and the flag is 0.
    static bool holds(int x, int y) { return x >= firstTile && x <= lastTile && y >= firstTile && y <= lastTile; }
    MALL_TILE_FLAG GetTileFlag(int x, int y) const;
    MALL_TILE_FLAG GetTileFlag(engine::Point tile) const;
    const std::vector<MALL_TILE_FLAG>& tiles() const { return tiles_; }  // by index
    void SetTileFlag(int index, MALL_TILE_FLAG flag);
    void SetTileFlag(engine::Point tile, MALL_TILE_FLAG flag);
    void SetGridFlag(MALL_TILE_FLAG flag, engine::Point anchor, int width, int depth);
    bool IsGridEmpty(engine::Point anchor, int width, int depth) const;  // free floor
    bool IsGridValid(engine::Point anchor, int width, int depth) const;  // inside
    bool IsGridFlag(MALL_TILE_FLAG flag, engine::Point anchor, int width, int depth) const;

    // --- Walls stand behind the first tile of each row and each column. What hangs there takes them.
    std::vector<int> backEdge(bool ofRows) const;  // those tiles' indexes, doors and locked tiles included
    bool IsGridWall(engine::Point anchor, int width, int depth, bool ofRow) const;
    bool setGridWallTaken(engine::Point anchor, int width, int depth, bool ofRow, bool taken = true);
    bool clearGridWallTaken(engine::Point anchor, int width, int depth, bool ofRow) {
        return setGridWallTaken(anchor, width, depth, ofRow, false);
    }

    // --- The floor plan, as far as it is opened.
    using Plan = std::span<const tagMallMap_Client>;
    void initMapData(Plan plan, int order);
    void expandMapData(Plan plan, int order);       // what stands there stays
    static int getOrderArea(Plan plan, int order);  // the tiles that this expansion brings
    // (0, 0) for a place that the floor plan doesn't have.
    engine::Point entrance() const { return entrance_; }
    engine::Point exit() const { return exit_; }
    engine::Point wait() const { return wait_; }
    engine::Point checkout() const { return checkout_; }

    // --- How far one may zoom out.
    void computeValidScale(engine::Size window);
    float getMinScale() const { return minScale_; }
    static float getMaxScale() { return 2; }
    engine::Rect getValidScale() const { return validRect_; }  // around the tiles, in the world
    // Four corners a tile, from the left one on against the clock.
    std::vector<engine::Point> GetAllPos() const;

private:
    using Walls = std::map<int, bool>;  // the tile's index, and whether something hangs there

    template <class Visit>
    static bool eachTile(engine::Point anchor, int width, int depth, Visit visit);
    void lay(const tagMallMap_Client& tile, int order);
    void computeWalls();
    void findCheckout();

    MapCoordinate coordinate_;
    std::vector<MALL_TILE_FLAG> tiles_;
    Walls rowWalls_, columnWalls_;
    engine::Point entrance_, exit_, wait_, checkout_;
    float minScale_ = 0.5f;
    engine::Rect validRect_;
};
