/*
 * Holds the stall data together with the windows that show it, and keeps the two in step. Each
 * answer first changes data_ and then refreshes the windows that are open, since these read data_
 * again when updated. The windows are made when first needed, so their references may be null
 * before that. isTrading_ serves two purposes, choosing goods and travelling between friends'
 * stalls, which is why several paths have to clear it.
 */
#include "Classes/funcmodules/TradeModule/TradeMgr.h"

#include <algorithm>

#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/StorageModule/UI/StorageDialog.h"
#include "Classes/funcmodules/TradeModule/UI/FriendTradeDialog.h"
#include "Classes/funcmodules/TradeModule/UI/TradeBuyDialog.h"
#include "Classes/funcmodules/TradeModule/UI/TradeDialog.h"
#include "Classes/funcmodules/TradeModule/UI/TradeItemSaleDialog.h"
#include "Classes/funcmodules/TradeModule/UI/TradeOffShellDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// The warehouse is open, maybe behind another window: goods are being chosen for the stall.
bool isChoosing() {
    return std::ranges::any_of(DialogsManager::GetInstanse()->getDialogs(), [](AbstractDialog* window) {
        return window->isShowing() && dynamic_cast<StorageDialog*>(window);
    });
}

}  // namespace

TradeMgr* TradeMgr::GetInstance() {
    return singleton<TradeMgr>();
}

TradeMgr::TradeMgr() = default;
TradeMgr::~TradeMgr() = default;

bool TradeMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &TradeMgr::sendTradeReq, "loginSuccess");
    // After a lost connection the player is at home again, and a visit to a friend's stall has ended.
    const auto leaveFriend = [this](engine::Object*) {
        if (friendDialog_) friendDialog_->show(false);
        if (buyDialog_) buyDialog_->show(false);
        // StallDialog::goTo sets the flag for a visit, and that visit is over. While the warehouse
        // is open the flag belongs to the choice of goods and must survive.
        if (!isChoosing()) isTrading_ = false;
    };
    events->addEvent(this, leaveFriend, "backHomeFromFriend");
    return IModuleMgr::Init();
}

bool TradeMgr::ResetModuleData() {
    // Drops both stalls, the player's and the visited one; the windows themselves are kept.
    data_ = {};
    isTrading_ = false;
    return true;
}

bool TradeMgr::isStallOpen() {
    // A parameter of 0 keeps the stall closed at any level. Otherwise the level itself is enough:
    // with a required level of 10, level 9 is refused and level 10 passes.
    return gameParameter(parameters::stall) && player()->getCurLevel() >= gameParameter(parameters::stallLevel);
}

// --- Answers.

void TradeMgr::refreshOwn() {
    // A closed window needs no refresh here, because StallDialog::_beforeShow updates it when it
    // is shown again.
    if (auto* dialog = whileOpen(dialog_)) dialog->updateDialog();
    if (auto* offShellDialog = whileOpen(offShellDialog_)) offShellDialog->closeIfGone();
}

void TradeMgr::onFetchStall(const Stall& stall) {
    data_.setTradeData(stall);
    refreshOwn();
}

void TradeMgr::onOnShelf(const StallSlot& entry, bool isHere) {
    if (data_.isFull()) {
        // There is no room for the entry, and updateTradeData would drop it silently. The fetched
        // list replaces the whole stall in onFetchStall.
        sendTradeReq();  // the list differs from the server's
    } else {
        data_.updateTradeData(entry, true);
    }
    refreshOwn();
    if (!isHere) return;  // he has gone to another town since
    // Undoes what TradeTableView::cellTouched did: the flag is cleared, the warehouse closes and
    // the stall comes back.
    isTrading_ = false;
    storage()->ShowDialogToggle(false);
    ShowTradeDialog(true);
}

void TradeMgr::onOffShelf(uint16_t position) {
    // A removal looks only at wSlotIndex, so the other fields can stay zero.
    data_.updateTradeData({.wSlotIndex = position}, false);
    refreshOwn();
}

void TradeMgr::onExchangeBuy(uint16_t position) {
    if (auto* buyDialog = whileOpen(buyDialog_)) buyDialog->show(false);
    // Must come before the update below, which reads the visited list and would otherwise still
    // show the goods just bought.
    data_.offFriendTradeData(position);
    if (auto* friendDialog = whileOpen(friendDialog_)) friendDialog->updateDialog();
    constexpr int bought = 42;
    tell(bought);
}

void TradeMgr::onFriendStall(const Stall& stall) {
    data_.setFriendTradeData(stall);
    if (auto* friendDialog = whileOpen(friendDialog_)) friendDialog->updateDialog();
    // Runs after the new list is stored, because closeIfGone searches that list for the entry on
    // offer.
    if (auto* buyDialog = whileOpen(buyDialog_)) buyDialog->closeIfGone();
}

void TradeMgr::onExpandStall(int slots) {
    data_.updateSlotNum(slots);
    refreshOwn();
}

// --- Windows.

void TradeMgr::SetTocuhEnable(bool enable) {
    // Does nothing until the window has been made.
    if (dialog_) dialog_->SetStorageTableviewEnable(enable);
}

void TradeMgr::ShowTradeDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

void TradeMgr::ShowFriendTradeDialog() {
    madeOnce(friendDialog_)->ShowTradeDialog(true);
}

void TradeMgr::ShowTradeItemSaleDialog(const StorageData& entry, bool asPage) {
    // The data goes in before the window is shown. This call also fills saleDialog_, so the next
    // line can use it directly.
    madeOnce(saleDialog_)->setData(entry);
    saleDialog_->showDialog(asPage);
}

void TradeMgr::ShowTradeOffShellDialog(const StallSlot& entry, int position) {
    madeOnce(offShellDialog_)->showDialog(entry, position);
}

void TradeMgr::ShowTradeBuyDialog(const StallSlot& entry, int position) {
    madeOnce(buyDialog_)->showDialog(entry, position);
}
