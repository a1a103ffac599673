/*
 * Puts a mansion of a chosen level on the town's map, opens its dialogs and checks what they show,
 * allow and send. The tests play the server's part: they read the requests the game has sent and
 * build the answers by hand, and the mansion moves or grows only with such an answer. The player's
 * attributes, his looks and the building tables are shared by all tests, so the fixture sets what
 * it needs at the start and puts looks and tables back at the end.
 */
#include <gmock/gmock.h>

#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionReputationDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionSkinDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionUpgradeDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/NPCInfoDialog.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "protocol/town/Building.records.h"
#include "tests/support/TestTables.h"
#include "tests/townedit/TownEdit.h"

using namespace PelkoProtocol;
using engine::Point;
using testing::ElementsAre;

// The player's own mansion on its lawn, without a server.
struct Mansion : TownEdit {
    // Enough of everything for an upgrade, so that a test has to change only the one attribute
    // whose lack it wants to see.
    Mansion() {
        set({{BASEINFO_TYPE_LEVEL, 30}, {BASEINFO_TYPE_GOLD, 100'000}, {BASEINFO_TYPE_BUILDINGCARD, 99}});
    }
    ~Mansion() override {
        user->initMansionClothes({});
        config<BuildingConfigData>().Load();  // without a test's own rows
    }

    static void set(std::initializer_list<std::pair<int, int>> attributes) {
        for (auto [id, value] : attributes) DataManager::getInstance()->updateUserData(id, value);
    }
    // On tile (25, 25), which is its nearest one.
    MapItem* build(int level) {
        // The mansion has to be known in two places, in the city's data and as an item on the map.
        // Both get the same uid, by which the answers name the building.
        OneBuildingInfo mansion;
        mansion.dwSeq = uid;
        mansion.dwID = CityData::mansionId;
        mansion.wLevel = static_cast<uint16_t>(level);
        DataManager::getInstance()->getCityData()->setBuildingInfo(&mansion, 1, nullptr, 0);
        return items->addItemInMap(CityData::mansionId, tile(25, 25), 0, level, 1, uid, 0, 0);
    }
    void open() {
        items->showMansionDialog();
        run(0.5f);
    }
    void agree() {
        // The question needs some time to appear before it can be tapped, and some to close before
        // the test looks at what came of it.
        run(0.5f);
        tap("btnYes");
        run(0.5f);
    }
    // Drops what has been sent so far, so that a later count holds only the requests caused by the
    // step under test.
    static void forgetRequests() { unread().clear(); }
    bool isFree(int x, int y) { return MapMgr::GetInstance()->IsGridEmpty(tile(x, y), 1, 1); }

    static constexpr uint32_t uid = 7;
    static constexpr int bench = 540206;
    UserData* const user = DataManager::getInstance()->getUserData();
};

TEST_F(Mansion, ShowsTheWaysToPayThatItsLevelHas) {
    // These are the levels at which the dialog changes: looks come with level 2, the new group
    // replaces the old one at level 3, and at level 8 there is no next level and no price.
    struct {
        int level;
        std::vector<const char*> shown, hidden;
    } const cases[] = {
        {1,
         {"old_upgrade_group", "imgNewAwardFont", "nextLevelInfo"},
         {"new_upgrade_group", "btnSkin", "btnHelp"}},
        {2, {"old_upgrade_group", "btnSkin"}, {"imgNewAwardFont", "imgNewLevelupFont"}},
        {3, {"new_upgrade_group", "imgNewLevelupFont", "btnHelp"}, {"old_upgrade_group"}},
        {8, {"maxLevelInfo", "leftHighLevelAreaLabel"}, {"new_upgrade_group", "imgHolderNext", "tfCostCard"}},
    };
    for (const auto& [level, shown, hidden] : cases) {
        build(level);
        open();
        for (const char* name : shown) EXPECT_TRUE(shows(name)) << name << " at level " << level;
        for (const char* name : hidden) EXPECT_FALSE(shows(name)) << name << " at level " << level;
        press("pressClose");
        run(0.5f);
        // The mansion is taken away after each case, since the next one builds its own on the same
        // tile and with the same uid.
        items->removeItemById(CityData::mansionId);
    }
}

TEST_F(Mansion, DiamondsSpareTheConditions) {
    {
        // The changed table is needed only while Load reads it. The config keeps the row after
        // this block, until the fixture's destructor loads the tables again.
        TestTables tables;
        // The row for reaching level 2 asks for player level 31, 2000 gold or 20 diamonds. The
        // player has level 30, so gold isn't accepted, while exactly 20 diamonds are enough. Later
        // he has the level but only 19 diamonds, and it is the other way round.
        tables.change({{"BuildingUpgrade", "dwID,bLevel,bNeedLevel,iGold,iDiamond\n510001,2,31,2000,20\n"}});
        config<BuildingConfigData>().Load();
    }
    build(1);
    set({{BASEINFO_TYPE_DIAMOND, 20}});
    open();
    EXPECT_TRUE(shows("tipAlertInfo"));
    EXPECT_FALSE(isEnabled("btnBuyGold"));
    EXPECT_TRUE(isEnabled("btnBuyDiamond"));
    set({{BASEINFO_TYPE_LEVEL, 31}, {BASEINFO_TYPE_DIAMOND, 19}});
    run(0.1f);
    EXPECT_FALSE(shows("tipAlertInfo"));
    EXPECT_TRUE(isEnabled("btnBuyGold"));
    EXPECT_FALSE(isEnabled("btnBuyDiamond"));
}

// The mansion grows from 4 x 4 tiles to 5 x 5. It stays where it is, moves by a tile, or doesn't grow if there is
// no room.
TEST_F(Mansion, LooksForRoomBeforeItGrows) {
    // From (25, 25) the mansion reaches back to 22 on both axes, and a larger one would reach to
    // 21. The bench on (21, 25) is in its way there, but not if the mansion moves forward by a
    // tile. The last case blocks that, too.
    struct {
        const char* what;
        std::vector<Point> benches;
        bool moves, fits;
    } const cases[] = {{"free lawn", {}, false, true},
                       {"a bench behind", {{21, 25}}, true, true},
                       {"benches around", {{21, 25}, {25, 21}, {26, 25}, {25, 26}}, false, false}};
    for (const auto& [what, benches, moves, fits] : cases) {
        SCOPED_TRACE(what);
        MapItem* const mansion = build(3);
        // The benches are numbered from 101, far from the mansion's own 7.
        uint32_t next = 100;
        for (Point place : benches) {
            ASSERT_TRUE(items->addItemInMap(bench, tile(0, 0) + place, 0, 1, 1, ++next, 0, 0));
        }
        open();
        forgetRequests();
        tap("btnBuyUpgrade");
        agree();
        // Looking for room must not leave the map changed: before any answer has come, the tile is
        // still taken in all three cases.
        EXPECT_FALSE(isFree(25, 25)) << "it still stands there";
        if (!fits) {
            EXPECT_TRUE(engine::findText("The larger mansion needs more room. Move some buildings first?"));
            tap("btnNo");
            run(0.5f);
            press("pressClose");
            run(0.5f);
        } else {
            const auto requests = allSent<Building_Request>();
            // If it has to move, that request comes first and the upgrade last. Without a move,
            // the upgrade is the only one, so back finds it in both cases.
            ASSERT_EQ(requests.size(), moves ? 2u : 1u);
            if (moves) {
                EXPECT_EQ(requests[0].bCommand, BUILDING_MOVE);
                Building_Response moved;
                moved.bCommand = BUILDING_MOVE;
                OneBuildingInfo& building = moved.stResponseCmd.stMoveRsp.stBuildingDetail;
                building.dwSeq = uid;
                building.dwID = CityData::mansionId;
                building.wLevel = 3;
                // The answer repeats the place that the game asked for, as a server does that
                // agrees to the move.
                building.stPos = requests[0].stRequestCmd.stMoveReq.stBuildingPos;
                answer(moved);
                EXPECT_NE(mansion->getTilePos(), tile(25, 25));
            }
            EXPECT_EQ(requests.back().bCommand, BUILDING_UPGRADE);
            EXPECT_EQ(requests.back().stRequestCmd.stUpgradeReq.bConsumeItemID, 0);
            Building_Response grown;
            grown.bCommand = BUILDING_UPGRADE;
            grown.stResponseCmd.stUpgradeRsp.dwBuildingSeq = uid;
            answer(grown);
            EXPECT_EQ(mansion->getTileSize(), (engine::Size{5, 5}));
            const Point corner = mansion->getTilePos();
            // The fifth tile counted back from the nearest one is taken only if the map, too,
            // knows of the new size.
            EXPECT_FALSE(MapMgr::GetInstance()->IsGridEmpty(corner - Point{4, 4}, 1, 1));
            run(0.5f);
            press("pressClose");
            run(0.5f);
        }
        // Each removal shortens the list, so its first item is looked up anew every time.
        while (!items->getAllMapItemInMap().empty()) {
            items->removeItemByTag(items->getAllMapItemInMap().front()->getItemImage()->tag(), true);
        }
    }
}

TEST(MansionResidents, StandInTheirOrder) {
    std::vector<MansionNpcItemData> list{{.npcId = 1},
                                         {.npcId = 2, .isOwned = true},
                                         {.npcId = 3, .isNew = true},
                                         {.npcId = 4, .isNew = true, .isOwned = true},
                                         {.npcId = 5, .isOwned = true}};
    // New ones come first, and among equals those he owns. 2 and 5 are alike in both, and since
    // this sort doesn't keep the order of equal elements, the comparison itself has to put the
    // smaller npcId first.
    std::ranges::sort(list, Npc_Show_Compare);
    std::vector<int> order;
    for (const auto& npc : list) order.push_back(npc.npcId);
    EXPECT_THAT(order, ElementsAre(4, 3, 2, 5, 1));
}

TEST_F(Mansion, LooksNeedToBeOwnedAndDeserved) {
    build(2);
    MainBuildingClothesInfo clothes{.iClothesID = 0, .nClothesNumber = 1};
    clothes.astBuildingClothesList[0].iClothesID = 591002;
    user->initMansionClothes(clothes);
    set({{BASEINFO_TYPE_LEVEL, 4}});
    items->ShowMansionSkinDialog();
    run(0.5f);
    forgetRequests();
    tap("btnUse");  // of the last one, which is in front
    run(0.5f);
    EXPECT_TRUE(engine::findText("This opens at level 5."));
    press("pressOk");
    run(0.5f);
    // The dialog stays open while he rises, so the tap has to go by his present level and not by
    // the one it was opened with.
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 5);
    tap("btnUse");
    EXPECT_EQ(sent<Building_Request>().stRequestCmd.stSetMainBuildingClothesReq.iID, 591002);
}

// The server first tells how often the player has bought each thing, but after a purchase how often he still may.
TEST_F(Mansion, CountsWhatPrestigeHasBought) {
    build(2);
    set({{BASEINFO_TYPE_REPUTATION, 60}, {BASEINFO_TYPE_REPUTATIONPOINT, 500}});
    items->showMansionReputationDialog();
    run(0.5f);
    Building_Response made;
    made.bCommand = BUILDING_EXCHANGE_TIMES;
    made.stResponseCmd.stPrestigeExchangeTimeRsp.wNumber = 1;
    made.stResponseCmd.stPrestigeExchangeTimeRsp.astPrestigeExchangedInfo[0] = {.dwExchangedID = 1,
                                                                                .wExchangedTimes = 3};
    answer(made);
    EXPECT_TRUE(engine::findText("3/5"));
    Building_Response bought;
    bought.bCommand = BUILDING_EXCHANGE;
    bought.stResponseCmd.stPrestigeExchangeRsp = {.dwExchangeID = 1, .wRemainExchangeTimes = 0};
    answer(bought);
    // None are left of 5, so 5 have been bought. Read like the first answer, the 0 would have
    // given 0/5.
    EXPECT_TRUE(engine::findText("5/5"));

    set({{BASEINFO_TYPE_REPUTATION, 100'000}});
    run(0.1f);
    EXPECT_EQ(engine::findNode("progress_fill")->scaleX(), 1) << "beyond the last level";
    press("pressClose");  // and reopened while it closes
    // After two frames the old dialog is still on its way out. The new one has to stay when the
    // old one has gone.
    step(2);
    items->showMansionReputationDialog();
    run(0.5f);
    EXPECT_TRUE(shows("btnBuy"));
}
