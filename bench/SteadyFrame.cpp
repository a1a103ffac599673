// Drawing a steady frame of 3,000 sprites of 10 sheets, without the GL driver. It may take 1 ms of the main
// thread, allocate nothing and upload its vertices once.
#include "Classes/framework/BatchNodeMgr.h"
#include "bench/Allocations.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/RecordingGl.h"
#include "engine/draw/Sprite.h"

using namespace engine;

namespace {

void draw(benchmark::State& state, Scene* scene) {
    Renderer::get().setGl(recordingGl());
    oskel::BatchNodeMgr::TakeOverSprites();
    glRecord().keepsQuads = false;
    Renderer::get().drawFrame(scene);  // pictures are uploaded, letters painted
    glRecord().uploads = 0;
    measure(state, [scene] { Renderer::get().drawFrame(scene); });
    state.counters["uploads"] = static_cast<double>(glRecord().uploads) / static_cast<double>(state.iterations());
    state.counters["draw calls"] = Renderer::get().drawCalls();
}

void sprites(benchmark::State& state) {
    const Ref<Scene> scene = Scene::create();
    for (int sheet = 0; sheet < 10; ++sheet) {
        Texture* texture = Texture::create(Image::blank(64, 64));
        for (int i = 0; i < 300; ++i) {
            auto* sprite = Sprite::create(SpriteFrame::create(texture, {0, 0, 32, 32}));
            sprite->setPosition({static_cast<float>(i), static_cast<float>(sheet)});
            scene->addChild(sprite);
        }
    }
    draw(state, scene);
}

// A screen full of text: 100 labels of 20 letters.
void labels(benchmark::State& state) {
    const Ref<Scene> scene = Scene::create();
    for (int i = 0; i < 100; ++i) scene->addChild(TextLabel::create("Twenty letters a row", "Helvetica", 24));
    draw(state, scene);
}

}  // namespace

BENCHMARK(sprites)->Unit(benchmark::kMicrosecond);
BENCHMARK(labels)->Unit(benchmark::kMicrosecond);
