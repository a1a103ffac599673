/*
 * Loads small tables for cities, item classes, materials, loading images and land and checks what
 * the lookups make of them: order, ranges and which rows are left out. Each test writes its CSV
 * text through TestTables before it calls Load, since Load reads those files, and then asks the
 * loaded object.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/tables/CityConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/LoadingImageConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;

TEST(TownTables, Cities) {
    // The rows stand out of order, so Alder, Fern and Reed can only come from sorting by
    // dwCitySortID.
    TestTables tables{{"City",
                       "dwAreaID,szCity,dwProvinceSortID,dwCitySortID\n"
                       "13,Reed,2,3\n11,Alder,2,1\n12,Fern,2,2\n21,Moor,1,1\n"}};
    CityConfigData cities;
    ASSERT_EQ(cities.Load(), 0);
    std::vector<std::string> names;
    for (const auto* city : *cities.GetCityByProvinceSortID(2)) names.push_back(city->szCity);
    EXPECT_THAT(names, ElementsAre("Alder", "Fern", "Reed"));
    names.clear();
    for (const auto& province : cities.GetProvinceDataVec()) names.push_back(province.szCity);
    EXPECT_THAT(names, ElementsAre("Moor", "Reed"));  // the first in the file stands for its province
    EXPECT_STREQ(cities.GetProvinceBySortID(2)->szCity, "Reed");
    EXPECT_EQ(cities.GetProvinceBySortID(3), nullptr);
    EXPECT_EQ(cities.GetCityByProvinceSortID(3), nullptr);
    EXPECT_EQ(cities.GetAreaIDByProvinceSortID(2, 2), 12);
    // 0 answers both for a city and for a province that isn't there.
    EXPECT_EQ(cities.GetAreaIDByProvinceSortID(2, 4), 0);
    EXPECT_EQ(cities.GetAreaIDByProvinceSortID(3, 1), 0);
}

TEST(TownTables, ItemClasses) {
    TestTables tables{{"ItemType", "iMin,iMax,dwType\n100,200,4\n10,20,2\n150,300,8\n"}};
    ItemTypeConfigData types;
    ASSERT_EQ(types.Load(), 0);
    // Both ends belong to a range. 160 lies in 100 to 200 and in 150 to 300; the range with the
    // lower start wins until its end, so 201 is the first id of class 8.
    for (const auto& [id, type] : std::map<int, int>{
             {0, 0}, {10, 2}, {20, 2}, {21, 0}, {99, 0}, {100, 4}, {160, 4}, {201, 8}, {301, 0}, {-5, 0}}) {
        EXPECT_EQ(types.getItemTypeByValue(id), type) << id;
    }
    // Of two rows with one lower end the first tells the upper end, the last the class.
    std::string twins = tables.bytes("ItemType");
    // Record 0 is the heading, so this copies the 100 in iMin of the first row over the 150 of the
    // third.
    twins.replace(56 + 3 * 12, 4, twins, 56 + 12, 4);
    tables.writeFile("ItemType.bin", twins);
    ASSERT_EQ(types.Load(), 0);
    EXPECT_EQ(types.getItemTypeByValue(200), 8);
    EXPECT_EQ(types.getItemTypeByValue(201), 0);
}

TEST(TownTables, KeepTheRowsThatCount) {
    TestTables tables{{"Material", "dwID,wVersion\n7,0\n0,0\n8,26\n"},
                      {"LoadingImage", "iLoadingImageId,bEnable\n3,1\n2,0\n1,1\n"},
                      {"ExpandGrid", "dwID,dwGridIndex\n2,5\n1,5\n"}};
    MaterialConfigData materials;
    ASSERT_EQ(materials.Load(), 0);
    EXPECT_NE(materials.getMaterialConfigByID(7), nullptr);  // the first record is a row here
    EXPECT_EQ(materials.getMaterialConfigByID(0), nullptr);
    EXPECT_EQ(materials.getMaterialConfigByID(8), nullptr);

    LoadingImageConfigData images;
    ASSERT_EQ(images.Load(), 0);
    // The disabled row 2 is gone, and the rest keeps the order of the file.
    ASSERT_EQ(images.getLoadingImages().size(), 2u);
    EXPECT_EQ(images.getLoadingImages()[0].iLoadingImageId, 3);

    ExpandMapConfigData land;
    ASSERT_EQ(land.Load(), 0);
    EXPECT_EQ(land.getExpandGridConfigByGridIndex(5)->dwID, 1);
    EXPECT_EQ(land.getExpandGridConfigByGridIndex(6), nullptr);
    EXPECT_FALSE(land.arePiecesDamaged());
    tables.writeFile("ExpandGrid.bin", "");
    // Load doesn't fail on the empty file; arePiecesDamaged tells of it.
    EXPECT_EQ(land.Load(), 0);
    EXPECT_TRUE(land.arePiecesDamaged());  // so it is fetched anew
}
