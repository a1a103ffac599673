/*
 * Draws the window of the first week: a column of days, the goals of the chosen day and the reward
 * for the whole day. setUIByDay feeds all three lists, and each list sets its own fields before
 * reload, because cellCount and fillCell read them. A press on a day goes to the manager, which
 * turns the page. A press on a reward button only sends a request, and the page is drawn again
 * when the answer has changed the manager's list. Closing the window empties that list.
 */
#include "Classes/funcmodules/SevenGoalModule/UI/SevenGoalDialog.h"

#include <algorithm>
#include <span>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/QuestModule/WorkIcon.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/SevenGoalConfigData.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"

using engine::formatText;
using namespace PelkoProtocol;

namespace {

// Shows the button that takes a reward, or that it has been taken.
void showReward(int status, engine::Button* take, engine::Node* taken) {
    // Three states: an unmet goal shows the button disabled, a met one shows it enabled, and a
    // rewarded one hides it and shows the mark instead.
    take->setVisible(status != SEVEN_GOAL_REWARDED);
    take->setEnabled(status == SEVEN_GOAL_MET);
    taken->setVisible(status == SEVEN_GOAL_REWARDED);
}

}  // namespace

// --- The cell of a day.

const LayoutBinding SevenGoalDayListItemCell::layout{
    "panel7DaysTarget_menuItem_layer",
    "UI/Panel/panel7DaysTarget/panel7DaysTarget_menuItem.ccbi",
    {member<&SevenGoalDayListItemCell::iconDone>("iconDone"), member<&SevenGoalDayListItemCell::icon1>("icon1"),
     member<&SevenGoalDayListItemCell::icon2>("icon2"), member<&SevenGoalDayListItemCell::icon3>("icon3"),
     member<&SevenGoalDayListItemCell::icon4>("icon4"), member<&SevenGoalDayListItemCell::icon5>("icon5"),
     member<&SevenGoalDayListItemCell::icon6>("icon6"), member<&SevenGoalDayListItemCell::icon7>("icon7"),
     member<&SevenGoalDayListItemCell::btnMenu>("btnMenu"),
     member<&SevenGoalDayListItemCell::lockGroup>("lockGroup"),
     member<&SevenGoalDayListItemCell::unLockGroup>("unLockGroup")},
    {button<&SevenGoalDayListItemCell::_pressIcon>("pressMenu")}};

void SevenGoalDayListItemCell::setData(const GoalInfo& goal, int day, bool selected, bool open) {
    constexpr uint8_t solid = 255, dim = 102;
    day_ = day;
    engine::Sprite* const icons[] = {icon1, icon2, icon3, icon4, icon5, icon6, icon7};
    for (int i = 0; i < static_cast<int>(std::size(icons)); ++i) {
        // The pictures count from 1 and the array from 0: for day 3 only icons[2], which is icon3,
        // stays visible.
        icons[i]->setVisible(i + 1 == day);
        icons[i]->setOpacity(open ? solid : dim);
    }
    unLockGroup->setVisible(open);
    lockGroup->setVisible(!open);
    // Also shown while the reward is still to be taken: any status but SEVEN_GOAL_OPEN counts as
    // done.
    iconDone->setVisible(goal.bStatus != SEVEN_GOAL_OPEN);
    // A locked day can't be turned to, and the day already shown needs no second press.
    btnMenu->setEnabled(open && !selected);
}

void SevenGoalDayListItemCell::_pressIcon() {
    firstWeek()->updateDayListView(day_);
}

bool SevenGoalDayListTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {100, 70}, .direction = engine::Direction::vertical, .grid = false}))
        return false;
    getTableView()->setScrollLocked(true);
    return true;
}

void SevenGoalDayListTableView::changeIdx(int day) {
    selected_ = day;
    reload();
}

int SevenGoalDayListTableView::cellCount() {
    return static_cast<int>(firstWeek()->goals().size());
}

void SevenGoalDayListTableView::fillCell(engine::TableCell* cell, int row) {
    // Row 0 is day 1. On the third day the rows 0 to 2 are open and the rest are locked.
    const int day = row + 1, today = player()->getRegisterDays();
    // goalOf is dereferenced unchecked because cellCount takes the number of rows from the same
    // list; a row beyond it would give null.
    static_cast<SevenGoalDayListItemCell*>(cell)->setData(*firstWeek()->goalOf(day), day, day == selected_,
                                                          day <= today);
}

// --- The cell of a goal.

const LayoutBinding SevenGoalTaskItemCell::layout{
    "panel7DaysTarget_questItem_layer",
    "UI/Panel/panel7DaysTarget/panel7DaysTarget_questItem.ccbi",
    {member<&SevenGoalTaskItemCell::tfTargetNumber>("tfTargetNumber"),
     member<&SevenGoalTaskItemCell::tfInfo>("tfInfo"), member<&SevenGoalTaskItemCell::iconHolder>("iconHolder"),
     member<&SevenGoalTaskItemCell::rewardIconHolder>("rewardIconHolder"),
     member<&SevenGoalTaskItemCell::tfRewardsValue>("tfRewardsValue"),
     member<&SevenGoalTaskItemCell::btnGetRewards>("btnGetRewards"),
     member<&SevenGoalTaskItemCell::iconDone>("iconDone")},
    {button<&SevenGoalTaskItemCell::_onGetAwards>("pressGetRewards")}};

void SevenGoalTaskItemCell::setData(int day, int index, const SubGoalInfo& goal) {
    // The id that the server is asked with: the second goal of day 3 has index 1 and gets 3 * 100
    // + 1 + 1 = 302. Ids stay apart as long as a day has no more than 100 goals.
    id_ = day * 100 + index + 1;
    const tagSubGoal_Client* const row = config<SevenGoalConfigData>().getSubGoalInfo(day, index);
    // Without a row in the table the cell keeps what it showed and only id_ is new.
    if (!row) return;
    icon_.show(iconHolder, iconOfWork(row->iNodeType, row->iItemID));
    tfTargetNumber->setText(formatText("%d/%d", {goal.wCount, row->iNeedNum}));
    tfInfo->setText(row->szDesc);
    rewardIcon_.show(rewardIconHolder, row->iAwardID);
    tfRewardsValue->setText(formatText("+%d", {row->iAwardNum}));
    showReward(goal.bStatus, btnGetRewards, iconDone);
}

void SevenGoalTaskItemCell::_onGetAwards() {
    firstWeek()->sendFetchSubGoalRewardReq(id_);
}

bool SevenGoalTaskTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {260, 310}, .grid = false});
}

void SevenGoalTaskTableView::setData(int day, const GoalInfo& goal) {
    constexpr int inView = 3;
    day_ = day;
    // A copy, so the rows don't depend on the manager's list, which is cleared when the window
    // closes.
    goal_ = goal;
    // Up to three goals the list stands still; from the fourth on it can be scrolled.
    getTableView()->setScrollLocked(goal.wNumber <= inView);
    reload();
}

void SevenGoalTaskTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<SevenGoalTaskItemCell*>(cell)->setData(day_, row, goal_.astSubGoalInfo[row]);
}

// --- The day's own reward.

const LayoutBinding SevenGoalAwardItemCell::layout{"panel7DaysTarget_rewardsItem_layer",
                                                   "UI/Panel/panel7DaysTarget/panel7DaysTarget_rewardsItem.ccbi",
                                                   {member<&SevenGoalAwardItemCell::iconHolder>("iconHolder"),
                                                    member<&SevenGoalAwardItemCell::tfNumber>("tfNumber")},
                                                   {}};

void SevenGoalAwardItemCell::setData(const tagGeneralThing& reward) {
    icon_.show(iconHolder, reward.dwItemID);
    tfNumber->setText(formatText("+%d", {reward.dwItemNum}));
}

bool SevenGoalAwardTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {155, 64}, .grid = false})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

void SevenGoalAwardTableView::setData(int day) {
    config<SevenGoalConfigData>().getAwardInfoByDay(day, rewards_);
    reload();
}

void SevenGoalAwardTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<SevenGoalAwardItemCell*>(cell)->setData(rewards_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding SevenGoalDialog::layout{
    "panel7DaysTarget_layer",
    "UI/Panel/panel7DaysTarget/panel7DaysTarget.ccbi",
    {member<&SevenGoalDialog::menuHolder>("menuHolder"), member<&SevenGoalDialog::targetHolder>("targetHolder"),
     member<&SevenGoalDialog::rewardsHolder>("rewardsHolder"), member<&SevenGoalDialog::tfProgress>("tfProgress"),
     member<&SevenGoalDialog::btnGetRewards>("btnGetRewards"),
     member<&SevenGoalDialog::iconTodayDone>("iconTodayDone"), member<&SevenGoalDialog::btnHelp>("btnHelp")},
    {button<&SevenGoalDialog::_onGetAwards>("pressGetRewards"), button<&SevenGoalDialog::_pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void SevenGoalDialog::_initUI() {
    AbstractDialog::_initUI();
    days_ = ListLayer::createIn<SevenGoalDayListTableView>(menuHolder);
    goals_ = ListLayer::createIn<SevenGoalTaskTableView>(targetHolder);
    rewards_ = ListLayer::createIn<SevenGoalAwardTableView>(rewardsHolder);
}

void SevenGoalDialog::setUIByDay(int day) {
    const GoalInfo* const goal = firstWeek()->goalOf(day);
    // A day outside the list leaves the page, and day_ with it, as it was.
    if (!goal) return engine::log("error day input : %d", day);
    // day_ must match the page: the manager's refresh compares with it, and _onGetAwards asks for
    // the reward of this day.
    day_ = day;
    days_->changeIdx(day);
    goals_->setData(day, *goal);
    rewards_->setData(day);
    const std::span parts(goal->astSubGoalInfo, goal->wNumber);
    // Any status other than 0 counts, so a goal doesn't have to be rewarded first: of five goals
    // with two at 0 the label reads 3/5.
    const auto met = std::ranges::count_if(parts, [](const SubGoalInfo& part) { return part.bStatus != 0; });
    tfProgress->setText(formatText("%d/%d", {static_cast<int>(met), goal->wNumber}));
    showReward(goal->bStatus, btnGetRewards, iconTodayDone);
}

// After a lost connection the list is fetched again: a reward may have been taken whose answer never came.
void SevenGoalDialog::fetchAnew() {
    // The answer leads to today's page, even if the player was looking at another day.
    firstWeek()->sendFetchSevenGoalInfoReq();
}

void SevenGoalDialog::_afterClose() {
    // A late reward answer then finds no day in goalOf, so it neither marks anything nor shows a
    // popup.
    firstWeek()->clearData();
    day_ = 0;
    AbstractDialog::_afterClose();
}

void SevenGoalDialog::_onGetAwards() {
    // The day on screen, not today: a player on day 5 can still take the reward of day 2 from its
    // page.
    firstWeek()->sendFetchGoalRewardReq(day_);
}

void SevenGoalDialog::_pressHelp() {
    constexpr int helpText = 351;
    UIUtil::PressHelp(nullptr, 0, helpText, btnHelp, engine::Align::left, -20);
}
