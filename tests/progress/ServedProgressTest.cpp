/*
 * Plays against the server code itself instead of written answers. Tests act through the client's
 * managers or dialogs, and reach into the server's state with town.change where play would take
 * too long. What the server changes that way reaches the client by a new login or a fetch, and
 * then takes some run() to arrive. The speed of the server and the clock are shared state, so a
 * test sets them before the steps that rely on them.
 */
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "server/Attributes.h"
#include "server/Days.h"
#include "server/Today.h"
#include "server/Waits.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

struct ServedProgress : ServedGame {
    // The speed isn't part of the fixture and would outlast it. Resetting it here works after a
    // failed assertion too.
    ~ServedProgress() override { server::hurry(1); }
    // Reads the client's copy, which follows the server only once its answers have come in.
    static int own(int attribute) {
        return DataManager::getInstance()->getUserData()->GetAttributeValueByID(attribute);
    }
};

TEST_F(ServedProgress, ResearchTakesNotesOrGoldAndBringsExperience) {
    enterTown();
    server::hurry(3600);  // two seconds for two hours
    auto* const study = StudyMgr::getInstance();
    const int gold = own(BASEINFO_TYPE_GOLD);
    // SendResearchMsg takes no slot, so the slot has to be chosen first.
    study->chooseSlot(1);
    study->SendResearchMsg(1, 0);
    run(2);
    EXPECT_FALSE(study->isUnderResearch(1)) << "he has no notes";
    // The same subject with 1 as second argument: gold pays for the missing notes, 1000 in all.
    study->SendResearchMsg(1, 1);
    run(2);
    EXPECT_EQ(study->slots()[1].technologyId, 1);
    EXPECT_EQ(own(BASEINFO_TYPE_GOLD), gold - 5 * 200);
    run(4);
    EXPECT_FALSE(study->isUnderResearch(1));
    EXPECT_EQ(own(BASEINFO_TYPE_LEVEL), 2) << "60 experience lift a beginner";
}

TEST_F(ServedProgress, DaysBringTheirRewardsOnce) {
    enterTown();
    auto* const activities = ActivityMgr::GetInstance();
    EXPECT_EQ(activities->GetCurrentContinLoginDay(), 1);
    EXPECT_EQ(activities->GetCurrentDailySignDay(), 1);
    const int diamonds = own(BASEINFO_TYPE_DIAMOND);
    // The second round asks for the same rewards again. The sum below has 3 + 2 diamonds in it
    // once, where paying twice would give 10.
    for (int i = 0; i < 2; ++i) {
        activities->SendActivityRewardRequest(DRAW_REWARD_CONTINUOUS_LOGIN);
        activities->SendActivityRewardRequest(DRAW_REWARD_SIGN_IN);
        run(2);
    }
    EXPECT_EQ(own(BASEINFO_TYPE_DIAMOND), diamonds + 3 + 2);
}

TEST_F(ServedProgress, ARewardThatWasLeftYesterdayLiesInTheMail) {
    enterTown();
    town.change([](server::Call& call) {
        // The work is counted before the day ends, so that its reward belongs to yesterday and is
        // left uncollected.
        server::Today(call).count(server::Daily::helpWithProduction, 3);
        server::beginNextDay(call);
    });
    logInAgain();
    run(3);
    press("pressSysMsg");
    until([] { return engine::findText("but never collected it"); });
}

TEST_F(ServedProgress, GoalsOfTheDayCountWorkAndPay) {
    enterTown();
    auto* const week = SevenGoalMgr::GetInstance();
    town.change([](server::Call& call) { didWork(call, server::QuestWork::harvest, 211001, 12); });
    week->sendFetchSevenGoalInfoReq();
    run(2);
    // Asserted, since the next line follows the pointer.
    ASSERT_TRUE(week->goalOf(1));
    EXPECT_EQ(week->goalOf(1)->astSubGoalInfo[1].bStatus, SEVEN_GOAL_MET);
    EXPECT_EQ(week->goalOf(3)->astSubGoalInfo[0].wCount, 0) << "not open yet";
    const int gold = own(BASEINFO_TYPE_GOLD);
    // Both requests leave before any run(), so the second is on its way before the first is
    // answered.
    for (int i = 0; i < 2; ++i) week->sendFetchSubGoalRewardReq(102);
    run(2);
    EXPECT_EQ(own(BASEINFO_TYPE_GOLD), gold + 400) << "once";
}

// A grown-up player comes back: pictures first, then both rewards, each once a day.
TEST_F(ServedProgress, ANewDayComesWithPicturesAndRewards) {
    enterTown();
    run(2);
    town.change([](server::Call& call) {
        // The level is set before the login, which reads the new state together with the new day.
        attribute(call.player, server::level) = 6;
        server::beginNextDay(call);
    });
    logInAgain();
    run(3);
    ASSERT_TRUE(engine::findNode("btnNext"));
    // The pictures can't be closed until the last page is reached, two steps on.
    EXPECT_FALSE(engine::findNode("btnClose"));
    for (int page = 0; page < 2; ++page) {
        press("pressNext");
        run(1);
    }
    press("pressClose");
    run(1);
    for (const char* day : {"Day 2", "iconFlag"}) {
        // One of the two is a text and the other the name of a node, so both searches are tried.
        EXPECT_TRUE(engine::findText(day) || engine::findNode(day)) << day;
        tap("btnGet");
        run(2);
        press("pressClose");  // what it brought
        run(1);
    }
    EXPECT_FALSE(engine::findNode("btnGet"));

    // A second new day, to tell what comes daily from what came once.
    town.change([](server::Call& call) { server::beginNextDay(call); });
    logInAgain();
    run(3);
    EXPECT_TRUE(engine::findNode("btnGet"));
    EXPECT_FALSE(engine::findNode("btnNext")) << "the pictures aren't new any more";
}

// He plays on in Los Angeles, where midnight comes eight hours after the server's.
TEST_F(ServedProgress, ANewDayBeginsAtThePlayersMidnight) {
    // The first is 08:00 UTC, which is midnight at eight hours behind. Sixteen hours later it is
    // 00:00 UTC, the server's midnight.
    constexpr std::time_t midnight = 1'700'035'200, serversMidnight = midnight + 16 * 3600;
    setTime(midnight - 120, "PST8");
    enterTown();
    town.change([](server::Call& call) {
        attribute(call.player, server::level) = 6;
        // Takes today's rewards beforehand, so that a btnGet seen later can only come from a new
        // day.
        server::takeDailyRewards(call);
    });
    logInAgain();
    until([] { return engine::Clock::seconds() >= midnight - 1; }, 120);
    EXPECT_FALSE(shows("btnGet"));
    run(5);
    for (const char* day : {"Day 2", "iconFlag"}) {
        EXPECT_TRUE(engine::findText(day) || shows(day)) << day;
        tap("btnGet");
        run(2);
        press("pressClose");  // what it brought
        run(1);
    }
    // Passes the sixteen hours in large steps up to the last minute, then in small ones across the
    // server's midnight. The step() after each lets the game notice the time. No reward may
    // appear, for the player's day hasn't changed.
    while (engine::Clock::seconds() < serversMidnight + 10) {
        engine::Clock::advance(engine::Clock::seconds() < serversMidnight - 60 ? 50'000 : 1000);
        step();
    }
    run(5);
    EXPECT_FALSE(shows("btnGet"));
}
