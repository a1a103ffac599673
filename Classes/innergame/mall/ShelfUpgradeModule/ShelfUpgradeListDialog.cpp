/*
 * Lists the upgrade queues and lets the player open another one or finish a busy one early. The
 * window keeps no queue data: its cells read the manager's list at each refresh, and the buttons
 * read what they need again when pressed. The manager calls refresh while its timer runs and when
 * the queues change; the "roleAttrChange" event does so too, which keeps the number of clocks
 * current. Spending diamonds takes a yes from the player before the request goes out.
 */
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeListDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"

namespace {

int clocks() {
    return DataManager::getInstance()->getUserData()->getMallClock();
}

// The queue with that number. One that isn't open yet has the end 0.
ShelfQueue queueOf(int id) {
    const auto& queues = upgrades()->getQueueListData();
    const auto queue = std::ranges::find(queues, id, &ShelfQueue::id);
    // Returned as a copy, as an unknown ID has no entry to refer to.
    return queue == queues.end() ? ShelfQueue{} : *queue;
}

// Rounds up, so a clock that is only partly needed counts in full: at 60 seconds a clock, 125
// seconds take (125 + 59) / 60 = 3 and 120 take 2. A free queue takes 0. The lower bound of 1
// prevents a division by zero.
int clocksFor(const ShelfQueue& queue) {
    const int each = std::max(gameParameter(parameters::clockSeconds), 1);
    return (queue.secondsLeft() + each - 1) / each;
}

Price diamonds(int amount) {
    return {BASEINFO_TYPE_DIAMOND, amount};
}

}  // namespace

// --- A queue.

class ShelfUpgradeListItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShelfUpgradeListItem() : LayoutCell(layout) {}

    void setData(int id, bool isOpen) {
        id_ = id;
        const tagMallQueue_Client* row = config<MallConfigData>().GetQueueCfgByID(id);
        // Goes by end, as the manager's count of busy queues does, so a queue that has run out
        // looks busy until the next tick clears it.
        const bool isBusy = isOpen && queueOf(id).end;
        cdGroup->setVisible(isBusy);
        freeGroup->setVisible(isOpen && !isBusy);
        // Only the queue after the open ones is on offer: with 2 open, that is 3, while 4 to 10
        // are just locked. One without a row in the table can't be offered either, and this test
        // is what makes *row below valid.
        lockGroup->setVisible(row && !isOpen && id == upgrades()->getOpenQueueNum() + 1);
        lockDisabled->setVisible(!isOpen && !lockGroup->visible());
        if (isBusy) {
            tfRestTime->setText(PelkoUtil::toHHMMSS(queueOf(id).secondsLeft()));
            tfAccMoney->setText(std::to_string(clocksFor(queueOf(id))));
        }
        if (lockGroup->visible()) showPrice(*row);
    }

private:
    void showPrice(const tagMallQueue_Client& row) {
        constexpr int andHigher = 444;
        // The needed level itself is enough. Below it the text names the level and the button is
        // hidden, which is what keeps pressUnlock from being reached.
        const bool isAllowed = player()->getCurVipLevel() >= row.bNeedVIP;
        btnUnlockGroup->setVisible(isAllowed);
        tfUnlockMoney->setText(std::to_string(row.dwOpenPrice));
        tfVipInfo->setText(isAllowed ? ""
                                     : engine::formatText("VIP %d%s", {int{row.bNeedVIP}, gameText(andHigher)}));
    }

    void pressUnlock() {
        constexpr int openIt = 391;
        const tagMallQueue_Client* row = config<MallConfigData>().GetQueueCfgByID(id_);
        if (!row) return;
        askThenPay(gameText(openIt, {row->dwOpenPrice}), diamonds(row->dwOpenPrice),
                   [id = id_] { upgrades()->SendOpenShelfReq(id); });
    }

    // The player may pay diamonds for the clocks that he lacks.
    void pressAcc() {
        constexpr int payForClocks = 389;
        // Whoever has enough clocks isn't asked for diamonds. Otherwise only the missing ones are
        // paid: 3 needed, 1 owned and a price of 10 make 20.
        const int lacking = clocksFor(queueOf(id_)) - clocks();
        if (lacking <= 0) return upgrades()->SendAcceShelfReq(id_);
        const int price = lacking * gameParameter(parameters::clockPrice);
        askThen(gameText(payForClocks, {price}), [price, id = id_] {
            // The queue may have run out while the question was open, and then nothing is sent.
            // The price stays the one that was asked, even if fewer clocks would do by now.
            if (queueOf(id).end && diamonds(price).canBePaid()) upgrades()->SendAcceShelfReq(id);
        });
    }

    engine::Weak<engine::Node> lockGroup, freeGroup, btnUnlockGroup, cdGroup, lockDisabled;
    engine::Weak<engine::Label> tfRestTime, tfAccMoney, tfUnlockMoney, tfVipInfo;
    int id_ = 0;
};

const LayoutBinding ShelfUpgradeListItem::layout{
    "mallPanelShelfQueue_itemLayer",
    "mall/UI/Panel/PanelShelfUpgrade/mallPanelShelfQueue_item.ccbi",
    {member<&ShelfUpgradeListItem::lockGroup>("lockGroup"), member<&ShelfUpgradeListItem::freeGroup>("freeGroup"),
     member<&ShelfUpgradeListItem::btnUnlockGroup>("btnUnlockGroup"),
     member<&ShelfUpgradeListItem::cdGroup>("cdGroup"),
     member<&ShelfUpgradeListItem::lockDisabled>("lockDisabled"),
     member<&ShelfUpgradeListItem::tfRestTime>("tfRestTime"),
     member<&ShelfUpgradeListItem::tfAccMoney>("tfAccMoney"),
     member<&ShelfUpgradeListItem::tfUnlockMoney>("tfUnlockMoney"),
     member<&ShelfUpgradeListItem::tfVipInfo>("tfVipInfo")},
    {button<&ShelfUpgradeListItem::pressUnlock>("pressUnlock"),
     button<&ShelfUpgradeListItem::pressAcc>("pressAcc")}};

// The open queues, as the server lists them, then those that can still be opened: ten in all.
class ShelfUpgradeListTable : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {.cell = {370, 94}, .direction = engine::Direction::vertical});
    }

private:
    // At least ten rows, and more if more queues are open, so no open one drops off the list.
    int cellCount() override { return std::max(upgrades()->getOpenQueueNum(), 10); }
    engine::TableCell* createCell() override { return engine::make<ShelfUpgradeListItem>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        const auto& open = upgrades()->getQueueListData();
        const bool isOpen = row < std::ssize(open);
        // Open queues come first, with the IDs from the server. The other rows count on from
        // there: with 2 open, row 2 stands for queue 3. This relies on open queues being numbered
        // from 1 without gaps.
        static_cast<ShelfUpgradeListItem*>(cell)->setData(isOpen ? open[static_cast<size_t>(row)].id : row + 1,
                                                          isOpen);
    }
};

// --- The window.

const LayoutBinding ShelfUpgradeListDialog::layout{
    "mallPanelShelfQueueLayer",
    "mall/UI/Panel/PanelShelfUpgrade/mallPanelShelfQueue.ccbi",
    {member<&ShelfUpgradeListDialog::holder>("holder"), member<&ShelfUpgradeListDialog::tfTimerNum>("tfTimerNum")},
    {button<&ShelfUpgradeListDialog::pressTimerNumberAdd>("pressTimerNumberAdd")},
    &AbstractDialog::layout};

void ShelfUpgradeListDialog::_initUI() {
    AbstractDialog::_initUI();
    // Put into holder, so the base's _initUI has to come first.
    list_ = ListLayer::createIn<ShelfUpgradeListTable>(holder);
}

void ShelfUpgradeListDialog::_beforeShow() {
    // Only needed while the window is open; _afterClose takes it off again.
    EventDispacher::getInstance()->addEvent(this, &ShelfUpgradeListDialog::clocksChanged, "roleAttrChange");
    refresh();
}

void ShelfUpgradeListDialog::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "roleAttrChange");
    AbstractDialog::_afterClose();
}

void ShelfUpgradeListDialog::refresh() {
    // The manager holds on to the window after it is closed and its timer goes on calling, hence
    // the early return.
    if (!isShowing()) return;
    tfTimerNum->setText(std::to_string(clocks()));
    list_->refresh();
}

void ShelfUpgradeListDialog::pressTimerNumberAdd() {
    constexpr int buyClock = 390;
    // Buys a single clock, and the question names the same price that pressAcc multiplies.
    askThen(gameText(buyClock, {gameParameter(parameters::clockPrice)}),
            [] { shop()->RequestBuyItems(BASEINFO_TYPE_MALLCLOCK, BASEINFO_TYPE_DIAMOND, 1, 0); });
}
