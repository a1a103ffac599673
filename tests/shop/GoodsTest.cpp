/*
 * Checks what the shop lists for a player and in which order: land, backgrounds, outfits, limits
 * on buildings and the marks for new goods. Each test first sets the player, the land or the
 * tables, then compares ids or locks with fixed expectations. Tests that replace a table must load
 * its config again before they ask the shop.
 */
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;

namespace {

std::vector<int> idsOf(const ShopGoods& goods) {
    std::vector<int> ids;
    for (const auto& good : goods) ids.push_back(good.iCommodityID);
    return ids;
}
std::vector<int> idsOf(const std::vector<FashionData>& outfits) {
    std::vector<int> ids;
    for (const auto& outfit : outfits) ids.push_back(outfit.avatar.dwID);
    return ids;
}

}  // namespace

// What the shop offers to this player.
struct ShopOffers : PlayerFixture {
    // The expected ids below come from the loaded tables, so a failed load is reported here first.
    ShopOffers() { EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0); }

    ShopMgr* const shop = ShopMgr::GetInstance();
};

TEST_F(ShopOffers, LandGrowsBySizesAndThenByPieces) {
    MapBlockMgr* const block = MapBlockMgr::GetInstance();
    // At 24 by 24 the three larger sizes are on sale, but just the next one is unlocked.
    block->Init({60, 60}, 24, 24);
    EXPECT_EQ(idsOf(landOnSale()), (std::vector{2, 3, 4}));
    const auto& land = config<ExpandMapConfigData>();
    EXPECT_FALSE(shop->isExpandLock(land.getExpandConfigByID(2)));
    EXPECT_TRUE(shop->isExpandLock(land.getExpandConfigByID(3))) << "first comes the one before";
    // One side is still below 50, so the single pieces stay locked although the other is long
    // enough.
    block->Init({60, 60}, 49, 60);
    EXPECT_TRUE(shop->isExpandLock(land.getExpandGridConfigByID(101)));
    block->Init({60, 60}, 50, 50);
    EXPECT_EQ(idsOf(landOnSale()), (std::vector{101}));
    EXPECT_FALSE(shop->isExpandLock(land.getExpandGridConfigByID(101)));
}

TEST_F(ShopOffers, BackgroundsInUseComeFirstAndOwnedOnesLast) {
    const uint32_t owned[] = {900001, 900002, 900005};
    // Three are owned and the last of them is in use. So 914 leads, those not owned follow, and
    // 910 and 911 close the list.
    user->SetGotListBackgr(owned);
    user->SetCurBackgrId(900005);
    EXPECT_EQ(idsOf(backgroundsOnSale(13)), (std::vector{914, 912, 913, 915, 910, 911}));
}

TEST_F(ShopOffers, OutfitsBeginWithWhatIsNew) {
    TestTables tables;
    // Three outfits are on sale and one of them is marked new. 610001 is also owned below, while
    // 610002 and 610003 are owned without being in this table.
    tables.change({{"Shop",
                    "iMainClass,iKind,iSubClass,iCommodityID,bOnSale,bNew,iGoodsID\n"
                    "12,5,0,2000,1,1,610006\n12,5,0,2001,1,0,610005\n12,5,0,2002,1,0,610001\n"}});
    config<ShopConfigData>().Load();
    // Added out of order on purpose: the list must not follow the order in which he got them.
    for (const int id : {610001, 610003, 610002}) user->addNewAvatarId(id);
    user->SetCurAvartar(610003);
    const auto outfits = outfitsOnSale();
    const std::vector<int> ids = idsOf(outfits);
    EXPECT_EQ(ids.front(), 610006);
    const auto first = std::ranges::find(ids, 610001);
    // Stops the test before a range beyond the end is copied.
    ASSERT_LE(first + 3, ids.end());
    EXPECT_EQ(std::vector(first, first + 3), (std::vector{610001, 610002, 610003})) << "by their order value";
    EXPECT_TRUE(std::ranges::find(outfits, 610003, [](auto& each) { return each.avatar.dwID; })->isWorn);
    // Both owned and on sale, it must still appear once.
    EXPECT_EQ(std::ranges::count(ids, 610001), 1);
}

TEST_F(ShopOffers, BuildingsHaveLimits) {
    // At level 5 the first row is locked, as it asks for level 10, and the second allows two
    // buildings. 540101 has no row and so no limit.
    TestTables tables{{"BuildingNumber", "dwID,bLevel,dwNum\n540102,10,1\n540103,1,2\n"}};
    config<BuildingConfigData>().Load();
    const auto limit = [this](int id) {
        return shop->getBuildLimit(config<BuildingConfigData>().getBuildingConfigByID(id));
    };
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
    EXPECT_EQ(limit(540101), ShopMgr::BUILD_WITHOUT_LIMIT);
    EXPECT_EQ(limit(540102), ShopMgr::BUILD_LOCKED);
    EXPECT_EQ(limit(540103), ShopMgr::BUILD_BELOW_LIMIT);
    // Two of two allowed are now in the city, which turns below the limit into at the limit.
    user->getCityData()->addBuildingInfo({.dwSeq = 1, .dwID = 540103});
    user->getCityData()->addBuildingInfo({.dwSeq = 2, .dwID = 540103});
    EXPECT_EQ(limit(540103), ShopMgr::BUILD_AT_LIMIT);
}

TEST_F(ShopOffers, MarksWhatIsNewUntilItIsSeen) {
    shop->setNewVisible(2, 11, true);
    // Marking twice must leave one mark, so the single removal below is enough to clear it.
    shop->setNewVisible(2, 11, true);
    shop->setNewVisible(9, 18, true);
    EXPECT_TRUE(shop->isExistMainClassRemind(2));
    EXPECT_TRUE(shop->isExistSubClassRemind(18));
    shop->setNewVisible(2, 11, false);
    EXPECT_FALSE(shop->isExistMainClassRemind(2));
    // The mark in the other class is still there, so the shop as a whole keeps its own.
    EXPECT_TRUE(shop->isExistShopNewRemind());
    shop->setNewVisible(9, 18, false);
    EXPECT_FALSE(shop->isExistShopNewRemind());
}
