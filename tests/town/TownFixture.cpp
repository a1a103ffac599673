/*
 * Builds a town that a test can play in and takes it apart again. The constructor loads the
 * tables, gives the city data a mansion of level 1, hangs the shared town layer in the test's
 * scene and only then enters the map and its blocks. Items come in through put, which keeps them
 * in items_ so that the destructor can find them.
 */
#include "tests/town/TownFixture.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/ConfigMgr.h"
#include "data/GameConfig.h"
#include "data/tables/BuildingConfigData.h"

using engine::Point;

TownGame::TownGame() {
    ConfigMgr* configs = ConfigMgr::GetInstance();
    GameConfig::getInstance()->initAllConfigs();
    // An earlier test may have loaded the tables already. LoadConfig runs only if not, and reports
    // success with 0.
    EXPECT_TRUE(configs->HasInit() || configs->LoadConfig() == 0);
    PelkoProtocol::OneBuildingInfo mansion;
    mansion.dwID = CityData::mansionId;
    mansion.wLevel = 1;
    data->getCityData()->setBuildingInfo(&mansion, 1, nullptr, 0);
    user->SetCurBackgrId(900001);

    LayerManager* layers = LayerManager::getInstance();
    layers->setOperationStatus(OPERATION_NORMAL);
    SceneLayer* town = layers->getTownSceneLayer();
    town->setActive(true);
    town->removeFromParent(false);
    scene->addChild(town);
    TimerManager::getInstance()->init(scene, true);
    MapMgr* map = MapMgr::GetInstance();
    map->initMapData({60, 60}, 50, 50, 0);
    map->Enter();
    MapBlockMgr::GetInstance()->Enter();
    step();
}

TownGame::~TownGame() {
    // The layer outlives this fixture, so what was put there has to leave it before the next test.
    for (auto& item : items_) {
        layer()->removeItem(item->getItemImage(), true);
        item->passivate();
    }
    LayerManager::getInstance()->getTownSceneLayer()->removeFromParent(false);
}

MapItemLayer* TownGame::layer() const {
    return LayerManager::getInstance()->getTownSceneLayer()->getMapItemLayer();
}

int TownGame::kindOf(int building) {
    return config<BuildingConfigData>().getBuildingConfigByID(building)->bMainClass;
}

void TownGame::put(MapItem* item, int building, Point tile, int state, int direction, int level) {
    const auto* row = config<BuildingConfigData>().getBuildingConfigByID(building);
    // Sequence numbers start at 1, because the item joins items_ only at the end: the first one
    // gets 0 + 1.
    item->setData(static_cast<uint32_t>(items_.size() + 1), tile, static_cast<PelkoProtocol::ProduceState>(state),
                  direction, level, row, true);
    layer()->addItem(item->getItemImage(), true);
    layer()->sortAllItemZOrder();
    items_.push_back(item);
}
