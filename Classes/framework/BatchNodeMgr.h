#pragma once

#include <vector>

#include "engine/core/Object.h"
#include "engine/draw/Renderer.h"

namespace oskel {

// Collects the sprites that the engine is asked to draw, and draws neighbours on one texture in one call. Nothing
// is reordered.
class BatchNodeMgr : public engine::Object {
public:
    static constexpr size_t capacity = 6144;  // quads

    static BatchNodeMgr* GetInstance();
    // From now on the engine hands its sprites to `CacheNode` instead of drawing them.
    static void TakeOverSprites();
    void Init();

    void CacheNode(const engine::QuadDraw& sprite);
    void FlushDraw();

private:
    // Sprites that follow each other and need the same GL state, so that one call draws them.
    struct Run {
        unsigned program, texture;
        engine::Blend blend;
        size_t quads;
    };

    void makeBuffers();
    void forgetBuffers() { vertexBuffer_ = indexBuffer_ = 0; }

    std::vector<engine::Quad> quads_;
    std::vector<Run> runs_;
    unsigned vertexBuffer_ = 0, indexBuffer_ = 0;  // made at the first flush that a GL context sees
};

}  // namespace oskel
