/*
 * Plays tutorial steps from a small written table and checks which actions pass, which steps are
 * reported to the server and where a returning player begins. A step is set and started, and time
 * must run before it is under way; the event that ends it leads to the next row. Reading the
 * reports also empties them, so each look sees only what was sent since the last one. The guide is
 * a singleton and is reset after each test.
 */
#include <gmock/gmock.h>

#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/GuideModule/Guide.records.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuideModule/action/BaseGuideAction.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

// Steps that need no town: messages, and the buttons over a building in hand.
struct Tutorial : PlayerFixture {
    Tutorial() {
        tables.write({{"Guide",
                       "dwID,dwActionType,dwTargetID,dwTileIndex,dwThirdID,dwWait,szText\n"
                       "1,1,0,0,0,0,Hello\n2,16,530001,7,0,0,A\n3,16,0,0,9,2,B\n4,16,0,0,0,0,C\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 77);
        reported();  // of the tests before
    }
    ~Tutorial() override { guide->ResetModuleData(); }

    void start(int step) {
        guide->SetStartGuideId(step);
        guide->StartGuide(nullptr);
        run(1.1f);
    }
    void end(int step) {
        auto* const ended = EventTypes::EventGuideData::create();
        ended->stepId = step;
        fire("gotoNextGuide", ended);
    }
    std::vector<int> reported() {
        std::vector<int> steps;
        for (const auto& request : allSent<Guild_Request>()) steps.push_back(request.wGuildStep);
        return steps;
    }

    TestTables tables;
    SharedLayers layers{scene};
    GuideMgr* const guide = GuideMgr::GetInstance();
};

TEST_F(Tutorial, LetsOnlyTheStepsOwnActionThrough) {
    EXPECT_TRUE(guideAllows());
    EXPECT_TRUE(guideAllows(GUIDE_ASK_SOW, 1, 1));
    start(2);
    // Step 2 wants building 530001 on tile 7. The rows after the first change the tile, the
    // building and the code in turn, and the last names nothing at all; one difference is enough
    // for a refusal.
    const struct {
        GuideCode code;
        int id, tile, third;
        bool isAllowed;
    } cases[] = {{GUIDE_PLACE, 530001, 7, 0, true},
                 {GUIDE_PLACE, 530001, 8, 0, false},
                 {GUIDE_PLACE, 530002, 7, 0, false},
                 {GUIDE_FARMLAND, 530001, 7, 0, false},
                 {GUIDE_ANY, 0, 0, 0, false}};
    for (const auto& each : cases)
        EXPECT_EQ(guideAllows(each.code, each.id, each.tile, each.third), each.isAllowed) << each.id << each.tile;

    // The tap that ended a step before doesn't count here, and some steps take longer.
    end(2);
    // Step 3 has a wait of 2. After 1.5 seconds even the right action is refused, after 3.5 it
    // passes. Its third id is 9, so 8 is still refused then.
    run(1.5f);
    EXPECT_FALSE(guideAllows(GUIDE_PLACE, 0, 0, 9));
    run(2);
    EXPECT_TRUE(guideAllows(GUIDE_PLACE, 0, 0, 9));
    EXPECT_FALSE(guideAllows(GUIDE_PLACE, 0, 0, 8));
    EXPECT_FALSE(guideAllows(GUIDE_ASK_UPGRADE, 5, 1));  // played here
    EXPECT_TRUE(guideAllows(GUIDE_ASK_UPGRADE, 5, 2));   // the server's matter
}

TEST_F(Tutorial, EndsOrIsSkippedAndGivesThePlayerBack) {
    start(1);
    // During the lesson he holds the gold of the game's parameter, not his own 77.
    EXPECT_EQ(user->getGoldCoin(), gameParameter(1));
    fire("touchWindow");
    EXPECT_EQ(guide->GetCurGuideId(), 2);
    // The line was lost: the answer to the login brought the player's own gold.
    user->updateOneAttr(BASEINFO_TYPE_GOLD, 78);
    // The login has to put the lesson's gold back and remember 78 as his own, which he gets when
    // the tutorial ends.
    fire("loginSuccess");
    EXPECT_NE(user->getGoldCoin(), 78);
    // A step is reported when it starts. After step 4 the table has no more rows, so 999 follows
    // as the end.
    for (int step : {2, 3, 4}) end(step);
    EXPECT_THAT(reported(), ElementsAre(1, 2, 3, 4, 999));
    EXPECT_TRUE(guideAllows());
    EXPECT_EQ(user->getGoldCoin(), 78);

    start(2);
    // The skip button isn't there at the start; it comes some time within the next minute.
    EXPECT_FALSE(engine::findNode("btnSkip"));
    run(60);
    press("pressSkip");
    EXPECT_THAT(reported(), ElementsAre(2, 10003));
    EXPECT_TRUE(guideAllows());

    start(2);
    run(60);
    LoginMgr::GetInstance()->DelayCallReconnect();
    run(0.5f);
    press("pressSkip");
    EXPECT_THAT(reported(), ElementsAre(2)) << "the question behind it would log him out";
    // The dialogs' manager is shared, so the question mustn't stay open for the next test.
    DialogsManager::GetInstanse()->closeAllAtOnce();
}

TEST_F(Tutorial, BeginsWhereItsStepsCanBeDoneAgain) {
    std::string rows = "dwID,dwActionType\n";
    for (int step = 1; step <= 40; ++step) rows += std::to_string(step) + ",1\n";
    tables.write({{"Guide", rows}});
    ConfigMgr::GetInstance()->LoadConfig();
    // Each pair is the step he left and the step he begins with. Some steps go back to an earlier
    // one, as 5 to 2 or 38 to 31, others such as 9 and 12 stay. 999 and 10015 lie beyond the
    // tutorial and give 0, no step.
    const std::pair<int, int> steps[] = {{1, 1},   {5, 2},   {9, 9},   {10, 9},  {12, 12}, {21, 12},
                                         {24, 22}, {30, 27}, {38, 31}, {40, 40}, {999, 0}, {10015, 0}};
    for (auto [left, begins] : steps) {
        guide->SetStartGuideId(left);
        EXPECT_EQ(guide->GetCurGuideId(), begins) << left;
    }
    // Whoever has experience is past the tutorial, whatever step the server still names.
    user->updateOneAttr(BASEINFO_TYPE_EXP, 1);
    guide->SetStartGuideId(5);
    EXPECT_EQ(guide->GetCurGuideId(), 0);

    // Its end was told, and never arrived.
    reported();
    // Four calls give a single 999: the numbers that already tell an end, and 0, need no report.
    for (const int step : {5, 999, 10015, 0}) guide->tellEndAgain(step);
    EXPECT_THAT(reported(), ElementsAre(999));
    user->updateOneAttr(BASEINFO_TYPE_EXP, 0);
    guide->SetStartGuideId(5);
    guide->tellEndAgain(5);
    EXPECT_THAT(reported(), ElementsAre()) << "that lesson is still to come";
}
