/*
 * Plays the dock and the windows behind it for feeding, advancing, repainting and cataloguing
 * ships, with composed server answers in place of a server. A test delivers the ships first, then
 * opens a window, presses selectors or taps places, and compares the labels, the stored ship data
 * and the requests that went out. Reading requests also takes them away, so an empty result speaks
 * only for the time since the last reading. The display stands live in a singleton, so a test that
 * fills them empties them again at its end.
 */
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/SailModule/UI/DockDialog.h"
#include "data/Texts.h"
#include "engine/device/Find.h"
#include "engine/ui/Button.h"
#include "tests/dock/DockFixture.h"

using namespace PelkoProtocol;

// In these tests ship() takes the ship's number, its kind, its level, its experience and its
// state, in that order. The number is what requests and answers use to name a ship; it is not its
// place in the list.
struct Dock : DockFixture {
    void open(const std::vector<Ship>& ships, const std::vector<uint32_t>& drawings = {}) {
        dockCame(ships, drawings);
        sail->showDockDialog(true);
        run(0.5f);
    }
    // The ship to be fed goes behind the others and is chosen by its dwShipIdx, so its place in
    // the dock plays no part.
    void openUpgrade(const Ship& fed, const std::vector<Ship>& others = {}) {
        std::vector<Ship> ships = others;
        ships.push_back(fed);
        dockCame(ships);
        sail->getSailData()->setCurrentUpgradeIdx(fed.dwShipIdx);
        sail->showDockUpgradeDialog(true);
        run(0.5f);
    }
    // Only the stock grows here. choose() doesn't look at the stock, so a test that merely reads
    // the preview can do without parts.
    void giveParts(uint32_t count) { sail->addShipPart(anchor, static_cast<int>(count)); }
    // Chooses that many anchors as food.
    void choose(int count) {
        // Sets the material directly instead of going through the selection window, then has the
        // upgrade window show it. An anchor brings 20 experience.
        sail->setMaterial({MATERIAL_PART, 0, anchor, count, 20, 0});
        sail->updateUpgradeDialog();
    }
    void fed(const Ship& ship) {
        // The answer carries the ship as it is after the meal, so each test decides itself which
        // level and experience the food has brought.
        auto grown = response(SAIL_UPGRADE_SHIP);
        grown.stResponseParam.stUpgradeShipRsp.stShip = ship;
        answer(grown);
    }
};

TEST_F(Dock, ACardOffersWhatItsShipCanDo) {
    const struct {
        Ship ship;
        std::string seen;
    } cases[] = {
        {ship(1, sparrow, 3), "iconStand btnUpgrade icon_optionSet"},
        {ship(1, sparrow, 10, 0, SHIP_IN_PORT), "iconFree btnLevelUp icon_optionRecycle"},
        {ship(1, sparrow, 10, 0, SHIP_SAILING), "iconSailing btnLevelUp icon_optionInfo"},
        {ship(1, swallow, 20, 0, SHIP_BACK), "iconComplete iconMaxLevel icon_optionInfo"},
        {ship(1, swallow, 5, 0, SHIP_MOORED), "iconSailing btnUpgrade"},
        {ship(1, swallow, 5), "iconStand btnUpgrade icon_optionSet ShipChangeBtn"},
    };
    // The window is opened once, before any ship has come. Each case then replaces the whole dock,
    // so the open window has to follow the new data.
    sail->showDockDialog(true);
    run(0.5f);
    for (const auto& one : cases) {
        dockCame({one.ship});
        std::string found;
        // The names are joined in the order of this list, so the expected strings must name their
        // nodes in the same order.
        for (const char* node :
             {"iconStand", "iconFree", "iconSailing", "iconComplete", "btnUpgrade", "btnLevelUp", "iconMaxLevel",
              "icon_optionSet", "icon_optionRecycle", "icon_optionInfo", "ShipChangeBtn"}) {
            if (shows(node)) found += std::string(found.empty() ? "" : " ") + node;
        }
        EXPECT_EQ(found, one.seen);
    }
    // Belongs to the last case, a swallow of level 5: 10 strength for each level make 50.
    EXPECT_EQ(text("tfStrength"), "50");
}

TEST_F(Dock, ShipsAreSentAndCalledByTheirNumber) {
    // The only ship has the number 7, so a request that named its place in the list instead would
    // be noticed.
    open({ship(7, sparrow)});
    press("pressOption");
    EXPECT_EQ(sent<Sail_Request>().stRequestParam.stPutShipReq.iShipIndex, 7);
    // The request gets no answer here, so the test ends the waiting itself before the next press.
    SharedLayers::endWaiting();
    dockCame({ship(7, sparrow, 1, 0, SHIP_IN_PORT)});
    press("pressOption");
    EXPECT_EQ(sent<Sail_Request>().bCommand, SAIL_GET_SHIP);
    SharedLayers::endWaiting();
    dockCame({ship(7, sparrow, 1, 0, SHIP_BACK)});  // to a port that nobody knows yet
    press("pressOption");
    EXPECT_TRUE(allSent<Sail_Request>().empty());
}

TEST_F(Dock, ShowsOneGradeUntilItIsOpenedAgain) {
    open({ship(1, sparrow), ship(2, eagle)});
    press("pressFilter");
    press("pressBtn_2");  // grade A: none
    EXPECT_FALSE(engine::findText("Sparrow"));
    press("pressFilter");
    press("pressBtn_0");
    EXPECT_TRUE(engine::findText("Sparrow"));
    EXPECT_FALSE(engine::findText("Eagle"));
    // Closing is what drops the filter: after the next opening the eagle is listed again, though
    // grade 0 was the last choice.
    sail->showDockDialog(false);
    run(0.5f);
    sail->showDockDialog(true);
    run(0.5f);
    EXPECT_TRUE(engine::findText("Eagle"));
}

TEST_F(Dock, SellsOneMorePlace) {
    open({ship(1, sparrow)});
    // Leads to a notice instead of a request. The notice has to be confirmed before the button can
    // be tried again.
    press("pressEnter");  // without diamonds
    run(0.5f);
    EXPECT_TRUE(allSent<Sail_Request>().empty());
    press("pressOk");
    run(0.5f);
    user->updateOneAttr(BASEINFO_TYPE_DIAMOND, 20);
    // With enough diamonds the same button asks first, and the request leaves only after pressOk.
    press("pressEnter");
    run(0.5f);
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(sent<Sail_Request>().bCommand, SAIL_EXPAND_DOCK);
    auto grown = response(SAIL_EXPAND_DOCK);
    grown.stResponseParam.stSailExpandDockRsp.dwMaxDockCapacity = 4;
    answer(grown);
    EXPECT_EQ(text("tfSize"), "1/4");
    EXPECT_FALSE(shows("btnEnter")) << "it can't grow any further";
}

TEST_F(Dock, TheGuideFindsAShipFarBehind) {
    open({ship(1, eagle), ship(2, heron), ship(3, swallow), ship(4, sparrow)});
    EXPECT_FALSE(engine::findText("Sparrow"));
    // The sparrow is the fourth ship and has no card within reach yet. Asking for its card brings
    // it into view and locks the list, so that it can't be scrolled away from the guide.
    EXPECT_TRUE(sail->getDockDialog()->getDockItemCellById(sparrow));
    EXPECT_TRUE(engine::findText("Sparrow"));
    // Held weakly because the press below may take the list down with its window. A list that is
    // gone counts as unlocked in the last check.
    const engine::Weak<engine::ScrollView> list =
        engine::findList(engine::findText("Sparrow")->toWorld(engine::Point{}));
    ASSERT_TRUE(list && list->scrollLocked());
    press("pressUpgrade", inRow("Sparrow"));
    EXPECT_FALSE(list && list->scrollLocked()) << "the guide is done with the list";
}

TEST_F(Dock, TheGuideFindsAShipThatCanGrow) {
    // A missing card, a card without the button and a disabled button all count as no. The button
    // may be there and still be disabled, so finding it isn't enough.
    const auto canUpgrade = [this] {
        engine::Node* const card = sail->getDockDialog()->getDockItemCellById(sparrow);
        const engine::Node* const upgrade = card ? engine::findNode("btnUpgrade", card) : nullptr;
        return upgrade && dynamic_cast<const engine::Button&>(*upgrade).enabled();
    };
    // The first two sparrows are away, though their levels are higher. The guide has to pass them
    // over for the third one, which lies in the dock.
    open({ship(1, sparrow, 5, 0, SHIP_SAILING), ship(2, sparrow, 4, 0, SHIP_MOORED), ship(3, sparrow)});
    EXPECT_TRUE(canUpgrade());
    dockCame({ship(1, sparrow, 5, 0, SHIP_SAILING)});
    EXPECT_FALSE(canUpgrade());
}

// --- Feeding.

TEST_F(Dock, PreviewsTheLevelThatTheFoodBrings) {
    openUpgrade(ship(1, sparrow, 5, 20));
    // With no food chosen, the label names the next level.
    EXPECT_EQ(text("tfLevelNext"), "6/10");
    // A level takes 100 experience and the ship starts with 20 at level 5. One anchor makes 40 and
    // stays at 5, four make 100 and reach 6, twelve make 260 and reach 7. Fifty would go far
    // beyond the end, so the preview stops at the sparrow's highest level, 10.
    const std::pair<int, std::string> cases[] = {{1, "5/10"}, {4, "6/10"}, {12, "7/10"}, {50, "10/10"}};
    for (const auto& [anchors, level] : cases) {
        choose(anchors);
        EXPECT_EQ(text("tfLevelNext"), level) << anchors;
    }
    // The price of the last case, fifty anchors, which are still chosen.
    EXPECT_EQ(text("tfUpgradeMoney"), "1500");
    tapInVain("pressUpgrade");  // he has only 1000
    EXPECT_TRUE(allSent<Sail_Request>().empty());
    EXPECT_TRUE(shows("tooDear"));
    // Exactly the price is enough. The gold arrives while the window is open, so the button and
    // the warning have to change without a new choice.
    data->updateUserData(BASEINFO_TYPE_GOLD, 1500);
    EXPECT_TRUE(dynamic_cast<engine::Button*>(engine::findNode("btnGoldUpgrade"))->enabled());
    EXPECT_FALSE(shows("tooDear"));
}

TEST_F(Dock, FeedsAndCelebratesANewLevel) {
    giveParts(9);
    openUpgrade(ship(1, sparrow, 5, 20));
    // Nothing is chosen yet, so the press only brings up the hint.
    press("pressUpgrade");
    EXPECT_TRUE(shows("tipSelectPart"));
    choose(6);
    press("pressUpgrade");
    const auto& wish = sent<Sail_Request>().stRequestParam.stUpgradeShipReq;
    EXPECT_EQ(wish.iShipIndex, 1);
    EXPECT_EQ(wish.stItem.iItemID, static_cast<int>(anchor));
    EXPECT_EQ(wish.stItem.iItemNumber, 6);

    // Six anchors bring 120: 20 + 120 = 140, which is one level and 40 left over. The parts leave
    // the stock with this answer, 9 - 6 = 3.
    fed(ship(1, sparrow, 6, 40));
    EXPECT_EQ(sail->getSailData()->getMyDockShipPart()[0].dwCount, 3u);
    run(0.3f);
    EXPECT_EQ(text("tfLevel"), "5/10") << "the bar still fills";
    run(2);
    EXPECT_TRUE(shows("btnShareCorvey")) << "the new level";
    EXPECT_FALSE(sail->getMaterial().materialID) << "eaten";
}

TEST_F(Dock, NamesTheLevelToWhichTheBarFills) {
    openUpgrade(ship(1, sparrow, 5, 20));
    // Four levels at once: while the bar fills, the label must name 9, the level at the end, and
    // not 6, the next one on the way.
    fed(ship(1, sparrow, 9));
    run(0.3f);
    EXPECT_EQ(text("tfLevelNext"), "9/10");
}

TEST_F(Dock, AnotherShipsAnswerLeavesTheWindowAlone) {
    openUpgrade(ship(1, sparrow, 5, 20), {ship(2, sparrow, 1)});
    fed(ship(2, sparrow, 4));
    // As long as the wait after which the celebration is looked for in the test above, so a late
    // one would be seen.
    run(2);
    EXPECT_EQ(text("tfLevel"), "5/10");
    EXPECT_FALSE(shows("btnShareCorvey"));
}

TEST_F(Dock, OffersNoMoreThanFits) {
    giveParts(100);
    // At level 9 with 30 experience, 70 are missing up to the last level. Three anchors bring 60
    // and four bring 80, so four of the hundred are offered.
    openUpgrade(ship(1, sparrow, 9, 30),
                {ship(2, sparrow, 2), ship(3, eagle), ship(4, swallow, 1, 0, SHIP_SAILING)});
    press("pressSelectPart");
    run(0.5f);
    EXPECT_FALSE(engine::findText("Swallow"));
    tap(engine::findText("Anchor")->toWorld(engine::Point{}));
    run(0.5f);
    EXPECT_EQ(text("tfHasNumber"), "4") << "70 experience are missing";
    press("pressSell");
    run(0.5f);
    // The number starts at one; the four are only the upper bound.
    EXPECT_EQ(sail->getMaterial().materialCount, 1);
}

TEST_F(Dock, AShipOfTheBestGradesIsNoFood) {
    openUpgrade(ship(1, sparrow, 5), {ship(3, eagle)});
    choose(2);
    press("pressReSelectPart");
    run(0.5f);
    // The eagle is the only other ship in the dock. Pressing it must neither replace nor clear the
    // two anchors.
    press("ItemDefaultButtonClick");
    run(0.5f);
    EXPECT_EQ(sail->getMaterial().materialType, MATERIAL_PART) << "what was chosen before stays";
    EXPECT_EQ(sail->getMaterial().materialCount, 2);
}

// --- Greater ships, other looks.

TEST_F(Dock, AdvancesWhenEveryShipIsThere) {
    const Ship grown = ship(1, sparrow, 10);
    // Two other sparrows are needed. The one of level 6 would do for either place but is counted
    // once, and the ship that is to grow doesn't count at all.
    dockCame({grown, ship(2, sparrow, 6)});
    sail->showDockAdvanceDialog(grown);
    run(0.5f);
    EXPECT_TRUE(engine::findText("1/1"));
    EXPECT_TRUE(engine::findText("0/1")) << "one ship can't be two";
    EXPECT_FALSE(shows("btnLevelUp"));
    dockCame({grown, ship(2, sparrow, 6), ship(3, sparrow, 3)});
    sail->showDockAdvanceDialog(grown);
    press("pressLevelUp");
    const auto& wish = sent<Sail_Request>().stRequestParam.stUpStageShipReq;
    // bShipNum tells how many entries of eatShip are filled. The ship of level 3 takes the first
    // place and the one of level 6 the second.
    EXPECT_EQ(std::vector(wish.eatShip, wish.eatShip + wish.bShipNum), (std::vector{3, 2}));

    auto risen = response(SAIL_UP_STAGE_SHIP);
    auto& told = risen.stResponseParam.stUpStageShipRsp;
    // The risen ship keeps its number 1 and only its kind changes. The two named in eatShip leave
    // the dock, so one of three remains.
    told.stShip = ship(1, swallow, 10);
    told.bShipNum = 2;
    told.eatShip[0] = 3;
    told.eatShip[1] = 2;
    answer(risen);
    run(1);
    EXPECT_EQ(sail->getSailData()->getShipNum(), 1);
    EXPECT_TRUE(shows("btnShareCorvey"));
}

// The button lies where the one that opens the window is.
TEST_F(Dock, ADoubleTapUsesUpNoShips) {
    const Ship grown = ship(1, sparrow, 10);
    dockCame({grown, ship(2, sparrow, 6), ship(3, sparrow, 3)});
    sail->showDockAdvanceDialog(grown);
    run(0.5f);
    const engine::Node* const button = engine::findSelector("pressLevelUp");
    // Taken while the window is open, because the button's place can't be asked for once the
    // window is closed.
    const engine::Point place = button->toWorld(engine::Rect({}, button->contentSize()).middle());
    press("pressClose");
    run(0.5f);

    tap(place);
    sail->showDockAdvanceDialog(grown);
    run(0.3f);
    // Empties the list of requests, so that whatever the first tap or the opening has sent isn't
    // counted below.
    allSent<Sail_Request>();
    tap(place);
    EXPECT_TRUE(allSent<Sail_Request>().empty());
    // Now 0.8 seconds have passed since the opening, and the same tap counts. At 0.3 seconds it
    // was still ignored.
    run(0.5f);
    tap(place);
    EXPECT_EQ(allSent<Sail_Request>().size(), 1u);
}

TEST_F(Dock, AShipOnDisplayIsNoPartOfAnotherOne) {
    const Ship grown = ship(1, sparrow, 10);
    auto* const stands = DisplayStandMgr::GetInstance();
    // Ship 3 stands on display, so ship 4 has to take its place among those used up. Without ship
    // 4 nothing can fill that place and the button goes away.
    stands->setDisplayLibrary({.wNum = 1, .astDisplayItems = {{.dwID = sparrow, .dwIdx = 3}}});
    dockCame({grown, ship(2, sparrow, 6), ship(3, sparrow, 3), ship(4, sparrow, 4)});
    sail->showDockAdvanceDialog(grown);
    press("pressLevelUp");
    const auto& wish = sent<Sail_Request>().stRequestParam.stUpStageShipReq;
    EXPECT_EQ(std::vector(wish.eatShip, wish.eatShip + wish.bShipNum), (std::vector{4, 2}));
    dockCame({grown, ship(2, sparrow, 6), ship(3, sparrow, 3)});
    sail->showDockAdvanceDialog(grown);
    EXPECT_FALSE(shows("btnLevelUp")) << "another one is missing";
    // The stands outlive the test. A failed EXPECT doesn't leave the function, so this line is
    // still reached after one.
    stands->ResetModuleData();
}

TEST_F(Dock, AShipOnDisplayIsNotAdvanced) {
    auto* const stands = DisplayStandMgr::GetInstance();
    stands->setDisplayLibrary({.wNum = 1, .astDisplayItems = {{.dwID = sparrow, .dwIdx = 1}}});
    openUpgrade(ship(1, sparrow, 10));
    press("pressLevelUp");
    run(0.5f);
    EXPECT_TRUE(engine::findText(gameText(693)));
    stands->ResetModuleData();
}

TEST_F(Dock, TakesALookWhoseDrawingIsOwned) {
    user->updateOneAttr(BASEINFO_TYPE_SHIPPAINT, 9);
    // Drawing 3 is the heron's, so the swallow may take that look for 10 paint.
    open({ship(1, swallow, 5)}, {3});
    press("pressChange");
    run(0.5f);
    tapInVain("pressLevelUp");  // nothing is chosen
    tap(engine::findText("Heron")->toWorld(engine::Point{}));
    press("pressLevelUp");  // one paint short
    run(0.5f);
    EXPECT_TRUE(allSent<Sail_Request>().empty());
    press("pressOk");
    run(0.5f);
    // Exactly 10 paint is enough, and the heron is still chosen after the notice about the missing
    // one.
    user->updateOneAttr(BASEINFO_TYPE_SHIPPAINT, 10);
    press("pressLevelUp");
    EXPECT_EQ(sent<Sail_Request>().stRequestParam.stShipRemakeReq.iTargetShipID, static_cast<int>(heron));
}

TEST_F(Dock, ANewLookHasFiguresOfItsOwn) {
    // The two looks differ in wMaxLevel, 20 for the swallow and 10 for the heron. The table has to
    // be written before Load reads it.
    tables.write({{"SailUpStage",
                   "dwID,szName,szQuality,wMaxLevel,iPicID,iGrade,iCanChange,iNeedPaint\n"
                   "110002,Swallow,B,20,2,2,1,10\n110003,Heron,B,10,3,2,1,10\n"}});
    config<SailConfigData>().Load();
    open({ship(1, swallow, 15)}, {3});
    press("pressChange");
    run(0.5f);
    tap(engine::findText("Heron")->toWorld(engine::Point{}));
    tap("btnInfoTip_next");
    run(0.3f);
    EXPECT_EQ(text("infoTf"), "Heron");
    // The ship has level 15, but the heron's figures stop at 10: 10 * 10 = 100. The swallow's own
    // figure stays at 15 * 10 = 150.
    EXPECT_EQ(text("tfStrength"), "100") << "no heron gets beyond level 10";
    tap("btnInfoTip_current");
    run(0.3f);
    EXPECT_EQ(text("infoTf"), "Swallow");
    EXPECT_EQ(text("tfStrength"), "150");
}

TEST_F(Dock, TheCatalogueDimsWhatIsMissing) {
    dockCame({ship(1, swallow)}, {2, 4});
    sail->showShipDrawingDialog();
    run(0.5f);
    EXPECT_EQ(text("tfSize"), "2/3");
    // Leaves the looks that are not owned. Drawing 3, the heron's, is not among the two that came.
    press("pressOff");
    EXPECT_TRUE(engine::findText("Heron"));
    EXPECT_FALSE(engine::findText("Eagle"));
    press("pressOn");
    EXPECT_TRUE(engine::findText("Eagle"));
    EXPECT_TRUE(shows("iconVIP")) << "the eagle's look is for VIPs of level 3";
}
