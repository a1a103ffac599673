// Services as the player watches them, with the server that decides them.
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/LoginModule/view/VersionScrollLayer.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapItemModule/image/MallRoleItemImage.h"
#include "Classes/innergame/mall/MapItemModule/item/MallMapItem.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Notifications.h"
#include "engine/device/Find.h"
#include "engine/device/Settings.h"
#include "server/Attributes.h"
#include "server/Mall.h"
#include "tests/mall/PlayedMall.h"

// The tests play the game against the server in town, and each of the two keeps its own counts.
// town.change writes straight into the server's state behind the game's back, so what it sets
// reaches the screen only when the game hears of it again. The helpers read the same goods from
// both sides: goodsOnScreen from the game's items, goodsOnServer from the server's shelves.
struct PlayedService : PlayedMall {
    PlayedService() {
        engine::Settings::get().setInteger("versioninto_20", VersionScrollLayer::major);  // nothing is new there
    }
    // Opens the mall with `goods` apples on each shelf.
    void open(uint16_t goods, uint8_t level) {
        town.change([=](server::Call& call) {
            server::Malls malls(call);
            malls.state().stShared.bMallLevel = level;
            for (auto& shelf : server::Malls::shelves(*malls.find(1))) {
                shelf.iGoodsID = 650001;
                shelf.wGoodsNumber = goods;
            }
        });
        goHome();  // the game learns of the level
        enterMall();
        // Things come into the mall over several frames. Shelf 14 is the last of the four that
        // goodsOnScreen casts and reads without a null check, so a test has to wait for it first.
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
            // The keys are the wSeq of the shelves, as in goodsOnScreen, so the two maps can be
            // compared whole. They are equal only if the server has exactly the shelves 11 to 14;
            // a fifth one there would be a difference, too.
            for (const auto& shelf : server::Malls::shelves(*malls.find(1)))
                goods[shelf.wSeq] = shelf.wGoodsNumber;
        });
        return goods;
    }
    int waiting() {
        int count = 0;
        town.change([&](server::Call& call) { count = server::customersWaiting(call, 1); });
        return count;
    }
    void greet() {
        // This only asks for a service, and isInService may turn true later. Without the wait, a
        // test that looks for the end of the service could find it before anybody has come.
        items->startServiceCustomers(false);
        until([this] { return items->isInService(); });
    }

    MallMapItemMgr* const items = MallMapItemMgr::getInstance();
};

TEST_F(PlayedService, SellsWhatTheServerHasCounted) {
    open(9, 5);
    std::map<int, int> watched;
    const engine::Ref<engine::Object> ear = new engine::Object;
    // The goods are read at the moment of the event, before the result is dismissed. The listener
    // writes into a local of this test by reference, so it has to be removed before the test
    // returns.
    EventDispacher::getInstance()->addEvent(
        ear.get(), [&](engine::Object*) { watched = goodsOnScreen(); }, "EVENT_MALL_GREET_END");
    greet();
    until([&] { return !items->isInService(); }, 60);
    // If the event never came, watched[11] would insert a 0 and pass here. The next comparison
    // catches that, because a map with the single entry 11 can't equal the server's four shelves.
    EXPECT_LT(watched[11], 9);
    EXPECT_EQ(watched, goodsOnServer());
    press("pressOk");
    run(1);
    engine::Notifications::get().removeAll(ear);
}

TEST_F(PlayedService, LetsCustomersInWhoWalkInEachFrame) {
    open(9, 5);
    greet();
    run(0.5f);
    const auto& things = LayerManager::getInstance()->getMallSceneLayer()->getMapItemLayer()->getArrItem();
    const auto isCustomer = [](MallLayerItemImage* image) { return dynamic_cast<MallCustomerItemImage*>(image); };
    const auto customer = std::ranges::find_if(things, isCustomer);
    // The iterator is dereferenced next, so the test has to stop here if no customer has come
    // within the half second.
    ASSERT_NE(customer, things.end());
    const MallLayerItemImage* const image = *customer;
    // The position is compared after each single frame. A customer who moved only every second
    // frame would end up elsewhere as well, but would fail here.
    for (int frame = 0; frame < 6; ++frame) {
        const engine::Point before = image->position();
        step();
        EXPECT_NE(image->position(), before) << frame;
    }
}

TEST_F(PlayedService, EndsWhereverThePlayerGoes) {
    open(9, 5);
    // Taken before the first service, so that the comparison further down covers the pay for both:
    // the one he walked out of and the one he watched to its end.
    const int gold = DataManager::getInstance()->getUserData()->getGoldCoin();
    greet();
    run(3);
    goHome();
    EXPECT_FALSE(items->isInService());
    run(2);

    // It was served all the same, and paid with the next one.
    town.change([](server::Call& call) { server::customersWaiting(call, 1) = 5; });
    enterMall();
    until([this] { return items->getMallMapItemBySeq(14); });
    run(1);
    // At this speed the service is over within the two seconds below. It is started without greet,
    // which waits to see the service running.
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_FAST);
    items->startServiceCustomers(false);
    run(2);
    EXPECT_GT(DataManager::getInstance()->getUserData()->getGoldCoin(), gold);
    EXPECT_FALSE(items->isInService());
    press("pressOk");
    // The manager is a singleton and keeps its speed, so it is set back before the next service,
    // which must still be running when the player logs out.
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_NORMAL);

    town.change([](server::Call& call) { server::customersWaiting(call, 1) = 5; });
    greet();
    run(2);
    Game::getInstance()->logoutKondel();
    run(2);
    EXPECT_FALSE(items->isInService());
}

// Whoever left in the middle would never see its end, and it wouldn't count for his quest.
TEST_F(PlayedService, KeepsThePlayerFromGuilds) {
    open(9, 5);
    greet();
    const std::function<void()> ways[] = {[] { guilds()->SendLookReq(); },
                                          [] { guilds()->SendEnterGuildCSReq(1, -1); }};
    for (const auto& leave : ways) {
        leave();
        // Both ways lead to the same message, so the first one has to be closed before the second
        // way is tried. Otherwise the old message would satisfy the second check.
        run(0.5f);
        EXPECT_TRUE(reads("Your mall has customers. Please serve them first."));
        press("pressOk");
        run(0.5f);
    }
    EXPECT_TRUE(items->isInService());
}

TEST_F(PlayedService, EndsWithTheConnection) {
    open(9, 5);
    greet();
    run(2);
    town.provoke(server::Fault::reset);
    // The fault is set before this request goes out, so that the game meets the broken connection
    // while its customers are still walking about.
    malls->fetchMallBuildingInfoRequest();
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    until([] { return scene() == SCENE_TOWN; });
    EXPECT_EQ(scene(), SCENE_TOWN);
    run(2);
    EXPECT_FALSE(items->isInService());
    enterMall();
    until([this] { return items->getMallMapItemBySeq(14); });
    run(1);
    // The service broke off with the shelves on screen partly sold. After coming back, they have
    // to show the server's count and not what the game had reached.
    EXPECT_EQ(goodsOnScreen(), goodsOnServer());
    EXPECT_TRUE(engine::findNode("btnStart"));
}

// The player still has the window about his mall's new level open.
TEST_F(PlayedService, ShowsItsResultUntilTheNextCustomersCome) {
    open(9, 5);
    // Only the game's own data rises to level 6; the server still has 5. That is enough to open
    // the window with tfLevelNumber.
    malls->getMallData()->updateMallCommValue({.bMallLevel = 6});
    run(1);
    ASSERT_TRUE(engine::findNode("tfLevelNumber"));
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_FAST);
    items->startServiceCustomers(false);
    run(2);
    EXPECT_TRUE(engine::findNode("titleNormalGroup"));
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_NORMAL);
    town.change([](server::Call& call) { server::customersWaiting(call, 1) = 5; });
    // At normal speed the new service is still running half a second later, so the old result has
    // to go because of its beginning.
    greet();
    run(0.5f);
    EXPECT_FALSE(engine::findNode("titleNormalGroup"));
}

TEST_F(PlayedService, NewsOutliveTheScene) {
    open(9, 5);
    malls->getMallData()->updateMallCommValue({.bMallLevel = 6});
    run(1);
    ASSERT_TRUE(engine::findNode("tfLevelNumber"));
    goHome();
    run(1);
    EXPECT_TRUE(engine::findNode("tfLevelNumber")) << "he hasn't read it yet";
}

// To empty shelves nobody comes, and no invitation is used up.
TEST_F(PlayedService, WaitsForGoods) {
    open(0, 2);
    malls->fetchMallBossInfoReq();
    until([] { return engine::findNode("diffHolder"); });
    run(0.5f);
    // Both numbers are taken before either attempt, so the checks at the end cover the guest's
    // challenge and the ordinary service together.
    const int invitations = malls->getMallBossData()->getLeftTimes(), customers = waiting();
    // The order counts: pressChallenge is in the guest's window, which is open already, and
    // pressStart is tried after that window has been closed.
    for (const char* invitation : {"pressChallenge", "pressStart"}) {
        press(invitation);
        until([] { return engine::findText("Nobody comes to a mall without goods. Fill its shelves first!"); });
        press("pressOk");
        run(1);
        if (engine::findNode("diffHolder")) press("pressClose");
        run(1);
    }
    EXPECT_FALSE(items->isInService());
    EXPECT_EQ(waiting(), customers);
    // The guest's data is fetched once more, so that the number of invitations is the server's
    // answer and not the one the game kept from before.
    malls->fetchMallBossInfoReq();
    until([] { return engine::findNode("diffHolder"); });
    EXPECT_EQ(malls->getMallBossData()->getLeftTimes(), invitations);
}

// In a new mall, all shelves are empty. He pays for what they lack, and then they are filled.
TEST_F(PlayedService, IsPreparedByRestock) {
    const auto gold = [] { return DataManager::getInstance()->getUserData()->getGoldCoin(); };
    town.change([](server::Call& call) { server::addToAttribute(call, server::gold, 5000); });
    enterMall();
    until([this] { return items->getMallMapItemBySeq(14); });
    run(1);
    const int before = gold();
    press("pressShortcut");
    run(1);
    EXPECT_LT(gold(), before);
    EXPECT_TRUE(reads("Some shelves are short of goods."));
    press("pressOk");
    run(1);
    EXPECT_TRUE(items->getNeedsGoodsNumForShelf().empty());
}

// When all have been served, the next one is announced in the place of the button that nobody would answer.
TEST_F(PlayedService, RepeatsUntilNobodyWaits) {
    open(80, 5);
    town.change([](server::Call& call) { server::customersWaiting(call, 1) = 3; });
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_FAST);
    press("pressSingleGreet");
    press("pressStart");
    // Three customers at fast speed are done well before this time is over, so a further round
    // would have had time to begin and would show in the count of requests.
    run(6);
    MallMainUIMgr::GetInstance()->setAcceGreet(MALL_SPEED_NORMAL);
    EXPECT_TRUE(engine::findNode("titleNormalGroup"));
    EXPECT_TRUE(engine::findNode("timeGroup"));
    EXPECT_FALSE(engine::findNode("btnStart"));
    EXPECT_EQ(std::ranges::count(requests, "137.25"), 2) << "without the way and with it";
}

TEST_F(PlayedService, IsForImportantGuestsToo) {
    constexpr int ladyApplewood = 675001;
    open(20, 2);
    const auto showGuest = [this] {
        malls->fetchMallBossInfoReq();
        until([] { return engine::findNode("diffHolder"); });
        run(0.5f);
    };
    showGuest();
    EXPECT_TRUE(engine::findNode("tfFirstTime"));
    press("pressNext");
    EXPECT_TRUE(engine::findNode("dufaultGroup")) << "the Baker King comes to better malls";
    // The second press leads to Lady Applewood, whose entry is the one that changes after the
    // challenge.
    press("pressNext");
    press("pressChallenge");
    // Two waits are needed. The second alone would be over at once, because no service is running
    // yet just after the press.
    until([this] { return items->isInService(); });
    until([this] { return !items->isInService(); }, 60);
    run(1);
    EXPECT_TRUE(engine::findNode("titleBossWin"));
    press("pressOk");
    run(1);

    MallBossData* const guests = malls->getMallBossData();
    EXPECT_EQ(guests->getStarByBossID(ladyApplewood), 1);
    showGuest();
    EXPECT_TRUE(engine::findNode("tfRewards")) << "she has been here";
    press("pressClose");
    run(1);
    // Until now the game has kept the 1 that he chose. With its data cleared, the number comes
    // from the newly fetched answer, which gives 2.
    guests->clearAllBossData();
    showGuest();
    EXPECT_EQ(guests->getStarByBossID(ladyApplewood), 2) << "who has forgotten his choice sees the next one";
}
