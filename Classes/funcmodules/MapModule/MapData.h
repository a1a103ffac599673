#pragma once

#include <vector>

#include "Classes/funcmodules/MapModule/MapCoordinate.h"

enum TILE_FLAG { TILE_OUTSIDE = 0, TILE_FREE = 1, TILE_OCCUPIED = 2, TILE_ROAD = 3 };

// The tile grid of a map: what stands on each tile, and which part of it the player owns.
//
// A footprint is anchored at its largest x and y and covers width tiles in x and length tiles in y from there
// down.
class MapData {
public:
    void Init(int worldWidth, int worldHeight, int tileWidth, int tileHeight);

    // --- Between tiles, their indexes, world points and the screen.
    engine::Point ConvertTileToWorld(engine::Point tile) const { return coordinate_.ConvertTileToWorld(tile); }
    engine::Point ConvertWorldToTile(engine::Point world) const { return coordinate_.ConvertWorldToTile(world); }
    engine::Point ConvertIndexToTile(int index) const;
    int ConvertTileToIndex(engine::Point tile) const;
    engine::Point ConvertIndexToWorld(int index) const { return ConvertTileToWorld(ConvertIndexToTile(index)); }
    int ConvertWorldToIndex(engine::Point world) const { return ConvertTileToIndex(ConvertWorldToTile(world)); }
    engine::Point ConvertWorldToScreen(engine::Point world) const;
    engine::Point ConvertScreenToWorld(engine::Point screen) const;

    // --- Tiles and footprints. Outside the grid nothing is set, and the flag is 0.
    void SetTileFlag(engine::Point tile, TILE_FLAG flag) { SetTileFlag(ConvertTileToIndex(tile), flag); }
    void SetTileFlag(int index, TILE_FLAG flag);
    TILE_FLAG GetTileFlag(engine::Point tile) const;
    void SetGridFlag(TILE_FLAG flag, engine::Point anchor, int width, int length);
    bool IsGridEmpty(engine::Point anchor, int width, int length) const;  // owned and free
    bool IsGridValid(engine::Point anchor, int width, int length) const;  // owned; something may stand there
    // Finds room for an item that grows: at its anchor, or one tile further. If there is room, its old tiles are
    // set free.
    bool IsGridSpaceEnough(engine::Point anchor, int width, int length, int newWidth, int newLength, int needed,
                           engine::Point& newAnchor);

    // --- The owned area: a rectangle from the start tile, grown by numbered blocks of 2 x 2 tiles.
    void initMapData(engine::Point start, int width, int length, int expansionCount);
    void resetMapData(engine::Point start, int width, int length, int expansionCount);  // what stands there stays
    // A block's tile with the largest x and y, counted from the start tile.
    static engine::Point getXYbyExpandIndex(int block);
    engine::Point getScaleStart() const { return start_; }
    engine::Size getScaleSize() const;  // in tiles, expansions included
    engine::Size getExtraSize() const;  // in tiles, of the expansions alone
    int getMapExpandMapMaxIndex() const { return expansionCount_; }
    engine::Size getMapSize() const { return worldSize_; }

    // --- How far one may zoom out. `blockWidth` is the owned width that the expansion module knows, in tiles.
    void computeValidScale(float blockWidth);
    float getMinScale() const { return minScale_; }
    static float getMaxScale() { return 2; }
    engine::Rect getValidScale() const { return validRect_; }  // around the owned tiles, in the world

    // Four corners a tile, from the left one on against the clock: of all owned tiles, or of the roads.
    std::vector<engine::Point> GetAllPos() const;
    std::vector<engine::Point> GetAllRoadPos() const;

private:
    template <class Test>
    std::vector<engine::Point> corners(Test test) const;
    template <class Visit>
    static bool eachTile(engine::Point anchor, int width, int length, Visit visit);
    int countFree(engine::Point anchor, int width, int length) const;
    void setArea(engine::Point start, int width, int length, int expansionCount);
    void own(int x, int y);
    bool isOwned(engine::Point tile) const;
    bool holds(int index) const { return index >= 0 && index < static_cast<int>(tiles_.size()); }

    MapCoordinate coordinate_;
    std::vector<TILE_FLAG> tiles_;  // index = y * side + x
    std::vector<bool> owned_;       // by the same index, whatever stands on the tile
    engine::Size worldSize_;
    engine::Point start_;
    int width_ = 0, length_ = 0, expansionCount_ = 0;
    float minScale_ = 0.3f;
    engine::Rect validRect_;
};
