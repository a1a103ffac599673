/*
 * Draws the mall from a `MallMapData` as sprites in two nodes, one for the ground and one for the
 * arrows of the way. `initData` empties the ground and fills it again, one batch for each sheet of
 * pictures. On the way it notes where the doors and the locked tiles are; `switchDoor` and
 * `addLock` work from these notes, so they can run later without the map. The arrows have their
 * own node and survive a redraw until `setPathArrow` replaces them.
 */
#include "Classes/innergame/mall/MapModule/UI/MallMapBlockUI.h"

#include <map>
#include <set>

#include "Classes/framework/util/AnimationUtil.h"
#include "engine/core/Action.h"
#include "engine/core/Format.h"
#include "rules/MallRules.h"

using engine::Point;
using engine::Sprite;
using engine::SpriteBatch;

namespace {

// Pieces are drawn 2% too large so that neighbours overlap: one 100 wide covers 102.
constexpr float noSeams = 1.02f;

// Adds a picture whose lower left corner is at `place`.
Sprite* addPiece(SpriteBatch& batch, const char* frame, int id, Point place) {
    Sprite* piece = Sprite::createWithFrameName(engine::formatText(frame, {id}));
    // A picture missing from the sheet leaves a gap, and the rest is still drawn.
    if (!piece) return nullptr;
    piece->setAnchor({0, 0});
    piece->setPosition(place);
    piece->setScale(noSeams);
    batch.addChild(piece);
    return piece;
}

// Adds a tile's picture. `place` is the tile's own point, in the middle of the picture's lower edge.
void addTile(SpriteBatch& batch, const char* frame, int id, Point place) {
    Sprite* tile = addPiece(batch, frame, id, place);
    if (!tile) return;
    tile->setAnchor({0.5f, 0});
    tile->setScale(1);
}

Point worldOf(Point tile) {
    // An empty map is enough here, as only the tile's coordinates are converted. It is made once,
    // at the first call.
    static const MallMapData map;
    return map.ConvertTileToWorld(tile);
}

}  // namespace

bool MallMapBlockUI::init() {
    ground_ = engine::Node::create();
    arrows_ = engine::Node::create();
    // Added before the arrows, so that these lie on top of the ground.
    addChild(ground_);
    addChild(arrows_);
    return Layer::init();
}

SpriteBatch* MallMapBlockUI::addBatch(const char* kind, int id) {
    const std::string sheet = engine::formatText("mall/building/decoration/mall_%s_%d.plist", {kind, id});
    engine::FrameCache& frames = engine::FrameCache::get();
    if (!frames.addSheet(sheet)) return nullptr;
    // A batch draws from a single texture, so it takes that of the sheet's first frame.
    SpriteBatch* batch = SpriteBatch::create(frames.frame(frames.namesOf(sheet).front())->texture());
    ground_->addChild(batch);
    return batch;
}

void MallMapBlockUI::initData(const MallMapData& map) {
    // This also removes the padlock and the doors; whoever calls has to add the padlock again, as
    // `MallMapMgr::showLock` does.
    ground_->removeAllChildren();
    // The order of these four calls is the order of drawing: walls cover grass, floor covers
    // walls, and doors cover them all.
    SpriteBatch* const grass = addBatch("grass", wallId_);
    SpriteBatch* const walls = addBatch("wall", wallId_);
    SpriteBatch* const floor = addBatch("brick", floorId_);
    doors_ = addBatch("door", wallId_);
    if (!grass || !walls || !floor || !doors_) return;
    drawWalls(map, *walls);
    drawFloor(map, *floor);
    drawGrass(map, *grass);
    // Needs `doorPlaces_`, which `drawWalls` has just filled. A redraw thus leaves the doors
    // closed.
    switchDoor(false);
}

// --- Walls and doors.

void MallMapBlockUI::drawWalls(const MallMapData& map, SpriteBatch& walls) {
    struct Piece {
        const char* frame;
        Point offset;
    };
    // Sorted by tile index, which is also the order of drawing. Pieces of the same tile keep the
    // order in which they were inserted, so the corner pieces added last cover the walls there.
    std::multimap<int, Piece> pieces;  // nearer ones hide those behind them
    std::set<int> rows, columns;
    doorPlaces_.clear();
    for (const bool ofRow : {true, false}) {
        const Point offset = ofRow ? Point{-56, 20} : Point{0, 20};
        for (const int index : map.backEdge(ofRow)) {
            const MALL_TILE_FLAG flag = map.tiles()[static_cast<size_t>(index)];
            // Floor that isn't open yet gets no wall.
            if (flag == MALL_TILE_LOCKED) continue;
            if (flag == MALL_TILE_DOOR) {
                pieces.insert({index, {ofRow ? "mall_wall_%d_6.png" : "mall_wall_%d_5.png", offset}});
                // Only the wall around the door is a piece here; the door itself goes into its own
                // batch, so it can be switched without redrawing the walls.
                doorPlaces_.push_back({map.ConvertIndexToWorld(index), ofRow});
            } else {
                pieces.insert({index, {ofRow ? "mall_wall_%d_1.png" : "mall_wall_%d_0.png", offset}});
                (ofRow ? rows : columns).insert(index);
            }
        }
    }
    for (const int row : rows) {
        // Both sets hold tile indices, so a match means that this tile has a wall on both sides,
        // and a corner joins them.
        if (columns.contains(row)) pieces.insert({row, {"mall_wall_%d_3.png", {-56, 20}}});
        // Looks for the other kind of corner, one row further and one column back. If `side` were
        // 20, tile 45 (row 2, column 5) would be checked against 64 (row 3, column 4), and the
        // piece would go to 65 (row 3, column 5).
        if (columns.contains(row + MallMapData::side - 1))
            pieces.insert({row + MallMapData::side, {"mall_wall_%d_2.png", {-40, 41}}});
    }
    for (const auto& [index, piece] : pieces)
        addPiece(walls, piece.frame, wallId_, map.ConvertIndexToWorld(index) + piece.offset);
}

void MallMapBlockUI::switchDoor(bool open) {
    // There is no batch for doors before `initData` has made one.
    if (!doors_) return;
    doors_->removeAllChildren();
    // The pictures of open or closed doors may have been thrown out of memory while nobody used them.
    engine::FrameCache::get().addSheet(
        engine::formatText("mall/building/decoration/mall_door_%d.plist", {wallId_}));
    for (const Door& door : doorPlaces_) {
        // The first digit after the id is 1 for a door in the row's wall, the second is 1 when it
        // is open: with id 10001 an open one there is `mall_door_10001_1_1.png`.
        const char* const frame = door.ofRow ? open ? "mall_door_%d_1_1.png" : "mall_door_%d_1_0.png"
                                  : open     ? "mall_door_%d_0_1.png"
                                             : "mall_door_%d_0_0.png";
        Sprite* const sprite =
            addPiece(*doors_, frame, wallId_, door.place + Point{door.ofRow ? -140.f : -60.f, -30});
        // A door joins no other piece, so it drops the enlargement that hides seams.
        if (sprite) sprite->setScale(1);
    }
}

// --- Floor and grass.

namespace {

const char* floorPicture(MALL_TILE_FLAG flag) {
    switch (flag) {
        case MALL_TILE_LOCKED:
            return "mall_brick_%d_1.PNG";
        case MALL_TILE_DECORATION:
        case MALL_TILE_DECORATION_TAKEN:
            return "mall_brick_%d_2.PNG";
        case MALL_TILE_CHECKOUT:
            return "mall_brick_%d_3.png";
        default:
            return "mall_brick_%d_0.PNG";
    }
}

}  // namespace

void MallMapBlockUI::drawFloor(const MallMapData& map, SpriteBatch& floor) {
    const auto& tiles = map.tiles();
    const auto isEnd = [&](int index, int step, bool isLast) {
        // `isLast` is tested first: at the last column, index + 1 would be the next row's first
        // tile, and after the last row there is nothing to read.
        return isLast || tiles[static_cast<size_t>(index + step)] == MALL_TILE_NONE;
    };
    for (int index = 0; index < static_cast<int>(tiles.size()); ++index) {
        const MALL_TILE_FLAG flag = tiles[static_cast<size_t>(index)];
        if (flag == MALL_TILE_NONE) continue;
        const Point place = map.ConvertIndexToWorld(index);
        const int column = index % MallMapData::side, row = index / MallMapData::side;
        // Locked tiles have no wall, so they need no piece to finish its end either.
        const bool isUnderWall = flag != MALL_TILE_LOCKED;
        if (isEnd(index, 1, column == MallMapData::side - 1)) {
            addPiece(floor, "mall_brick_%d_e1.PNG", floorId_, place + Point{0, -20});
            if (!row && isUnderWall) addPiece(floor, "mall_brick_%d_eEnd1.PNG", floorId_, place + Point{40, 0});
        }
        if (isEnd(index, MallMapData::side, row == MallMapData::side - 1)) {
            addPiece(floor, "mall_brick_%d_e0.PNG", floorId_, place + Point{-40, -20});
            if (!column && isUnderWall)
                addPiece(floor, "mall_brick_%d_eEnd0.PNG", floorId_, place + Point{-56, 0});
        }
    }

    // Tiles come in a second pass, after all the edges, so that they cover the edges where both
    // overlap.
    locked_.clear();
    for (size_t i = 0; i < tiles.size(); ++i) {
        const Point place = map.ConvertIndexToWorld(static_cast<int>(i));
        if (tiles[i] == MALL_TILE_LOCKED) locked_.push_back(place);
        if (tiles[i] != MALL_TILE_NONE) addTile(floor, floorPicture(tiles[i]), floorId_, place);
    }
}

// The grass reaches one tile further than the floor.
void MallMapBlockUI::drawGrass(const MallMapData& map, SpriteBatch& grass) {
    int width = 0, depth = 0;
    for (int index = 0; index < MallMapData::side * MallMapData::side; ++index) {
        if (map.tiles()[static_cast<size_t>(index)] == MALL_TILE_NONE) continue;
        // These become the highest column and row in use, not counts. With 9 as the highest
        // column, the loops below run from 0 to 10.
        width = std::max(width, index % MallMapData::side);
        depth = std::max(depth, index / MallMapData::side);
    }
    for (int row = 0; row <= depth + 1; ++row) {
        for (int column = 0; column <= width + 1; ++column) {
            // Worked out from coordinates, because a column beyond the grid has no index of its
            // own: it would count as the next row's first tile.
            const Point place = worldOf({static_cast<float>(column + MallMapData::firstTile),
                                         static_cast<float>(row + MallMapData::firstTile)});
            addTile(grass, "mall_grass_%d_0.png", wallId_, place);
            if (column == width + 1) addPiece(grass, "mall_grass_%d_e1.png", wallId_, place + Point{0, -20});
            if (row == depth + 1) addPiece(grass, "mall_grass_%d_e0.png", wallId_, place + Point{-40, -20});
        }
    }
}

void MallMapBlockUI::addLock(bool enabled) {
    if (lock_) lock_->removeFromParent();
    lock_ = nullptr;
    // With no locked tiles left, the old padlock is gone and no new one comes.
    if (locked_.empty()) return;
    const auto [left, right] = std::ranges::minmax(locked_, {}, &Point::x);
    const auto [bottom, top] = std::ranges::minmax(locked_, {}, &Point::y);
    Sprite* const lock =
        Sprite::create(enabled ? "mall/icon/icon_expandEnabled.png" : "mall/icon/icon_expandLock.png");
    if (!lock) return;
    lock->setAnchor({0.5f, 0.3f});
    // The middle of the box around the locked tiles: with x from 100 to 500 and y from 200 to 300
    // it is (300, 250).
    lock->setPosition(Point{left.x + right.x, bottom.y + top.y} * 0.5f);
    ground_->addChild(lock);
    lock_ = lock;
}

Point MallMapBlockUI::aboveLock() const {
    if (!lock_) return {};
    const engine::Rect box = lock_->boundingBox();
    return {box.middle().x, box.top()};
}

// --- The customers' way.

namespace {

// The name of an arrow's picture: the direction in which one comes, and whether one
// turns with the clock or against it.
std::string turning(int from, int to) {
    // For each direction the one that follows it.
    constexpr int clockwise[] = {mall::FROM_X, mall::TO_Y, mall::FROM_Y, mall::TO_X};
    const std::string straight = engine::formatText("gaIcon_%d", {from});
    // The table is indexed by the direction's own value, so its order depends on the values in
    // `mall`. Its first entry is `FROM_X`: coming with direction 0, a turn to `FROM_X` gives
    // `gaIcon_0cw` and a turn the other way `gaIcon_0ccw`.
    return from == to ? straight : straight + (clockwise[from] == to ? "cw" : "ccw");
}

}  // namespace

void MallMapBlockUI::addArrow(std::string_view frame, Point tile) {
    Sprite* const arrow = Sprite::createWithFrameName(frame);
    if (!arrow) return;
    arrow->setAnchor({0.5f, 0});
    arrow->setPosition(worldOf(tile));
    arrows_->addChild(arrow);
}

void MallMapBlockUI::setPathArrow(const std::vector<Point>& path, Point exit) {
    arrows_->removeAllChildren();
    // The old arrows are removed before this test, so a lost way leaves none behind. Three tiles
    // are the least that have a start, a middle and an end.
    if (path.size() < 3 || !engine::FrameCache::get().addSheet("mall/map/gaIcon.plist")) return;
    int direction = mall::directionBetween(path[0], path[1]);
    // The entrance is in the back wall, so the first arrow never points there.
    addArrow(engine::formatText("gaIcon_%d", {direction == mall::FROM_Y ? mall::TO_Y : direction}), path[0]);
    for (size_t i = 1; i + 1 < path.size(); ++i) {
        const int next = mall::directionBetween(path[i], path[i + 1]);
        // The exit's tile gets its own arrow at the end, and two would lie on top of each other.
        if (path[i] != exit) addArrow(turning(direction, next), path[i]);
        direction = next;
    }
    // The last arrow, at the till, turns towards the exit.
    const bool comesAlongRow = direction == mall::TO_X || direction == mall::FROM_X;
    // Coming along the row, the way out would be straight on or straight back, and neither is a
    // turn; passing `FROM_X` twice picks the straight picture. From the other axis it is a real
    // turn.
    if (path[path.size() - 2] != exit)
        addArrow(turning(comesAlongRow ? mall::FROM_X : direction, mall::FROM_X), path.back());
    addArrow("gaIcon_2", exit);
}

void MallMapBlockUI::playPathEnterEffect() {
    float delay = 0;
    for (engine::Node* arrow : arrows_->children()) {
        // Each arrow starts 0.1 s after the one before, in the order of the way. The third flashes
        // at 0.3 s, begins to appear at 0.8 s and is complete at 1.1 s.
        delay += 0.1f;
        arrow->setOpacity(0);
        const auto flash = [arrow] {
            engine::Action* const play =
                AnimationUtil::getAnimate("mall/ani/opShelfPath_AniConfig.plist", "opShelfPath", 1);
            // Without the animation the flash is left out, but the arrow still fades in.
            if (!play) return;
            Sprite* const light = Sprite::create();
            const engine::Size size = arrow->contentSize();
            light->setPosition({size.width / 2 - 1, size.height / 2 + 8});
            arrow->addChild(light);
            light->runAction(engine::sequence({play, engine::call([light] { light->removeFromParent(); })}));
        };
        arrow->runAction(engine::sequence(
            {engine::delay(delay), engine::call(flash), engine::delay(0.5f), engine::fadeIn(0.3f)}));
    }
}
