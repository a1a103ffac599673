/*
 * Checks the window with the goals of the first seven days: which day it opens on, how a goal that
 * is met is paid and what becomes of answers that don't fit. week() builds the server's list for a
 * given day, and the window opens when that list arrives. Rewards are answered by hand, with
 * numbers that needn't exist.
 */
#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

struct FirstWeek : PlayerFixture {
    FirstWeek() { ConfigMgr::GetInstance()->LoadConfig(); }

    static SevenGoal_Response week(uint32_t day) {
        SevenGoal_Response response;
        response.bCommand = SEVEN_GOAL_FETCH;
        FetchSevenGoalRsp& goals = response.stResponseParam.stFetchSevenGoalRsp;
        goals.wNumber = 7;
        goals.dwRegistedDays = day;
        for (GoalInfo& goal : std::span(goals.astGoalInfo, 7)) goal.wNumber = 3;
        // The third part of the second goal is the only one that is met. So day 2 reads 1/3 and
        // day 1 reads 0/3, which tells the tests which day is shown.
        goals.astGoalInfo[1].astSubGoalInfo[2] = {.wCount = 12, .bStatus = SEVEN_GOAL_MET};
        return response;
    }

    SharedLayers layers{scene};
};

TEST_F(FirstWeek, OpensOnTodayAndPaysWhatIsMet) {
    SevenGoalMgr::GetInstance()->sendFetchSevenGoalInfoReq();
    answer(week(2));
    run(0.5f);
    EXPECT_EQ(text("tfProgress"), "1/3");
    tap("icon1");
    EXPECT_EQ(text("tfProgress"), "0/3");
    tap("icon2");
    EXPECT_EQ(text("tfProgress"), "1/3");

    allSent<SevenGoal_Request>();
    tap("btnGetRewards@2");  // of the third goal; the first one is the day's
    // The number is made of the day and the part: 2 * 100 + 3. goalOf() also counts days from one,
    // while the array of parts counts from zero.
    EXPECT_EQ(sent<SevenGoal_Request>().stRequestParam.stDrawSubGoalRewardReq.wSubGoalID, 203);
    SevenGoal_Response reward;
    reward.bCommand = SEVEN_GOAL_SUB_REWARD;
    reward.stResponseParam.stDrawSubGoalRewardRsp.wSubGoalID = 203;
    answer(reward);
    run(0.5f);
    EXPECT_EQ(SevenGoalMgr::GetInstance()->goalOf(2)->astSubGoalInfo[2].bStatus, SEVEN_GOAL_REWARDED);
    EXPECT_EQ(text("tfProgress"), "1/3") << "met, taken or not";
}

// The server may send the number of a reward that doesn't exist.
TEST_F(FirstWeek, TakesOddAnswers) {
    answer(week(1));
    run(0.5f);
    // 0 and 8 lie just outside the seven days, 111 would be part 11 of a goal that has three, and
    // 901 would belong to a ninth day. Each number is tried with both kinds of reward.
    for (const int id : {0, 8, 99, 100, 111, 199, 901}) {
        SevenGoal_Response reward;
        reward.bCommand = SEVEN_GOAL_SUB_REWARD;
        reward.stResponseParam.stDrawSubGoalRewardRsp.wSubGoalID = static_cast<uint16_t>(id);
        answer(reward);
        reward.bCommand = SEVEN_GOAL_REWARD;
        answer(reward);
    }
    press("pressClose");
    run(0.5f);
    SevenGoal_Response late;
    late.bCommand = SEVEN_GOAL_REWARD;
    late.stResponseParam.stDrawGoalRewardRsp.wGoalID = 1;
    answer(late);  // the list is gone with the window

    answer(week(7));
    run(0.5f);
    allSent<SevenGoal_Request>();
    AbstractPanel::fetchAllAnew();
    EXPECT_EQ(sent<SevenGoal_Request>().bCommand, SEVEN_GOAL_FETCH);
    // Day 8 is past the seven, so the open window has to give way to a message.
    answer(week(8));  // it was midnight
    run(0.5f);
    EXPECT_FALSE(engine::findNode("tfProgress"));
    EXPECT_TRUE(engine::findNode("btnYes")) << "the week is over";
}
