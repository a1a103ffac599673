/*
 * Checks the bag by feeding it server messages and looking at three sides of it: the manager's
 * data, what the dialog shows, and the requests that go out. Most tests fill the bag, open the
 * dialog on one of its tabs and press something there. Several change the bag while the dialog or
 * a question is open, or between two openings, because the view must then not cling to what it
 * showed before.
 */
#include <gmock/gmock.h>

#include "Classes/funcmodules/BagModule/UI/BagDialog.h"
#include "data/Texts.h"
#include "tests/bag/BagFixture.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

struct Bag : BagFixture {
    // Keeps the manager's own order, so tests that compare it check the sorting too.
    std::vector<std::pair<int, int>> all() const {
        std::vector<std::pair<int, int>> counts;
        for (const bagInfo& entry : bag->GetAllBagData()) counts.emplace_back(entry.buildingId, entry.count);
        return counts;
    }
    void open(BAG_TYPE type) {
        // The dialog has to exist before a tab can be chosen, hence the wait in between.
        bag->ShowBagDialogToggle();
        run(0.5f);
        bag->GetBagDialog()->OnSecMenuClick(type);
        run(0.2f);
    }
};

TEST_F(Bag, FollowsWhatTheServerTells) {
    fetched({{cottage, 3, 1}, {appleTree, 2, 2}, {stranger, 1, 3}, {bakery, 1, 4}});
    // The stranger has no row in the tables and is dropped, and the order is not the one in which
    // the entries arrived.
    EXPECT_THAT(all(), testing::ElementsAre(std::pair{appleTree, 2}, std::pair{cottage, 3}, std::pair{bakery, 1}));
    EXPECT_TRUE(bag->GetBagInit());
    changed({cottage, 1, 5, 2, 7});  // the same building at another level
    changed({appleTree, 0, 2});
    EXPECT_THAT(all(), testing::ElementsAre(std::pair{cottage, 3}, std::pair{cottage, 1}, std::pair{bakery, 1}));
    // Adds up all levels of a building: 3 of level 1 and 1 of level 2.
    EXPECT_EQ(bag->GetBagNumByBuildingID(cottage), 4);
    EXPECT_EQ(bag->GetBagDataByType(BAG_DECORATION).size(), 2u);
    EXPECT_TRUE(bag->GetBagDataByType(BAG_FRUIT_TREES).empty());

    fetched({});
    EXPECT_TRUE(all().empty());
    // One event for each full fetch; the single changes in between raise none.
    EXPECT_THAT(events, testing::ElementsAre("hasfetchbagdata", "hasfetchbagdata"));
    bag->ResetModuleData();
    EXPECT_FALSE(bag->GetBagInit());
}

TEST_F(Bag, MarksWhatIsNewUntilItsPlayerHasLooked) {
    fetched({});
    changed({cottage, 1, 1}, true);
    changed({cottage, 2, 1}, true);
    changed({stranger, 1, 2}, true);
    EXPECT_TRUE(bag->isExistRemind(BAG_DECORATION));
    // The mark has to outlast a reset and a fetch that doesn't mention it, as after a new login of
    // the same player.
    bag->ResetModuleData();
    fetched({{cottage, 2, 1}});
    EXPECT_TRUE(bag->isExistRemind(BAG_DECORATION));

    open(BAG_PRODUCTION);
    EXPECT_TRUE(shows("iconMessageNew"));
    tap("subMenu@2");
    EXPECT_FALSE(bag->isExistRemind(BAG_DECORATION));
    EXPECT_FALSE(shows("iconMessageNew"));

    changed({cottage, 3, 1}, true);
    EXPECT_FALSE(bag->isExistRemind(BAG_DECORATION)) << "he is looking at it";

    changed({appleTree, 1, 2}, true);
    // Marks belong to a user id: with another one, the fruit tree's mark must be gone after the
    // fetch.
    UserData::g_UserId = ownUid + 1;
    fetched({});
    EXPECT_FALSE(bag->isExistRemind(BAG_FRUIT_TREES)) << "somebody else plays";
}

TEST_F(Bag, AsksForItsContentWhenItHasNone) {
    open(BAG_PRODUCTION);
    EXPECT_EQ(sent<Kitbag_Request>().bCommand, KITBAG_FETCH);
    // Until the content arrives there is no card, and so no button to place anything.
    EXPECT_FALSE(engine::findSelector("pressPlace"));
    fetched({{bakery, 4, 1}, {appleTree, 1, 2}});
    run(0.2f);
    EXPECT_EQ(text("tfNumber"), "4");
    // Capacity counts entries, not buildings: 4 bakeries and 1 apple tree take 2 of 1000.
    EXPECT_EQ(text("tfCapacity"), gameText(578, {2, 1000}));
}

// The question is about the building that was pressed, whatever its card shows by then.
TEST_F(Bag, SellsWhatItAskedAbout) {
    fetched({{millId, 1, 1}});
    open(BAG_PRODUCTION);
    press("pressSale");
    EXPECT_TRUE(engine::findText("Sell the mill for 250 gold?"));
    // The mill disappears from the bag while the question about it is open, and a bakery takes its
    // card. The request must still name the mill.
    fetched({{bakery, 1, 2}});
    agree();
    const auto& sale = sent<Kitbag_Request>();
    EXPECT_EQ(sale.bCommand, KITBAG_DELETE);
    EXPECT_EQ(sale.stRequestParam.stDelKitbagReq.dwBuildingID, static_cast<uint32_t>(millId));
}

TEST_F(Bag, TellsWhyABuildingCantBePlaced) {
    // The bakery has a green value of -8 in the fixture's table, which a player with 0 can't make
    // up for.
    data->updateOneUserData(BASEINFO_TYPE_GREEN, 0);
    data->updateOneUserData(BASEINFO_TYPE_LEVEL, 5);
    fetched({{bakery, 1, 1}});
    open(BAG_PRODUCTION);
    EXPECT_TRUE(shows("bgRed"));
    EXPECT_TRUE(shows("iconLack"));
    press("pressPlace");
    EXPECT_TRUE(engine::findText(gameText(97)));
}

// The player has scrolled the list to its end, and has since placed most of what was there.
TEST_F(Bag, OpensWhereItStillHasSomething) {
    fetched({{cottage, 1, 1},
             {villa, 1, 2},
             {flats, 1, 3},
             {school, 1, 4},
             {hotel, 1, 5},
             {540102, 1, 6},
             {540103, 1, 7},
             {540104, 1, 8}});
    open(BAG_DECORATION);
    // Eight cards are more than the window shows, so these drags push the first ones out to the
    // left.
    for (int i = 0; i < 4; ++i) drag({900, 300}, {200, 300}, 0.2f);
    run(2);
    press("pressClose");
    run(0.5f);
    for (const Entry& gone : {Entry{villa, 0, 2},
                              {flats, 0, 3},
                              {school, 0, 4},
                              {hotel, 0, 5},
                              {540102, 0, 6},
                              {540103, 0, 7},
                              {540104, 0, 8}})
        changed(gone);
    bag->ShowBagDialogToggle();
    run(0.5f);
    const engine::Node* const left = engine::findText("Cottage");
    ASSERT_TRUE(left);
    // With the old scroll position, the one card that is left would lie beyond the left edge.
    EXPECT_GT(left->toWorld(engine::Point{}).x, 0);
}
