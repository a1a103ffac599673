// A map of 3,000 items: what its order costs as a whole, for one item more, and to draw.
#include <random>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "bench/Drawing.h"
#include "engine/core/Director.h"
#include "engine/device/Device.h"

using namespace engine;

namespace {

constexpr int itemCount = 3000, columns = 60;

struct Thing : LayerItem {
    // One to three tiles wide and deep, as the town's buildings are.
    static Thing* create(int place) {
        auto* thing = make<Thing>();
        thing->setPicture("Map/box_green.png");
        const auto size = static_cast<float>(1 + place % 3);
        thing->setTilePos({static_cast<float>(61 + place % columns), static_cast<float>(61 + place / columns)});
        thing->setTileSize({size, size});
        return thing;
    }
};

struct LargeMap {
    Ref<Scene> scene = Scene::create();
    SceneLayer* town = nullptr;
    MapItemLayer* layer = nullptr;
    std::vector<Ref<Thing>> things;

    LargeMap() {
        openDevice({.headless = true,
                    .writableFolder = BUILD_DIR "/map-benchmark",
                    .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}});
        for (int i = 0; i < itemCount; ++i) things.push_back(Thing::create(i));
        std::shuffle(things.begin(), things.end(), std::mt19937(1));
        // A scene layer of its own: the shared one belongs to the benchmark of the full town.
        town = SceneLayer::create(1);
        layer = town->getMapItemLayer();
        scene->addChild(town);
        fill();
    }
    void fill() {
        for (auto& thing : things) layer->addItem(thing, false);
        layer->sortAllItemZOrder();
    }
    void empty() {
        for (auto& thing : things) layer->removeItem(thing, false);
    }
};

LargeMap& map() {
    static auto& made = *new LargeMap;
    return made;
}

}  // namespace

// All items at once, as when a town arrives.
static void mapFilling(benchmark::State& state) {
    LargeMap& large = map();
    for (auto _ : state) {
        state.PauseTiming();
        large.empty();
        state.ResumeTiming();
        large.fill();
    }
}
BENCHMARK(mapFilling)->Unit(benchmark::kMillisecond);

static void mapInsertion(benchmark::State& state) {
    LargeMap& large = map();
    size_t next = 0;
    for (auto _ : state) {
        Thing* thing = large.things[next];
        next = (next + 7) % large.things.size();
        state.PauseTiming();
        large.layer->removeItem(thing, false);
        state.ResumeTiming();
        large.layer->addItem(thing, false);
        large.layer->sortAllItemZOrder();
    }
}
BENCHMARK(mapInsertion)->Unit(benchmark::kMicrosecond);

static void mapDrawing(benchmark::State& state) {
    measureDrawing(state, map().scene);
}
BENCHMARK(mapDrawing)->Unit(benchmark::kMicrosecond);
