/*
 * Checks which rows the shop, mall, package, storage and wish configs keep, and how they group and
 * order them. Shop rows that are off sale or have a version of 26 drop out, and the rest are
 * sorted into pages by main and sub class, with menus derived beside them. The tests also fix what
 * a missing key gives: an empty page, a null pointer or a blank row, depending on the method.
 * ShopConfigData depends on a parameter in the shared SysParaConfigData, which is therefore loaded
 * before it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/ConfigMgr.h"
#include "data/tables/MallShopConfigData.h"
#include "data/tables/PropConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "data/tables/StorageConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "data/tables/WishConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;
using testing::Pointee;

namespace {

// Keeps the order of the page, so that ElementsAre checks the sorting as well as the content.
std::vector<int> idsOf(const ShopConfigData::Page& page) {
    std::vector<int> ids;
    for (const auto* row : page) ids.push_back(row->iCommodityID);
    return ids;
}

}  // namespace

TEST(ShopTables, PagesAndMenus) {
    TestTables tables{{"Shop",
                       "iCommodityID,iMainClass,iSubClass,bInSubMenu,iSort,bOnSale,bNew,iGoodsID,wVersion,iPrice\n"
                       "1,3,7,1,5,1,0,0,0,10\n"
                       "2,3,7,1,2,1,0,0,0,10\n"
                       "3,3,7,1,9,1,1,0,0,10\n"
                       "4,3,5,1,1,1,0,0,0,10\n"
                       "5,3,6,0,1,1,0,900001,0,10\n"
                       "6,13,2,1,1,1,1,900001,0,10\n"
                       "7,10,2,1,2,1,0,0,0,10\n"
                       "8,3,7,1,1,0,0,0,0,10\n"
                       "9,3,7,1,1,1,0,0,26,10\n"
                       "10,3,32,1,1,1,0,0,0,10\n"
                       "11,4,0,1,1,1,0,0,0,10\n"},
                      {"Parameter", "iID,iValue,iGuestValue\n221,0,0\n"}};
    // Parameter 221 decides whether sub class 32 is offered. Both of its value columns hold the
    // same number, so the guest mode makes no difference here.
    ASSERT_EQ(config<SysParaConfigData>().Load(), 0);
    ShopConfigData shop;
    for (int i = 0; i < 2; ++i) {
        ASSERT_EQ(shop.Load(), 0);
        // New goods come first whatever their iSort, then iSort rises: 3 is new with 9, then 2
        // with 2 and 1 with 5.
        EXPECT_THAT(idsOf(shop.getShopConfigs(3, 7)), ElementsAre(3, 2, 1));
        // Main class 13 is shown on the pages of 10, while the row itself still says 13.
        EXPECT_THAT(idsOf(shop.getShopConfigs(10, 2)), ElementsAre(6, 7));
        EXPECT_THAT(idsOf(shop.getShopConfigs(13, 2)), ElementsAre());
        EXPECT_THAT(idsOf(shop.getShopConfigs(3, 32)), ElementsAre());
        // Sub class 6 is missing because its row has bInSubMenu 0, and 32 because it is switched
        // off.
        EXPECT_THAT(shop.getSubMenuList(3), Pointee(ElementsAre(7, 5)));
        EXPECT_THAT(shop.getSubMenuList(4), Pointee(ElementsAre()));
        EXPECT_EQ(shop.getSubMenuList(13), nullptr);
    }
    EXPECT_EQ(shop.getShopConfigByCommodityID(6)->iMainClass, 13);
    for (const int left : {8, 9, 10, 12}) EXPECT_EQ(shop.getShopConfigByCommodityID(left), nullptr) << left;
    EXPECT_TRUE(shop.getFirstMenuNewStatusByMainClass(10));
    EXPECT_FALSE(shop.getFirstMenuNewStatusByMainClass(4));
    // Commodities 5 and 6 both name goods 900001; the answer is the sub class of 5, not the 2 of
    // the other.
    EXPECT_EQ(shop.getBgSubClassByID(900001), 6);
    EXPECT_EQ(shop.getBgSubClassByID(900002), 0);

    tables.write({{"Parameter", "iID,iValue,iGuestValue\n221,1,1\n"}});
    ASSERT_EQ(config<SysParaConfigData>().Load(), 0);
    ASSERT_EQ(shop.Load(), 0);
    EXPECT_THAT(idsOf(shop.getShopConfigs(3, 32)), ElementsAre(10));
}

TEST(ShopTables, OneCommodityOnTwoPages) {
    TestTables tables{{"Shop",
                       "iCommodityID,iMainClass,iSubClass,bOnSale,iPrice\n"
                       "1,3,7,1,10\n1,3,7,1,20\n1,3,8,1,30\n"}};
    ShopConfigData shop;
    ASSERT_EQ(shop.Load(), 0);
    ASSERT_EQ(shop.getShopConfigs(3, 7).size(), 1u);
    // Within a page the first row of a commodity wins, so the price of 20 is dropped. The look-up
    // by id gives the last row, with 30.
    EXPECT_EQ(shop.getShopConfigs(3, 7)[0]->iPrice, 10);
    EXPECT_EQ(shop.getShopConfigs(3, 8)[0]->iPrice, 30);
    EXPECT_EQ(shop.getShopConfigByCommodityID(1)->iPrice, 30);
}

TEST(ShopTables, OfTheMall) {
    TestTables tables{
        {"MallShop",
         "dwCommodityID,dwMainClass,dwSubClass,bShowMenu,dwSort,dwItemID,bOnSale,iVersion\n"
         "9,1,2,1,5,77,1,0\n4,1,2,1,2,77,1,0\n5,1,3,0,2,78,1,0\n6,1,2,1,1,79,0,0\n7,1,2,1,1,80,1,26\n"}};
    MallShopConfigData shop;
    ASSERT_EQ(shop.Load(), 0);
    ASSERT_EQ(shop.getMallShopData(1, 2).size(), 2u);
    EXPECT_EQ(shop.getMallShopData(1, 2)[0]->dwCommodityID, 4);
    EXPECT_TRUE(shop.getMallShopData(2, 2).empty());
    EXPECT_THAT(shop.getMallShopSecMenuByMainClass(1), Pointee(ElementsAre(2)));
    EXPECT_EQ(shop.getMallShopSecMenuByMainClass(2), nullptr);
    // Item 77 is sold as 9 and as 4, and the one with the lower dwSort is given.
    EXPECT_EQ(shop.getMallShopCfgByItemID(77)->dwCommodityID, 4);
    EXPECT_EQ(shop.getMallShopCfgByItemID(79), nullptr);
    EXPECT_EQ(shop.getMallShopCfgByCommodityID(7), nullptr);
}

TEST(ShopTables, WhatIsMissingIsEmpty) {
    TestTables tables{{"Prop", "iID,astItem.0.dwItemID\n700001,4\n"},
                      {"Storage", "iLevel,iMaxNum,astCost.0.dwItemID\n0,50,1\n1,80,1\n"},
                      {"NewWish",
                       "iID,iItemID,iPayType,iPrice,bLib,wVersion\n1,211001,1,50,1,0\n2,211002,1,50,0,0\n"
                       "3,211003,1,50,1,26\n"}};
    PropConfigData packages;
    StorageConfigData storage;
    WishConfigData wishes;
    ASSERT_EQ(packages.Load() + storage.Load(), 0);
    // bNum isn't a column of the table: it is the count of filled items.
    EXPECT_EQ(packages.GetPropById(700001).bNum, 1);
    EXPECT_EQ(packages.GetPropById(0).bNum, 0);
    EXPECT_EQ(storage.getStorageCfgByLevel(0).iMaxNum, 50);  // the first record is a row here
    EXPECT_EQ(storage.getStorageCfgByLevel(2).iMaxNum, 0);
    for (int i = 0; i < 2; ++i) {
        ASSERT_EQ(wishes.Load(), 0);
        // The library takes only rows with bLib 1, but getById still finds 211002, by its item id
        // and not its iID.
        ASSERT_EQ(wishes.getWishLibInfos().size(), 1u);
        EXPECT_EQ(wishes.getWishLibInfos()[0].iCommodityID, 211001);
        EXPECT_EQ(wishes.getWishLibInfos()[0].bIndex, -1);
    }
    EXPECT_EQ(wishes.getById(211002)->iPrice, 50);
    EXPECT_EQ(wishes.getById(211003), nullptr);
}
