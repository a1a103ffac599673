/*
 * Draws scenes through a GL that only records, and checks how many quads went into each draw call.
 * add() puts a sprite with one of two textures on the scene, and draw() returns the lengths of the
 * runs. The record is global and holds the last frame, so uploads and vertices are read right
 * after draw().
 */
#include "Classes/framework/BatchNodeMgr.h"

#include "engine/core/Layer.h"
#include "engine/draw/Clip.h"
#include "engine/draw/RecordingGl.h"
#include "engine/draw/Sprite.h"

using namespace engine;

namespace {

// Sprites on a scene, drawn without a GPU.
struct Batching : testing::Test {
    Batching() {
        Renderer::get().setGl(recordingGl());
        oskel::BatchNodeMgr::TakeOverSprites();
        for (auto& texture : textures) texture = Texture::create(Image::blank(8, 8));
    }
    Sprite* add(size_t texture) {
        auto* sprite = Sprite::create(textures[texture]);
        scene->addChild(sprite);
        return sprite;
    }
    // The sizes of the runs, in the order of drawing.
    std::vector<size_t> draw() {
        Renderer::get().drawFrame(scene);  // buffers and pictures come with the first frame
        // Clears what the first frame recorded, so that only the second is counted.
        glRecord() = {};
        Renderer::get().drawFrame(scene);
        EXPECT_EQ(Renderer::get().drawCalls(), glRecord().drawCalls);
        std::vector<size_t> runs;
        for (auto& run : glRecord().draws) runs.push_back(run.quads.size());
        return runs;
    }

    Ref<Scene> scene = Scene::create();
    Ref<Texture> textures[2];
};

using Runs = std::vector<size_t>;

}  // namespace

TEST_F(Batching, JoinsNeighboursOnly) {
    EXPECT_EQ(draw(), Runs());
    EXPECT_EQ(glRecord().uploads, 0);
    // Textures alternate, and joining equal ones across a neighbour would change what lies on top.
    // All four runs still share one upload.
    for (size_t i = 0; i < 4; ++i) add(i % 2);
    EXPECT_EQ(draw(), (Runs{1, 1, 1, 1}));
    EXPECT_EQ(glRecord().uploads, 1);
    scene->removeAllChildren();
    for (size_t i = 0; i < 4; ++i) add(i / 2);
    EXPECT_EQ(draw(), (Runs{2, 2}));
    // Factors outside the usual pairs tell runs apart as well.
    scene->removeAllChildren();
    add(0)->setBlend({1, 1});
    add(0)->setBlend({1, 1});
    add(0)->setBlend({0x306, 1});
    EXPECT_EQ(draw(), (Runs{2, 1}));
    scene->addChild(Sprite::create());  // without a picture
    EXPECT_EQ(draw(), (Runs{2, 1}));
}

TEST_F(Batching, FlushesWhenFullAndAtTheEnd) {
    // One sprite more than fits: the full buffer is drawn and the last sprite needs an upload of
    // its own.
    for (size_t i = 0; i < oskel::BatchNodeMgr::capacity + 1; ++i) add(0);
    EXPECT_EQ(draw(), (Runs{6144, 1}));
    EXPECT_EQ(glRecord().uploads, 2);
}

TEST_F(Batching, FlushesBeforeWhatGoesAnotherWay) {
    add(0);
    scene->addChild(ColourLayer::create({}, 255));
    add(0);
    auto* batch = SpriteBatch::create(textures[1]);
    for (int i = 0; i < 2500; ++i) batch->addChild(Sprite::create(textures[1]));
    scene->addChild(batch);
    add(0);
    add(0);
    // Waiting sprites must be drawn before the layer and before the batch, or they would end up
    // above them.
    EXPECT_EQ(draw(), (Runs{1, 1, 1, 2500, 2}));
}

TEST_F(Batching, PlacesQuadsByTheirSpritesMatrix) {
    auto* sprite = add(0);
    sprite->setPosition({100, 50});
    sprite->setRotation(90);
    sprite->setOpacity(100);
    draw();
    // The corner lies at (-4, 4) from the middle. A clockwise quarter turn takes it to (4, 4),
    // which is (104, 54) on the scene.
    const Vertex& upperLeft = glRecord().draws.at(0).quads.at(0).corners[0];
    EXPECT_NEAR(upperLeft.x, 104, 0.001f);
    EXPECT_NEAR(upperLeft.y, 54, 0.001f);
    EXPECT_EQ(upperLeft.r, 100);
    EXPECT_EQ(upperLeft.a, 100);
    // New buffers come with a new context.
    Renderer::get().contextIsNew();
    EXPECT_EQ(draw(), (Runs{1}));
}
