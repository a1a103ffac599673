/*
 * Lists gained items, with a line of text that can vanish after a while. While the window is open,
 * the lottery items of an open capsule window are disabled. setData() fills the list and keeps the
 * items in items_ until _afterClose(), which queues a window for each rare one.
 */
#include "Classes/funcmodules/LotteryModule/UI/LotteryDetailDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/LotteryModule/UI/LotteryDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

using PelkoProtocol::Item;

namespace {

constexpr int textPaid = 170;
constexpr int tipTime = 3000;

// While the prizes are shown, the capsule machine below them takes no touches.
void lendTouches(bool toPrizes) {
    auto* lottery = static_cast<LotteryDialog*>(::lottery()->GetLotteryDialog());
    // Other features show their prizes here too, so the lottery window may be closed and then
    // needs no change.
    if (lottery->isShowing()) lottery->SetLotteryItemEnable(!toPrizes);
}

}  // namespace

const LayoutBinding LotteryDetailDialog::layout{
    "panelNewObjectMultiLayer",
    "UI/Panel/panelNewObject/panelNewObjectMulti.ccbi",
    {member<&LotteryDetailDialog::listRect>("listRect"), member<&LotteryDetailDialog::infoGroup>("infoGroup"),
     member<&LotteryDetailDialog::tfInfo>("tfInfo")},
    {},
    &AbstractDialog::layout};

void LotteryDetailDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MoreItemsTableView>(listRect);
}

void LotteryDetailDialog::_beforeShow() {
    lendTouches(true);
}

void LotteryDetailDialog::_beforeClose() {
    lendTouches(false);
    // Keeps a pending tip timer from firing into a closed window, or into the next list shown.
    timer_.stop();
}

// After the list, each rare prize is shown once more in a window of its own.
void LotteryDetailDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // The items leave the member before the loop, so a list set by a following window isn't mixed
    // with this one. A moved-from vector needn't be empty, hence the clear().
    const std::vector<Item> items = std::move(items_);
    items_.clear();
    for (const Item& item : items) {
        // The limit itself counts as rare: at a limit of 4, an item of rarity 4 gets its window
        // and one of 3 doesn't.
        if (PelkoUtil::getItemRareByItemID(item.iItemID) < gameParameter(parameters::rareFrom)) continue;
        popups()->AddDialogQueue(CommDialogType::newItem, item.iItemID, item.iItemNumber, "", nullptr, 1, true);
    }
}

void LotteryDetailDialog::setData(const std::vector<Item>& items) {
    items_ = items;
    std::vector<tagGeneralThing> things;
    for (const Item& item : items) things.push_back({item.iItemID, item.iItemNumber});
    // list_ is null until _initUI() has run; items_ is kept even then, for the windows after
    // closing.
    if (list_) list_->setData(things);
}

void LotteryDetailDialog::setPositionByNum(int count) {
    if (list_) list_->setOffIndexByNum(count);
}

void LotteryDetailDialog::setTips(std::string_view text) {
    if (tfInfo) tfInfo->setText(text);
}

void LotteryDetailDialog::showTips(int diamonds, int hammers) {
    // Also brings the line back after an earlier timer has hidden it. With 0 hammers it is hidden
    // and no timer starts.
    infoGroup->setVisible(hammers > 0);
    if (hammers <= 0) return;
    setTips(gameText(textPaid, {diamonds, hammers}));
    timer_.once(tipTime, {this, &LotteryDetailDialog::_onPerTimeCallback});
}

void LotteryDetailDialog::_onPerTimeCallback() {
    if (isShowing()) infoGroup->setVisible(false);
}
