/*
 * Checks the choice of a crew, first as plain data and then through taps on the table that shows
 * it. A Crew takes the number of places, the candidates and those already chosen. The table test
 * loads the configuration before it gives the table a crew, and runs a frame before it taps.
 */
#include <gmock/gmock.h>

#include "Classes/funcmodules/CommUI/widgets/NpcSelectTable.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"

using testing::ElementsAre;

TEST(Crew, HasNoMoreThanItsPlaces) {
    Crew crew(2, {600001, 600002, 600003}, {600003});
    EXPECT_TRUE(crew.toggle(600001));
    EXPECT_THAT(crew.chosen(), ElementsAre(600003, 600001));
    EXPECT_THAT(crew.chosenInListOrder(), ElementsAre(600001, 600003));
    // Both places are taken now, so 600002 is locked until 600003 gives one back.
    EXPECT_TRUE(crew.candidates()[1].isLocked);
    EXPECT_FALSE(crew.toggle(600002));
    EXPECT_FALSE(crew.toggle(600009));
    EXPECT_TRUE(crew.toggle(600003));
    EXPECT_FALSE(crew.candidates()[1].isLocked);

    // A chosen one who isn't among the candidates takes no place, so the single place is still
    // free.
    Crew withoutOne(1, {600001}, {600002});  // who has moved out
    EXPECT_TRUE(withoutOne.toggle(600001));

    Crew smaller(0, {600001, 600002}, {600001});  // the ship has changed since
    EXPECT_FALSE(smaller.toggle(600002));
    EXPECT_TRUE(smaller.toggle(600001));
}

struct CrewTables : PlayerFixture {};

TEST_F(CrewTables, ChangeAtATap) {
    ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    engine::Layer* holder = engine::Layer::create();
    holder->setContentSize({600, 205});
    holder->setPosition({200, 200});
    scene->addChild(holder);
    int changes = 0;
    auto* table = ListLayer::createIn<NpcSelectTable>(holder, [&] { ++changes; });
    table->setCrew(Crew(1, {600001, 600002, 600003}));
    step();
    tap({300, 300});
    EXPECT_THAT(table->crew().chosen(), ElementsAre(600001));
    // The one place is taken: this tap is refused and not reported.
    tap({490, 300});
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(engine::findNode("iconShow"));
    EXPECT_TRUE(engine::findNode("mcLockBg"));

    constexpr const char* allBusy = "All residents are busy.";
    table->sayWhenEmpty(allBusy);
    EXPECT_FALSE(engine::findText(allBusy));
    table->setCrew(Crew());
    EXPECT_TRUE(engine::findText(allBusy)) << "nobody knows why the list is empty";
}
