/*
 * Shows the discount tasks as a horizontal list whose cells hold a target, the progress, two
 * awards and a countdown. The dialog passes the tasks to its list, which keeps a copy and
 * refreshes; each cell then takes the task of its row and looks up the matching config record by
 * the task's ID. From then on a cell keeps itself current with a half-second timer, until the time
 * is up. Collecting goes to the quest manager, while recharging only fires an event.
 */
#include "Classes/funcmodules/QuestModule/UI/RewardDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/DiscountConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"

using PelkoProtocol::DiscountTask;
using PelkoProtocol::DiscountTaskList;

// --- The cell of a task.

const LayoutBinding RewardItem::layout{
    "panelReward_item",
    "UI/Panel/panelReward/panelReward_item.ccbi",
    {member<&RewardItem::tabtitle1>("tabtitle1"), member<&RewardItem::tabtitle2>("tabtitle2"),
     member<&RewardItem::typeText1>("typeText1"), member<&RewardItem::typeText2>("typeText2"),
     member<&RewardItem::background1>("background1"), member<&RewardItem::background2>("background2"),
     member<&RewardItem::saleInfo>("saleInfo"), member<&RewardItem::yilingqu>("yilingqu"),
     member<&RewardItem::tfLeftTime>("tfLeftTime"), member<&RewardItem::tfTargetNum>("tfTargetNum"),
     member<&RewardItem::tfProgressNum>("tfProgressNum"), member<&RewardItem::Progressholder>("Progressholder"),
     member<&RewardItem::tProgress>("tProgress"), member<&RewardItem::btnReward>("btnReward"),
     member<&RewardItem::btnRecharge>("btnRecharge"), member<&RewardItem::contentHolder1>("contentHolder1"),
     member<&RewardItem::contentHolder2>("contentHolder2")},
    {button<&RewardItem::_onReward>("pressReward"), button<&RewardItem::_onRecharge>("pressRecharge")}};

namespace {

// The first is compared with a task's chStatus, the second with the bKind of its config record.
constexpr int collected = 3, byRecharging = 1;

const tagDiscount_Client* record(const DiscountTask& task) {
    return config<DiscountConfigData>().getDiscountCfgByID(task.iTaskID);
}

// What the counter held at the start does not count: a start of 500 and a current value of 620
// make 120.
int spent(const DiscountTask& task) {
    return static_cast<int>(task.dwCurrValue - task.dwStartValue);
}

// Despite its name, iRestSecs is used as a moment on the clock and not as a duration: 1000 leaves
// 60 seconds when the clock reads 940, and gives -1 when it reads 1001.
int secondsLeft(const DiscountTask& task) {
    return task.iRestSecs - static_cast<int>(engine::Clock::seconds());
}

// A cell can be filled more than once, so the page is made on the first call and only refilled on
// later ones. Otherwise pages would pile up in the holder.
void showPage(engine::Weak<NewItemPage>& page, engine::Node* holder, int itemId, int count) {
    if (!page) {
        page = NewItemPage::create();
        holder->addChild(page);
    }
    page->SetData(itemId, count);
    page->SetInfoGroupVisible(false);
}

}  // namespace

void RewardItem::setData(const DiscountTask& task) {
    // Kept because tick() and _onReward() need the task long after this call.
    task_ = task;
    const tagDiscount_Client* const row = record(task);
    if (!row) return;
    const int target = static_cast<int>(row->dwNeedValue);
    tfTargetNum->setText(std::to_string(target));
    tfProgressNum->setText(engine::formatText("%d/%d", {spent(task), target}));
    const bool recharges = row->bKind == byRecharging;
    // Both sets of background, title and type text are in the layout; a kind of 1 shows the second
    // set, any other kind the first.
    for (engine::Node* node : std::initializer_list<engine::Node*>{background1, tabtitle1, typeText1}) {
        node->setVisible(!recharges);
    }
    for (engine::Node* node : std::initializer_list<engine::Node*>{background2, tabtitle2, typeText2}) {
        node->setVisible(recharges);
    }
    showPage(pages_[0], contentHolder1, static_cast<int>(row->dwAwardItemID1),
             static_cast<int>(row->dwAwardItemNum1));
    showPage(pages_[1], contentHolder2, static_cast<int>(row->dwAwardItemID2),
             static_cast<int>(row->dwAwardItemNum2));
    // The bar takes the place of the layout's sprite, which can be done only once per cell.
    if (!bar_) bar_ = engine::ProgressBar::replace(tProgress);
    // 50 of 200 gives 25, and 300 of 200 is held at 100. A target of 0 counts as full, which also
    // avoids dividing by it.
    bar_->setPercentage(
        target > 0 ? std::min(100.f * static_cast<float>(spent(task)) / static_cast<float>(target), 100.f) : 100);
    tfLeftTime->setText("");
    // tick() stops this timer when the time is up, so every filling has to start it again. The
    // direct call after it spares the player half a second with an empty time and old buttons.
    schedule("time", {this, &RewardItem::tick}, 0.5f);
    tick(0);
}

// A recharge task at 50 of 200 offers only the recharge button; at 200 of 200 it offers the reward
// button instead. Other tasks show the reward button from the start, but disabled until the target
// is reached. Once such a reached task is collected, only the yilingqu mark is left.
void RewardItem::UpdateBtnState(const tagDiscount_Client& row) {
    const bool isReached = spent(task_) >= static_cast<int>(row.dwNeedValue);
    const bool recharges = row.bKind == byRecharging, isCollected = task_.chStatus == collected;
    btnRecharge->setVisible(recharges && !isReached);
    // Undoes what tick() did when an earlier task in this cell ran out.
    btnRecharge->setEnabled(true);
    btnReward->setVisible(!isCollected && (isReached || !recharges));
    btnReward->setEnabled(isReached);
    yilingqu->setVisible(isCollected);
}

void RewardItem::tick(float) {
    const tagDiscount_Client* const row = record(task_);
    if (!row) return;
    // Has to come before the check of the time: it enables buttons, and an expired task must end
    // with both disabled.
    UpdateBtnState(*row);
    // Zero seconds left still counts as running; the task ends at -1.
    if (secondsLeft(task_) >= 0) {
        tfLeftTime->setText(PelkoUtil::toDayHHMMSSInChinese(secondsLeft(task_), 2));
        return;
    }
    unschedule("time");
    btnReward->setEnabled(false);
    btnRecharge->setEnabled(false);
    if (MainUI* const hud = MainUIMgr::getUI()) hud->ResetQuestLayerPos();
    tfLeftTime->setText(gameText(texts::saleIsOver));
}

void RewardItem::_onReward() {
    quests()->collectDiscount(task_.iTaskID);
}
// RechargeMgr listens for this event and asks for the offers; its window opens when they arrive.
void RewardItem::_onRecharge() {
    fire("showRechargeDialog");
}

// --- The list of the tasks.

bool RewardTableView::init(engine::Size size) {
    return ListLayer::init(size, {{264, 408}, engine::Direction::horizontal, false});
}

void RewardTableView::setData(const DiscountTaskList& tasks) {
    // Stored before the refresh, because the cells are filled from this copy.
    tasks_ = tasks;
    refresh();
}

void RewardTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because createCell() makes nothing but RewardItem.
    static_cast<RewardItem*>(cell)->setData(tasks_.astTaskList[row]);
}

const LayoutBinding RewardDialog::layout{"panelRewardLayer",
                                         "UI/Panel/panelReward/panelReward.ccbi",
                                         {member<&RewardDialog::listRect>("listRect")},
                                         {},
                                         &AbstractDialog::layout};

void RewardDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<RewardTableView>(listRect);
}

void RewardDialog::setData(const DiscountTaskList& tasks) {
    // Before _initUI() has built the list there is nothing to fill, and the tasks are dropped.
    if (list_) list_->setData(tasks);
}
