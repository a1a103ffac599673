/*
 * Checks the two daily pop-ups, the reward for logging in on days in a row and the calendar for
 * signing in, which follow one another. townComes() sets what is open to be taken and lets the
 * pop-ups appear; the test then presses, answers or refuses. Each pop-up that ends must fire
 * closeCommDialog once, and the tests count these events, because the queue of pop-ups waits for
 * them.
 */
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct DailyRewards : PlayerFixture {
    DailyRewards() {
        ConfigMgr::GetInstance()->LoadConfig();
        data->updateOneUserData(BASEINFO_TYPE_LEVEL, 2);
        hear({"closeCommDialog"});
    }
    // The manager outlives the test, so a claim that is still waiting for its answer must not
    // reach the next one.
    ~DailyRewards() override { activities->endClaim(); }

    void townComes(int run, uint32_t signedDays, int signDay) {
        activities->SetCurrentContinLoginDay(run);
        // Each day has one bit, day 1 the lowest. With 0b011 the first two days are taken and day
        // 3 is open; with 0b100 day 3 itself is taken.
        activities->SetCurrentDailySignDay({.dwSignInReward = signedDays, .bDay = static_cast<uint8_t>(signDay)});
        this->run(0.5f);
    }
    static DrawReward_Response reward(DRAW_REWARD_CMD command, Item item) {
        DrawReward_Response response;
        response.bCommand = static_cast<uint8_t>(command);
        response.stResponseParam.stDrawContinLoginReward_Response.stItem = item;
        return response;
    }

    ActivityMgr* activities = ActivityMgr::GetInstance();
    SharedLayers layers{scene};
};

TEST_F(DailyRewards, ComeOneAfterTheOtherWithWhatTheyBring) {
    townComes(3, 0b011, 3);
    EXPECT_TRUE(engine::findText("Day 3"));
    tap("btnGet");
    EXPECT_EQ(sent<DrawReward_Request>().bCommand, DRAW_REWARD_CONTINUOUS_LOGIN);
    run(0.5f);
    EXPECT_FALSE(shows("btnGet")) << "the calendar waits for the answer";

    answer(reward(DRAW_REWARD_CONTINUOUS_LOGIN, {.iItemID = BASEINFO_TYPE_DIAMOND, .iItemNumber = 10}));
    run(0.5f);
    press("pressClose");  // the diamonds
    run(0.5f);
    EXPECT_TRUE(shows("iconFlag"));
    tap("btnGet");
    EXPECT_EQ(sent<DrawReward_Request>().bCommand, DRAW_REWARD_SIGN_IN);
    answer(reward(DRAW_REWARD_SIGN_IN, {}));  // nothing to show
    run(0.5f);
    EXPECT_FALSE(CommDialogMgr::GetInstance()->getIsHasDialogShowing());
    // One for the login reward, one for the window with the diamonds and one for the calendar,
    // which had nothing to show.
    EXPECT_EQ(events.size(), 3u);
}

// Whatever happens to a panel, the next pop-up comes, and none comes twice.
TEST_F(DailyRewards, NeverHoldTheQueue) {
    // With no day to sign in for, the login reward comes alone. The count of events runs on
    // through the three cases, so each may add just one.
    townComes(1, 0, 0);
    press("pressClose");
    run(0.5f);
    EXPECT_EQ(events.size(), 1u) << "closed without taking it";

    townComes(1, 0, 0);
    tap("btnGet");
    run(0.5f);
    fire("loginSuccess");
    EXPECT_EQ(events.size(), 2u) << "the answer was lost with the connection";

    townComes(1, 0, 0);
    tap("btnGet");
    run(0.5f);
    DrawReward_Response refusal = reward(DRAW_REWARD_CONTINUOUS_LOGIN, {});
    refusal.wResult = 1;
    answer(refusal);
    answer(refusal);
    EXPECT_EQ(events.size(), 3u) << "refused, and told twice";
}

TEST_F(DailyRewards, WaitForTheSecondLevelAndForAnythingToTake) {
    townComes(0, 0b100, 3);
    EXPECT_FALSE(shows("btnGet")) << "both are taken";
    data->updateOneUserData(BASEINFO_TYPE_LEVEL, 1);
    // There is something to take now, so it is the level alone that keeps the pop-up away.
    townComes(1, 0, 1);
    EXPECT_FALSE(shows("btnGet"));
}
