// The goals of a new player's first week.
#include <algorithm>
#include <functional>
#include <span>
#include <vector>

#include "Classes/funcmodules/SevenGoalModule/SevenGoal.records.h"
#include "server/Attributes.h"
#include "server/Days.h"
#include "server/Mail.h"
#include "server/Tables.h"

using namespace PelkoProtocol;
using server::Call;

namespace server::goals {

// Days count from 1, so day 7 still belongs to the goals; on day 8 keepGoals turns to the letter.
constexpr int week = 7;

void beginWeek(FetchSevenGoalRsp& goals) {
    goals.wNumber = week;
    for (int day = 1; day <= week; ++day) {
        GoalInfo& goal = goals.astGoalInfo[day - 1];
        // The table is asked for rows until one is missing, so a gap ends the day: rows 0, 1 and 3
        // give two goals. The size is checked first to stay within the array.
        while (goal.wNumber < std::size(goal.astSubGoalInfo) &&
               server::tables().goals.getSubGoalInfo(day, goal.wNumber))
            ++goal.wNumber;
    }
}

// The span looks into the player's own state, so what callers change in it stays. Day d stands at
// index d - 1.
std::span<GoalInfo> goalsOf(Call& call) {
    auto& goals = call.player.state<FetchSevenGoalRsp>(beginWeek);
    return {goals.astGoalInfo, goals.wNumber};
}

// A count doesn't fall and stops at the need: with 3 of 5, a count of 2 leaves 3 and a count of 9
// gives 5. clamp needs wCount to be no larger than need.
void setCount(SubGoalInfo& goal, int count, int need) {
    goal.wCount = static_cast<uint16_t>(std::clamp<int>(count, goal.wCount, need));
    // A rewarded goal must not become met again, or it would pay twice.
    if (goal.wCount >= need && goal.bStatus == SEVEN_GOAL_OPEN) goal.bStatus = SEVEN_GOAL_MET;
}

// Just the open parts hold a day back; rewarded ones count as met. A day without parts is met at
// once.
void judge(GoalInfo& day) {
    const std::span parts(day.astSubGoalInfo, day.wNumber);
    const bool allMet = std::ranges::none_of(parts, [](auto& part) { return part.bStatus == SEVEN_GOAL_OPEN; });
    if (allMet && day.bStatus == SEVEN_GOAL_OPEN) day.bStatus = SEVEN_GOAL_MET;
}

// Calls `change` with each goal of the days that have begun, and with its row in the table. None after the first
// week.
void forOpenGoals(Call& call, const std::function<void(SubGoalInfo&, const tagSubGoal_Client&)>& change) {
    const auto goals = goalsOf(call);
    const int open = server::daysHere(call) > week ? 0 : server::daysHere(call);
    for (int day = 1; day <= open; ++day) {
        GoalInfo& goal = goals[static_cast<size_t>(day) - 1];
        for (int i = 0; i < goal.wNumber; ++i) {
            const tagSubGoal_Client* const row = server::tables().goals.getSubGoalInfo(day, i);
            if (row) change(goal.astSubGoalInfo[i], *row);
        }
        // Comes after the changes, so that the last goal met completes its day in the same call.
        judge(goal);
    }
}

void countWhatStands(Call& call) {
    forOpenGoals(call, [&call](SubGoalInfo& goal, const tagSubGoal_Client& row) {
        const auto count = server::standing(call, static_cast<QuestWork>(row.iNodeType), row.iItemID);
        if (count) setCount(goal, *count, row.iNeedNum);
    });
}

void fetch(Call& call, const SevenGoal_Request&, SevenGoal_Response& response) {
    server::keepGoals(call);  // the week may have ended a moment ago, at the player's midnight
    FetchSevenGoalRsp& told = response.stResponseParam.stFetchSevenGoalRsp;
    told = call.player.state<FetchSevenGoalRsp>(beginWeek);
    // Set after the copy, which would overwrite it, and in the answer alone.
    told.dwRegistedDays = static_cast<uint32_t>(server::daysHere(call));
}

bool take(uint8_t& status) {
    const bool isMet = status == SEVEN_GOAL_MET;
    if (isMet) status = SEVEN_GOAL_REWARDED;
    return isMet;
}

std::vector<tagGeneralThing> rewardsOf(int day) {
    std::vector<tagGeneralThing> things;
    server::tables().goals.getAwardInfoByDay(day, things);
    return things;
}

void reward(Call& call, const SevenGoal_Request& request, SevenGoal_Response& response) {
    const uint16_t day = request.stRequestParam.stDrawGoalRewardReq.wGoalID;
    response.stResponseParam.stDrawGoalRewardRsp.wGoalID = day;
    response.wResult = refused;
    // The range is checked before the index is used, and take comes last because it changes the
    // status.
    if (day < 1 || day > week || !take(goalsOf(call)[day - 1u].bStatus)) return;
    response.wResult = 0;
    give(call, rewardsOf(day));
}

void rewardOne(Call& call, const SevenGoal_Request& request, SevenGoal_Response& response) {
    const uint16_t id = request.stRequestParam.stDrawSubGoalRewardReq.wSubGoalID;
    response.stResponseParam.stDrawSubGoalRewardRsp.wSubGoalID = id;
    response.wResult = refused;
    int day = 0, index = 0;
    SevenGoalConfigData::getSubTaskIndexBySubID(id, day, index);
    const tagSubGoal_Client* const row = server::tables().goals.getSubGoalInfo(day, index);
    // The row must be found before day - 1 serves as an index, and index must be below wNumber
    // before the goal is touched.
    if (!row || day > week || index >= goalsOf(call)[static_cast<size_t>(day) - 1].wNumber) return;
    SubGoalInfo& goal = goalsOf(call)[static_cast<size_t>(day) - 1].astSubGoalInfo[index];
    if (!take(goal.bStatus)) return;
    response.wResult = 0;
    give(call, row->iAwardID, row->iAwardNum);
}

// After the first week the goals' window doesn't open any more, so rewards that weren't taken come by letter.
void sendRewardsLeft(Call& call) {
    std::vector<tagGeneralThing> left;
    for (int day = 1; GoalInfo & goal : goalsOf(call)) {
        for (int i = 0; i < goal.wNumber; ++i) {
            const tagSubGoal_Client* const row = server::tables().goals.getSubGoalInfo(day, i);
            // A goal without a row isn't taken, so it stays met instead of being spent for
            // nothing.
            if (row && take(goal.astSubGoalInfo[i].bStatus)) left.push_back({row->iAwardID, row->iAwardNum});
        }
        if (take(goal.bStatus)) std::ranges::copy(rewardsOf(day), std::back_inserter(left));
        ++day;
    }
    server::sendLeftBehind(call, left);
}

const Answer answers[] = {
    {SEVEN_GOAL_FETCH, fetch}, {SEVEN_GOAL_REWARD, reward}, {SEVEN_GOAL_SUB_REWARD, rewardOne}};

}  // namespace server::goals

void server::countForGoals(Call& call, QuestWork work, int thing, int count) {
    goals::forOpenGoals(call, [&](SubGoalInfo& goal, const tagSubGoal_Client& row) {
        // A 0 on either side fits: a goal without an item accepts whatever thing comes, and work
        // that names no thing counts for goals with an item, too.
        if (row.iNodeType != static_cast<int>(work) || (row.iItemID && thing && row.iItemID != thing)) return;
        // A standing value replaces the count. Otherwise the work is added to it: by its amount if
        // the goal names an item, else by what timesOf makes of it.
        goals::setCount(
            goal,
            standing(call, work, row.iItemID).value_or(goal.wCount + (row.iItemID ? count : timesOf(work, count))),
            row.iNeedNum);
    });
}

void server::keepGoals(Call& call) {
    daysHere(call) > goals::week ? goals::sendRewardsLeft(call) : goals::countWhatStands(call);
}
