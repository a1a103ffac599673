#pragma once

#include <string>
#include <vector>

#include "engine/core/Layer.h"
#include "engine/draw/Sprite.h"

enum BLOCK_TYPE {
    BLOCK_TOP,
    BLOCK_LEFT,
    BLOCK_BOTTOM,
    BLOCK_RIGHT,
    BLOCK_INSIDE,
    BLOCK_UPPER_LEFT,
    BLOCK_UPPER_RIGHT,
    BLOCK_LOWER_LEFT,
    BLOCK_LOWER_RIGHT
};

// Pieces of the edge, as long as 1, 2 or 4 blocks: the odd ones below the lower left side, the even ones below the
// lower right side.
enum EDGE_TYPE {
    EDGE_CORNER,
    EDGE_LEFT_END,
    EDGE_RIGHT_END,
    EDGE_LEFT_1,
    EDGE_RIGHT_1,
    EDGE_LEFT_2,
    EDGE_RIGHT_2,
    EDGE_LEFT_4,
    EDGE_RIGHT_4
};

// The town's lawn, laid in blocks of 2 x 2 tiles, and the edge along its two lower sides.
class MapBlockUI : public engine::Layer {
public:
    static MapBlockUI* create() { return engine::make<MapBlockUI>(); }
    bool init();

    void initData(engine::Point start, int width, int length);
    void changeGround(int backgroundId);  // before the edge, which lies on the lawn
    void changeEdge(int edgeId);

    // Splits a side into pieces: how many blocks each is long, in random order.
    static std::vector<int> computeArray(int blocks);

private:
    void clearBlockEdge();
    void initBlockEdge();
    void addBlock(int x, int y, BLOCK_TYPE type);
    struct Laid {
        std::string frame;
        bool flipped;
        engine::Point place;
    };
    static void lay(engine::SpriteBatch* batch, std::string_view frame, const Laid& block);
    void addEdge(int x, int y, EDGE_TYPE type);
    engine::Point placeOf(int x, int y) const;  // of a tile that is counted from the start tile

    engine::Ref<engine::Sprite> container_;
    engine::Ref<engine::SpriteBatch> lockedBlocks_, openBlocks_, season_, edge_;
    std::vector<Laid> lawn_;
    engine::Point start_;
    int width_ = 0, length_ = 0, edgeId_ = 0;
};
