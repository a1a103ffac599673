// A frame of a service with the most customers that there can be: it may take 0.5 ms of the main thread.
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/people/MallPeopleController.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "bench/Allocations.h"
#include "data/ConfigMgr.h"
#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/device/Device.h"

using namespace engine;

namespace {

// A row of shelves on each side of the way, and customers one after the other.
void serviceFrame(benchmark::State& state) {
    // The device is opened before all else, because it tells where the resources lie that the
    // configuration and the scene need.
    openDevice({.headless = true,
                .writableFolder = BUILD_DIR "/mall-benchmark",
                .resourceFolders = {BUILD_DIR "/resources", SOURCE_DIR "/resources"}});
    ConfigMgr::GetInstance()->LoadConfig();
    const Ref<Scene> scene = Scene::create();
    scene->addChild(mallScene());
    TimerManager::getInstance()->init(scene, true);
    Director::get().replaceScene(scene);
    mallMap()->initMapData(1, 3);
    mallMap()->FindPath();

    MallInfo mall;
    // Five shelves stand at y 17 and five at y 24, two tiles apart: for i = 7, x is 17 + 2 * 2 =
    // 21 and y is 24. The numbers in wSeq run from 11 to 20, so no two shelves share one.
    for (int i = 0; i < 10; ++i) {
        PelkoProtocol::MallShelf& shelf = mall.shelves.emplace_back();
        shelf.wSeq = static_cast<uint16_t>(11 + i);
        shelf.iID = 640001;
        shelf.bLevel = 1;
        shelf.stPosition.bXPos = static_cast<uint8_t>(17 + i % 5 * 2);
        shelf.stPosition.bYPos = i < 5 ? 17 : 24;
        shelf.iGoodsID = 650001;
        shelf.wGoodsNumber = 200;
    }
    MallMapItemMgr::getInstance()->initMapData(&mall);
    stepFrames(60);

    const Ref<MallPeopleController> people = MallPeopleController::create();
    std::vector<PelkoProtocol::ServiceCustomer> guests(50, {.iID = 671002, .wNumber = 60});
    people->startWeclome(guests);
    // The first 300 frames of the service aren't measured, so the cost of its start doesn't get
    // into the average.
    stepFrames(300);
    measure(state, [] { stepFrames(1); });
    // The controller goes when this function returns, so its customers are taken away first.
    people->removeAllItems();
}

}  // namespace

// With a fixed count the library needs no trial runs. Left to choose, it would call the function
// again with growing counts, and each call would build the whole mall anew.
BENCHMARK(serviceFrame)->Unit(benchmark::kMicrosecond)->Iterations(600);
