/*
 * Checks how a cottage is fed with other buildings: what the window foretells, what it lets the
 * player choose and what it asks of the server. By the fixture's tables a cottage needs 20, 60 and
 * 100 for its three steps, 180 in all; as food, a level 1 cottage brings 10, a villa 30, and
 * flats, school and hotel 1 each. The expected numbers follow from these. The tests answer for the
 * server themselves, so the bag changes when they say so.
 */
#include "data/Texts.h"
#include "tests/bag/BagFixture.h"

using namespace PelkoProtocol;

// A cottage of the bag in the window where it is fed; four cottages, and other houses beside it.
struct Compose : BagFixture {
    void open(std::initializer_list<Entry> entries, const Entry& building) {
        fetched(entries);
        bag->ShowBuildingComposeDialog({.buildingId = building.id,
                                        .count = 1,
                                        .sequence = building.sequence,
                                        .level = building.level,
                                        .exp = building.experience,
                                        .source = bagInfo::IN_BAG});
        run(0.5f);
    }
    // Taps an offered building and takes `count` of it.
    void feed(const char* name, int count) {
        tapText(name);
        // The first piece comes with the choice itself, so a count of 5 takes four presses.
        for (int i = 1; i < count; ++i) press("pressAdd");
        press("pressSell");
        run(0.5f);
    }
    static BuildingCompose_Response grown(int sequence, uint8_t level, int experience) {
        BuildingCompose_Response response;
        response.bCommand = BUILDING_COMPOSE;
        response.stResponseParam.stBuildingComposeParam = {.iBuildingID = cottage,
                                                           .bBuildingFrom = bagInfo::IN_BAG,
                                                           .iBuildingSeq = sequence,
                                                           .bBuildingLevel = level,
                                                           .iBuildingExp = experience};
        return response;
    }
};

TEST_F(Compose, ShowsWhatTheChosenBringAndFeedsThem) {
    open({{cottage, 6, 1, 1, 5}, {villa, 2, 2}}, {cottage, 1, 1, 1, 5});
    // With 5 already eaten, 20 - 5 = 15 are missing to the next level and 180 - 5 = 175 to the
    // highest.
    EXPECT_EQ(text("tfExpLevelUp") + " " + text("tfExpLevelMax"), "15 175");
    feed("Villa", 2);
    run(3);
    EXPECT_EQ(text("tfLevelChange"), "2/4");
    // This is what the chosen bring, 2 * 30, without the 5 the cottage had. Together they make 65:
    // 20 for level 2, and 45 of the 60 for level 3.
    EXPECT_EQ(text("tfExpCurrentNumber"), "60");
    EXPECT_FALSE(engine::findText("Villa")) << "all of them are chosen";
    feed("Cottage", 5);  // and the sixth one eats
    EXPECT_FALSE(engine::findText("Cottage") == engine::findNode("name"));
    for (const int nothingToEat : {162, 1283}) EXPECT_FALSE(engine::findText(gameText(nothingToEat)));
    run(3);
    // Five cottages add 50. 5 + 60 + 50 = 115 is past the 80 that level 3 takes.
    EXPECT_EQ(text("tfLevelChange"), "3/4");
    press("pressDelete@2");  // one villa
    run(3);
    // One villa and five cottages: 30 + 50. With the 5 from before that makes 85, so level 3 with
    // 5 over, as the server answers below.
    EXPECT_EQ(text("tfExpCurrentNumber"), "80");
    EXPECT_TRUE(engine::findText("Villa"));

    press("pressOk");
    agree();
    const auto& wish = sent<BuildingCompose_Request>().stRequestParam.stBuildingComposeParam;
    EXPECT_EQ(wish.bBuildingFrom, bagInfo::IN_BAG);
    EXPECT_EQ(wish.iBuildingSeq, 1);
    ASSERT_EQ(wish.stCost.bNumber, 2);
    EXPECT_EQ(wish.stCost.astItemList[0].wNum, 1);
    EXPECT_EQ(wish.stCost.astItemList[1].wNum, 5);

    // The sequence is 9, not 1, so the open window must not take this answer for its own.
    answer(grown(9, 3, 0));  // of another building
    EXPECT_EQ(text("tfLevelCurrent"), "1/4");
    // The bag's changes come before the answer: one villa and five cottages are used up, and the
    // cottage that ate is at level 3.
    changed({villa, 1, 2});
    changed({cottage, 1, 1, 3, 5});
    answer(grown(1, 3, 5));
    run(0.5f);
    EXPECT_EQ(text("tfLevel"), "3");
    press("pressClose");
    run(0.5f);
    EXPECT_EQ(text("tfLevelCurrent"), "3/4");
    EXPECT_EQ(text("tfExpLevelNumber"), "5/100");
    EXPECT_TRUE(engine::findText(gameText(161)) == nullptr);
    press("pressOk");
    EXPECT_TRUE(engine::findText(gameText(161)));
    agree();
    changed({villa, 0, 2});
    EXPECT_TRUE(engine::findText(gameText(162))) << "only the one that eats is left";
}

TEST_F(Compose, TakesFourKindsAndNoMoreThanItNeeds) {
    // Two entries of cottages: sequence 1 is the one that eats, sequence 7 can be eaten.
    open({{cottage, 1, 1}, {cottage, 9, 7}, {flats, 1, 2}, {school, 1, 3}, {hotel, 1, 4}, {villa, 9, 5}},
         {cottage, 1, 1});
    const auto add = [this](int id, int sequence, int count) {
        bag->addNumMaterial({.buildingId = id, .count = 9, .sequence = sequence, .level = 1}, count);
        run(0.2f);
    };
    add(flats, 2, 100);  // there is one
    add(school, 3, 1);
    add(hotel, 4, 1);
    // Though 100 flats were asked for, the bag holds one. Three kinds at 1 each leave 180 - 3 =
    // 177.
    EXPECT_EQ(bag->getBuildingExpToMaxLV(), 177);
    add(villa, 5, 1);
    // A fifth kind is turned down with a message, and the four chosen before it stay.
    add(cottage, 7, 1);
    EXPECT_TRUE(engine::findText(gameText(165)));
    agree();
    // After the first villa 147 are missing. Five more bring 150, just enough.
    add(villa, 5, 5);
    EXPECT_EQ(bag->getBuildingExpToMaxLV(), 0);
    run(6);
    EXPECT_EQ(text("tfLevelChange"), "4/4");
    add(villa, 5, 1);
    EXPECT_TRUE(engine::findText(gameText(166)));
    agree();
    press("pressDelete");
    run(1);
    // Only the loss of one villa fits this: 183 - 30 = 153 is below 180 but past 80. Without one
    // of the other three it would be 182, still the highest level.
    EXPECT_EQ(text("tfLevelChange"), "3/4") << "and back down from the top";
}

TEST_F(Compose, SaysWhenItIsFullyGrown) {
    open({{cottage, 1, 1, 4}}, {cottage, 1, 1, 4});
    EXPECT_TRUE(engine::findText(gameText(1020))) << "more houses wouldn't help";
}

TEST_F(Compose, AFullBarIsTheNextLevel) {
    open({{cottage, 3, 1}}, {cottage, 1, 1});
    // 2 * 10 is exactly the 20 for level 2, so reaching the number counts and it needn't be
    // passed.
    feed("Cottage", 2);
    run(3);
    EXPECT_EQ(text("tfLevelChange"), "2/4") << "a third one isn't needed";
}

// It takes 180 to its highest level, and a villa brings 30.
TEST_F(Compose, EatsNoneInVain) {
    open({{cottage, 1, 1}, {villa, 9, 2}}, {cottage, 1, 1});
    feed("Villa", 9);
    // 180 / 30 = 6, so three of the nine villas are left alone.
    EXPECT_TRUE(engine::findText("x6"));
}

// The bag changes while the player chooses what to use up. His choice then shrinks to what is still there.
TEST_F(Compose, KeepsToWhatTheBagHolds) {
    open({{cottage, 1, 1}, {villa, 3, 2}}, {cottage, 1, 1});
    feed("Villa", 3);
    press("pressOk");
    run(0.5f);
    // Two of the three chosen villas vanish while the question is open. Agreeing must not send the
    // old choice, but show the one that is left.
    changed({villa, 1, 2});
    agree();  // to three that are no longer there
    EXPECT_EQ(engine::findText("x3"), nullptr);
    EXPECT_TRUE(engine::findText("x1"));
    press("pressOk");
    agree();
    const auto& wish = sent<BuildingCompose_Request>().stRequestParam.stBuildingComposeParam;
    EXPECT_EQ(wish.stCost.astItemList[0].wNum, 1);
    // The request is out and not yet answered, so a second press must do nothing.
    tapInVain("pressOk");  // once is enough
    run(0.5f);
    EXPECT_FALSE(engine::findText(gameText(169)));

    // The new fetch has the cottage at another level and nothing to feed it with; the window for
    // choosing must close.
    fetched({{cottage, 1, 1, 2, 10}});  // after a new login
    run(0.5f);
    EXPECT_FALSE(engine::findNode("listSelectRect"));
}
