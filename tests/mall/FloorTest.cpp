// The rules that the game and its server share.
#include <gmock/gmock.h>

#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"
#include "rules/MallRules.h"
#include "tests/mall/MallPlan.h"

using engine::Point;
using testing::ElementsAre;

namespace {

// Lays a floor from a drawn plan, one string for each row; order says how many of its extensions
// are already open, 1 being the bare floor.
MallMapData floorOf(std::initializer_list<std::string_view> lines, int order = 1) {
    MallMapData map;
    map.initMapData(mallPlan(lines), order);
    return map;
}

}  // namespace

TEST(MallFloor, IsLaidFromItsPlan) {
    const auto plan = mallPlan({"..D.+*",  //
                                "...T+*",  //
                                "D.WT+*",  //
                                "ddd.+*"});
    MallMapData map;
    map.initMapData(plan, 1);
    // The plan's first character is the tile (15, 15), with x along a string and y down the rows.
    // The D in the first row at place 2 is therefore (17, 15), and the one in the third row at
    // place 0 is (15, 17).
    EXPECT_EQ(map.entrance(), Point(17, 15));
    EXPECT_EQ(map.exit(), Point(15, 17));
    EXPECT_EQ(map.wait(), Point(17, 17));
    EXPECT_EQ(map.checkout(), Point(18, 17));
    EXPECT_EQ(map.GetTileFlag({15, 18}), MALL_TILE_DECORATION);
    EXPECT_EQ(map.GetTileFlag({19, 15}), MALL_TILE_LOCKED);
    EXPECT_EQ(map.GetTileFlag({20, 15}), MALL_TILE_NONE) << "only what comes next shows";
    // The area of order 2 is the column of four + signs.
    EXPECT_EQ(MallMapData::getOrderArea(plan, 2), 4);

    // A grid is given by its last tile and reaches back from there: two wide at (16, 16) covers
    // (15, 16) as well. Opening order 2 must leave this mark and the one on the wall alone.
    map.SetGridFlag(MALL_TILE_TAKEN, {16, 16}, 2, 1);
    map.setGridWallTaken({16, 15}, 1, 1, false);
    map.expandMapData(plan, 2);
    EXPECT_EQ(map.GetTileFlag({19, 15}), MALL_TILE_FLOOR);
    EXPECT_EQ(map.GetTileFlag({20, 15}), MALL_TILE_LOCKED);
    EXPECT_EQ(map.GetTileFlag({15, 16}), MALL_TILE_TAKEN) << "what stands there stays";
    EXPECT_FALSE(map.IsGridWall({16, 15}, 1, 1, false));

    // One tile more than the 30 by 30 of the grid, so the plan fits no mall and nothing is laid.
    map.initMapData(std::vector<tagMallMap_Client>(901), 1);
    EXPECT_TRUE(map.GetAllPos().empty());
    map.computeValidScale({1136, 640});
    EXPECT_FLOAT_EQ(map.getMinScale(), 660 / 1200.f) << "an unknown mall still fills the window";
}

TEST(MallFloor, HasWallsBehindItsBackEdges) {
    const MallMapData map = floorOf({"..D.", "....", "D...", "...."});
    // With false the wall along y = 15 is meant, with true the one along x = 15. Two tiles back
    // from (16, 15) end just before the entrance at (17, 15).
    EXPECT_TRUE(map.IsGridWall({16, 15}, 2, 1, false));
    EXPECT_FALSE(map.IsGridWall({17, 15}, 1, 1, false)) << "the entrance";
    EXPECT_TRUE(map.IsGridWall({15, 16}, 1, 2, true));
    EXPECT_FALSE(map.IsGridWall({15, 17}, 1, 1, true)) << "the exit";
    EXPECT_FALSE(map.IsGridWall({16, 16}, 1, 1, true)) << "in the middle of the floor";
}

TEST(MallFloor, ConvertsBetweenTilesAndTheWorld) {
    MallMapData map;
    EXPECT_EQ(map.ConvertTileToWorld({15, 15}), Point(1200, 1200));
    // A step in x goes 40 to the right and 20 down: 1200 + 29 * 40 = 2360 and 1200 - 29 * 20 =
    // 620.
    EXPECT_EQ(map.ConvertTileToWorld({44, 15}), Point(2360, 620));
    EXPECT_EQ(map.ConvertWorldToTile({1240, 1180}), Point(16, 15));
    for (int i = 0; i < MallMapData::side * MallMapData::side; ++i)
        ASSERT_EQ(map.ConvertWorldToIndex(map.ConvertIndexToWorld(i)), i);
    // Counted in rows of 30 this would be 30 - 1 = 29, the index of (44, 15), so the coordinates
    // have to be checked before the index is made.
    map.SetTileFlag(Point{14, 16}, MALL_TILE_FLOOR);
    EXPECT_TRUE(map.GetAllPos().empty()) << "beside the grid, though its index is in it";
    map.SetGridFlag(MALL_TILE_FLOOR, {20, 20}, 2, 1);
    EXPECT_TRUE(map.IsGridEmpty({20, 20}, 2, 1));
    EXPECT_FALSE(map.IsGridEmpty({21, 20}, 2, 1));
}

TEST(MallWay, IsTheShortestAndAlwaysTheSame) {
    MallMapData map;
    map.SetGridFlag(MALL_TILE_FLOOR, {44, 44}, 30, 30);
    MallPathFindingMgr paths;
    // Reduces the path to its ends and the tiles where it turns, which are those where x stays the
    // same on one side and changes on the other. The test for an end comes first, so the
    // neighbours are read only where both exist.
    const auto corners = [&] {
        std::vector<std::pair<int, int>> corners;
        const auto& path = paths.GetPath();
        for (size_t i = 0; i < path.size(); ++i) {
            const bool isEnd = !i || i + 1 == path.size();
            if (isEnd || (path[i - 1].x == path[i].x) != (path[i].x == path[i + 1].x))
                corners.emplace_back(path[i].x, path[i].y);
        }
        return corners;
    };
    using Corner = std::pair<int, int>;
    EXPECT_TRUE(paths.FindPath(map, {15, 30}, {30, 30}));
    EXPECT_THAT(corners(), ElementsAre(Corner{15, 30}, Corner{30, 30}));
    EXPECT_TRUE(paths.FindPath(map, {20, 15}, {30, 30}));
    // 10 steps in x and 15 in y, plus the starting tile. Many ways are as short, so the corners
    // below pin down which is taken: first along y, then along x.
    EXPECT_EQ(paths.GetPath().size(), 26u);
    EXPECT_THAT(corners(), ElementsAre(Corner{20, 15}, Corner{20, 30}, Corner{30, 30}));

    // A wall with a gap at its far end.
    map.SetGridFlag(MALL_TILE_TAKEN, {43, 20}, 29, 1);
    // The wall covers x from 15 to 43, which leaves x = 44 open: 24 steps there, 10 past the wall
    // and 24 back. Decoration on that tile then closes the way altogether.
    EXPECT_TRUE(paths.FindPath(map, {20, 15}, {20, 25}));
    EXPECT_EQ(paths.GetPath().size(), 1u + 24 + 10 + 24);
    map.SetTileFlag(Point{44, 20}, MALL_TILE_DECORATION);
    EXPECT_FALSE(paths.FindPath(map, {20, 15}, {20, 25}));
    EXPECT_TRUE(paths.GetPath().empty());
    EXPECT_FALSE(paths.FindPath(map, {0, 0}, {20, 25})) << "a mall without an entrance";
}

TEST(MallShelves, SellOnOneSide) {
    const tagMallItem_Client shelf{.bType = mall::SHELF, .dwWidth = 2, .dwDepth = 1};
    const Point end{20, 20};
    struct Case {
        int direction;
        Point sells, beside, far;
    };
    // In the directions 1 and 2 it covers (20, 19) and (20, 20), else (19, 20) and (20, 20).
    for (const Case& at : {Case{0, {19, 21}, {19, 19}, {21, 21}}, Case{1, {21, 19}, {19, 20}, {21, 18}},
                           Case{2, {19, 19}, {21, 20}, {19, 21}}, Case{3, {20, 19}, {18, 20}, {18, 18}}}) {
        SCOPED_TRACE(at.direction);
        // The tile for sells lies in front of the shelf, beside touches another side and far meets
        // it at a corner at most. A tile in front must not be confused with one that merely
        // touches.
        const mall::Place place = mall::placed(shelf, end, at.direction);
        EXPECT_TRUE(mall::sellsTo(place, at.sells));
        EXPECT_TRUE(mall::standsBeside(place, at.beside));
        EXPECT_FALSE(mall::sellsTo(place, at.beside));
        EXPECT_FALSE(mall::standsBeside(place, at.far) || mall::sellsTo(place, at.far));
    }
    const tagMallItem_Client till{.bType = mall::CHECKOUT, .dwWidth = 2, .dwDepth = 1};
    // Unlike a shelf, a till keeps its width of 2 when its direction is 1.
    EXPECT_EQ(mall::placed(till, end, 1).width, 2);
}

// The exit lies one tile beside the straight way out: nobody may walk past it for ever.
TEST(MallShelves, ServeWhoeverComesFirst) {
    std::vector<Point> path;
    for (int x = 20; x <= 26; ++x) path.push_back({static_cast<float>(x), 20});
    const auto serve = [&](int goods, int supply) {
        // The shelf covers (22, 19) and (23, 19) and sells to the two path tiles above them in y,
        // (22, 20) and (23, 20).
        std::vector<mall::Shelf> shelves{
            {.place = {{23, 19}, 0, 2, 1}, .type = 1, .goods = goods, .supply = supply}};
        std::vector<mall::Customer> customers{{{2, 1}, 3}, {{2}, 1}, {{1}, 3}};
        mall::serve(path, {28, 21}, shelves, customers);
        return std::vector{customers[0].demand, customers[1].demand, customers[2].demand, shelves[0].goods};
    };
    // The second customer wants only type 2 and keeps his demand of 1. The others take 3 each,
    // which leaves 10 - 6 = 4. With 4 goods the last one gets a single piece. A supply of 1 allows
    // one piece at each tile, so both are left with 3 - 2 = 1 and the shelf with 6.
    EXPECT_THAT(serve(10, 3), ElementsAre(0, 1, 0, 4));
    EXPECT_THAT(serve(4, 3), ElementsAre(0, 1, 2, 0));
    EXPECT_THAT(serve(10, 1), ElementsAre(1, 1, 1, 6)) << "one at each of the two tiles that it sells to";
}
