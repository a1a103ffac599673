// Tasks that reward the player for spending.
#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/RewardDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/DiscountConfigData.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"

using namespace PelkoProtocol;

namespace {

// A ready task can be collected now. A collected one is no longer announced as new.
enum TaskStatus { ready = 2, collected = 3 };

std::span<const DiscountTask> tasksOf(const DiscountTaskList& list) {
    return {list.astTaskList, list.bNumber};
}

}  // namespace

RewardDialog* QuestMgr::getRewardDialog() {
    return madeOnce(rewardDialog_);
}

void QuestMgr::popRewardDialog(bool show) {
    // Unless this parameter is 1, the call does nothing, whether it is to show or to hide.
    if (gameParameter(parameters::spendingRewards) != 1) return;
    getRewardDialog()->show(show);
    getRewardDialog()->setData(discounts_);
}

void QuestMgr::SendDiscountFetchRequest() {
    SendDiscountFetchMsg(nullptr);
}
void QuestMgr::SendDiscountFetchMsg(engine::Object*) {
    ask<Quest_Request>(QUEST_FETCH_DISCOUNT);
}

// This doesn't note the task for later. discountRewarded looks up the reward by selectedTask_,
// which has to be set separately through setDiscountSeletedTaskId.
void QuestMgr::collectDiscount(int taskId) {
    askOnce<Quest_Request>(QUEST_REWARD_DISCOUNT,
                           [=](auto& request) { request.stRequestParam.iRewardDiscountReq = taskId; });
}

void QuestMgr::discountsFetched(const DiscountTaskList& tasks) {
    setDiscountTaskList(tasks);
    if (popsRewardDialog_) popRewardDialog(true);
    // The wish holds for one list. Later lists open the dialog only if something in them can be
    // collected.
    popsRewardDialog_ = false;
}

void QuestMgr::setDiscountTaskList(const DiscountTaskList& tasks) {
    // The former list is kept because UpdateEnterBtnState finds new tasks by comparing ids with
    // it.
    const DiscountTaskList before = discounts_;
    discounts_ = tasks;
    for (DiscountTask& task : std::span(discounts_.astTaskList, discounts_.bNumber)) {
        // Turns the remaining seconds into a point in time, which stays right however late it is
        // read: 3600 seconds left at clock 1000000 become 1003600. The limit is applied in 64
        // bits, before the value is narrowed.
        const int64_t end = engine::Clock::seconds() + task.iRestSecs;
        task.iRestSecs = static_cast<int32_t>(std::min<int64_t>(end, INT32_MAX));
    }
    UpdateEnterBtnState(before);
    if (auto* rewardDialog = whileOpen(rewardDialog_)) rewardDialog->setData(discounts_);
}

void QuestMgr::UpdateEnterBtnState(const DiscountTaskList& before) {
    MainUI* const hud = MainUIMgr::getUI();
    // Without a HUD there are no buttons to set, and the dialog doesn't open by itself either.
    if (!hud) return;
    const auto isNew = [&](const DiscountTask& task) {
        return task.chStatus != collected &&
               std::ranges::count(tasksOf(before), task.iTaskID, &DiscountTask::iTaskID) == 0;
    };
    const bool canCollect = std::ranges::count(tasksOf(discounts_), ready, &DiscountTask::chStatus);
    if (std::ranges::any_of(tasksOf(discounts_), isNew)) hud->ShowRewardNewBtn(true);
    // Comes after the line for new tasks, so that a reward to collect wins over the sign for
    // something new.
    if (canCollect) hud->ShowRewardNewBtn(false);
    hud->ShowRewardLingBtn(canCollect);
    if (canCollect) popRewardDialog(true);
    hud->ResetQuestLayerPos();
}

void QuestMgr::discountRewarded(int result) {
    enum Result { done = 0, isCollected = 1, isUnknown = 2, isUnfinished = 3, isOver = 4 };
    constexpr int rewardIsGone = 533, taskIsUnfinished = 534, hasReward = 535, taskIsOver = 536;
    const tagDiscount_Client* task = config<DiscountConfigData>().getDiscountCfgByID(selectedTask_);
    // Cleared whatever the result, so a later answer can't hand out this task's reward again.
    selectedTask_ = -1;
    if (result == isCollected) tell(hasReward);
    if (result == isUnknown || result == isUnfinished) tell(taskIsUnfinished);
    if (result == isOver) tell(taskIsOver);
    if (result != done) return;
    // The server has agreed, but without a configured task there is nothing to show, so the player
    // gets a message instead.
    if (!task) return tell(rewardIsGone);
    for (auto [id, count] : {std::pair(task->dwAwardItemID1, task->dwAwardItemNum1),
                             std::pair(task->dwAwardItemID2, task->dwAwardItemNum2)}) {
        // A slot without an id or a count is empty. A task may fill one slot or both.
        if (id <= 0 || !count) continue;
        popups()->AddDialogQueue(CommDialogType::newItem, static_cast<int>(id), static_cast<int>(count), "",
                                 nullptr, 1, true);
    }
}
