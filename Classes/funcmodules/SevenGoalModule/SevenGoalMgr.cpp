/*
 * Fetches the goals of a player's first week, keeps them in goals_ while the window is open, and
 * handles the server's answers about rewards. The answer to a fetch stores the day count, fills
 * goals_ and opens the dialog on today's page. A press in the dialog comes back here as a reward
 * request, and its answer marks the entry in goals_, redraws the page and shows what was won.
 * goals_ must be filled before the dialog draws, because the dialog looks up its day through
 * goalOf.
 */
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"

#include <algorithm>

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/SevenGoalModule/UI/SevenGoalDialog.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/SevenGoalConfigData.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

constexpr int week = 7;

const WindowWords words{{"goals", [](auto&) { firstWeek()->sendFetchSevenGoalInfoReq(); }}};

const Answers<SevenGoal_Response> answers{{
    {SEVEN_GOAL_FETCH,
     [](auto& answer, auto& asked) {
         const FetchSevenGoalRsp& list = answer.stResponseParam.stFetchSevenGoalRsp;
         // Stored whatever isHere() says, and first, because onFetchSevenGoalInfoRsp reads the day
         // back from the player.
         player()->setRegisterDays(static_cast<int>(list.dwRegistedDays));
         if (asked.isHere()) firstWeek()->onFetchSevenGoalInfoRsp({list.astGoalInfo, list.wNumber});
     }},
    {SEVEN_GOAL_REWARD,
     [](auto& answer) { firstWeek()->onFetchGoalRewardRsp(answer.stResponseParam.stDrawGoalRewardRsp.wGoalID); }},
    {SEVEN_GOAL_SUB_REWARD,
     [](auto& answer) {
         firstWeek()->onFetchSubGoalRewardRsp(answer.stResponseParam.stDrawSubGoalRewardRsp.wSubGoalID);
     }},
}};

}  // namespace

SevenGoalMgr* SevenGoalMgr::GetInstance() {
    return singleton<SevenGoalMgr>();
}

SevenGoalMgr::SevenGoalMgr() = default;
SevenGoalMgr::~SevenGoalMgr() = default;

void SevenGoalMgr::sendFetchSevenGoalInfoReq() {
    askAndWait<SevenGoal_Request>(SEVEN_GOAL_FETCH);
}
void SevenGoalMgr::sendFetchGoalRewardReq(int day) {
    askAndWait<SevenGoal_Request>(SEVEN_GOAL_REWARD, [day](SevenGoal_Request& request) {
        request.stRequestParam.stDrawGoalRewardReq.wGoalID = static_cast<uint16_t>(day);
    });
}
void SevenGoalMgr::sendFetchSubGoalRewardReq(int subGoalId) {
    askAndWait<SevenGoal_Request>(SEVEN_GOAL_SUB_REWARD, [subGoalId](SevenGoal_Request& request) {
        request.stRequestParam.stDrawSubGoalRewardReq.wSubGoalID = static_cast<uint16_t>(subGoalId);
    });
}

const GoalInfo* SevenGoalMgr::goalOf(int day) const {
    // Day 1 lies at element 0, so with seven entries the days 1 to 7 are found while 0 and 8 give
    // null. The pointer lasts only until goals_ is cleared or refilled.
    return day >= 1 && day <= static_cast<int>(goals_.size()) ? &goals_[static_cast<size_t>(day) - 1] : nullptr;
}

void SevenGoalMgr::updateDayListView(int day) {
    if (auto* dialog = whileOpen(dialog_)) dialog->setUIByDay(day);
}

// --- Answers. The window may have been closed meanwhile, and then the list is empty.

void SevenGoalMgr::onFetchSevenGoalInfoRsp(std::span<const GoalInfo> goals) {
    constexpr int goalsAreOver = 365;
    clearData();
    const int day = player()->getRegisterDays();
    // Today must lie both in the week and in the list: with five entries day 3 opens its page, day
    // 6 only reaches the log, and day 8 gets the message.
    const bool hasGoals = day >= 1 && day <= std::min(week, static_cast<int>(goals.size()));
    if (auto* dialog = whileOpen(dialog_); dialog && !hasGoals) dialog->show(false);
    if (day > week) {
        quests()->NotifyQuestDisplayStatus();  // without the entry of the first week
        return tell(gameText(goalsAreOver, {day}));
    }
    if (!hasGoals) return engine::log("registerDay is %d", day);
    goals_.assign(goals.begin(), goals.end());
    madeOnce(dialog_)->show(true);
    dialog_->setUIByDay(day);
}

void SevenGoalMgr::refresh(int day) {
    SevenGoalDialog* const dialog = whileOpen(dialog_);
    // Turns no pages: if day 4 is on screen when the answer for day 2 comes, only goals_ has
    // changed, and the new status shows once the player turns to day 2.
    if (dialog && dialog->day() == day) dialog->setUIByDay(day);
}

void SevenGoalMgr::onFetchGoalRewardRsp(int day) {
    if (!goalOf(day)) return;
    goals_[static_cast<size_t>(day) - 1].bStatus = SEVEN_GOAL_REWARDED;
    refresh(day);
    std::vector<tagGeneralThing> rewards;
    config<SevenGoalConfigData>().getAwardInfoByDay(day, rewards);
    popups()->ShowRewards(rewards);
}

void SevenGoalMgr::onFetchSubGoalRewardRsp(int subGoalId) {
    int day = 0, index = 0;
    // Day 0 is never in goals_, so an id that leaves day at its starting 0 ends at the check
    // below.
    SevenGoalConfigData::getSubTaskIndexBySubID(subGoalId, day, index);
    const GoalInfo* const goal = goalOf(day);
    if (!goal || index < 0 || index >= goal->wNumber) return;
    goals_[static_cast<size_t>(day) - 1].astSubGoalInfo[index].bStatus = SEVEN_GOAL_REWARDED;
    refresh(day);
    // Without a row in the table the goal is still marked as rewarded; only the popup is left out.
    if (const tagSubGoal_Client* row = config<SevenGoalConfigData>().getSubGoalInfo(day, index)) {
        const tagGeneralThing reward{row->iAwardID, row->iAwardNum};
        popups()->ShowRewards({&reward, 1});
    }
}
