/*
 * Fills two windows about a guild task: one with what each member has handed in, one with the
 * stages and what they bring. The first sends a request when it is given a task, and
 * updateTableView later takes the answer from the guild's data. The second needs no request, as
 * its rows come from the config table. Both keep the id of their task, which ties the rows to the
 * right data.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/task/GuildTaskMembers.h"

#include <span>

#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/Texts.h"
#include "data/tables/GuildTaskAllAwardConfigData.h"

using PelkoProtocol::TaskMemberInfo;

// --- The members' shares.

const LayoutBinding GuildMemberTaskInfoItemCell::layout{
    "panelGuild_questMembersProgressItem_layer",
    "UI/Guild/Quest/panelGuild_questMembersProgressItem.ccbi",
    {member<&GuildMemberTaskInfoItemCell::tfName>("tfName"),
     member<&GuildMemberTaskInfoItemCell::tfMemberProgress>("tfMemberProgress"),
     member<&GuildMemberTaskInfoItemCell::avatarHolder>("avatarHolder"),
     member<&GuildMemberTaskInfoItemCell::vipShellHolder>("vipShellHolder")},
    {}};

// The limit comes from the manager, as the record holds just the member's own amount: 5 handed in
// of 40 reads "5/40". A negative limit leaves the cell as it was.
void GuildMemberTaskInfoItemCell::setData(const TaskMemberInfo& share) {
    const int limit = guilds()->getPersonAwardLimit();
    if (limit < 0) return;
    tfMemberProgress->setText(engine::formatText("%d/%d", {static_cast<int>(share.dwTaskData), limit}));
    face_.show(share.ullMemberUid, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName}, true);
}

bool GuildMemberTaskInfoTableView::init(engine::Size size) {
    return PeopleList::init(size, {.cell = {700, 120}, .direction = engine::Direction::vertical, .grid = false});
}

const LayoutBinding GuildMemberTaskInfoDialog::layout{
    "panelGuild_questMembersProgress_layer",
    "UI/Guild/Quest/panelGuild_questMembersProgress.ccbi",
    {member<&GuildMemberTaskInfoDialog::listHolder>("listHolder")},
    {},
    &AbstractDialog::layout};

void GuildMemberTaskInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildMemberTaskInfoTableView>(listHolder);
}

void GuildMemberTaskInfoDialog::fetchAnew() {
    // Stays alive until the function returns, and so spans the request below.
    const Asked::Quietly quietly;
    guilds()->SendFetchGuildMemberTask(taskId_);
}

void GuildMemberTaskInfoDialog::setTaskID(int taskId) {
    // Stored before the request goes out, because updateTableView accepts only an answer with this
    // id.
    taskId_ = taskId;
    guilds()->SendFetchGuildMemberTask(taskId);
}

void GuildMemberTaskInfoDialog::updateTableView() {
    const auto& shares = guildData()->getGuildMemberTaskInfo();
    // After a change of task, the data may still be those of the task before; they must not appear
    // under the new one.
    if (shares.iTaskId != taskId_) return;
    // bTaskMemberCount bounds the array, so entries behind it never become rows.
    const std::span members(shares.astTaskMemberInfo, shares.bTaskMemberCount);
    list_->renewData({members.begin(), members.end()});
}

// --- The stages.

const LayoutBinding GuildTaskAllAwardItemCell::layout{
    "panelGuild_questRewardItem_layer",
    "UI/Guild/Quest/panelGuild_questRewardItem.ccbi",
    {member<&GuildTaskAllAwardItemCell::tfRewardLevel>("tfRewardLevel"),
     member<&GuildTaskAllAwardItemCell::tfProgress>("tfProgress"),
     member<&GuildTaskAllAwardItemCell::tfActive>("tfActive"), member<&GuildTaskAllAwardItemCell::tfExp>("tfExp"),
     member<&GuildTaskAllAwardItemCell::iconMemberReward1>("iconMemberReward1"),
     member<&GuildTaskAllAwardItemCell::tfDiamond>("tfDiamond"),
     member<&GuildTaskAllAwardItemCell::iconMemberReward2>("iconMemberReward2"),
     member<&GuildTaskAllAwardItemCell::tfGold>("tfGold")},
    {}};

void GuildTaskAllAwardItemCell::setData(const tagGuildTaskAllAward_Client& stage) {
    constexpr int textStage = 323;
    tfRewardLevel->setText(gameText(textStage, {stage.wStage}));
    tfProgress->setText(std::to_string(stage.iLow));
    tfActive->setText(std::to_string(stage.dwGuildActivity));
    tfExp->setText(std::to_string(stage.dwGuildExp));
    engine::Node* const holders[] = {iconMemberReward1, iconMemberReward2};
    engine::Label* const numbers[] = {tfDiamond, tfGold};
    // The cell has room for two items. With bItemNum = 1 the first place is filled and the second
    // emptied; a third item would not be shown. Emptying matters because the cell may have shown a
    // stage with more items before.
    for (int i = 0; i < 2; ++i) {
        const bool isThere = i < stage.bItemNum;
        numbers[i]->setText(isThere ? std::to_string(stage.astItem[i].dwItemNum) : "");
        if (isThere)
            icons_[i].show(holders[i], static_cast<int>(stage.astItem[i].dwItemID));
        else
            icons_[i].clear();
    }
}

bool GuildTaskAllAwardTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {900, 60}, .direction = engine::Direction::vertical, .grid = false});
}

// A task that the table doesn't know leaves the list as it is. Otherwise taskId_ and stages_
// change together, since fillCell needs both to find a row, and the old stages are cleared before
// the new ones are fetched.
void GuildTaskAllAwardTableView::setTask(int taskId) {
    const auto& table = config<GuildTaskAllAwardConfigData>();
    if (!table.isTaskExist(taskId)) return;
    taskId_ = taskId;
    stages_.clear();
    table.getTaskAwardIdx(taskId, stages_);
    reload();
}

// The row is only an index into stages_; the number found there is what the table is asked for.
// With stages_ = {1, 2, 3}, row 0 shows stage 1.
void GuildTaskAllAwardTableView::fillCell(engine::TableCell* cell, int row) {
    const auto* stage =
        config<GuildTaskAllAwardConfigData>().getGuildTaskAllAwardInfo(taskId_, stages_[static_cast<size_t>(row)]);
    if (stage) static_cast<GuildTaskAllAwardItemCell*>(cell)->setData(*stage);
}

const LayoutBinding GuildTaskAllAwardDialog::layout{
    "panelGuild_questReward_layer",
    "UI/Guild/Quest/panelGuild_questReward.ccbi",
    {member<&GuildTaskAllAwardDialog::rewardsHolder>("rewardsHolder")},
    {},
    &AbstractDialog::layout};

void GuildTaskAllAwardDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildTaskAllAwardTableView>(rewardsHolder);
}
