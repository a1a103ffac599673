/*
 * Shows the stall of the friend whose town is on screen, and opens the buy window for the goods
 * that are touched. The window takes the visited stall from TradeData and hands a copy to its
 * list, which passes one entry to each cell. It sends no request for the stall itself, so the
 * visited stall should be stored before the window is shown. Later changes arrive through
 * updateDialog.
 */
#include "Classes/funcmodules/TradeModule/UI/FriendTradeDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

using PelkoProtocol::Stall;

// --- The list.

const LayoutBinding FriendTradeItem::layout{"panelStallItemLayer",
                                            "UI/Panel/panelStorage/panelStallItem.ccbi",
                                            {},
                                            {button<&FriendTradeItem::pressItem>("pressItem")},
                                            &StallItem::layout};

void FriendTradeItem::updateItem(const PelkoProtocol::StallSlot& entry, int row) {
    // Kept for pressItem, which runs later and gets no arguments.
    entry_ = entry;
    position_ = row;
    showGoods(entry);
}

void FriendTradeItem::pressItem() {
    trade()->ShowTradeBuyDialog(entry_, position_);
}

bool FriendTradeTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {162, 145}});
}

void FriendTradeTableView::setData(const Stall& stall) {
    // The copy must be in place before reload, since cellCount and fillCell both read it.
    stall_ = stall;
    reload();
}

void FriendTradeTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<FriendTradeItem*>(cell)->updateItem(stall_.astStallSlot[row], row);
}

// --- The window.

const LayoutBinding FriendTradeDialog::layout{"panelStallLayer",
                                              "UI/Panel/panelStorage/panelStall.ccbi",
                                              {member<&FriendTradeDialog::menu1>("menu1")},
                                              {},
                                              &StallDialog::layout};

void FriendTradeDialog::_initUI() {
    constexpr int allIsSold = 1304;
    StallDialog::_initUI();
    // The list is placed in contentHolder, a node that the shared layout binds, so the base class
    // sets up first.
    list_ = ListLayer::createIn<FriendTradeTableView>(contentHolder);
    list_->sayWhenEmpty(gameText(allIsSold));
    // The layout file is the same as for the player's own stall, so the controls that have no use
    // at a friend's are hidden.
    btnShare->setVisible(false);
    menu1->setVisible(false);
}

void FriendTradeDialog::_beforeShow() {
    constexpr int looksAtStall = 25;
    // The base class calls the virtual updateDialog, so this also fills the list.
    StallDialog::_beforeShow();
    quests()->SendFinishCondRequest(looksAtStall);
}

void FriendTradeDialog::updateDialog() {
    const Stall& stall = trade()->getTradeData()->getFriendTradeData();
    list_->setData(stall);
    // Only the number of offers is shown, for example "3", while the player's own stall shows it
    // with its places, as in "3/8".
    max->setText(std::to_string(stall.dwNumber));
    StallDialog::updateDialog();
}

const friendInfo* FriendTradeDialog::friendBefore() {
    // Neighbours are counted from the town on screen, so repeated presses walk along the list of
    // friends.
    return FriendsMgr::GetInstance()->getPriviousFriend(DataManager::getInstance()->getCurrentUid());
}

const friendInfo* FriendTradeDialog::friendAfter() {
    return FriendsMgr::GetInstance()->getNextFriend(DataManager::getInstance()->getCurrentUid());
}
