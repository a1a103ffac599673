/*
 * Checks what the shop's cards show: buildings owned and allowed, costs in red when the player is
 * short, sale times, outfits and building levels. A test prepares the player, the storage or the
 * tables, fills a card through setData and reads labels by node name. Changed tables count after
 * their Load. The tests fill the card again after changing the player, while the sale clock and
 * the level tip go on by themselves as frames run.
 */
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "Classes/funcmodules/ShopModule/item/ShopItemCell2.h"
#include "Classes/funcmodules/ShopModule/item/ShopSpecialCells.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/GreenConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "engine/device/TimeUtility.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"
#include "tests/support/Things.h"

// What the shop's cards tell of their goods.
struct ShopCells : PlayerFixture {
    ShopCells() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        scene->addChild(cell);
        user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
    }
    void show(int building, int mostPurchases = 0) {
        // With 0 there is no limit on purchases and the card shows the buildings alone: 2/3,
        // without the 2/5 in front.
        cell->setData({.iKind = SHOP_KIND_BUILDING,
                       .iCommodityID = building,
                       .bLimitNum = static_cast<uint8_t>(mostPurchases)});
    }
    static std::string text(std::string_view name) {
        const auto* label = dynamic_cast<engine::Label*>(engine::findNode(name));
        // A missing node and one that isn't a label both give this word, so a label that is gone
        // differs from an empty one.
        return label ? label->text() : "nothing";
    }
    static bool isShort(std::string_view name) {
        // Pure red marks what the player is short of. A label of this name has to exist, as its
        // colour is read directly.
        return dynamic_cast<engine::Label*>(engine::findNode(name))->colour() == engine::Colour{255, 0, 0};
    }

    SharedLayers layers{scene};
    TestTables tables;
    engine::Ref<ShopItemCell2> cell = engine::make<ShopItemCell2>();
};

TEST_F(ShopCells, CountsBuildingsAndPurchases) {
    // The player is at level 5, so the level 1 row counts for 540104 and one building fills its
    // limit: 1/1, not 1/2. 540102 has a row for level 15 alone, hence the card names that level.
    tables.change({{"BuildingNumber", "dwID,bLevel,dwNum\n540103,1,3\n540104,1,1\n540104,15,2\n540102,15,1\n"}});
    config<BuildingConfigData>().Load();
    CityData* const town = user->getCityData();
    town->addBuildingInfo({.dwSeq = 1, .dwID = 540103});
    town->addBuildingInfo({.dwSeq = 2, .dwID = 540103});
    town->addBuildingInfo({.dwSeq = 3, .dwID = 540104});
    ShopMgr::GetInstance()->setLimitPurchaseData(540103, 2);
    show(540103);
    EXPECT_EQ(text("limit"), "2/3");
    show(540103, 5);
    EXPECT_EQ(text("limit"), "2/5        2/3");
    show(540104);
    EXPECT_EQ(text("limit"), "1/1");
    EXPECT_EQ(engine::findNode("thumbHolder")->opacity(), 153);
    EXPECT_TRUE(shows("bgRed") && !shows("bgGreen") && !shows("level"));
    show(540102);
    EXPECT_EQ(text("level"), "LV 15");
}

TEST_F(ShopCells, TellWhatAWorkshopCostsAndMakes) {
    constexpr int bakery = 530002;
    // The bakery takes 20 green, and one workshop already standing adds 6 from the Green table,
    // which makes 26. So 25 is short and 26 is just enough.
    tables.change({{"Green", "dwNum,iExtraGreen\n0,0\n1,6\n"}, {"Building", "dwID,iGreen\n530002,-20\n"}});
    config<GreenConfigData>().Load();
    config<BuildingConfigData>().Load();
    user->getCityData()->addBuildingInfo({.dwSeq = 1, .dwID = 530001});
    user->updateOneAttr(BASEINFO_TYPE_GREEN, 25);
    show(bakery);
    EXPECT_EQ(text("productCost"), "26") << "one more workshop costs more green";
    EXPECT_TRUE(isShort("productCost"));
    user->updateOneAttr(BASEINFO_TYPE_GREEN, 26);
    show(bakery);
    EXPECT_FALSE(isShort("productCost"));
    EXPECT_EQ(text("numer2"), "1");
    EXPECT_FALSE(shows("material3Holder"));

    const engine::Ref<ShopItemCell2> other = engine::make<ShopItemCell2>();
    other->setPosition({400, 0});
    other->setData({.iKind = SHOP_KIND_BUILDING, .iCommodityID = 530001});
    scene->addChild(other);
    press("pressProductDetail");  // the other one's: it lies in front
    EXPECT_EQ(text("productDetailName"), PelkoUtil::getNameByItemID(flour));
    // Both cards have nodes of the same names, so @2 is needed to reach one behind the first
    // match.
    tap("productObjectHolder@2");
    EXPECT_EQ(text("productDetailName"), PelkoUtil::getNameByItemID(213002));
    EXPECT_FALSE(shows("DetailTip@2")) << "one explains at a time";
    tap("productDetailName");
    EXPECT_FALSE(shows("DetailTip")) << "who taps it away buys nothing";
}

TEST_F(ShopCells, SomeOfTheMaterialMustRemain) {
    tables.change({{"Building", "dwID,iGold,dwMaterialID,iMaterialNum\n520002,0,211001,10\n"}});
    config<BuildingConfigData>().Load();
    const auto store = [](int id, int count) {
        const PelkoProtocol::Item item{.iItemID = id, .iItemNumber = count};
        StorageMgr::GetInstance()->updateStorage(1, &item);
    };
    store(wheat, 10);
    show(520002);
    EXPECT_EQ(text("cropGoldMinus"), "10");
    // Ten in store for a price of ten is still short, because the purchase would use up the last
    // of it.
    EXPECT_TRUE(isShort("cropGoldMinus"));
    store(wheat, 150);
    store(211002, 150);
    show(520002);
    EXPECT_FALSE(isShort("cropGoldMinus"));
    // The stock is at least 150 here and shows as 99 with a plus.
    EXPECT_EQ(text("crop_num"), gameText(260, {99, "+"}));
    show(540101);
    EXPECT_FALSE(shows("cropGoldMinus")) << "another good in the same cell";
}

TEST_F(ShopCells, SellForATime) {
    tagShop_Client good{.iMainClass = SHOP_FOR_A_TIME, .iKind = SHOP_KIND_BUILDING, .iCommodityID = 540101};
    std::time_t start = 0;
    TesselLib::CTimeUtility::ConvertTimeStringToUnixTime("2030-05-06 07:08:00", start);
    std::strcpy(good.szStartTime, "2030-05-06 07:08:00");
    std::strcpy(good.szEndTime, "2030-05-06 08:08:00");
    // Two seconds before the sale opens, so the run of 3.5 seconds passes the opening. The later
    // start + 3601 lies one second past the end of the one-hour sale.
    data->setServerTime(static_cast<uint32_t>(start - 2));
    cell->setData(good);
    EXPECT_EQ(text("tfTimeLimit"), gameText(108, {5, 6, 7, 8}));
    EXPECT_TRUE(shows("limit_toOpen") && !shows("limit_Left"));
    run(3.5f);
    EXPECT_TRUE(shows("limit_Left") && !shows("limit_toOpen")) << "it opens by itself";
    data->setServerTime(static_cast<uint32_t>(start + 3601));
    run(1.1f);
    EXPECT_EQ(text("tfTimeLimit"), gameText(109));
    good.iMainClass = SHOP_HOUSES;
    cell->setData(good);
    // Time for the clock to tick once more: it must not bring the label back on a good that is no
    // longer sold for a time.
    run(1.1f);
    EXPECT_FALSE(shows("timeLimit"));
}

TEST_F(ShopCells, OutfitsAskForCharm) {
    constexpr int sailor = 610004;
    // Otherwise names could match nodes of the fixture's own card.
    cell->removeFromParent();
    const engine::Ref<ShopItemFashionCell> card = engine::make<ShopItemFashionCell>();
    scene->addChild(card);
    user->updateOneAttr(BASEINFO_TYPE_HEART, 1000);
    card->setData(outfit(sailor));
    EXPECT_TRUE(shows("offGroup") && shows("avatarIconLock") && shows("iconNeed"));
    EXPECT_EQ(text("tfCharm"), "20");
    user->updateOneAttr(BASEINFO_TYPE_CHARMLEVEL, 3);
    card->setData(outfit(sailor));
    EXPECT_FALSE(shows("avatarIconLock") || shows("iconNeed"));
    user->addNewAvatarId(sailor);
    card->setData(outfit(sailor));
    EXPECT_TRUE(shows("readyGroup") && !shows("offGroup"));
}

TEST_F(ShopCells, ABuildingShowsItsLevels) {
    const auto level = [] { return text("tfBuildingLevelNumber"); };
    ShopMgr* const shop = ShopMgr::GetInstance();
    shop->ShowUpgradeBuildingTip(true, {500, 200}, 570001);
    // Half a second puts the checks in the middle of each level's second, away from the change.
    run(0.5f);
    for (const char* shown : {"1", "2", "3", "1"}) {
        EXPECT_EQ(level(), shown);
        run(1);
    }
    tap({20, 20});
    EXPECT_EQ(level(), "nothing");
    shop->ShowUpgradeBuildingTip(true, {500, 200}, 540120);
    // After the same time the building above had moved on to level 2.
    run(1.5f);
    EXPECT_EQ(level(), "1") << "it doesn't grow";
    shop->ShowUpgradeBuildingTip(false, {}, 0);
}
