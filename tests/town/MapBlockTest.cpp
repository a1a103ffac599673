/*
 * Checks how the town's ground is built from bricks and edge pieces, and how it grows by a block.
 * The drawing tests hand MapBlockUI a rectangle and count the children of its batches. The last
 * test plays a whole purchase: the request, a refused answer, an accepted one, then the new size,
 * the free tiles and the window.
 */
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockUI.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "engine/core/Events.h"
#include "protocol/town/Land.records.h"
#include "tests/support/Wire.h"
#include "tests/town/TownFixture.h"

using namespace PelkoProtocol;
using engine::Node;

struct TownGrowth : TownGame {
    // How many locked bricks, open bricks and pieces of the edge there are.
    static std::vector<int> pieces(MapBlockUI* ui) {
        std::vector<int> counts;
        for (const auto& batch : ui->firstChild()->children()) counts.push_back(batch->childCount());
        return counts;
    }
};

TEST_F(TownGrowth, BricksForEachBlockAndOneEdge) {
    const engine::Ref<MapBlockUI> ui = MapBlockUI::create();
    ui->initData({60, 60}, 50, 50);
    // A brick covers 2 x 2 tiles, so 50 x 50 tiles make 25 x 25 bricks. The edge batch is missing
    // until changeEdge is called.
    EXPECT_EQ(pieces(ui), (std::vector<int>{0, 25 * 25}));
    ui->changeEdge(100002);
    const size_t edges = pieces(ui)[2];
    ui->changeEdge(100003);
    ui->changeEdge(4711);  // there is no such edge, so the first one is shown
    ASSERT_EQ(pieces(ui).size(), 3u);
    EXPECT_EQ(pieces(ui)[2], static_cast<int>(edges));

    // Blocks of the rectangle that the player doesn't own yet look locked.
    ui->initData({60, 60}, 52, 50);
    // Two more tiles in x are one more column of 25 bricks, and the edge shown before is gone.
    EXPECT_EQ(pieces(ui), (std::vector<int>{25, 25 * 25}));
}

TEST_F(TownGrowth, NoSizeFromTheServerOutgrowsTheGrid) {
    // 60000 is cut to the grid's side of 145, while 2 fits and stays.
    MapMgr::GetInstance()->initMapData({60, 60}, 60000, 2, -1);
    EXPECT_EQ(MapBlockMgr::GetInstance()->getBlockSize(), (engine::Size{145, 2}));
}

TEST_F(TownGrowth, SidesAreSplitIntoPieces) {
    std::vector<int> pieces = MapBlockUI::computeArray(25);
    std::sort(pieces.begin(), pieces.end());
    // 25 is six pieces of 4 and a rest of 1; sorting leaves their order open.
    EXPECT_EQ(pieces, (std::vector<int>{1, 4, 4, 4, 4, 4, 4}));
    EXPECT_EQ(MapBlockUI::computeArray(2), std::vector<int>{2});
    EXPECT_TRUE(MapBlockUI::computeArray(0).empty());
    EXPECT_TRUE(MapBlockUI::computeArray(-1).empty());
}

TEST_F(TownGrowth, TheServerGrantsABlock) {
    engine::allowMissing("row: Table/Errno.bin 7");
    int grown = 0;
    EventDispacher::getInstance()->addEvent(
        scene, [&grown](engine::Object*) { ++grown; }, "EVENT_EXPANDMAP");
    MapBlockMgr* blocks = MapBlockMgr::GetInstance();
    blocks->expandBlock(101);
    EXPECT_EQ(sent<ExpandMap_Request>().stRequestParam.stExpandMapExpandParam.iMarketID, 101);

    ExpandMap_Response response;
    response.bCommand = 1;
    auto& param = response.stResponseParam.stExpandResponseParam;
    param.iNewLength = param.iNewWidth = 50;
    param.iExpandMapMaxIndex = 1;
    response.wResult = 7;
    answer(response);
    EXPECT_EQ(grown, 0);
    response.wResult = 0;
    answer(response);
    EXPECT_EQ(grown, 1);
    EXPECT_EQ(blocks->getBlockSize(), (engine::Size{52, 50}));
    // Block 1 has its corner at 51, 49 and covers 50 to 51 by 48 to 49.
    EXPECT_TRUE(MapMgr::GetInstance()->IsGridEmpty(tile(51, 49), 2, 2));
    EXPECT_TRUE(engine::findText("New land!"));
    run(0.5f);
    press("pressClose");
    run(1);
    EXPECT_FALSE(engine::findText("New land!"));
    // The listener refers to the local counter, so it must go before the test returns.
    EventDispacher::getInstance()->removeEvent(scene, "EVENT_EXPANDMAP");
}
