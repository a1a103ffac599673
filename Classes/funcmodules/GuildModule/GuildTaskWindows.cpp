// The part of `GuildMgr` that keeps the windows for the guild's tasks.
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/GuildModule/GuildMaterialChoice.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskInfoDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/rewardTask/GuildRewardTaskPublishDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/task/GuildTaskDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/task/GuildTaskMembers.h"
#include "engine/core/Singleton.h"

using PelkoProtocol::AcceInfo;

namespace {

// A slot is empty until `madeOnce` fills it. The methods that go through `whileOpen` do nothing
// while their window is hidden, so a window has to be shown before it is given data.
struct TaskWindows {
    engine::Ref<GuildTaskDialog> task;
    engine::Ref<GuildMemberTaskInfoDialog> members;
    engine::Ref<GuildTaskAllAwardDialog> stages;
    engine::Ref<GuildRewardTaskDialog> reward;
    engine::Ref<GuildRewardTaskPublishDialog> publish;
    engine::Ref<GuildRewardTaskInfoDialog> takers;
};

TaskWindows& taskWindows() {
    return *singleton<TaskWindows>();
}

}  // namespace

// --- Tasks for all.

void GuildMgr::ShowGuildTaskDialog(bool show, int now) {
    // The window is fetched for hiding too, but `now` is used only when it is shown. The time is
    // set before the table is updated, so that the update can rely on it.
    GuildTaskDialog* const dialog = madeOnce(taskWindows().task);
    dialog->show(show);
    if (!show) return;
    dialog->setCurrentTime(now);
    dialog->updateTaskPageTableView();
}

int GuildMgr::getCurrentTaskID() const {
    const auto* dialog = whileOpen(taskWindows().task);
    // A caller has to take -1 as "no window open", not as a task.
    return dialog ? dialog->getCurrentTaskID() : -1;
}

int GuildMgr::getPersonAwardLimit() const {
    const auto* dialog = whileOpen(taskWindows().task);
    // Here too -1 means that the window is hidden, so it must not be used as a limit.
    return dialog ? dialog->getPersonAwardLimit() : -1;
}

void GuildMgr::SetGuildTaskDialogData(const PelkoProtocol::GuildTaskOneInfo& task) {
    if (auto* dialog = whileOpen(taskWindows().task)) dialog->setData(task);
}

void GuildMgr::showTaskAnew(int taskId) {
    if (auto* dialog = whileOpen(taskWindows().task)) dialog->updataCurrentTaskInfo(taskId);
}

void GuildMgr::ShowGuildMaterialNumSelectDialog(const AcceInfo& item, int) {
    // The unnamed number is ignored. No task is passed on here, unlike in the choice for reward
    // tasks below.
    NumberSelectDialog::choose(guildMaterialChoice(item));
}

void GuildMgr::submitTaskMaterail(int count) {
    // The count goes to whatever task window is open now. If it was closed while the player chose,
    // nothing is submitted.
    if (auto* dialog = whileOpen(taskWindows().task)) dialog->submitMaterial(count);
}

void GuildMgr::ShowGuildMemberTaskInfoDialog(bool show) {
    madeOnce(taskWindows().members)->show(show);
}

void GuildMgr::SetGuildMemberInfoTaskID(int taskId) {
    // Call this after `ShowGuildMemberTaskInfoDialog(true)`; an ID that arrives while the window
    // is hidden is not kept.
    if (auto* dialog = whileOpen(taskWindows().members)) dialog->setTaskID(taskId);
}

void GuildMgr::showTaskMembersAnew() {
    if (auto* dialog = whileOpen(taskWindows().members)) dialog->updateTableView();
}

void GuildMgr::ShowGuildTaskAllAwardDialog(bool show, int taskId) {
    madeOnce(taskWindows().stages)->show(show);
    // The slot can be used directly, since `madeOnce` filled it just above. `taskId` doesn't
    // matter when hiding.
    if (show) taskWindows().stages->setData(taskId);
}

// --- Reward tasks.

void GuildMgr::showGuildRewardTaskDialog(const PelkoProtocol::GuildOfferTaskOneInfo& task) {
    madeOnce(taskWindows().reward)->showDialog(task);
}

void GuildMgr::showRewardTaskProgress(const PelkoProtocol::OfferTaskSubmitGuildCSRsp& progress) {
    // Progress isn't stored here, so an answer that comes after the window was closed has no
    // effect on it.
    if (auto* dialog = whileOpen(taskWindows().reward)) dialog->updateData(progress);
}

void GuildMgr::showRewardTaskPosted() {
    if (auto* dialog = whileOpen(taskWindows().reward)) dialog->packetsPosted();
}

void GuildMgr::ShowGuildRewardTaskNumSelectDialog(const AcceInfo& item, int taskId) {
    // The task goes along with the item, so this choice belongs to one reward task and not to the
    // task window above.
    NumberSelectDialog::choose(guildMaterialChoice(item, taskId));
}

void GuildMgr::showRewardTaskPublishDialog(int publicationsLeft) {
    madeOnce(taskWindows().publish)->showDialog(publicationsLeft);
}

void GuildMgr::showPacketsAnew() {
    // Both windows show buttons for the packets and either may be open without the other, so each
    // is checked by itself.
    if (auto* dialog = whileOpen(taskWindows().publish)) dialog->UpdateHBBtnList();
    if (auto* dialog = whileOpen(taskWindows().reward)) dialog->UpdateHBBtnState();
}

void GuildMgr::showRewardTaskInfoDialog(const std::vector<notesInfo>& notes) {
    madeOnce(taskWindows().takers)->show(true);
    // The notes are handed over after the window is shown, and replace nothing in `GuildPackets`:
    // they are passed as const.
    taskWindows().takers->setData(notes);
}
