/*
 * Runs the window of the guild's tasks: the column of tasks, the time left, the player's own
 * stages and the guild's. The task on show is a copy in task_, and setData redraws the window from
 * it. New data reach setData through updateTaskPageTableView or updataCurrentTaskInfo, which both
 * look the task up in the guild's data by its id. A timer, started by setCurrentTime, counts down
 * to end_ and closes the window once that has passed. Buttons read task_ at the moment of the
 * press and send their requests through guilds().
 */
#include "Classes/funcmodules/GuildModule/UI/inside/task/GuildTaskDialog.h"

#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/GuildTaskAllAwardConfigData.h"
#include "data/tables/GuildTaskConfigData.h"
#include "data/tables/GuildTaskPersonAwardConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/device/Clock.h"
#include "engine/device/TimeUtility.h"

using PelkoProtocol::GuildTaskOneInfo;

namespace {

enum { aboutTasks = 345, topLevel = 362 };  // numbers of texts

int held(int itemId) {
    return StorageMgr::GetInstance()->getMetarialNumByID(itemId);
}
// A whole of 0 gives 0 and spares the division. The result isn't capped: percent(30, 20) is 150.
float percent(int part, int whole) {
    return whole > 0 ? 100.f * static_cast<float>(part) / static_cast<float>(whole) : 0;
}
std::string share(int part, int whole) {
    return engine::formatText("%d/%d", {part, whole});
}

}  // namespace

// The strings must match the names in the ccbi file. Both tab buttons lead to selectTab, which
// tells them apart by the sender.
const LayoutBinding GuildTaskDialog::layout{
    "panelGuild_questLayer",
    "UI/Guild/Quest/panelGuild_quest.ccbi",
    {member<&GuildTaskDialog::menuHolder>("menuHolder"),
     member<&GuildTaskDialog::tfName>("tfName"),
     member<&GuildTaskDialog::tfNumLeft>("tfNumLeft"),
     member<&GuildTaskDialog::iconHolder>("iconHolder"),
     member<&GuildTaskDialog::tfLeftTime>("tfLeftTime"),
     member<&GuildTaskDialog::btnWinHelp>("btnWinHelp"),
     member<&GuildTaskDialog::personalGroup>("personalGroup"),
     member<&GuildTaskDialog::tfPersonalBar>("tfPersonalBar"),
     member<&GuildTaskDialog::personalBar_holder>("personalBar_holder"),
     member<&GuildTaskDialog::personalBar_bar>("personalBar_bar"),
     member<&GuildTaskDialog::personalBar_pointHolder>("personalBar_pointHolder"),
     member<&GuildTaskDialog::personalRewardsHolder>("personalRewardsHolder"),
     member<&GuildTaskDialog::tfPersonalCurrentRewards>("tfPersonalCurrentRewards"),
     member<&GuildTaskDialog::tfPersonalNextRewards>("tfPersonalNextRewards"),
     member<&GuildTaskDialog::tfPersonalComplete>("tfPersonalComplete"),
     member<&GuildTaskDialog::btnPeronalGetRewards>("btnPeronalGetRewards"),
     member<&GuildTaskDialog::btnMenuPersonal>("btnMenuPersonal"),
     member<&GuildTaskDialog::guildGroup>("guildGroup"),
     member<&GuildTaskDialog::tfGuildBar>("tfGuildBar"),
     member<&GuildTaskDialog::guildBar_holder>("guildBar_holder"),
     member<&GuildTaskDialog::guildBar_bar>("guildBar_bar"),
     member<&GuildTaskDialog::guildRewardsHolder>("guildRewardsHolder"),
     member<&GuildTaskDialog::tfGuildBarProgress>("tfGuildBarProgress"),
     member<&GuildTaskDialog::btnMenuGuild>("btnMenuGuild")},
    {menuItem<&GuildTaskDialog::selectTab>("btnMenuPersonal"),
     menuItem<&GuildTaskDialog::selectTab>("pressMenuGuild"), button<&GuildTaskDialog::_onSubmit>("pressSubmit"),
     button<&GuildTaskDialog::_showTaskMemberInfo>("pressProgress"),
     button<&GuildTaskDialog::_showGuildAllAwardList>("pressHelp"),
     button<&GuildTaskDialog::_onAward>("pressPeronalGetRewards"),
     button<&GuildTaskDialog::_pressHelp>("pressWinHelp")},
    &AbstractDialog::layout};

// Lists and bars are made here, inside holders that the layout has bound. setData uses them
// without a check, so it must not run before this.
void GuildTaskDialog::_initUI() {
    AbstractDialog::_initUI();
    tabs_.build({{btnMenuPersonal, {personalGroup}}, {btnMenuGuild, {guildGroup}}});
    tasks_ = ListLayer::createIn<GuildTaskTableView>(menuHolder);
    personalAwards_ = ListLayer::createIn<GuildAwardTableView>(personalRewardsHolder);
    guildAwards_ = ListLayer::createIn<GuildAwardTableView>(guildRewardsHolder);
    personalProgress_ = engine::ProgressBar::replace(personalBar_bar, personalBar_holder);
    guildProgress_ = engine::ProgressBar::replace(guildBar_bar, guildBar_holder);
}

void GuildTaskDialog::fetchAnew() {
    // A named local, so that it lives until the function returns and still stands while the
    // request is sent.
    const Asked::Quietly quietly;
    guilds()->SendFetchTaskData();
}

// With task_ back at id -1, the next updateTaskPageTableView finds no match and starts with the
// first task. An end_ of 0 makes _onTimer do nothing.
void GuildTaskDialog::_afterClose() {
    AbstractDialog::_afterClose();
    timer_.stop();
    end_ = 0;
    task_ = none;
}

void GuildTaskDialog::setCurrentTime(int now) {
    constexpr int second = 1000;
    // now is in seconds, the steady clock in milliseconds; the product is made in 64 bits, as it
    // wouldn't fit into 32. With now = 1000 and a steady clock of 400000, the lead is 600000.
    clockLead_ = now * int64_t{1000} - engine::Clock::steady();
    timer_.every(second, {this, &GuildTaskDialog::_onTimer});
}

// Stays with the task on show, with its new figures, as long as the list still has it; otherwise
// the first task takes its place. An empty list changes nothing.
void GuildTaskDialog::updateTaskPageTableView() {
    const auto& tasks = guildData()->getGuildTaskInfo();
    const auto shown = std::ranges::find(tasks, task_.iTaskId, &GuildTaskOneInfo::iTaskId);
    if (!tasks.empty()) setData(shown == tasks.end() ? tasks.front() : *shown);
}

void GuildTaskDialog::setData(const GuildTaskOneInfo& task) {
    tabs_.select(btnMenuPersonal);
    // Set before the steps below, since they read task_ and not the parameter.
    task_ = task;
    tasks_->setData(guildData()->getGuildTaskInfo());
    showMaterial();
    showEnd();
    _personAwardInfo();
    _personProgress();
    _allInfo();
}

// News of a task that isn't on show is dropped here. Its figures stay in the guild's data, where a
// tap in the column of tasks looks them up.
void GuildTaskDialog::updataCurrentTaskInfo(int taskId) {
    if (taskId != task_.iTaskId) return;
    const auto& tasks = guildData()->getGuildTaskInfo();
    const auto task = std::ranges::find(tasks, taskId, &GuildTaskOneInfo::iTaskId);
    if (task != tasks.end()) setData(*task);
}

void GuildTaskDialog::showMaterial() {
    const auto* material = config<MaterialConfigData>().getMaterialConfigByID(task_.iTaskTargetItemId);
    if (!material) return;
    tfName->setText(material->szName);
    tfNumLeft->setText(std::to_string(held(task_.iTaskTargetItemId)));
    icon_.show(iconHolder, task_.iTaskTargetItemId);
}

// --- The time until the task ends.

void GuildTaskDialog::showEnd() {
    const auto* row = config<GuildTaskConfigData>().getGuildTaskInfoByTaskID(task_.iTaskId);
    if (!row) return;
    std::time_t end = 0;
    // A negative result counts as a time that can't be read. end_ is then 0, which blanks the
    // label and keeps _onTimer from closing the window.
    end_ = TesselLib::CTimeUtility::ConvertTimeStringToUnixTime(row->szEndTime, end) < 0 ? 0 : end;
    tfLeftTime->setText(end_ ? PelkoUtil::toDayHHMMSSInChinese(secondsLeft(), 2) : "");
}

// Adding the lead to the steady clock gives the server's time. With a lead of 600000 and a steady
// clock of 405500 that is 1005 whole seconds, so an end_ of 1065 leaves 60. The result is negative
// once the end has passed, and means nothing while end_ is 0.
int64_t GuildTaskDialog::secondsLeft() const {
    return end_ - (engine::Clock::steady() + clockLead_) / 1000;
}

void GuildTaskDialog::_onTimer() {
    const int64_t left = secondsLeft();
    // Must come before the test for a passed end: with end_ at 0 the difference would be far below
    // 0 and close the window.
    if (!end_) return;
    // At exactly 0 the window still stands and shows the zero; a later tick closes it.
    if (left < 0) return show(false);
    tfLeftTime->setText(PelkoUtil::toDayHHMMSSInChinese(left, 2));
}

// --- The player's own share.

bool GuildTaskDialog::isClaimed(int stage) const {
    constexpr int bits = 32;
    // Stage 1 is the lowest bit: a flag of 5, binary 101, means that stages 1 and 3 are claimed.
    // Stages above 32 have no bit and count as not claimed; testing that first keeps the shift
    // below the width of the flag. stage must be at least 1.
    return stage <= bits && task_.dwTaskAwardFlag >> (stage - 1) & 1;
}

// Goes upwards from stage 1, so older awards are offered before newer ones. With three stages
// reached and a flag of 1, the answer is 2.
int GuildTaskDialog::claimable() const {
    const int reached = config<GuildTaskPersonAwardConfigData>().getCurrentAwardID(
        task_.iTaskId, static_cast<int>(task_.dwTaskData));
    for (int stage = 1; stage <= reached; ++stage) {
        if (!isClaimed(stage)) return stage;
    }
    return 0;
}

// Three cases. An award that waits is shown with the button enabled. If none waits, the stage
// after the last one reached is shown with the button disabled. If the table has no such stage,
// the text for completion replaces the awards. With two stages reached and both claimed, open is 0
// and next is 3, so the row for stage 3 decides between the last two cases.
void GuildTaskDialog::_personAwardInfo() {
    const auto& table = config<GuildTaskPersonAwardConfigData>();
    const int open = claimable();
    const int next = table.getCurrentAwardID(task_.iTaskId, static_cast<int>(task_.dwTaskData)) + 1;
    const auto* stage = table.getGuildTaskPersonAwardInfo(task_.iTaskId, open ? open : next);
    tfPersonalCurrentRewards->setVisible(open);
    btnPeronalGetRewards->setVisible(stage);
    btnPeronalGetRewards->setEnabled(open);
    tfPersonalNextRewards->setVisible(!open && stage);
    tfPersonalComplete->setVisible(!stage);
    personalRewardsHolder->setVisible(stage);
    if (stage) personalAwards_->setPersonAwardData(*stage);
}

void GuildTaskDialog::_personProgress() {
    std::vector<int> stages;
    config<GuildTaskPersonAwardConfigData>().getPersonAwardStageVec(task_.iTaskId, stages);
    // Comes before the early return, so that a task without stages doesn't keep the marks of the
    // one before.
    personalBar_pointHolder->removeAllChildren();
    // Takes the stages to be in rising order: the last stands for the full bar, and the marks are
    // placed in proportion to it.
    limit_ = stages.empty() ? 0 : stages.back();
    const int progress = static_cast<int>(task_.dwTaskData);
    personalProgress_->setPercentage(percent(progress, limit_));
    tfPersonalBar->setText(share(progress, limit_));
    if (limit_ <= 0) return;
    const engine::Size bar = personalBar_holder->contentSize();
    for (size_t i = 0; i < stages.size(); ++i) {
        // Stages count from 1, the vector from 0. For stages at 10, 20 and 40 on a bar 400 wide,
        // the marks stand at 100, 200 and 400.
        const int stage = static_cast<int>(i) + 1;
        auto* mark = engine::make<GuildBarPointItem>();
        mark->setData(isClaimed(stage), task_.iTaskId, stage);
        mark->setPosition(
            {bar.width * static_cast<float>(stages[i]) / static_cast<float>(limit_), bar.height / 2});
        personalBar_pointHolder->addChild(mark);
    }
}

// --- The guild's share.

void GuildTaskDialog::_allInfo() {
    const auto& table = config<GuildTaskAllAwardConfigData>();
    const int reached = table.getCurrentAwardID(task_.iTaskId, task_.iGuildTaskData);
    // Before the first stage is reached, the awards of stage 1 are shown as the ones to work for.
    const auto* stage = table.getGuildTaskAllAwardInfo(task_.iTaskId, std::max(reached, 1));
    const auto* next = table.getGuildTaskAllAwardInfo(task_.iTaskId, reached + 1);
    if (!stage) return;
    // The bar covers just the stretch between two stages. If stage 1 begins at 100 and stage 2 at
    // 300, a sum of 150 gives done = 50 of 200, which is 25 percent. Below stage 1 the count
    // starts from 0. At the last stage there is no next, so the bar is empty and a text stands in
    // place of the goal.
    const int from = reached ? stage->iLow : 0, done = task_.iGuildTaskData - from;
    tfGuildBar->setText("LV" + std::to_string(reached));
    guildProgress_->setPercentage(next ? percent(done, next->iLow - from) : 0);
    tfGuildBarProgress->setText(next ? share(done, next->iLow - from)
                                     : engine::formatText("%d/%s", {done, gameText(topLevel)}));
    guildAwards_->setAllAwardData(*stage);
}

// --- Buttons.

void GuildTaskDialog::_onSubmit() {
    const int count = held(task_.iTaskTargetItemId);
    if (count <= 0) return tell(texts::noneInWarehouse);
    // count is at least 1 here, so the cast to unsigned can't turn a negative number into a huge
    // one.
    guilds()->ShowGuildMaterialNumSelectDialog(
        {.dwAcceID = static_cast<uint32_t>(task_.iTaskTargetItemId), .dwCount = static_cast<uint32_t>(count)}, 0);
}

// Task and item come from task_, so count must be meant for the task that is on show at this
// moment.
void GuildTaskDialog::submitMaterial(int count) {
    guilds()->SendSubmitTaskItem(task_.iTaskId, task_.iTaskTargetItemId, count);
}

void GuildTaskDialog::_onAward() {
    // Works the stage out again instead of keeping the one that was drawn, so the request fits the
    // present task_. A 0 sends nothing.
    if (const int stage = claimable()) guilds()->SendFetchGuildTaskAward(task_.iTaskId, stage);
}

void GuildTaskDialog::_showTaskMemberInfo() {
    guilds()->ShowGuildMemberTaskInfoDialog(true);
    guilds()->SetGuildMemberInfoTaskID(task_.iTaskId);
}

void GuildTaskDialog::_showGuildAllAwardList() {
    guilds()->ShowGuildTaskAllAwardDialog(true, task_.iTaskId);
}

void GuildTaskDialog::_pressHelp(engine::Node* sender, unsigned event) {
    UIUtil::PressHelp(sender, event, aboutTasks, btnWinHelp, engine::Align::left, -20);
}
