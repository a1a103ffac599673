/*
 * Shows the player's own stall as goods, empty places and locked places, in that order. A touch on
 * a cell opens the window for taking goods off, the warehouse for choosing goods, or the question
 * about buying a place. The list works on a copy of the stall that updateDialog renews whenever
 * TradeMgr changes the data. updateItem and cellTouched sort rows by the same limits and must stay
 * in agreement.
 */
#include "Classes/funcmodules/TradeModule/UI/TradeDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

using PelkoProtocol::Stall;

namespace {

int goodsOn(const Stall& stall) {
    return static_cast<int>(stall.dwNumber);
}

void askToBuySlot() {
    constexpr int question = 39;
    // The place is not added here: the list grows only when the answer reaches onExpandStall.
    askThen(gameText(question, {gameParameter(parameters::stallPlacePrice)}),
            [] { trade()->RequestExpandStall(); });
}

}  // namespace

// --- The list.

const LayoutBinding TradeItem::layout{
    "panelStallItemLayer", "UI/Panel/panelStorage/panelStallItem.ccbi", {}, {}, &StallItem::layout};

void TradeItem::updateItem(const Stall& stall, int row) {
    if (row < goodsOn(stall)) {
        showGoods(stall.astStallSlot[row]);
    } else {
        // With 2 goods and 4 places, rows 0 and 1 show goods, 2 and 3 are empty, and from 4 on
        // they are locked.
        showView(row < stall.wSlotNumber ? emptySlot : lockedSlot);
    }
}

bool TradeTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {162, 145}});
}

void TradeTableView::setData(const Stall& stall) {
    stall_ = stall;
    refresh();
}

int TradeTableView::cellCount() {
    constexpr int fewest = 8;
    // There is at least one locked cell to touch for buying more. 4 places give 8 cells, the last
    // 4 locked; 8 places give 9 cells, the last one locked.
    return stall_.wSlotNumber >= fewest ? stall_.wSlotNumber + 1 : fewest;
}

void TradeTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<TradeItem*>(cell)->updateItem(stall_, row);
}

void TradeTableView::cellTouched(engine::TableCell*, int row) {
    if (row < goodsOn(stall_)) {
        trade()->ShowTradeOffShellDialog(stall_.astStallSlot[row], row);
    } else if (row < stall_.wSlotNumber) {
        // Marks that goods are being chosen for the stall, before the warehouse opens.
        // TradeMgr::onOnShelf clears it when the goods are on the shelf.
        trade()->setTradeStatus(true);
        storage()->ShowDialogToggle(true);
        trade()->ShowTradeDialog(false);
    } else {
        askToBuySlot();
    }
}

// --- The window.

const LayoutBinding TradeDialog::layout{
    "panelStallLayer",
    "UI/Panel/panelStorage/panelStall.ccbi",
    {},
    {menuItem<&TradeDialog::pressStorage>("pressStorage"), button<&TradeDialog::pressShare>("pressShare")},
    &StallDialog::layout};

void TradeDialog::_initUI() {
    StallDialog::_initUI();
    list_ = ListLayer::createIn<TradeTableView>(contentHolder);
}

void TradeDialog::_beforeShow() {
    StallDialog::_beforeShow();
    // The stored stall is already on screen at this point; the answer to this request then
    // refreshes it through onFetchStall.
    trade()->sendTradeReq();
}

void TradeDialog::updateDialog() {
    const Stall& stall = trade()->getTradeData()->getTradeData();
    btnShare->setVisible(gameParameter(parameters::sharing) == 1);
    list_->setData(stall);
    // Goods against places owned, for example "2/4".
    max->setText(engine::formatText("%d/%d", {goodsOn(stall), stall.wSlotNumber}));
    StallDialog::updateDialog();
}

void TradeDialog::SetStorageTableviewEnable(bool enable) {
    // The list exists only after _initUI, so an earlier call is ignored.
    if (list_) list_->getTableView()->setTouchEnabled(enable);
}

const friendInfo* TradeDialog::friendAfter() {
    // The player's own stall comes before all friends: friendBefore keeps its null from the base
    // class, and the right arrow leads to the first friend.
    return FriendsMgr::GetInstance()->getFirstFriend();
}

void TradeDialog::pressStorage() {
    // Unlike a touch on an empty place, this does not set the trade status, so the warehouse opens
    // without a choice for the stall being started.
    show(false);
    storage()->ShowDialogToggle(true);
}

void TradeDialog::pressShare() {
    constexpr int feedOfStalls = 8;
    ShareMgr* const share = ShareMgr::GetInstance();
    share->ShareToFriendCircle(feedOfStalls, share->DrawScreen(), "");
}
