/*
 * Turns a floor plan and an expansion order into a grid of tile flags, and answers questions about
 * footprints, walls and zoom from it. initMapData() clears everything, lays each plan tile, then
 * derives the walls and the checkout from the flags; expandMapData() lays just the tiles that were
 * closed so far. Footprint checks and changes share eachTile(), which walks the tiles and can stop
 * early. The walls are kept apart from the flags, in two maps keyed by tile index.
 * computeValidScale() reads the laid tiles, so it belongs after the plan.
 */
#include "Classes/innergame/mall/MapModule/MallMapData.h"

#include "engine/core/Log.h"

using engine::Point;
using engine::Size;

namespace {

constexpr size_t allTiles = MallMapData::side * MallMapData::side;
// The floor plan numbers its tiles from 1, the grid from `firstTile`.
constexpr int beforePlan = MallMapData::firstTile - 1;

enum PlanKind {
    KIND_NONE = 1,
    KIND_FLOOR = 2,
    KIND_DOOR = 3,
    KIND_CHECKOUT = 4,
    KIND_DECORATION = 5,
    KIND_WAIT = 7
};

// A kind without a case here counts as outside the mall.
MALL_TILE_FLAG flagOf(int kind) {
    switch (kind) {
        case KIND_FLOOR:
            return MALL_TILE_FLOOR;
        case KIND_DOOR:
            return MALL_TILE_DOOR;
        case KIND_CHECKOUT:
            return MALL_TILE_CHECKOUT;
        case KIND_DECORATION:
            return MALL_TILE_DECORATION;
        case KIND_WAIT:
            return MALL_TILE_WAIT;
        default:
            return MALL_TILE_NONE;
    }
}

}  // namespace

MallMapData::MallMapData() : tiles_(allTiles, MALL_TILE_NONE) {
    const Size world = getMapSize();
    coordinate_.Init(static_cast<int>(world.width), static_cast<int>(world.height), 80, 40);
}

// Index 31 is tile (16, 16): 31 % 30 + 15 and 31 / 30 + 15.
Point MallMapData::ConvertIndexToTile(int index) {
    return engine::pointOf(index % side + firstTile, index / side + firstTile);
}

// Doesn't check the range: (45, 15) gives 30, which is also the index of (15, 16). Callers test
// holds() or the tile's flag first.
int MallMapData::ConvertTileToIndex(Point tile) {
    return static_cast<int>(tile.x - firstTile + (tile.y - firstTile) * side);
}

// --- Tiles and footprints.

MALL_TILE_FLAG MallMapData::GetTileFlag(int x, int y) const {
    return holds(x, y) ? tiles_[static_cast<size_t>(x - firstTile + (y - firstTile) * side)] : MALL_TILE_NONE;
}

MALL_TILE_FLAG MallMapData::GetTileFlag(Point tile) const {
    return GetTileFlag(static_cast<int>(tile.x), static_cast<int>(tile.y));
}

void MallMapData::SetTileFlag(int index, MALL_TILE_FLAG flag) {
    if (index >= 0 && index < static_cast<int>(tiles_.size())) tiles_[static_cast<size_t>(index)] = flag;
}

void MallMapData::SetTileFlag(Point tile, MALL_TILE_FLAG flag) {
    // Outside the grid, the index of a tile would be that of another one.
    if (holds(static_cast<int>(tile.x), static_cast<int>(tile.y))) SetTileFlag(ConvertTileToIndex(tile), flag);
}

// Calls `visit` for each tile of a footprint, until it returns false.
template <class Visit>
bool MallMapData::eachTile(Point anchor, int width, int depth, Visit visit) {
    // Anchor (20, 18) with width 2 and depth 3 covers x 20 and 19, y 18 down to 16. A width or
    // depth of 0 visits nothing and returns true, so an empty footprint passes every check built
    // on this.
    const int right = static_cast<int>(anchor.x), near = static_cast<int>(anchor.y);
    for (int x = right; x > right - width; --x) {
        for (int y = near; y > near - depth; --y) {
            if (!visit(engine::pointOf(x, y))) return false;
        }
    }
    return true;
}

// Tiles beyond the grid are passed over, and the rest of the footprint is still set.
void MallMapData::SetGridFlag(MALL_TILE_FLAG flag, Point anchor, int width, int depth) {
    eachTile(anchor, width, depth, [&](Point tile) {
        SetTileFlag(tile, flag);
        return true;
    });
}

bool MallMapData::IsGridEmpty(Point anchor, int width, int depth) const {
    return IsGridFlag(MALL_TILE_FLOOR, anchor, width, depth);
}

// Locked tiles count as inside, as do taken ones; IsGridEmpty() is the test for free floor.
bool MallMapData::IsGridValid(Point anchor, int width, int depth) const {
    return eachTile(anchor, width, depth, [&](Point tile) { return GetTileFlag(tile) != MALL_TILE_NONE; });
}

bool MallMapData::IsGridFlag(MALL_TILE_FLAG flag, Point anchor, int width, int depth) const {
    return eachTile(anchor, width, depth, [&](Point tile) { return GetTileFlag(tile) == flag; });
}

// --- Walls.

bool MallMapData::IsGridWall(Point anchor, int width, int depth, bool ofRow) const {
    // Every tile of the footprint needs a wall of the asked direction with nothing on it; one tile
    // without a wall, or with a taken one, fails the whole.
    const Walls& walls = ofRow ? rowWalls_ : columnWalls_;
    return eachTile(anchor, width, depth, [&](Point tile) {
        if (GetTileFlag(tile) == MALL_TILE_NONE) return false;
        const auto wall = walls.find(ConvertTileToIndex(tile));
        return wall != walls.end() && !wall->second;
    });
}

// Goes on past tiles without a wall, so false means that some were missing, not that nothing
// changed. It doesn't look at whether a wall was taken before; ask IsGridWall() first.
bool MallMapData::setGridWallTaken(Point anchor, int width, int depth, bool ofRow, bool taken) {
    Walls& walls = ofRow ? rowWalls_ : columnWalls_;
    bool areWalls = true;
    eachTile(anchor, width, depth, [&](Point tile) {
        const bool isInside = GetTileFlag(tile) != MALL_TILE_NONE;
        const auto wall = isInside ? walls.find(ConvertTileToIndex(tile)) : walls.end();
        if (wall == walls.end()) {
            areWalls = false;
        } else {
            wall->second = taken;
        }
        return true;
    });
    return areWalls;
}

// Finds the first tile of each row or column. Once one of them lies at the grid's edge,
// later ones count only if they do, too.
std::vector<int> MallMapData::backEdge(bool ofRows) const {
    std::vector<int> edge;
    int reach = side;
    for (int line = 0; line < side; ++line) {
        for (int place = 0; place < reach; ++place) {
            const int index = ofRows ? place + line * side : line + place * side;
            if (tiles_[static_cast<size_t>(index)] == MALL_TILE_NONE) continue;
            edge.push_back(index);
            if (!place) reach = 1;
            break;
        }
    }
    return edge;
}

void MallMapData::computeWalls() {
    for (const bool ofRows : {true, false}) {
        for (const int index : backEdge(ofRows)) {
            const MALL_TILE_FLAG flag = tiles_[static_cast<size_t>(index)];
            const bool isWall = flag != MALL_TILE_LOCKED && flag != MALL_TILE_DOOR;
            // An entry that exists keeps its value, so what hangs on a wall still holds it after
            // an expansion. Tiles that were locked get their wall once they are open and this runs
            // again.
            if (isWall) (ofRows ? rowWalls_ : columnWalls_).try_emplace(index, false);
        }
    }
}

// --- The floor plan.

void MallMapData::initMapData(Plan plan, int order) {
    tiles_.assign(allTiles, MALL_TILE_NONE);
    rowWalls_.clear();
    columnWalls_.clear();
    entrance_ = exit_ = wait_ = checkout_ = {};
    // A plan with more entries than the grid has tiles leaves the mall empty, with no walls and no
    // places.
    if (plan.size() > allTiles) return;
    for (const auto& tile : plan) lay(tile, order);
    computeWalls();
    findCheckout();
}

void MallMapData::expandMapData(Plan plan, int order) {
    if (plan.size() > allTiles) return;
    for (const auto& tile : plan) {
        // Floor that is already open is skipped, because laying it again would wipe the flags of
        // what stands on it.
        const MALL_TILE_FLAG flag = GetTileFlag(beforePlan + tile.bX, beforePlan + tile.bY);
        if (flag == MALL_TILE_NONE || flag == MALL_TILE_LOCKED) lay(tile, order);
    }
    computeWalls();
}

void MallMapData::lay(const tagMallMap_Client& tile, int order) {
    const Point place = engine::pointOf(beforePlan + tile.bX, beforePlan + tile.bY);
    // With order 2, tiles of order 2 or less are open, those of order 3 show as locked, and those
    // of order 4 stay outside until a later expansion.
    const bool isOpen = tile.bOrder <= order, isNext = tile.bOrder == order + 1;
    if (tile.bKind == KIND_NONE || !isOpen) {
        SetTileFlag(place, isNext && tile.bKind != KIND_NONE ? MALL_TILE_LOCKED : MALL_TILE_NONE);
        return;
    }
    SetTileFlag(place, flagOf(tile.bKind));
    if (tile.bKind == KIND_WAIT) wait_ = place;
    if (tile.bKind != KIND_DOOR) return;
    // A door in the plan's first column is the exit, one in its first row the entrance; at (1, 1)
    // the exit wins. Other doors just get their flag.
    if (tile.bX == 1) {
        exit_ = place;
    } else if (tile.bY == 1) {
        entrance_ = place;
    }
}

// Takes the first checkout tile beside the waiting place, trying smaller x, smaller y, larger x,
// then larger y. If the plan has no waiting place, wait_ is (0, 0), whose neighbours lie off the
// grid, and checkout_ stays (0, 0) too.
void MallMapData::findCheckout() {
    for (const Point step : {Point{-1, 0}, Point{0, -1}, Point{1, 0}, Point{0, 1}}) {
        if (GetTileFlag(wait_ + step) != MALL_TILE_CHECKOUT) continue;
        checkout_ = wait_ + step;
        return;
    }
}

// Counts the tiles of exactly this order, not the sum up to it.
int MallMapData::getOrderArea(Plan plan, int order) {
    return static_cast<int>(std::ranges::count(plan, order, &tagMallMap_Client::bOrder));
}

// --- Zoom.

std::vector<Point> MallMapData::GetAllPos() const {
    const auto halfWidth = static_cast<float>(coordinate_.halfTileWidth());
    const auto halfHeight = static_cast<float>(coordinate_.halfTileHeight());
    std::vector<Point> points;
    for (size_t i = 0; i < tiles_.size(); ++i) {
        // Locked tiles are included, so the zoom leaves room for the next expansion as well.
        if (tiles_[i] == MALL_TILE_NONE) continue;
        const Point middle = ConvertIndexToWorld(static_cast<int>(i));
        points.insert(points.end(), {middle - Point{halfWidth, 0}, middle - Point{0, halfHeight},
                                     middle + Point{halfWidth, 0}, middle + Point{0, halfHeight}});
    }
    return points;
}

void MallMapData::computeValidScale(Size window) {
    const Size world = getMapSize();
    const float mapWidth = (window.width + 20) / world.width, mapHeight = (window.height + 20) / world.height;
    // The larger ratio makes the map cover the window both ways, with 20 to spare.
    minScale_ = std::max(mapWidth, mapHeight);
    validRect_ = {};
    const auto points = GetAllPos();
    if (points.empty()) return;  // a mall that this game doesn't know: the window shows its ground

    // Starts from a real corner, since starting from (0, 0) would stretch the box to the world's
    // origin.
    Point low = points[0], high = points[0];
    for (Point p : points) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    validRect_ = {low.x, low.y, high.x - low.x, high.y - low.y};
    const float width = (window.width - 200) / validRect_.width;
    const float height = (window.height - 200) / validRect_.height;
    engine::log("minWidthScale:%f, minHeightScale:%f, minMapWidthScale:%f, minMapHeightScale:%f", width, height,
                mapWidth, mapHeight);
    // The smaller ratio lets the whole floor fit with its margin of 200, but never below what
    // covers the window. A 1180 x 780 window needs 0.5 and 0.667 for the map; tiles spanning 1400
    // x 700 give 0.7 and 0.829, so the result is 0.7.
    minScale_ = std::max(minScale_, std::min(std::max(width, mapWidth), std::max(height, mapHeight)));
}
