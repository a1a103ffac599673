/*
 * Lays the town's lawn in blocks and borders its two lower sides. `initData` empties the
 * container, fills one batch with locked blocks and one with open blocks, and moves the container
 * to the start tile. `changeGround` then covers the open blocks remembered in `lawn_`, and
 * `changeEdge` builds the border from `width_` and `length_`. Both have to be called again after
 * `initData`, which drops their batches too.
 */
#include "Classes/funcmodules/MapBlockModule/MapBlockUI.h"

#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Format.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"

using engine::FrameCache;
using engine::Point;
using engine::Sprite;
using engine::SpriteBatch;

namespace {

constexpr int firstEdge = 100001;

struct Block {
    const char* frame;
    bool flipped;
    Point offset;
};
// Indexed by BLOCK_TYPE, so the rows must keep the order of that enum. The frame of the
// BLOCK_INSIDE row is not read, as `addBlock` asks `lawn` instead.
const Block blocks[] = {
    {"brick_a", false, {}},
    {"brick_b", false, {0.5f, -1.75f}},
    {"brick_c", false, {0, -2.5f}},
    {"brick_d", false, {-0.5f, -1.75f}},
    {"", false, {}},
    {"brick_f", false, {}},
    {"brick_f", true, {}},
    {"brick_e", false, {-2.5f, -1.75f}},
    {"brick_e", true, {2.5f, -1.75f}},
};

// One in three blocks of lawn has flowers.
const char* lawn() {
    return engine::Random::below(3) == 2 ? "brick_g02" : "brick_g01";
}

struct Edge {
    const char* frame;
    Point offset;
};
// Indexed by EDGE_TYPE in the same way. `%d` takes the edge's id, and the offset is added to the
// place of the piece's tile.
const Edge edges[] = {
    {"edge_%d_c_0", {0, -8}},      {"edge_%d_l_0", {13, -40}},    {"edge_%d_r_0", {-13, -40}},
    {"edge_%d_l_1_0", {20, -29}},  {"edge_%d_r_1_0", {-20, -29}}, {"edge_%d_l_2_0", {40, -40}},
    {"edge_%d_r_2_0", {-40, -40}}, {"edge_%d_l_4_0", {80, -59}},  {"edge_%d_r_4_0", {-80, -59}},
};

std::string edgeFile(int id, const char* ending) {
    return engine::formatText("Map/edge_%d.", {id}) + ending;
}

bool hasEdge(int id) {
    const engine::Files& files = engine::Files::get();
    return files.exists(edgeFile(id, "plist")) && files.exists(edgeFile(id, "png"));
}

// A batch draws from one texture, so a frame known to be in the sheet is looked up to find it.
// Returns null if that frame is missing; `lay` and `changeEdge` allow for that.
SpriteBatch* addBatch(Sprite* container, std::string_view sheet, std::string_view frame) {
    FrameCache::get().addSheet(sheet);
    const engine::SpriteFrame* any = FrameCache::get().frame(frame);
    SpriteBatch* batch = any ? SpriteBatch::create(any->texture()) : nullptr;
    if (batch) container->addChild(batch);
    return batch;
}

}  // namespace

bool MapBlockUI::init() {
    container_ = Sprite::create();
    addChild(container_);
    return Layer::init();
}

void MapBlockUI::initData(Point start, int width, int length) {
    start_ = start;
    width_ = width;
    length_ = length;
    clearBlockEdge();
    lockedBlocks_ = addBatch(container_, "Map/bricklock_0001.plist", "brick_a_lock");
    openBlocks_ = addBatch(container_, "Map/brick_0001.plist", "brick_a");
    initBlockEdge();
    if (const MapData* grid = MapMgr::GetInstance()->getMapData()) {
        container_->setPosition(grid->ConvertTileToWorld(start));
    }
}

void MapBlockUI::clearBlockEdge() {
    container_->removeAllChildren();
    lockedBlocks_ = openBlocks_ = season_ = edge_ = nullptr;
    // Otherwise a later season would also be laid on blocks of the former land.
    lawn_.clear();
}

// Relative to the start tile, because the container itself stands at that tile's world position.
Point MapBlockUI::placeOf(int x, int y) const {
    const MapData* grid = MapMgr::GetInstance()->getMapData();
    if (!grid) return {};
    const Point tile = start_ + Point{static_cast<float>(x), static_cast<float>(y)};
    return grid->ConvertTileToWorld(tile) - grid->ConvertTileToWorld(start_);
}

// --- The lawn.

void MapBlockUI::initBlockEdge() {
    // A block is named by its tile with the lowest x and y, so the last one begins 2 before the
    // end. With width 8 and length 6 the corners use x 0 and 6, y 0 and 4; the loops add y = 2 and
    // x = 2, 4, which makes 4 x 3 = 12 blocks.
    const int lastX = width_ - 2, lastY = length_ - 2;
    addBlock(0, 0, BLOCK_TOP);
    addBlock(0, lastY, BLOCK_LEFT);
    addBlock(lastX, lastY, BLOCK_BOTTOM);
    addBlock(lastX, 0, BLOCK_RIGHT);
    for (int y = 2; y < lastY; y += 2) {
        addBlock(0, y, BLOCK_UPPER_LEFT);
        addBlock(lastX, y, BLOCK_LOWER_RIGHT);
    }
    for (int x = 2; x < lastX; x += 2) {
        addBlock(x, 0, BLOCK_UPPER_RIGHT);
        addBlock(x, lastY, BLOCK_LOWER_LEFT);
        for (int y = 2; y < lastY; y += 2) addBlock(x, y, BLOCK_INSIDE);
    }
}

void MapBlockUI::addBlock(int x, int y, BLOCK_TYPE type) {
    const Point tile = start_ + Point{static_cast<float>(x), static_cast<float>(y)};
    // The block's first tile decides for all four of its tiles.
    const bool open = MapMgr::GetInstance()->IsGripValid(tile, 1, 1);
    SpriteBatch* batch = open ? openBlocks_ : lockedBlocks_;
    std::string frame = type == BLOCK_INSIDE ? lawn() : blocks[type].frame;
    if (!open) frame += "_lock";
    const Laid block{frame, blocks[type].flipped, placeOf(x, y) + blocks[type].offset};
    lay(batch, frame, block);
    // The frame chosen by chance is kept with the block, so that a season shows flowers in the
    // same places.
    if (open) lawn_.push_back(block);
}

void MapBlockUI::lay(SpriteBatch* batch, std::string_view frame, const Laid& block) {
    Sprite* sprite = Sprite::createWithFrameName(frame);
    if (!sprite || !batch) return;
    sprite->setFlippedX(block.flipped);
    sprite->setPosition(block.place);
    batch->addChild(sprite);
}

// Some backgrounds bring a season, which covers the lawn.
void MapBlockUI::changeGround(int backgroundId) {
    if (season_) season_->removeFromParent();
    season_ = nullptr;
    const std::string sheet = engine::formatText("Map/season_%d.plist", {backgroundId});
    if (!engine::Files::get().exists(sheet)) return;
    // Season frames are named like the lawn's with the id behind: for background 3, `brick_a`
    // becomes `brick_a_3`.
    const std::string ending = engine::formatText("_%d", {backgroundId});
    season_ = addBatch(container_, sheet, blocks[BLOCK_TOP].frame + ending);
    for (const Laid& block : lawn_) lay(season_, block.frame + ending, block);
}

// --- The edge.

void MapBlockUI::changeEdge(int edgeId) {
    if (edge_) edge_->removeFromParent();
    // The sheet's name is made from the old `edgeId_`, so this has to come before the new id is
    // set.
    FrameCache::get().removeSheet(edgeFile(edgeId_, "plist"));
    edgeId_ = hasEdge(edgeId) ? edgeId : firstEdge;
    edge_ = addBatch(container_, edgeFile(edgeId_, "plist"), engine::formatText(edges[0].frame, {edgeId_}));
    if (!edge_) return;

    int x = 0, y = 0;
    // One block fewer than the side has. Width 16 gives 7 blocks, split into 4, 2 and 1; x moves
    // on by 8, 4 and 2 in some order and stops at 14. The corner and the ends are added separately
    // below.
    for (const int piece : computeArray(width_ / 2 - 1)) {
        addEdge(x, length_, piece == 4 ? EDGE_LEFT_4 : piece == 2 ? EDGE_LEFT_2 : EDGE_LEFT_1);
        x += 2 * piece;
    }
    for (const int piece : computeArray(length_ / 2 - 1)) {
        addEdge(width_, y, piece == 4 ? EDGE_RIGHT_4 : piece == 2 ? EDGE_RIGHT_2 : EDGE_RIGHT_1);
        y += 2 * piece;
    }
    addEdge(width_, length_, EDGE_CORNER);
    addEdge(-2, length_, EDGE_LEFT_END);
    addEdge(width_, -2, EDGE_RIGHT_END);
}

std::vector<int> MapBlockUI::computeArray(int blocks) {
    std::vector<int> pieces, shuffled;
    // Takes the longest pieces first: 11 blocks become 4, 4, 2, 1. Zero or less gives an empty
    // list.
    for (const int piece : {4, 2, 1}) {
        for (; blocks >= piece; blocks -= piece) pieces.push_back(piece);
    }
    // Draws the pieces one by one without putting them back, so the order changes but the sum does
    // not.
    while (!pieces.empty()) {
        const auto next = pieces.begin() + engine::Random::below(static_cast<int>(pieces.size()));
        shuffled.push_back(*next);
        pieces.erase(next);
    }
    return shuffled;
}

void MapBlockUI::addEdge(int x, int y, EDGE_TYPE type) {
    Sprite* sprite = Sprite::createWithFrameName(engine::formatText(edges[type].frame, {edgeId_}));
    if (!sprite) return;
    sprite->setPosition(placeOf(x, y) + edges[type].offset);
    edge_->addChild(sprite);
}
