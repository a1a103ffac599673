// A frame of a full town: 2,500 tiles, 500 buildings, all fields growing. It may take 4 ms of the main thread, and
// allocate nothing while nothing changes.
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/FarmlandItem.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "bench/Drawing.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/device/Device.h"

using namespace engine;

namespace {

// Ids of the building table for field and cottage, and the crop that the fields bear.
constexpr int field = 560001, tulips = 520017, cottage = 540101;

// Builds the town once for all benchmarks of this file. The members are initialised before the
// constructor's body, so the scene and the item layer are there before the device is opened.
struct FullTown {
    Ref<Scene> scene = Scene::create();
    // Holds a reference to each item, so that townSorting can pick them by index for as long as
    // the town exists.
    std::vector<Ref<MapItem>> items;
    MapItemLayer* layer = townScene()->getMapItemLayer();

    FullTown() {
        // Opened without a window, and before the config and the map are loaded, as it names the
        // folders of the resources.
        openDevice({.headless = true,
                    .writableFolder = BUILD_DIR "/town-benchmark",
                    .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}});
        ConfigMgr::GetInstance()->LoadConfig();
        layers()->setOperationStatus(OPERATION_NORMAL);
        scene->addChild(townScene());
        TimerManager::getInstance()->init(scene, true);
        ::player()->SetCurBackgrId(900001);
        MapMgr::GetInstance()->initMapData({60, 60}, 50, 50, 0);
        MapMgr::GetInstance()->Enter();
        MapBlockMgr::GetInstance()->Enter();
        for (int i = 0; i < 500; ++i) {
            // Every second tile in 20 rows of 25, from 61, 61 to 109, 99. For i = 27 the column is
            // 2 and the row 1, which gives tile 65, 63.
            const Point tile{static_cast<float>(61 + i % 25 * 2), static_cast<float>(61 + i / 25 * 2)};
            // Odd numbers become cottages and even ones fields, 250 of each.
            if (i % 2) {
                add(LandscapeItem::create(4), cottage, tile);
                continue;
            }
            FarmlandItem* land = FarmlandItem::create(5);
            add(land, field, tile);
            land->setCrop(tulips, 0);
            land->setStatus(PelkoProtocol::STATE_FIELD_GROWING);
        }
        // One sort after all items are in gives the drawing order that townSorting then refreshes
        // item by item.
        layer->sortAllItemZOrder();
        Director::get().replaceScene(scene);
    }
    void add(MapItem* item, int id, Point tile) {
        items.push_back(item);
        // The size is read after the push, so ids run from 1 to 500 and none is 0. The building's
        // data comes from the config, which must be loaded by now.
        item->setData(static_cast<uint32_t>(items.size()), tile, PelkoProtocol::STATE_STANDING, 0, 1,
                      config<BuildingConfigData>().getBuildingConfigByID(id), true);
        layer->addItem(item->getItemImage(), true);
    }
};

FullTown& town() {
    // Made on the first call and never deleted, so no destructor runs at exit, when other globals
    // may already be gone.
    static auto& made = *new FullTown;
    return made;
}

}  // namespace

static void townFrame(benchmark::State& state) {
    // Builds the town before the clock runs; the 60 frames after it let the work of the first
    // frames pass, so that it counts neither as time nor as allocations.
    town();
    stepFrames(60);
    measure(state, [] { stepFrames(1); });
}
// A minute: long before anything is ripe.
BENCHMARK(townFrame)->Unit(benchmark::kMicrosecond)->Iterations(1800);

static void townDrawing(benchmark::State& state) {
    measureDrawing(state, town().scene);
}
BENCHMARK(townDrawing)->Unit(benchmark::kMicrosecond);

// One building is put into its place in the drawing order, as after it has moved.
static void townSorting(benchmark::State& state) {
    // Fetched before measure, so that building the town is not part of a round.
    FullTown& full = town();
    size_t next = 0;
    measure(state, [&] {
        full.layer->refreshItemZOrder(full.items[next]->getItemImage(), true);
        // 7 and 500 have no common factor, so 500 rounds touch each item once, in jumps across the
        // map: 0, 7 and so on to 497, then 4.
        next = (next + 7) % full.items.size();
    });
}
BENCHMARK(townSorting)->Unit(benchmark::kMicrosecond);
