/*
 * Plays through the window that opens for a building: its countdown, ending the work at once for
 * diamonds, buying missing materials with gold, and a visitor's help. BuildingWindow opens it
 * through MapItemMgr with a config row, or a test clicks a building placed in the town. After that
 * the tests press selectors, let time pass, and look at the words on the screen and the requests
 * that went out. Player, storage and map manager are shared, so a test sets the attributes it
 * depends on before it opens or presses anything.
 */
#include "Classes/funcmodules/MapItemModule/dialog/MapItemDialog.h"

#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ProductBuildingItem.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/tables/BuildingConfigData.h"
#include "tests/towndialogs/TownWindows.h"

using namespace PelkoProtocol;

struct BuildingWindow : TownWindows {
    // Hands out a copy, so a test can change the inputs without touching the loaded table. The id
    // must exist, as the pointer is followed unchecked.
    static tagBuilding_Client row(int id) { return *config<BuildingConfigData>().getBuildingConfigByID(id); }
    // Closes first, because some tests open several windows in a row, and the old one needs its
    // half second to go.
    void open(const tagBuilding_Client& building, ProduceState state, int left, uint64_t helper = 0) {
        close();
        map->showItemDialog(7, &building, state, left, helper);
        run(0.4f);
    }
    // Does not close what is open, unlike open(). The test that calls it twice has its first
    // window closed by pressHelp.
    void openAsVisitor(int left) {
        const auto building = row(millId);
        map->showItemHelpDialog(7, &building, UserData::g_UserId, left);
        run(0.4f);
    }
    void close() {
        map->closeItemDialog();
        run(0.5f);
    }
    bool isOpen() const { return map->getMapItemDialogUI()->isShowing(); }

    MapItemMgr* map = MapItemMgr::getInstance();
};

TEST_F(BuildingWindow, CountsDownAndCloses) {
    auto* const building = place<ProductBuildingItem>(millId, tile(20, 20));
    building->setLeftTime(5);
    building->setStatus(STATE_PRODUCING);
    building->onClick();
    run(0.5f);
    EXPECT_TRUE(reads("Mill"));
    // Half a second has run of the 5, so 4 is the first number to wait for. Each wait has 1.5 s
    // for a change that comes once a second.
    for (const char* time : {"00:00:04", "00:00:03", "00:00:02", "00:00:01"}) {
        until([&] { return reads(time); }, 1.5f);
        EXPECT_TRUE(isOpen());
    }
    until([&] { return !isOpen(); }, 1.5f);
}

TEST_F(BuildingWindow, ClosesWhenFriendsHaveFinishedTheWork) {
    auto* const mill = dynamic_cast<ProductBuildingItem*>(
        map->addItemInMap(millId, tile(20, 20), 0, 1, STATE_PRODUCING, 7, 0, 3000));
    mill->onClick();
    run(0.5f);
    EXPECT_TRUE(isOpen());
    // The window was opened with 3000 seconds. Only the building is told of the new time, and the
    // open window has to follow it.
    mill->setLeftTime(1);
    until([&] { return !isOpen(); }, 3);
    map->removeAllItems();
}

TEST_F(BuildingWindow, GoesWithItsTown) {
    open(row(millId), STATE_PRODUCING, 3000);
    // This test puts no building on the map for the window, so clearing the town has to close it.
    map->removeAllItems();
    run(0.5f);
    EXPECT_FALSE(isOpen());
}

TEST_F(BuildingWindow, StaysAwayWhereNothingIsLeftToFinish) {
    // These four states run against the clock, and with 0 seconds left there is nothing to show.
    // Waiting for supply has no clock, so the window opens with 0 as well.
    for (ProduceState state : {STATE_BUILDING, STATE_PRODUCING, STATE_FIELD_GROWING, STATE_TREE_GROWING}) {
        open(row(millId), state, 0);
        EXPECT_FALSE(isOpen()) << state;
    }
    open(row(millId), STATE_WANTS_SUPPLY, 0);
    EXPECT_TRUE(isOpen());
}

TEST_F(BuildingWindow, FinishesAtOnceForDiamonds) {
    set({{BASEINFO_TYPE_DIAMOND, 4}});
    // 3000 seconds cost 5 diamonds here, so 4 are just too few. The refusal leaves the window
    // open, which lets pressComplete work a second time.
    open(row(millId), STATE_PRODUCING, 3000);
    press("pressComplete");
    run(0.5f);
    EXPECT_TRUE(reads("You don't have enough diamonds."));
    press("pressOk");
    run(0.5f);
    set({{BASEINFO_TYPE_DIAMOND, 5}});
    press("pressComplete");
    run(0.5f);
    EXPECT_TRUE(reads("Finish this at once? It costs 5 diamonds."));
    press("pressOk");
    run(0.5f);
    EXPECT_TRUE(asks("sendBuildingAccelerateRequest"));
    EXPECT_FALSE(isOpen());
}

// The player is asked whether to pay for a faster end, and the building finishes before he agrees. He must not pay
// any more.
TEST_F(BuildingWindow, AsksForNothingThatHasEndedMeanwhile) {
    open(row(millId), STATE_PRODUCING, 3);
    press("pressComplete");
    until([&] { return !isOpen(); }, 5);
    // Answers the question, which is still in front after the window behind it has closed.
    press("pressOk");
    run(0.5f);
    EXPECT_FALSE(asks("sendBuildingAccelerateRequest"));
}

TEST_F(BuildingWindow, BuysMissingMaterials) {
    auto building = row(bakery);
    // The player starts with 12 wheat and neither corn nor flour. Of the four inputs, the gold
    // takes no part in the price of the materials.
    building.bInputNum = 4;
    building.astInput[0] = {BASEINFO_TYPE_GOLD, 100};  // no material
    building.astInput[1] = {wheat, 13};                // one is missing
    building.astInput[2] = {flour, 1};
    building.astInput[3] = {corn, 2};
    open(building, STATE_WANTS_SUPPLY, 0);
    EXPECT_TRUE(reads("12/13"));
    EXPECT_TRUE(reads("0/1"));
    EXPECT_TRUE(reads("0/2"));
    // One wheat, one flour and two corn are missing: 22 + 42 + 56 = 120. One gold less is refused
    // below.
    const int price = 22 + 42 + 2 * 28;
    EXPECT_TRUE(reads(std::to_string(price)));

    set({{BASEINFO_TYPE_GOLD, price - 1}});
    press("pressSupply");
    run(0.5f);
    EXPECT_TRUE(reads("You don't have enough gold."));
    press("pressOk");
    run(0.5f);
    EXPECT_TRUE(isOpen());
    EXPECT_FALSE(asks("sendReplenishment"));
    set({{BASEINFO_TYPE_GOLD, price}});
    press("pressSupply");
    run(1);  // taps gather for a moment
    EXPECT_TRUE(asks("sendReplenishment"));
    EXPECT_FALSE(isOpen());
}

TEST_F(BuildingWindow, CountsWhatComesWhileItIsOpen) {
    auto building = row(bakery);
    building.bInputNum = 1;
    building.astInput[0] = {wheat, 13};
    open(building, STATE_WANTS_SUPPLY, 0);
    EXPECT_TRUE(reads("12/13"));
    // The number is the new total and not what was added: 13 gives "13/13", where adding to the 12
    // would give 25.
    const Item harvest{.iItemID = wheat, .iItemNumber = 13};
    StorageMgr::GetInstance()->updateStorage(1, &harvest);
    EXPECT_TRUE(reads("13/13"));
}

TEST_F(BuildingWindow, SaysWhyMaterialsCanNotBeBought) {
    set({{BASEINFO_TYPE_LEVEL, 4}});
    open(row(bakery), STATE_WANTS_SUPPLY, 0);
    // At level 4 a lock stands in place of the button; from level 5 on the button is there.
    EXPECT_FALSE(engine::findSelector("pressSupply"));
    EXPECT_TRUE(engine::findNode("goldSupplyLock"));
    look("bakery-locked");

    set({{BASEINFO_TYPE_LEVEL, 5}});
    auto building = row(bakery);
    building.astInput[0] = {210001, 1};  // a key has no price
    open(building, STATE_WANTS_SUPPLY, 0);
    tapInVain("pressSupply");
    EXPECT_FALSE(asks("sendReplenishment"));
    EXPECT_TRUE(isOpen());
}

TEST_F(BuildingWindow, TellsAboutAMaterial) {
    open(row(millId), STATE_PRODUCING, 50);
    press("pressHolder1");
    run(0.3f);
    EXPECT_TRUE(reads("Golden and ready for the mill."));
    look("mill-tip");
    // The tip is a shared instance, so it is closed here and not left to the next test.
    DefaultTipDown::getInstance()->close();
    run(0.3f);
}

TEST_F(BuildingWindow, OffersAVisitorsHelp) {
    UserData* const player = DataManager::getInstance()->getUserData();
    player->setProduceLeftTimes(1);
    openAsVisitor(50);
    EXPECT_FALSE(engine::findSelector("pressComplete"));
    EXPECT_FALSE(engine::findNode("money"));
    look("mill-help");
    press("pressHelp");
    run(0.5f);
    EXPECT_TRUE(asks("sendVisitorHelpRequest"));
    EXPECT_FALSE(isOpen());

    // With no help left for today's visitor, pressHelp leads to an offer to buy more, and pressOk
    // accepts it.
    player->setProduceLeftTimes(0);
    openAsVisitor(50);
    press("pressHelp");
    run(0.5f);
    EXPECT_FALSE(isOpen());
    set({{BASEINFO_TYPE_DIAMOND, 1000}});
    press("pressOk");
    run(0.5f);
    EXPECT_TRUE(asks("sendBuyPruduceTimes"));
}

TEST_F(BuildingWindow, ShowsWhoHelps) {
    open(row(millId), STATE_PRODUCING, 50);
    EXPECT_TRUE(engine::findSelector("pressAskHelp"));
    look("mill");
    // The last argument names a helper. With one there, the button that asks for help is gone.
    open(row(millId), STATE_PRODUCING, 50, 900);
    EXPECT_FALSE(engine::findSelector("pressAskHelp"));
    look("mill-helped");
    press("pressVisit");
    EXPECT_FALSE(isOpen());
}
