/*
 * Tests the game's side of a mall's goods, bag, shelves and workers. Server messages are put
 * straight into the managers, the test scene runs for a moment so that dialogs can react, buttons
 * are pressed by name, and the request that comes out is compared. The managers are singletons
 * which outlive a test, so the fixture resets those that hold goods and workers and forgets old
 * requests first. Before the press that matters, tests take earlier requests away with allSent, so
 * that what asked finds belongs to that press.
 */
#include <gmock/gmock.h>

#include "Classes/framework/Requests.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopDialog.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/MallShopConfigData.h"
#include "engine/ui/Button.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

// The owner of mall 1, whose level is 2, with his store, his bag and his workers.
struct MallGoods : PlayerFixture {
    // Apples and melons share shelf type 1, which the tests on sorting and on the best goods rely
    // on. The other two belong to types of their own.
    static constexpr int apples = 650001, melons = 650002, rolls = 650101, shirts = 650201;

    // Runs before each test. Many expected results hang on what is set here: mall level 2 lets
    // melons but no toys be sold, prestige 1 locks the third sub class of the shop, and 1000 gold
    // pays for two batches of apples.
    MallGoods() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        forgetRequests();
        store->ResetModuleData();
        MallBagMgr::GetInstance()->ResetModuleData();
        workers->ResetModuleData();
        MallList malls;
        malls.construct();
        // These fields are set after construct(), so that it can't overwrite them. The list has
        // one entry, and bNumber has to say so.
        malls.bMallLevel = 2;
        malls.bNumber = 1;
        malls.astSimpleMall[0] = {.bMallID = 1, .bPrestigeLevel = 1};
        MallDataMgr::getInstance()->getMallData()->setVecMallBuildingInfo(malls);
        // The level is kept in the list and also as the player's own one. Both have to say 2, or
        // the result would depend on which of them is read.
        MallDataMgr::getInstance()->getMallData()->setMallLevelMySelf(2);
        set(BASEINFO_TYPE_GOLD, 1000);
        set(BASEINFO_TYPE_DIAMOND, 100);
        set(BASEINFO_TYPE_MALLCLOCK, 0);
    }

    void set(int attribute, int value) { user->updateOneAttr(attribute, value); }
    using Numbers = std::vector<std::pair<int, int>>;
    // Keeps the order of the pairs, so that a test can hand goods over unsorted and see what the
    // store makes of it.
    static std::vector<Item> items(const Numbers& goods) {
        std::vector<Item> items;
        for (auto [id, count] : goods) items.push_back({.iItemID = id, .iItemNumber = count});
        return items;
    }
    // The answer with all goods of the store. It doesn't run the scene, so a test with an open
    // dialog has to do that itself.
    void stored(const Numbers& goods) { store->onFetchResponse(items(goods)); }
    // A notice about some goods. Its numbers are new totals and not differences: three rolls and a
    // notice of 7 make 7, not 10. A total of 0 takes the goods out, and goods that aren't named
    // stay as they were.
    void changed(const Numbers& goods) {
        store->onNotify(items(goods));
        run(0.1f);
    }
    std::vector<int> ids() const {
        std::vector<int> ids;
        for (const MallStorageData& entry : store->GetStorageData()) ids.push_back(entry.goodsId);
        return ids;
    }
    // One worker, whose id is 1, with this many seconds of work left. As there is no second one, a
    // shelf can't be upgraded until he is done.
    void queue(uint32_t secondsLeft) {
        MallQueueInfo info;
        info.construct();
        info.bQueueNumber = 1;
        info.astQueueInfoItem[0] = {.bID = 1, .dwLeastWorkTime = secondsLeft};
        workers->OnFetchShelfListRep(info);
    }
    // The same id may come once for each mallId and is then counted separately. A mallId of 0 is
    // for things that aren't bound to one mall.
    static MallKitBagData thing(uint32_t id, uint8_t mallId, uint32_t count) {
        return {.dwOrnamentID = id, .bBindMallID = mallId, .dwOrnamentNum = count};
    }
    // The command is checked with EXPECT, so a wrong one marks the test as failed but lets it go
    // on. What is read from the request after such a failure means nothing.
    const Mall_Request& asked(int command) {
        const Mall_Request& request = sent<Mall_Request>();
        EXPECT_EQ(request.bCommand, command);
        return request;
    }

    // Buying and selling share one dialog, and the title of its button tells them apart. The
    // dialog has to be open, as the button is used without a check.
    static std::string deed() {
        return dynamic_cast<engine::Button*>(engine::findNode("btnSell"))->titleLabel()->text();
    }

    // Members are initialised before the constructor's body runs, so the layers are there and the
    // pointers set when it resets the managers.
    SharedLayers layers{scene};
    MallStorageMgr* store = MallStorageMgr::GetInstance();
    MallShopMgr* shop = MallShopMgr::GetInstance();
    ShelfUpgradeMgr* workers = ShelfUpgradeMgr::GetInstance();
};

// Goods are grouped by shelf type, and within a type the finer ones come first: melons stand
// before apples in spite of their higher id. An id that the tables don't know goes to the end and
// isn't dropped.
TEST_F(MallGoods, AreStoredInTheirOrder) {
    constexpr int unknown = 659999;
    stored({{unknown, 4}, {shirts, 1}, {apples, 10}, {rolls, 3}, {melons, 2}});
    EXPECT_THAT(ids(), ElementsAre(melons, apples, rolls, shirts, unknown));
    // Ten apples and two melons, as the number is for the whole shelf type.
    EXPECT_EQ(store->getItemByShelfType(1), 12);
    // A total of 0 has to remove goods that are there. For goods that were never there, such as
    // 650301, it mustn't leave an empty entry behind.
    changed({{shirts, 0}, {rolls, 7}, {unknown, 0}, {650301, 0}});
    EXPECT_THAT(ids(), ElementsAre(melons, apples, rolls));
    EXPECT_EQ(store->getItemNumByID(rolls), 7);
    EXPECT_EQ(store->getShopCommodityIDByShelfType(1), melons) << "the best for level 2";
    EXPECT_EQ(store->getShopCommodityIDByShelfType(4), 0) << "toys need level 3";
}

TEST_F(MallGoods, AreSoldBack) {
    store->ShowMallStorageDialog(true);
    run(0.5f);
    // The dialog is already open and empty here, so it has to fill itself when the goods come.
    stored({{apples, 10}});  // the answer takes its time
    run(0.1f);
    EXPECT_TRUE(engine::findText("x10"));
    store->ShowMallStorageSaleDialog(true, &store->GetStorageData()[0]);
    run(0.5f);
    // The dialog starts with one, so two presses make three. At 15 gold for ten they are worth 3 *
    // 15 / 10 = 4.5, which is shown as 4.
    press("pressAdd");
    press("pressAdd");
    EXPECT_TRUE(engine::findText("4")) << "three at 15 gold for ten";
    EXPECT_EQ(deed(), "Sell");
    // The store shrinks from ten to three while the dialog is open. The three that were chosen
    // just fit, so the choice has to survive and the request must still say 3.
    changed({{apples, 3}});
    allSent<Mall_Request>();
    press("pressSell");
    const ItemList& sold = asked(MALL_SELL_GOODS).stParam.stMallSaleToShopReq.stItemList;
    EXPECT_EQ(sold.astItem[0].iItemID, apples);
    EXPECT_EQ(sold.astItem[0].iItemNumber, 3);
}

TEST_F(MallGoods, AreBoughtByTheBatch) {
    shop->ShowMallShopDialog(true, MALL_SHOP_GOODS);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Apples"));
    EXPECT_FALSE(engine::findText("Rolls"));
    EXPECT_TRUE(shop->IsLockSubClass(3)) << "no clothes rail in a mall of prestige 1";
    EXPECT_FALSE(shop->IsLockSubClass(2));
    // A locked sub class answers with a message instead of its goods. The message has to be closed
    // before the test can go on to the sale dialog.
    shop->getMallShopDialogForGuide()->SetDataBySubClass(MALL_SHOP_GOODS, 3);
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(424)));
    press("pressOk");
    run(0.5f);
    allSent<Mall_Request>();
    shop->ShowSaleDialog(true, config<MallShopConfigData>().getMallShopCfgByCommodityID(apples));
    run(0.5f);
    EXPECT_EQ(deed(), "Buy");
    // The dialog starts with one batch of ten and a press adds another, so the request says 20. It
    // counts pieces, not batches.
    press("pressAdd");
    press("pressSell");
    const MallMarketBuyReq& bought = asked(MALL_BUY_GOODS).stParam.stMallMarketBuyReq;
    EXPECT_EQ(bought.iCommodityID, apples);
    EXPECT_EQ(bought.wCommodityNum, 20);
    // Nobody answers the purchase, so the waiting it has started is ended by hand. Otherwise it
    // would stand in the way of the next one.
    SharedLayers::endWaiting();
    run(0.5f);

    set(BASEINFO_TYPE_GOLD, 50);
    // Now he has 50 gold, too little for two batches. The game has to notice that by itself: it
    // shows a message, and no request may leave.
    shop->ShowSaleDialog(true, config<MallShopConfigData>().getMallShopCfgByCommodityID(apples));
    run(0.5f);
    press("pressAdd");
    press("pressSell");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(81)));
    EXPECT_TRUE(allSent<Mall_Request>().empty());
}

TEST_F(MallGoods, PricesFollowWhatThePlayerHas) {
    const auto isRed = [](const char* label) {
        return engine::findNode(label)->colour() == engine::Colour{255, 0, 0};
    };
    // The price is taken from the table, so the test holds whatever the apples cost, as long as
    // two batches cost less than 100000.
    const tagMallShop_Client& offer = *config<MallShopConfigData>().getMallShopCfgByCommodityID(apples);
    data->updateUserData(BASEINFO_TYPE_GOLD, 0);
    shop->ShowMallShopDialog(true, MALL_SHOP_GOODS);
    shop->ShowSaleDialog(true, &offer);
    run(0.5f);
    EXPECT_TRUE(isRed("tf1") && isRed("tfTotalValue"));
    // Exactly the price is enough for one batch. No run() follows, so the labels have to change
    // their colour within the update itself, while the dialog stays open.
    data->updateUserData(BASEINFO_TYPE_GOLD, offer.dwPrice);
    EXPECT_FALSE(isRed("tfTotalValue"));
    press("pressAdd");
    EXPECT_TRUE(isRed("tfTotalValue")) << "two batches cost more";
    data->updateUserData(BASEINFO_TYPE_GOLD, 100000);
    EXPECT_FALSE(isRed("tf1") || isRed("tfTotalValue"));
}

// Three reasons to refuse: the mall's level, the gold and an offer that doesn't exist. The same
// 642001 can be bought with 1000 gold but not with 99, and a null pointer has to give false
// instead of being read.
TEST_F(MallGoods, NeedTheRightMallAndMoney) {
    const auto& table = config<MallShopConfigData>();
    const auto canBuy = [&](int id) { return shop->CanBuy(table.getMallShopCfgByCommodityID(id), false); };
    EXPECT_TRUE(canBuy(642001));
    EXPECT_FALSE(canBuy(642004)) << "a fountain needs level 4";
    set(BASEINFO_TYPE_GOLD, 99);
    EXPECT_FALSE(canBuy(642001));
    EXPECT_FALSE(shop->CanBuy(nullptr, true));
}

TEST_F(MallGoods, WaitInTheBagOfTheirMall) {
    constexpr uint32_t lamp = 642001, otherLamp = 642002, skin = 644001;
    MallBagMgr* const bag = MallBagMgr::GetInstance();
    // The lamp comes twice, two for any mall and five for mall 1. They must stay apart: the bag
    // for any mall shows 2, not 7.
    bag->OnFetchBagRsp(std::vector{thing(lamp, 0, 2), thing(skin, 1, 1), thing(lamp, 1, 5)});
    EXPECT_EQ(bag->GetDataBySecMenuType(1, MALL_BAG_DECORATIONS).size(), 1u);
    EXPECT_EQ(bag->GetDataBySecMenuType(1, MALL_BAG_SKINS).size(), 1u);
    EXPECT_EQ(bag->GetDataBySecMenuType(0, MALL_BAG_DECORATIONS)[0].dwOrnamentNum, 2u);
    bag->ShowMallBagDialog(true);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Reading lamp"));
    allSent<Mall_Request>();
    press("pressSale");
    run(0.5f);
    // While the game asks whether to sell, the last lamps of mall 1 go and another kind comes. The
    // sale has to stay with the lamp it was opened for, and not follow the card to what it shows
    // now.
    bag->OnUpdateDataNotify(std::vector{thing(lamp, 1, 0), thing(otherLamp, 1, 3)});
    run(0.1f);
    EXPECT_FALSE(engine::findText("Reading lamp")) << "its card shows another one meanwhile";
    press("pressOk");
    run(0.5f);
    const MallKitBagData sold =
        asked(MALL_SELL_FROM_BAG).stParam.stKitbagSaleToShopReq.stMallKitBagDataList.astMallKitBagData[0];
    EXPECT_EQ(sold.dwOrnamentID, lamp);
    EXPECT_EQ(sold.dwOrnamentNum, 1u);
}

TEST_F(MallGoods, OfAnotherBagAreShownFromTheFirstOne) {
    MallBagMgr* const bag = MallBagMgr::GetInstance();
    std::vector<MallKitBagData> things;
    // Both bags hold the same six things, so the lamp is in either of them. Whether it can be seen
    // after the change of bags depends only on how far the list is scrolled.
    for (const uint8_t mall : std::initializer_list<uint8_t>{0, 1}) {
        for (const uint32_t id : {642001u, 642002u, 642003u, 642004u, 643001u, 643002u})
            things.push_back(thing(id, mall, 1));
    }
    bag->OnFetchBagRsp(things);
    bag->ShowMallBagDialog(true);
    run(0.5f);
    ASSERT_TRUE(engine::findText("Reading lamp"));
    // Drags the list 600 to the left and gives it two seconds to come to rest. The ASSERT below
    // makes sure that it has moved, or the last check would prove nothing.
    drag({900, 300}, {300, 300});
    run(2);
    ASSERT_FALSE(engine::findText("Reading lamp"));
    tapText("For any");
    EXPECT_TRUE(engine::findText("Reading lamp"));
}

TEST_F(MallGoods, ShelvesGrowOneAtATime) {
    const ShelfToShow shelf{.itemId = 640001, .seq = 11, .level = 1, .mostGoods = 20, .skinId = 644001};
    queue(3);
    workers->ShowShelfInfoDialog(shelf);
    run(0.5f);
    press("pressUpgrade");
    run(0.5f);
    // Two runs of half a second have passed since the worker had 3 seconds left, so about 2
    // remain.
    EXPECT_TRUE(engine::findNode("tfTimerNum")) << "the only worker is busy";
    EXPECT_TRUE(engine::findText("00:00:02") || engine::findText("00:00:01")) << "a second may just have ended";
    // More than 4 seconds have gone by now. The worker has to become free by the game's own clock,
    // as no message tells of it, and the open dialog has to notice.
    run(3.2f);
    EXPECT_EQ(workers->getBusyQueueNum(), 0);
    EXPECT_TRUE(engine::findNode("freeGroup"));
    press("pressClose");
    run(0.5f);
    press("pressUpgrade");
    run(0.5f);
    EXPECT_EQ(text("tfNextSingle") + " " + text("tfNextTotal"), "4 40") << "with what its look adds";
    allSent<Mall_Request>();
    press("pressUpgrade");
    // The request names the level that is wanted, 2, and not the one the shelf has. The seq tells
    // which shelf is meant, since several can have the same item id.
    const UpgradeItemReq& wish = asked(MALL_UPGRADE_SHELF).stParam.stUpgradeItemReq;
    EXPECT_EQ(wish.wItemSeq, 11);
    EXPECT_EQ(wish.bItemLevel, 2);
    UpgradeItemRsp upgraded;
    upgraded.construct();
    workers->OnUpgradeShelfRep(upgraded);
    run(0.5f);
    EXPECT_FALSE(engine::findNode("tfNextLevel"));
}

TEST_F(MallGoods, DiamondsBuyOnlyTheMaterialsThatAShelfLacks) {
    ShopMgr::GetInstance()->ResetModuleData();  // no purchase is under way
    const Item held{.iItemID = flour, .iItemNumber = 1};
    StorageMgr::GetInstance()->updateStorage(1, &held);
    // This upgrade takes three of the flour and one is held, so 3 - 1 = 2 are bought. They are
    // asked for with a request of the town's market, not with one of the mall.
    workers->ShowShelfUpgradeDialog({.itemId = 640001, .seq = 11, .level = 2});
    run(0.5f);
    EXPECT_EQ(text("tfNumber"), "1/3");
    press("pressBuy");
    EXPECT_EQ(sent<Market_Request>().stMarketReqParam.stMarketBuyReqParam.wThingNum, 2);
}

TEST_F(MallGoods, ClocksOrDiamondsSaveTime) {
    queue(2500);
    workers->ShowShelfListDialog();
    run(0.5f);
    set(BASEINFO_TYPE_MALLCLOCK, 2);
    allSent<Mall_Request>();
    press("pressAcc");
    run(0.5f);
    // 2500 seconds take five clocks. He has two, and each of the three others costs 5 diamonds,
    // which makes 15.
    EXPECT_TRUE(engine::findText("Pay 15 diamonds")) << "three clocks are missing";
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(asked(MALL_SPEED_UP_QUEUE).stParam.bAccelerateQueueReq, 1);
    // The answer names the worker who is done. He must be free at once, although most of his 2500
    // seconds are left.
    Mall_Response saved;
    saved.bCommand = MALL_SPEED_UP_QUEUE;
    saved.stParam.bAccelerateQueueRsp = 1;
    answer(saved);
    run(0.5f);
    EXPECT_EQ(workers->getBusyQueueNum(), 0);
    press("pressUnlock");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    // The one worker has number 1, so the next to be unlocked is 2.
    EXPECT_EQ(asked(MALL_OPEN_QUEUE).stParam.bOpenQueueReq, 2);
}
