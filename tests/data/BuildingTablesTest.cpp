/*
 * Feeds the classes for buildings, green points and haste costs with small tables written as text,
 * and compares their answers with numbers worked out by hand. A TestTables object takes pairs of a
 * table's name and its rows, whose first line names the columns. It has to be set up before Load,
 * which reads them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/tables/AcceCostConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/GreenConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;

TEST(BuildingTables, KeepWhatIsMeantForThisVersion) {
    TestTables tables{
        {"Building", "dwID,bMainClass,dwClientClass,wVersion\n1,3,0,25\n2,3,13,0\n3,3,40,0\n4,3,0,26\n"},
        {"BuildingUpgrade", "dwID,bLevel,wVersion\n1,2,25\n1,3,26\n"}};
    BuildingConfigData buildings;
    ASSERT_EQ(buildings.Load(), 0);
    // Versions 25 and 0 stay and 26 is dropped, for buildings and upgrades alike. A dwClientClass
    // takes the place of bMainClass: 13 gives 8 and 40 gives 4, while 0 keeps the 3.
    EXPECT_EQ(buildings.getBuildingConfigByID(1)->bMainClass, 3);
    EXPECT_EQ(buildings.getBuildingConfigByID(2)->bMainClass, 8);
    EXPECT_EQ(buildings.getBuildingConfigByID(3)->bMainClass, 4);
    EXPECT_EQ(buildings.getBuildingConfigByID(4), nullptr);
    EXPECT_NE(buildings.getBuildingUpgradeByKey(1, 2), nullptr);
    EXPECT_EQ(buildings.getBuildingUpgradeByKey(1, 3), nullptr);
}

TEST(BuildingTables, TellLevelsAndNumbers) {
    TestTables tables{{"Building",
                       "dwID,bMainClass,bNeedLevel,bCanUpgrade\n"
                       "1,2,5,1\n2,5,1,0\n3,4,5,0\n4,6,5,1\n5,5,1,0\n"},
                      {"BuildingUpgrade", "dwID,bLevel\n1,3\n1,2\n2,9\n"},
                      {"BuildingNumber", "dwID,bLevel,dwNum\n1,5,4\n1,1,2\n2,5,1\n"},
                      {"BuildingResource", "dwResID,bDir,dwLevel,iOffsetX\n7,1,2,11\n7,2,1,22\n"}};
    BuildingConfigData buildings;
    ASSERT_EQ(buildings.Load(), 0);
    EXPECT_EQ(buildings.getBuildingResourceByKey(7, 1, 2)->iOffsetX, 11);
    EXPECT_EQ(buildings.getBuildingResourceByKey(7, 2, 2), nullptr);

    struct Levels {
        int id, level;
        bool isHighest;
        int highest;
    };
    // Building 1 has rows up to level 3. Building 2 has one for level 9, but its bCanUpgrade is 0,
    // so its highest is 1, as for 4, which has no rows. An unknown building isn't at its highest
    // even at level 9.
    for (const auto& [id, level, isHighest, highest] :
         {Levels{1, 2, false, 3}, Levels{1, 3, true, 3}, Levels{2, 0, true, 1}, Levels{4, 0, true, 1},
          Levels{99, 9, false, 1}}) {
        EXPECT_EQ(buildings.isMaxLevelBuilding(id, level), isHighest) << id;
        EXPECT_EQ(buildings.getMaxBuildingLevel(id), highest) << id;
    }

    struct Numbers {
        int level, exact, upTo, nextLevel, nextNumber;
    };
    // With rows for levels 1 and 5, level 4 has no exact number, still counts the 2 of level 1 and
    // looks ahead to the 4 of level 5. From 5 on there is no next row, which gives zeros.
    for (const auto& [level, exact, upTo, nextLevel, nextNumber] :
         {Numbers{0, 0, 0, 1, 2}, Numbers{1, 2, 2, 5, 4}, Numbers{4, 0, 2, 5, 4}, Numbers{5, 4, 4, 0, 0},
          Numbers{9, 0, 4, 0, 0}}) {
        EXPECT_EQ(buildings.getBuildNum(1, level), exact) << level;
        EXPECT_EQ(buildings.getCurrentMaxNum(1, level), upTo) << level;
        EXPECT_EQ(buildings.getNextLevelMaxNum(1, level).bLevel, nextLevel) << level;
        EXPECT_EQ(buildings.getNextLevelMaxNum(1, level).dwNum, nextNumber) << level;
    }

    std::vector<tagBuilding_Client> opened;
    // Buildings 1 and 4 need level 5 itself, and 2 has a number row for it. Building 5 gets
    // nothing new there. Building 3 needs level 5 too but is left out; it differs from 4 in class
    // and bCanUpgrade.
    buildings.getCurOpenBuilding(5, opened);
    std::vector<int> ids;
    for (const auto& building : opened) ids.push_back(building.dwID);
    EXPECT_THAT(ids, ElementsAre(1, 2, 4));
}

TEST(BuildingTables, OrderThePrestigeItems) {
    TestTables tables{{"BuildingPrestigeItem", "dwID,dwLevel,dwSortValue\n1,2,9\n2,2,5\n3,1,1\n"},
                      {"BuildingPrestigeLevel", "dwID,dwNeedPrestige\n2,50\n1,0\n"}};
    BuildingConfigData buildings;
    ASSERT_EQ(buildings.Load(), 0);
    const auto& items = buildings.getReputationLevelToItems();
    ASSERT_EQ(items.size(), 2u);
    // Within a level the smaller dwSortValue comes first: 5 before 9, against the order of the
    // rows.
    EXPECT_THAT(items.at(2),
                ElementsAre(buildings.getReputationItemWithBuyID(2), buildings.getReputationItemWithBuyID(1)));
    EXPECT_EQ(buildings.getBuildReputationLevel().front().dwID, 1);
    EXPECT_EQ(buildings.getReputatoinLevelByID(2)->dwNeedPrestige, 50);
}

TEST(BuildingTables, TellGreenPoints) {
    GreenConfigData green;
    EXPECT_EQ(green.GetExtraGreen(1), 0);
    TestTables tables{{"Green", "dwNum,iExtraGreen\n0,3\n1,8\n2,5\n"}};
    ASSERT_EQ(green.Load(), 0);
    EXPECT_EQ(green.GetExtraGreen(0), 3);  // the first record is a row here
    EXPECT_EQ(green.GetExtraGreen(2), 5);
    // Past the last row the highest bonus counts, 8 from row 1, not the last row's 5. With -8
    // alone it is 0, which also shows that a second Load forgets the old 8.
    EXPECT_EQ(green.GetExtraGreen(3), 8);
    tables.write({{"Green", "dwNum,iExtraGreen\n1,-8\n"}});
    ASSERT_EQ(green.Load(), 0);
    EXPECT_EQ(green.GetExtraGreen(3), 0);
}

TEST(BuildingTables, TellWhatHasteCosts) {
    TestTables tables{{"AcceCost", "dwID,dwKind\n1,1\n2,2\n0,4\n4,10\n"},
                      {"AcceCost.astStep", "dwKind,dwTime,dwPrice\n1,60,1\n1,3600,5\n4,60,1\n10,10,2\n"}};
    AcceCostConfigData costs;
    ASSERT_EQ(costs.Load(), 0);
    EXPECT_EQ(costs.GetBuildingCostByTime(59), 1);
    // A step holds for times below its dwTime, so 60 already costs 5. After the last step its
    // price stays. Steps find their row by dwKind: those of kind 10 belong to row 4.
    EXPECT_EQ(costs.GetBuildingCostByTime(60), 5);
    EXPECT_EQ(costs.GetBuildingCostByTime(5000), 5);
    EXPECT_EQ(costs.GetProductingCostByTime(10), 0);  // no steps
    EXPECT_EQ(costs.GetParkingLotCostByTime(10), 0);  // a row without an id
    EXPECT_EQ(costs.GetPortCostByTime(10), 0);        // no row
    EXPECT_EQ(costs.GetAirFlightCostByTime(10), 2);
}
