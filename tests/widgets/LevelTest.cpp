/*
 * Checks the sums of LevelLadder and the movement of LevelBar, which shows them. A ladder gets the
 * cost of each level from a function; a point on it is a level and what has been gained within it.
 * The bar is shown at a point and then either filled, with a callback at the end, or made to
 * follow a changing preview. Both take several frames, so the tests run some before they look.
 */
#include <gmock/gmock.h>

#include "Classes/funcmodules/CommUI/widgets/LevelBar.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "engine/draw/Sprite.h"
#include "tests/player/PlayerFixture.h"

namespace {

// Levels 1 to 10; the fifth takes 100, the sixth 150, all others 100.
const LevelLadder ladder(10, [](int level) { return level == 6 ? 150 : 100; });

}  // namespace

// From 20 in level 5, a gain of 240 uses 80 to reach level 6 and 150 to reach level 7, and leaves
// 10 there. The way to the top is 80 + 150 + 3 * 100 = 530; a gain of more ends at the top with
// nothing over.
TEST(LevelLadder, TellsWhereAGainLeads) {
    struct Case {
        int64_t gain;
        LevelPoint end;
    };
    for (const Case& c :
         {Case{0, {5, 20}}, Case{79, {5, 99}}, Case{80, {6, 0}}, Case{240, {7, 10}}, Case{1000, {10, 0}}}) {
        EXPECT_EQ(ladder.after({5, 20}, c.gain), c.end) << c.gain;
    }
    EXPECT_EQ(ladder.toTop({5, 20}), 530);
    EXPECT_EQ(ladder.toTop({9, 70}), 30);
    EXPECT_EQ(ladder.toTop({10, 0}), 0);
    EXPECT_EQ(ladder.between({5, 20}, {7, 10}), 240);

    // A gain that has to cross a negative cost has no end point, and the way to the top counts as
    // 0.
    const LevelLadder gap(10, [](int level) { return level == 6 ? -1 : 100; });
    EXPECT_EQ(gap.after({5, 0}, 500), std::nullopt);
    EXPECT_EQ(gap.toTop({5, 0}), 0);
}

struct LevelBars : PlayerFixture {
    LevelBars() {
        engine::Sprite* sprite = engine::Sprite::create("UI/common/barGreen.png");
        scene->addChild(sprite);
        bar = LevelBar::replace(sprite);
        bar->onStep([this](LevelPoint at) {
            if (levels.empty() || levels.back() != at.level) levels.push_back(at.level);
        });
        bar->show(ladder, {5, 20});
        step();
    }
    engine::Weak<LevelBar> bar;
    std::vector<int> levels;
    int ends = 0;
};

TEST_F(LevelBars, FillLevelByLevel) {
    bar->fill(240, LevelBar::steady, [this] { ++ends; });
    run(3);
    EXPECT_EQ(ends, 1);
    EXPECT_THAT(levels, testing::ElementsAre(5, 6, 7));
    EXPECT_EQ(bar->shown(), (LevelPoint{7, 10}));
}

// The bar fills in ten steps a level. Here that is 6 for the last 60 points of one level, and 10 for 190 of the
// next one's 200.
TEST_F(LevelBars, TakeAsManyStepsAsALevelIsLong) {
    // One report comes besides the sixteen steps. Of the 190 points, each tenth of the level takes
    // 20, so 9.5 tenths round up to 10.
    int steps = -1;
    bar->onStep([&](LevelPoint) { ++steps; });
    bar->show(LevelLadder(9, [](int level) { return level == 0 ? 100 : 200; }), {0, 40});
    bar->fill(250, LevelBar::quick, [this] { ++ends; });
    run(3);
    EXPECT_EQ(steps, 16);
    EXPECT_EQ(ends, 1);
}

TEST_F(LevelBars, LeapToTheEndAtATouch) {
    bar->fill(1000, LevelBar::steady, [this] { ++ends; });
    step(3);
    fire("touchWindow");
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(bar->shown().level, 10);
    fire("touchWindow");
    run(1);
    EXPECT_EQ(ends, 1);
}

TEST_F(LevelBars, FollowAPreviewUpAndDown) {
    bar->follow(240);
    run(3);
    EXPECT_EQ(bar->shown(), (LevelPoint{7, 10}));
    // A preview counts from the point given to show(), not from where the bar stands: 20 + 10
    // gives 30 in level 5. A touch doesn't cut it short.
    bar->follow(10);
    fire("touchWindow");
    EXPECT_TRUE(bar->isMoving());
    run(3);
    EXPECT_EQ(bar->shown(), (LevelPoint{5, 30}));
    EXPECT_THAT(levels, testing::ElementsAre(5, 6, 7, 6, 5));
}

// Who takes back what was too much sees the sum of what is left.
TEST_F(LevelBars, FollowAPreviewBackToTheTopExactly) {
    int64_t seen = 0;
    bar->onStep([&](LevelPoint) { seen = bar->gained(); });
    bar->show(LevelLadder(1, [](int) { return 80; }), {0, 0});
    // 100, 80 and 90 all leave the bar full, so only gained() can tell them apart, and each has to
    // be reported.
    for (const int64_t chosen : {100, 80, 90, 70}) {
        bar->follow(chosen);
        run(3);
        EXPECT_EQ(seen, chosen);
    }
}

TEST_F(LevelBars, CallNobodyWhoHasLeft) {
    bar->fill(240, LevelBar::steady, [this] { ++ends; });
    step(3);
    scene->removeAllChildren();
    run(3);
    fire("touchWindow");
    EXPECT_EQ(ends, 0);
}

TEST_F(LevelBars, KnowTheTablesOfAllThatClimbs) {
    ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    EXPECT_EQ(LevelLadder::of(100001).after({0, 0}, 10), (LevelPoint{1, 0}));
    EXPECT_EQ(LevelLadder::of(100001).top(), 9);
    EXPECT_EQ(LevelLadder::of(120001).after({1, 15}, 10), (LevelPoint{2, 5}));
    EXPECT_EQ(LevelLadder::of(110002).after({1, 0}, 41), (LevelPoint{2, 1}));
    EXPECT_EQ(LevelLadder::of(100999).toTop({0, 0}), 0);
}
