#include <set>

#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/MapItemModule/AIPathMgr.h"
#include "Classes/funcmodules/MapItemModule/LandscapeItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/StageDancerItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Touch.h"
#include "engine/device/Journey.h"
#include "tests/town/TownFixture.h"

using engine::Point;

namespace {

constexpr int alder = 600001, rosie = 600002, cobbles = 540001;

}  // namespace

// A crossing of two roads on the lawn, and who walks there.
struct People : TownGame {
    People() {
        LayerManager::getInstance()->getTownSceneLayer()->setScale(1);
        LayerManager::getInstance()->getTownSceneLayer()->setPosition({-700, -200});
        items->InitMapItemEvent();
        for (int i = 0; i < 12; ++i) {
            pave(tile(20 + i, 24));
            if (i != 4) pave(tile(24, 20 + i));
        }
    }
    ~People() override {
        engine::TouchDispatcher::get().cancelAll();
        people->removePeople();
        items->removeAllItems();
        items->RemoveAllMapItemEvent();
    }
    void pave(Point tile) { items->addItemInMap(cobbles, tile, 0, 1, 1, nextUid++, 0, 0); }
    PlayerItem* resident(int id, Point tile, int hearts = 0) {
        people->createNPC({.iNPCID = id, .wCltLoveTimes = static_cast<uint16_t>(hearts)}, true, tile, hearts > 0);
        return people->people().back();
    }
    static bool isOnRoad(PlayerItem* walker) {
        return MapMgr::GetInstance()->getGridFlag(walker->getTilePos()) == TILE_ROAD;
    }
    static Point place(BaseItem* item) { return item->getItemImage()->position(); }
    Point onScreen(BaseItem* item) { return layer()->toWorld(item->getItemImage()->getRect().middle()); }
    void liftTo(PlayerItem* walker, Point way) {
        const Point from = onScreen(walker);
        engine::fingerDown(0, from);
        step(2);
        for (int i = 1; i <= 10; ++i) {
            engine::fingerMove(0, from + way * (static_cast<float>(i) / 10));
            step();
        }
    }

    MapItemMgr* const items = MapItemMgr::getInstance();
    PeopleMgr* const people = PeopleMgr::getInstance();
    uint32_t nextUid = 1;
};

TEST_F(People, WalkAndRestOnTheRoads) {
    std::set<int> actions, directions;
    for (int id = alder; id < alder + 4; ++id) resident(id, tile(24, 24));
    for (const auto& walker : people->people()) walker->setSpeed(3);
    std::vector<Point> places(people->people().size(), place(people->people().front()));
    for (int frame = 0; frame < 3600; ++frame) {
        step();
        for (size_t i = 0; i < places.size(); ++i) {
            PlayerItem* walker = people->people()[i];
            ASSERT_TRUE(isOnRoad(walker));
            // Smoothly, a little in each frame, instead of ten jumps a second.
            ASSERT_LT((place(walker) - std::exchange(places[i], place(walker))).length(), 1.5f);
            actions.insert(walker->getActionState());
            directions.insert(walker->getDir());
        }
    }
    EXPECT_EQ(actions, (std::set<int>{ROLE_STANDS, ROLE_WALKS}));
    EXPECT_EQ(directions, (std::set<int>{0, 1, 2, 3}));
}

TEST_F(People, GoAsFarAsARoadLeads) {
    Point end;
    int direction = 9;
    EXPECT_EQ(AIPathMgr::getLongPath(MapMgr::GetInstance(), tile(20, 24), end, direction), 11);
    EXPECT_EQ(direction, 2);
    EXPECT_EQ(end, tile(31, 24));
    EXPECT_EQ(AIPathMgr::getLongPath(MapMgr::GetInstance(), tile(40, 40), end, direction), 0);
    EXPECT_EQ(direction, -1);

    PlayerItem* stranded = resident(alder, tile(40, 40));
    run(5);
    EXPECT_EQ(stranded->getActionState(), ROLE_STANDS);
    EXPECT_EQ(stranded->getTilePos(), tile(40, 40));
}

TEST_F(People, AreCarriedToTheNearestRoad) {
    PlayerItem* walker = resident(rosie, tile(24, 28));
    const Point start = place(walker);
    liftTo(walker, {100, 30});
    EXPECT_EQ(walker->getActionState(), ROLE_LIFTED);
    EXPECT_GT((place(walker) - start).length(), 90);
    engine::fingerUp(0);
    step(2);
    EXPECT_NE(walker->getActionState(), ROLE_LIFTED);
    EXPECT_TRUE(isOnRoad(walker));
    EXPECT_GT((place(walker) - start).length(), 10) << "not back where he came from";
    EXPECT_FALSE(LayerManager::getInstance()->getTownSceneLayer()->getSelectedItem());
}

// The town may go, or its scene, while somebody is in hand.
TEST_F(People, MayVanishOutOfTheHand) {
    liftTo(resident(rosie, tile(24, 28)), {50, 0});
    people->removePeople();
    EXPECT_FALSE(people->getCurrLifted());
    engine::fingerUp(0);
    step(2);

    PlayerItem* next = resident(alder, tile(24, 28));
    liftTo(next, {50, 0});
    EXPECT_EQ(people->getCurrLifted(), next);
    LayerManager::getInstance()->getTownSceneLayer()->setCurTouchItem(nullptr);  // as when another scene comes
    run(0.3f);
    EXPECT_NE(next->getActionState(), ROLE_LIFTED);
    EXPECT_TRUE(isOnRoad(next));
}

TEST_F(People, ComeOnceAndKeepTheirHeartsUpToDate) {
    PlayerItem* walker = resident(alder, tile(24, 24));
    EXPECT_EQ(resident(alder, tile(20, 24), 2), walker);
    EXPECT_EQ(people->people().size(), 1);
    EXPECT_EQ(walker->getHeartCount(), 2);
    resident(rosie, tile(24, 24));
    people->removeNPC(alder);
    EXPECT_EQ(people->people().front()->getID(), rosie);
}

TEST_F(People, DanceWithinTheirStage) {
    const engine::Ref<BaseItem> stage(LandscapeItem::create(4));
    stage->setTileSize({4, 4});
    const engine::Ref<StageDancerItem> dancer(StageDancerItem::create(stage));
    dancer->setData(1, {0, 30}, ROLE_PLAIN, 100);
    scene->addChild(dancer->getItemImage());
    dancer->startAction();
    std::set<int> actions;
    for (int i = 0; i < 600; ++i) {
        run(0.1f);
        const Point at = place(dancer);
        ASSERT_TRUE(std::abs(at.x) <= 80 && at.y >= 0 && at.y <= 80);
        actions.insert(dancer->getActionState());
    }
    EXPECT_EQ(actions.size(), 2);
    dancer->setLockStandAction(true);
    dancer->setActionState(ROLE_STANDS);
    run(0.2f);
    const Point still = place(dancer);
    run(5);
    EXPECT_EQ(place(dancer), still);
    dancer->getItemImage()->removeFromParent();
}
