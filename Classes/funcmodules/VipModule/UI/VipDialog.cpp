/*
 * Shows a list of the VIP levels with their privileges, and a bar with the payments so far against
 * those needed for a target level. The list's texts are built once, when it is created. A tap on a
 * row goes through cellTouched() to the window's setNextVIPLevel(), and updateView() then
 * recomputes the target and refreshes the list, whose cells read the picked level back from the
 * window. A changed payment total reaches updateView() by an event while the window is open.
 */
#include "Classes/funcmodules/VipModule/UI/VipDialog.h"

#include <algorithm>

#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/VIPConfigData.h"
#include "engine/core/Events.h"

using engine::formatText;

namespace {

// The table says for each privilege whether it belongs into the first text or under the heading in the second.
VipItemData digestOf(int level) {
    constexpr int heading = 96;
    VipItemData digest{.level = level};
    for (const tagVIP_Client_New& privilege : config<VIPConfigData>().getAllVIPPrivilege()) {
        // Levels count from 1 and the array from 0, so level 3 reads astLevel[2]. A privilege with
        // fewer levels than asked for gives no text and is skipped.
        const std::string text = level <= privilege.bLevelNum ? privilege.astLevel[level - 1].szText : "";
        if (text.empty()) continue;
        if (privilege.bColumn) {
            digest.first += text + "\n";
        } else {
            // The heading goes in with the first line of the second text, so a level without such
            // lines has no heading standing alone.
            if (digest.second.empty()) digest.second = gameText(heading);
            digest.second += "\n" + text;
        }
    }
    return digest;
}

}  // namespace

// --- The cell of a level.

const LayoutBinding VipItemCell::layout{
    "panelOffice_vipItemLayer",
    "UI/Panel/panelOffice/panelOffice_vipItem.ccbi",
    {member<&VipItemCell::currentIcon>("currentIcon"), member<&VipItemCell::nextIcon>("nextIcon"),
     member<&VipItemCell::tfContent>("tfContent"), member<&VipItemCell::tfContent2>("tfContent2"),
     member<&VipItemCell::tfTitle>("tfTitle")},
    {}};

void VipItemCell::setData(const VipItemData& level, bool isCurrent, bool isPicked) {
    constexpr int title = 92;
    currentIcon->setVisible(isCurrent);
    nextIcon->setVisible(isPicked);
    tfTitle->setText(gameText(title, {level.level}));
    tfContent->setText(level.first);
    tfContent2->setText(level.second);
}

bool VipTableView::init(engine::Size size, VipDialog* dialog) {
    dialog_ = dialog;
    const auto& privileges = config<VIPConfigData>().getAllVIPPrivilege();
    // The first privilege decides how many levels the list has; an empty table gives an empty
    // list.
    const int count = privileges.empty() ? 0 : privileges.front().bLevelNum;
    // cellCount() answers from levels_, so they are filled before the base list is set up.
    for (int level = 1; level <= count; ++level) levels_.push_back(digestOf(level));
    return ListLayer::init(size, {.cell = {295, 364}, .grid = false});
}

void VipTableView::fillCell(engine::TableCell* cell, int row) {
    const VipItemData& level = levels_[static_cast<size_t>(row)];
    const int current = player()->getCurVipLevel(), picked = dialog_->getNextVIPLevel();
    static_cast<VipItemCell*>(cell)->setData(level, level.level == current,
                                             level.level == picked && picked > current);
}

void VipTableView::cellTouched(engine::TableCell*, int row) {
    // Rows count from 0, so row + 1 is the level, and this test lets through just the levels above
    // the current one. At level 3, row 2 is level 3 and is ignored, while row 3 picks level 4.
    if (row >= player()->getCurVipLevel()) dialog_->setNextVIPLevel(row + 1);
}

// --- The window.

const LayoutBinding VipDialog::layout{
    "panelOffice_vipLayer",
    "UI/Panel/panelOffice/panelOffice_vip.ccbi",
    {member<&VipDialog::contentHolder>("contentHolder"), member<&VipDialog::tfLevelInfo>("tfLevelInfo"),
     member<&VipDialog::tfCurrentLevel>("tfCurrentLevel"), member<&VipDialog::tfLevelBar>("tfLevelBar"),
     member<&VipDialog::subBoard>("subBoard"), member<&VipDialog::levelBar_bar1>("levelBar_bar1"),
     member<&VipDialog::levelBar_bar2>("levelBar_bar2")},
    {button<&VipDialog::_pressRecharge>("pressRecharge")},
    &MansionPage::layout};

void VipDialog::_initUI() {
    MansionPage::_initUI();
    // The list keeps a plain pointer to this window for the picked level and for taps, so it must
    // not be used after the window is gone.
    table_ = ListLayer::createIn<VipTableView>(contentHolder, this);
    bar_ = engine::ProgressBar::replace(levelBar_bar1, levelBar_bar2);
}

void VipDialog::_beforeShow() {
    MansionPage::_beforeShow();
    // The exchange stores the present user and returns the one who opened the window last; if they
    // differ, the old pick is dropped. This has to come before updateView(), which reads the pick.
    if (std::exchange(picker_, UserData::g_UserId) != UserData::g_UserId) picked_ = 0;
    updateView();
    EventDispacher::getInstance()->addEvent(this, &VipDialog::rechargeChanged, "changeRechargeValue");
}

void VipDialog::_afterClose() {
    MansionPage::_afterClose();
    // Undoes the registration of _beforeShow(), so that a closed window isn't redrawn by payments.
    EventDispacher::getInstance()->removeEvent(this, "changeRechargeValue");
}

void VipDialog::setNextVIPLevel(int level) {
    // Stores the new pick and compares it with the old one in one step; tapping the same level
    // again redraws nothing.
    if (level == std::exchange(picked_, level)) return;
    updateView();
}

void VipDialog::updateView() {
    constexpr int missing = 93, highest = 103;
    const auto& table = config<VIPConfigData>();
    const int current = player()->getCurVipLevel(), total = player()->getRechargeTotalValue();
    // Without a pick above the current level the target is the next one. At level 3, no pick gives
    // 4 and a pick of 6 gives 6; once level 6 is reached, the same pick gives 7.
    const int target = std::max(picked_, current + 1);
    // All payments since the player began count, not only those since the last level.
    const int needed = table.getRechargeValueByVipLevel(target);

    subBoard->setVisible(current > 0);
    tfCurrentLevel->setText(current > 0 ? std::to_string(current) : "");
    tfLevelBar->setText(formatText("%d/%d", {total, needed}));
    // The missing amount stops at 0, for a total that has already passed what is needed. With 300
    // paid of 500 it is 200, and the bar stands at 60 percent.
    tfLevelInfo->setText(table.isMaxLevel(current) ? gameText(highest)
                                                   : gameText(missing, {std::max(needed - total, 0), target}));
    // Guards the division; without a positive amount the bar keeps its last percentage.
    if (needed > 0)
        bar_->setPercentage(std::min(100.f, static_cast<float>(total) * 100 / static_cast<float>(needed)));
    table_->refresh();
    showTabs();
}

void VipDialog::_pressRecharge() {
    fire("showRechargeDialog");
}
