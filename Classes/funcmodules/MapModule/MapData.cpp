/*
 * Keeps two grids under one index: what stands on each tile, and whether the player owns it.
 * setArea rebuilds the ownership from a rectangle and a number of expansion blocks and turns the
 * outside tiles of that land into free ones; footprints are then marked and freed on top of it.
 * The zoom limit and the corner lists are read from the tile flags, so they follow the area only
 * when asked for after it has been set. Init comes before all this, since it sizes both grids.
 */
#include "Classes/funcmodules/MapModule/MapData.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "engine/core/Director.h"
#include "engine/core/Log.h"

using engine::Point;
using engine::Rect;
using engine::Size;

namespace {

// The owned area grows by blocks in rings: a column up to the corner, then the row back from there.
constexpr int firstBlocks = 25 * 25;
constexpr int lastBlock = 4559;  // the end of ring 47, the last one inside the town's grid

struct Ring {
    int number, before, end;  // counted from 1; how many blocks lie before the ring, and up to its end
    bool inColumn;
};

Ring ringOf(int block) {
    // The first 25 x 25 blocks and n full rings make a square of (n + 25) x (n + 25) blocks, so
    // the root tells the ring. Ring 1 has blocks 1 to 51: 25 in the column and 26 in the row,
    // which includes the corner. Block 0 gives ring 0 and not the column, so that getExtraSize is
    // 0 x 0 without expansions.
    const int number = static_cast<int>(std::ceil(std::sqrt(static_cast<double>(block + firstBlocks)) - 25));
    const int before = (number - 1) * (number + 49);
    const int end = number * (number + 50);
    return {number, before, end, block - before < (end - before + 1) / 2};
}

}  // namespace

void MapData::Init(int worldWidth, int worldHeight, int tileWidth, int tileHeight) {
    coordinate_.Init(worldWidth, worldHeight, tileWidth, tileHeight);
    worldSize_ = {static_cast<float>(worldWidth), static_cast<float>(worldHeight)};
    tiles_.assign(static_cast<size_t>(coordinate_.side() * coordinate_.side()), TILE_OUTSIDE);
    owned_.assign(tiles_.size(), false);
}

Point MapData::ConvertIndexToTile(int index) const {
    // With a side of 145, index 8760 is tile (60, 60), since 60 * 145 + 60 = 8760.
    return {static_cast<float>(index % coordinate_.side()), static_cast<float>(index / coordinate_.side())};
}

int MapData::ConvertTileToIndex(Point tile) const {
    return static_cast<int>(static_cast<float>(coordinate_.side()) * tile.y + tile.x);
}

// The layer's position is taken as the place of the world's origin on the screen, and one factor
// serves both axes. ConvertScreenToWorld undoes exactly these steps, so the two have to change
// together.
Point MapData::ConvertWorldToScreen(Point world) const {
    const auto* layer = layers()->getSceneLayer();
    return world * layer->scaleX() + layer->position();
}

Point MapData::ConvertScreenToWorld(Point screen) const {
    const auto* layer = layers()->getSceneLayer();
    return (screen - layer->position()) * (1 / layer->scaleX());
}

void MapData::SetTileFlag(int index, TILE_FLAG flag) {
    if (holds(index)) tiles_[static_cast<size_t>(index)] = flag;
}

TILE_FLAG MapData::GetTileFlag(Point tile) const {
    const int index = ConvertTileToIndex(tile);
    return holds(index) ? tiles_[static_cast<size_t>(index)] : TILE_OUTSIDE;
}

// Calls `visit` for each tile of a footprint, until it returns false.
template <class Visit>
bool MapData::eachTile(Point anchor, int width, int length, Visit visit) {
    // The far limit is left out: an anchor at x = 10 with width 2 visits 10 and 9. A width or
    // length of 0 visits nothing and gives true, so IsGridEmpty and IsGridValid accept such a
    // footprint.
    const int right = static_cast<int>(anchor.x), top = static_cast<int>(anchor.y);
    for (int x = right; static_cast<float>(x) > anchor.x - static_cast<float>(width); --x) {
        for (int y = top; static_cast<float>(y) > anchor.y - static_cast<float>(length); --y) {
            if (!visit(Point{static_cast<float>(x), static_cast<float>(y)})) return false;
        }
    }
    return true;
}

// The items of a town may leave after the next town's land has been set. Tiles that they free outside that land
// are marked as outside.
void MapData::SetGridFlag(TILE_FLAG flag, Point anchor, int width, int length) {
    eachTile(anchor, width, length, [&](Point tile) {
        SetTileFlag(tile, flag != TILE_FREE || isOwned(tile) ? flag : TILE_OUTSIDE);
        return true;
    });
}

bool MapData::IsGridEmpty(Point anchor, int width, int length) const {
    return eachTile(anchor, width, length, [&](Point tile) { return GetTileFlag(tile) == TILE_FREE; });
}

bool MapData::IsGridValid(Point anchor, int width, int length) const {
    return eachTile(anchor, width, length, [&](Point tile) { return GetTileFlag(tile) != TILE_OUTSIDE; });
}

int MapData::countFree(Point anchor, int width, int length) const {
    int count = 0;
    eachTile(anchor, width, length, [&](Point tile) {
        count += GetTileFlag(tile) == TILE_FREE;
        // Goes on after a taken tile too, unlike the visits in IsGridEmpty, since the whole
        // footprint has to be counted.
        return true;
    });
    return count;
}

bool MapData::IsGridSpaceEnough(Point anchor, int width, int length, int newWidth, int newLength, int needed,
                                Point& newAnchor) {
    struct Try {
        Point step;
        int width, length;
    };
    // The order is the preference. The first try keeps the anchor and grows towards smaller x and
    // y. The others move the anchor by one and add one tile on that side, so they still cover the
    // old footprint: from anchor (10, 10), a 2 x 2 item tries (11, 11) with 3 x 3, which is 9 to
    // 11 both ways.
    const Try tries[] = {{{0, 0}, newWidth, newLength},
                         {{1, 1}, width + 1, length + 1},
                         {{0, 1}, newWidth, length + 1},
                         {{1, 0}, width + 1, newLength}};
    for (auto& place : tries) {
        // Only free tiles count. While the item's own tiles are marked as taken, a 2 x 2 item that
        // grows to 3 x 3 can find 5 at most, so `needed` has to leave its old tiles out.
        if (countFree(anchor + place.step, place.width, place.length) < needed) continue;
        newAnchor = anchor + place.step;
        // Frees the old tiles but doesn't mark the new ones; that is left to the caller. If no try
        // fits, neither the grid nor newAnchor is changed.
        SetGridFlag(TILE_FREE, anchor, width, length);
        return true;
    }
    return false;
}

void MapData::initMapData(Point start, int width, int length, int expansionCount) {
    std::fill(tiles_.begin(), tiles_.end(), TILE_OUTSIDE);
    setArea(start, width, length, expansionCount);
}

void MapData::resetMapData(Point start, int width, int length, int expansionCount) {
    // Occupied tiles and roads keep their flags. Free ones are withdrawn first, and setArea gives
    // back those that the new land holds; the other way round, the new land would be wiped out.
    std::replace(tiles_.begin(), tiles_.end(), TILE_FREE, TILE_OUTSIDE);
    setArea(start, width, length, expansionCount);
}

// The numbers come from the server and are limited first, since the loops run as long as they say.
void MapData::setArea(Point start, int width, int length, int expansionCount) {
    start_ = start;
    width_ = std::clamp(width, 0, coordinate_.side());
    length_ = std::clamp(length, 0, coordinate_.side());
    expansionCount_ = std::clamp(expansionCount, 0, lastBlock);
    // Ownership starts from nothing each time, so the area can shrink as well as grow.
    owned_.assign(tiles_.size(), false);
    const int startX = static_cast<int>(start.x), startY = static_cast<int>(start.y);
    for (int x = startX; static_cast<float>(x) < start.x + static_cast<float>(width_); ++x) {
        for (int y = startY; static_cast<float>(y) < start.y + static_cast<float>(length_); ++y) own(x, y);
    }
    for (int block = 1; block <= expansionCount_; ++block) {
        const Point corner = start + getXYbyExpandIndex(block);
        const int x = static_cast<int>(corner.x), y = static_cast<int>(corner.y);
        // The corner is the block's tile with the largest x and y, so the other three lie one step
        // down in x, in y or in both.
        for (int i = 0; i < 2; ++i) {
            for (int k = 0; k < 2; ++k) own(x - i, y - k);
        }
    }
}

void MapData::own(int x, int y) {
    const int index = ConvertTileToIndex({static_cast<float>(x), static_cast<float>(y)});
    if (!holds(index)) return;
    owned_[static_cast<size_t>(index)] = true;
    TILE_FLAG& flag = tiles_[static_cast<size_t>(index)];
    // A tile on which something already stands keeps its flag and only becomes owned.
    if (flag == TILE_OUTSIDE) flag = TILE_FREE;
}

bool MapData::isOwned(Point tile) const {
    const int index = ConvertTileToIndex(tile);
    return holds(index) && owned_[static_cast<size_t>(index)];
}

Point MapData::getXYbyExpandIndex(int block) {
    const Ring ring = ringOf(block);
    // Ring 1 has far = 51. Its column runs from block 1 at (51, 49) to block 25 at (51, 1); its
    // row runs from block 26 in the corner at (51, 51) to block 51 at (1, 51).
    const int far = 2 * (ring.number + 25) - 1;
    if (ring.inColumn) {
        return {static_cast<float>(far), static_cast<float>(2 * (ring.number + 25 + ring.before - block) - 1)};
    }
    return {static_cast<float>(2 * (ring.end - block + 1) - 1), static_cast<float>(far)};
}

Size MapData::getExtraSize() const {
    const Ring ring = ringOf(expansionCount_);
    const int wide = 2 * ring.number;
    // A ring adds its 2 tiles of width with its first block, but its 2 tiles of length only once
    // the row begins: block 25 gives 2 x 0, block 26 gives 2 x 2.
    return {static_cast<float>(wide), static_cast<float>(ring.inColumn ? wide - 2 : wide)};
}

Size MapData::getScaleSize() const {
    const Size extra = getExtraSize();
    return {static_cast<float>(width_) + extra.width, static_cast<float>(length_) + extra.height};
}

template <class Test>
std::vector<Point> MapData::corners(Test test) const {
    const auto halfWidth = static_cast<float>(coordinate_.halfTileWidth());
    const auto halfHeight = static_cast<float>(coordinate_.halfTileHeight());
    std::vector<Point> points;
    for (size_t i = 0; i < tiles_.size(); ++i) {
        if (!test(tiles_[i])) continue;
        const Point middle = ConvertIndexToWorld(static_cast<int>(i));
        points.insert(points.end(), {middle - Point{halfWidth, 0}, middle - Point{0, halfHeight},
                                     middle + Point{halfWidth, 0}, middle + Point{0, halfHeight}});
    }
    return points;
}

std::vector<Point> MapData::GetAllPos() const {
    return corners([](TILE_FLAG flag) { return flag != TILE_OUTSIDE; });
}

std::vector<Point> MapData::GetAllRoadPos() const {
    std::string indexes;
    for (size_t i = 0; i < tiles_.size(); ++i) {
        if (tiles_[i] == TILE_ROAD) indexes += std::to_string(i) + ", ";
    }
    engine::log("Road map: %s", indexes.c_str());
    return corners([](TILE_FLAG flag) { return flag == TILE_ROAD; });
}

void MapData::computeValidScale(float blockWidth) {
    const auto points = GetAllPos();
    if (points.empty()) return;  // a town without land keeps the last limits
    Point low = points[0], high = points[0];
    for (Point p : points) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    validRect_ = {low.x, low.y, high.x - low.x, high.y - low.y};
    const Size window = engine::Director::get().winSize();
    const float margin = blockWidth >= 30 ? 500 : 300;
    const float width = (window.width - margin) / validRect_.width;
    const float height = (window.height - margin) / validRect_.height;
    const float mapWidth = (window.width + 20) / worldSize_.width;
    const float mapHeight = (window.height + 20) / worldSize_.height;
    engine::log("minWidthScale:%f, minHeightScale:%f, minMapWidthScale:%f, minMapHeightScale:%f", width, height,
                mapWidth, mapHeight);
    // The inner part takes the smaller scale of the two directions, so one of them may run past
    // its margin. The last two terms keep the world at least 20 points larger than the window both
    // ways. In a window of 1136 x 640 over a world of 2400 x 1700, land of 1000 x 500 with margin
    // 300 gives 0.836 and 0.68, so the limit is 0.68; the world alone would ask for about 0.48 and
    // 0.39.
    minScale_ = std::max({std::min(std::max(width, mapWidth), std::max(height, mapHeight)), mapWidth, mapHeight});
}
