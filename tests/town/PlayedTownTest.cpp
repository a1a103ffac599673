#include <tuple>

#include "Classes/framework/Game.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/player/CityData.h"
#include "data/player/DataManager.h"
#include "platform/PlatformBridge.h"
#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Produce.records.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

constexpr int wheat = 520001, cobbles = 540001, cottage = 540101;

}  // namespace

// A new player's town, played against the server.
struct PlayedTown : ServedGame {
    PlayedTown() {
        enterTown();
        untilLoaded();
    }
    void untilLoaded() {
        until([this] { return items->getMapItemById(CityData::mansionId); });
        run(2);
    }
    void untilState(MapItem* item, ProduceState state) {
        until([=] { return item->getStatus() == state; });
    }
    MapItem* inState(ProduceState state) {
        for (auto& item : items->getAllMapItemInMap()) {
            if (item->getStatus() == state) return item;
        }
        return nullptr;
    }
    void dragInHandTo(Point tile) {
        MapItemLayer* layer = LayerManager::getInstance()->getMapItemLayer();
        const Point grip{0, 20};
        const Point from = FunctionMenu::getInstance()->getTarget()->getItemImage()->position();
        const Point to = MapMgr::GetInstance()->getMapData()->ConvertTileToWorld(tile);
        drag(layer->toWorld(from + grip), layer->toWorld(to + grip), 1);
    }
    void takeNewBuilding(int id) {
        EditorMgr::GetInstance()->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
        LayerManager::getInstance()->setOperationStatus(OPERATION_PLACE_FROM_SHOP);
        MapItem* item = items->addItemInWinCenter(id, 0, STATE_STANDING, 0, 0, 1);
        LayerManager::getInstance()->getTownSceneLayer()->setSelectedItem(item->getItemImage());
        items->checkSelectedItemLayout(item);
    }
    // Where everything stands.
    auto plan() {
        std::vector<std::tuple<uint32_t, int, float, float, int, int>> plan;
        for (auto& item : items->getAllMapItemInMap()) {
            const Point tile = item->getTilePos();
            plan.emplace_back(item->getUID(), item->getID(), tile.x, tile.y, item->getCurDir(),
                              item->getCurLevel());
        }
        std::ranges::sort(plan);
        return plan;
    }
    int gold() { return DataManager::getInstance()->getUserData()->getGoldCoin(); }

    MapItemMgr* const items = MapItemMgr::getInstance();
};

TEST_F(PlayedTown, StaysAsThePlayerBuiltIt) {
    const size_t before = items->getAllMapItemInMap().size();
    const int gold = this->gold();
    takeNewBuilding(cottage);
    dragInHandTo(items->getMapItemById(CityData::mansionId)->getTilePos());
    items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
    run(1);
    EXPECT_EQ(this->gold(), gold) << "the mansion is in the way";
    dragInHandTo({64, 64});
    items->onDoMapItemOperation(MAP_ITEM_ROTATE);
    items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
    until([&] { return this->gold() < gold; });
    run(1);
    EXPECT_EQ(items->getAllMapItemInMap().size(), before + 1);

    MapItem* mansion = items->getMapItemById(CityData::mansionId);
    items->sendBuildingUpgradeRequest(mansion->getUID(), 4);
    until([=] { return mansion->getCurLevel() == 2; });
    const auto ownsMore = [] { return MapMgr::GetInstance()->IsGripValid({88, 88}, 1, 1); };
    EXPECT_FALSE(ownsMore());
    MapBlockMgr::GetInstance()->expandBlock(1);
    until(ownsMore);

    const auto built = plan();
    Game::getInstance()->logoutKondel();
    run(1);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    untilLoaded();
    EXPECT_EQ(plan(), built);
    EXPECT_TRUE(ownsMore());
}

TEST_F(PlayedTown, FeedsThePlayer) {
    const int grains = StorageMgr::GetInstance()->getMetarialNumByID(211001);
    MapItem* field = inState(STATE_FIELD_EMPTY);
    ASSERT_TRUE(field);
    items->sendFarmlandProduceRequset(field->getUID(), PRODUCE_SEED, wheat);
    untilState(field, STATE_FIELD_DRY);
    items->sendFarmlandProduceRequset(field->getUID(), PRODUCE_IRRIGATE, wheat);
    untilState(field, STATE_FIELD_GROWING);
    items->sendBuildingAccelerateRequest(field->getUID(), ACCELERATE_CROP);
    untilState(field, STATE_FIELD_RIPE);
    items->sendFarmlandProduceRequset(field->getUID(), PRODUCE_HARVEST, wheat);
    untilState(field, STATE_FIELD_EMPTY);
    EXPECT_EQ(StorageMgr::GetInstance()->getMetarialNumByID(211001), grains + 2);

    MapItem* mill = inState(STATE_OUTPUT_READY);
    ASSERT_TRUE(mill);
    items->sendBuildingProduceRequest(mill->getUID(), PRODUCE_OUTPUT);
    untilState(mill, STATE_WANTS_SUPPLY);
    items->sendBuildingProduceRequest(mill->getUID(), PRODUCE_SUPPLY);
    untilState(mill, STATE_PRODUCING);
    items->sendBuildingAccelerateRequest(mill->getUID(), ACCELERATE_PRODUCTION);
    untilState(mill, STATE_OUTPUT_READY);
}

// The next stone is in hand as soon as one lies.
TEST_F(PlayedTown, GetsARoadStoneByStone) {
    const size_t before = items->getAllMapItemInMap().size();
    const int gold = this->gold();
    takeNewBuilding(cobbles);
    dragInHandTo({64, 64});
    for (size_t laid = 1; laid <= 3; ++laid) {
        items->onDoMapItemOperation(MAP_ITEM_CONFIRM);
        until([&] { return items->getAllMapItemInMap().size() == before + laid + 1; });
        run(0.5f);
    }
    items->onDoMapItemOperation(MAP_ITEM_CANCEL);
    run(0.5f);
    EXPECT_EQ(items->getAllMapItemInMap().size(), before + 3);
    EXPECT_EQ(this->gold(), gold - 30);
    EXPECT_EQ(LayerManager::getInstance()->getOperationStatus(), OPERATION_NORMAL);
}
