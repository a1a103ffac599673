/*
 * Checks the lookups for cars, planes and ships on small tables, above all which row is meant when
 * several fit or none does. Each test writes its tables, calls Load on one object and puts many
 * questions to it. Rows with wVersion 26 don't count in these tables, while those with 25 do.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "tests/support/TestTables.h"

using testing::ElementsAre;

namespace {

// The id of a row, or 0.
int idOf(const auto* row) {
    // The cast lets the unsigned id be compared with plain int numbers. No row in these tests has
    // the id 0, so 0 is free to mean none.
    return row ? static_cast<int>(row->dwID) : 0;
}

}  // namespace

TEST(VehicleTables, Cars) {
    TestTables tables{
        {"Car", "dwID,dwSort,bMaxLevel,wVersion\n5,1,6,25\n6,2,1,26\n"},
        {"Car.astEffect", "dwID,dwAniRes\n5,1\n5,2\n5,2\n5,0\n5,1\n5,3\n"},
        {"Car.astLevel", "dwID,dwProsperity\n5,10\n5,20\n"},
        {"CarQuality",
         "dwID,dwGrade,dwNextID,dwResID,dwCanChange\n1,1,2,100,0\n2,2,0,100,1\n3,2,0,200,1\n4,1,0,200,0\n"},
        {"Garage", "dwID,dwCost\n1,30\n"},
        {"ParkingLot", "dwID,wVersion\n1,0\n2,0\n3,26\n"}};
    ParkingConfigData cars;
    ASSERT_EQ(cars.Load(), 0);
    EXPECT_EQ(cars.getCarConfigByID(5)->dwSort, 1);
    EXPECT_EQ(cars.getCarConfigByID(6), nullptr);

    EXPECT_EQ(cars.getCarInfoByCarLevel(5, 0)->dwProsperity, 10);
    // Two levels are written, and the last one is repeated for the others up to 119.
    EXPECT_EQ(cars.getCarInfoByCarLevel(5, 5)->dwProsperity, 20);
    EXPECT_NE(cars.getCarInfoByCarLevel(5, 119), nullptr);
    // 120 is one past the last level, 1 << 30 would overflow a byte offset of 32 bits, and car 6
    // was left out for its version.
    for (const auto& [id, level] : {std::pair{5, -1}, {5, 120}, {5, 1 << 30}, {6, 0}}) {
        EXPECT_EQ(cars.getCarInfoByCarLevel(id, level), nullptr) << id << " " << level;
    }

    const auto effects = [&](int level) {
        std::vector<std::pair<int, int>> found;
        for (const auto& [at, effect] : cars.getEffectInfo(level, 5)) found.emplace_back(at, effect.dwAniRes);
        return found;
    };
    // Car 5 has the effects 1, 2, 2, 0, 1, 3 at levels 0 to 5. Seen from level 0, the 2 at level 1
    // and the 3 at level 5 are new, but the 1 at level 4 isn't, because level 0 has it already.
    // Seen from level 2 it is new.
    EXPECT_THAT(effects(0), ElementsAre(std::pair(1, 2), std::pair(5, 3)));
    EXPECT_THAT(effects(2), ElementsAre(std::pair(4, 1), std::pair(5, 3)));
    EXPECT_TRUE(effects(5).empty());
    EXPECT_TRUE(cars.getEffectInfo(0, 6).empty());

    EXPECT_EQ(idOf(cars.getCarQuality(1)), 1);
    EXPECT_EQ(idOf(cars.getCarQuality(2)), 0);
    EXPECT_EQ(idOf(cars.getCarInfoByCarID(2)), 2);
    // The second number is matched with dwGrade, not with dwID: 200 and 2 lead to row 3.
    EXPECT_EQ(idOf(cars.getCarDataByResIDAndID(200, 2)), 3);
    EXPECT_EQ(idOf(cars.getCarDataByResIDAndID(200, 1)), 4);
    EXPECT_EQ(idOf(cars.getCarDataByResIDAndID(300, 1)), 0);
    EXPECT_EQ(idOf(cars.getCarDataByResIDAndID(200, 9)), 0);
    EXPECT_FALSE(cars.isCarCanChange(1));
    EXPECT_TRUE(cars.isCarCanChange(2));
    EXPECT_EQ(cars.getAllCarDrawing().size(), 2u);

    EXPECT_EQ(cars.getCostByGarageID(1), 30);
    EXPECT_EQ(cars.getCostByGarageID(2), 0);
    EXPECT_EQ(cars.getParkingLotNum(), 2);
}

TEST(VehicleTables, Planes) {
    TestTables tables{{"PlaneQuality", "dwID,dwResID,dwGrade,wVersion\n11,7,3,0\n12,7,1,0\n13,8,2,0\n14,7,0,26\n"},
                      {"PlaneLevel", "dwKey,dwProsperity\n20015,9\n"},
                      {"RefreshPoint", "dwTimes,dwPrice\n1,10\n3,50\n2,20\n"}};
    PlaneConfigData planes;
    EXPECT_EQ(planes.getRefreshPointByTimes(1), -1);
    ASSERT_EQ(planes.Load(), 0);
    // Row 14 is left out for its version, or the lowest grade would be 0.
    EXPECT_EQ(planes.GetMinQualityByResID(7), 1);
    EXPECT_EQ(planes.GetMinQualityByResID(9), 0);
    EXPECT_EQ(planes.getChangeDataPlaneID(7, 3), 11);
    EXPECT_EQ(planes.getChangeDataPlaneID(7, 0), 0);
    EXPECT_EQ(idOf(planes.getQualityCfgByResID(7)), 11);
    EXPECT_EQ(planes.getDrawingData().size(), 2u);
    // The two numbers make one key, 2 * 10000 + 15 = 20015.
    EXPECT_EQ(planes.getLevelCfgByID(2, 15)->dwProsperity, 9);
    EXPECT_EQ(planes.getRefreshPointByTimes(2), 20);
    // Times outside the table take the price of the highest one, 3, although that isn't the last
    // line of the file.
    EXPECT_EQ(planes.getRefreshPointByTimes(7), 50);
    EXPECT_EQ(planes.getRefreshPointByTimes(0), 50);
}

TEST(VehicleTables, Ships) {
    TestTables tables{{"SailUpgrade", "dwShipID,wLevel,iPower,wVersion\n1,1,5,25\n1,2,6,26\n"},
                      {"SailUpStage", "dwID,iPicID,iGrade,iCanChange\n1,10,1,1\n2,20,2,0\n3,20,1,1\n"},
                      {"Dock", "iDockNum,iCost\n4,40\n2,20\n6,60\n"},
                      {"SailPort", "dwID,iNeedBlock\n1,10\n2,20\n3,30\n"},
                      {"SailSeaPort", "iMoorNum,wNeedLevel,iNeedBlock\n1,1,10\n2,5,10\n3,5,30\n"},
                      {"SailWorldMap", "dwID,iMapPointID\n1,0\n2,77\n3,0\n"},
                      {"SailExplorePoint", "dwID,wGuildShow\n900,1\n1003,1\n1004,0\n1005,1\n"},
                      {"GuildSailScale", "iID,iNum\n1,20\n2,10\n3,10\n"}};
    SailConfigData ships;
    ASSERT_EQ(ships.Load(), 0);
    EXPECT_EQ(ships.getSailShipUpgradeInfo(1, 1)->iPower, 5);
    EXPECT_EQ(ships.getSailShipUpgradeInfo(1, 65537)->iPower, 5);  // a level has 16 bits
    EXPECT_EQ(ships.getSailShipUpgradeInfo({1, 2}), nullptr);

    EXPECT_EQ(idOf(ships.getSailUpStageInfoByResIDAndID(20, 1)), 3);
    EXPECT_EQ(idOf(ships.getSailUpStageInfoByResIDAndID(10, 2)), 0);
    EXPECT_TRUE(ships.isShipCanChange(1));
    EXPECT_FALSE(ships.isShipCanChange(2));
    EXPECT_EQ(ships.getSailUpStageInfo().size(), 2u);

    EXPECT_EQ(ships.getNextDockCostByNum(0)->iCost, 40);  // the file's order counts
    // The first row with a higher iDockNum is taken, so 4 leads past the row with 2 to the one
    // with 6.
    EXPECT_EQ(ships.getNextDockCostByNum(4)->iCost, 60);
    EXPECT_EQ(ships.getNextDockCostByNum(6), nullptr);
    EXPECT_EQ(ships.getPortCountInMap(20), 2);
    // Level and block both have to suffice: the third row is open to level 9, but needs block 30.
    EXPECT_EQ(ships.getMoorCountByMapBlock(9, 20), 2);
    EXPECT_EQ(ships.getMoorCountByMapBlock(1, 50), 1);
    EXPECT_EQ(ships.getMoorCountByMapBlock(0, 50), 0);

    std::vector<uint32_t> maps;
    ships.getWorldMap(maps);
    EXPECT_THAT(maps, ElementsAre(1, 3));

    struct Points {
        uint32_t id, upTo;
        int before;
    };
    // The first answer is the highest point with wGuildShow up to the id, the second the highest
    // below it. 1004 has no wGuildShow, so it gets 1003 twice. 900 is passed over although it has
    // one, so 1000 gets 0. Four billion doesn't fit into an int, so ids have to stay unsigned.
    for (const auto& [id, upTo, before] :
         {Points{0, 0, 0}, Points{1000, 0, 0}, Points{1003, 1003, 0}, Points{1004, 1003, 1003},
          Points{1005, 1005, 1003}, Points{4000000000u, 1005, 1005}}) {
        EXPECT_EQ(ships.getGuildShowPointByID(id), upTo) << id;
        EXPECT_EQ(idOf(ships.getPrePointByShowID(id)), before) << id;
    }
    // The smallest iNum that isn't below the wanted number is chosen, and of the two rows with 10
    // the first.
    EXPECT_EQ(ships.getSailScaleConfigByNum(5)->iID, 2);
    EXPECT_EQ(ships.getSailScaleConfigByNum(11)->iID, 1);
    EXPECT_EQ(ships.getSailScaleConfigByNum(21), nullptr);
}
