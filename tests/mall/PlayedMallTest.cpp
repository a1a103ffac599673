#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Notifications.h"
#include "platform/PlatformBridge.h"
#include "server/Beside.h"
#include "server/Mall.h"
#include "tests/support/ServedGame.h"

// The own mall, from the town's gate and back.
struct PlayedMall : ServedGame {
    PlayedMall() {
        enterTown();
        until([this] { return gates->getMallCountInMap(); });
        town.change([](server::Call& call) { server::besideTown(call).stMalls = {.wNumber = 1}; });
        goHome();
        until([this] { return malls->getMallData()->isOpen(1); });
    }
    static SCENE_TYPE scene() { return SceneMgr::GetInstance()->getCurrentType(); }
    void goHome() {
        LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
        run(0.5f);
        until([] { return scene() == SCENE_TOWN; });
    }
    void enterMall() {
        malls->fetchMyMallInfoRequest(1);
        until([] { return scene() == SCENE_MALL; });
        run(0.2f);
    }

    MallEntryItemMgr* const gates = MallEntryItemMgr::getInstance();
    MallDataMgr* const malls = MallDataMgr::getInstance();
    MallMapMgr* const map = MallMapMgr::GetInstance();
};

TEST_F(PlayedMall, LeadsInAndHomeAgain) {
    enterMall();
    EXPECT_EQ(map->getMallStart(), engine::Point(22, 15));
    EXPECT_TRUE(map->FindPath());
    EXPECT_TRUE(MapItemMgr::getInstance()->getAllMapItemInMap().empty());

    const auto asked = [this] { return std::ranges::count(requests, "137.1"); };
    goHome();
    until([] { return !MapItemMgr::getInstance()->getAllMapItemInMap().empty(); });
    enterMall();
    EXPECT_EQ(asked(), 1) << "the game knows already what stands there";

    const int gold = DataManager::getInstance()->getUserData()->getGoldCoin();
    map->sendMallExpandReq();
    map->sendMallExpandReq();
    until([this] { return malls->getCurMallExpandOrder() == 2; });
    run(1);
    EXPECT_EQ(map->getGridFlag({28, 20}), MALL_TILE_FLOOR);
    EXPECT_EQ(DataManager::getInstance()->getUserData()->getGoldCoin(), gold - 500);
    goHome();
    enterMall();
    EXPECT_EQ(map->getGridFlag({28, 20}), MALL_TILE_FLOOR) << "it has grown for good";
}

TEST_F(PlayedMall, IsThereAfterALogout) {
    enterMall();
    Game::getInstance()->logoutKondel();
    run(1);
    EXPECT_EQ(malls->getCurMallID(), 0);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    until([this] { return malls->getMallData()->isOpen(1); });
    enterMall();
    EXPECT_TRUE(map->FindPath());

    // A friend's mall in between, and the own one again.
    constexpr uint64_t ana = 2001;
    malls->fetchVisitorMallInfoRequest(ana, 1);
    until([] { return !DataManager::getInstance()->isAtHome(); });
    EXPECT_EQ(malls->getVisitorMallUID(), ana);
    EXPECT_EQ(MallFriendsMgr::GetInstance()->GetCurrentMallInfo().shelves.size(), 4u);
    malls->entryMyMallByLastID();
    EXPECT_TRUE(DataManager::getInstance()->isAtHome());
}

struct PlayedService : PlayedMall {
    // Shelves with so many apples each, and customers.
    void open(uint16_t goods) {
        town.change([=](server::Call& call) {
            server::Malls malls(call);
            for (auto& shelf : server::Malls::shelves(*malls.find(1))) {
                shelf.iGoodsID = 650001;
                shelf.wGoodsNumber = goods;
            }
        });
        enterMall();
        until([this] { return items->getMallMapItemBySeq(14); });
        run(1);
    }
    std::map<int, int> goodsOnScreen() {
        std::map<int, int> goods;
        for (int seq = 11; seq <= 14; ++seq)
            goods[seq] = static_cast<MallShelfItem*>(items->getMallMapItemBySeq(seq))->getCurGoodNum();
        return goods;
    }
    std::map<int, int> goodsOnServer() {
        std::map<int, int> goods;
        town.change([&](server::Call& call) {
            server::Malls malls(call);
            for (const auto& shelf : server::Malls::shelves(*malls.find(1)))
                goods[shelf.wSeq] = shelf.wGoodsNumber;
        });
        return goods;
    }
    void greet() {
        items->startServiceCustomers(false);
        until([this] { return items->isInService(); });
    }

    MallMapItemMgr* const items = MallMapItemMgr::getInstance();
};

TEST_F(PlayedService, SellsWhatTheServerHasCounted) {
    open(9);
    std::map<int, int> watched;
    const engine::Ref<engine::Object> ear = new engine::Object;
    EventDispacher::getInstance()->addEvent(
        ear.get(), [&](engine::Object*) { watched = goodsOnScreen(); }, "EVENT_MALL_GREET_END");
    greet();
    until([&] { return !items->isInService(); }, 60);
    EXPECT_LT(watched[11], 9);
    EXPECT_EQ(watched, goodsOnServer());
    press("pressOk");
    run(1);
    engine::Notifications::get().removeAll(ear);
}

TEST_F(PlayedService, EndsWhereverThePlayerGoes) {
    open(9);
    const int gold = DataManager::getInstance()->getUserData()->getGoldCoin();
    greet();
    run(3);
    goHome();
    EXPECT_FALSE(items->isInService());
    run(2);

    // It was served all the same, and paid with the next one.
    town.change([](server::Call& call) { server::Malls(call).state().iCustomers = 5; });
    enterMall();
    until([this] { return items->getMallMapItemBySeq(14); });
    run(1);
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_FAST);
    items->startServiceCustomers(false);
    run(2);
    EXPECT_GT(DataManager::getInstance()->getUserData()->getGoldCoin(), gold);
    EXPECT_FALSE(items->isInService());
    press("pressOk");
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_NORMAL);

    town.change([](server::Call& call) { server::Malls(call).state().iCustomers = 5; });
    greet();
    run(2);
    Game::getInstance()->logoutKondel();
    run(2);
    EXPECT_FALSE(items->isInService());
}
