/*
 * Shows the market's places in a scrolling row and turns presses on them into requests. The
 * manager behind market() holds the data: cells, prices and limits are read from it when drawn,
 * and the window keeps no second list. Each purchase first goes through askThen. Its callback
 * compares what the question was about with the market as it is at that moment, and sends nothing
 * if they differ or the price can't be paid.
 */
#include "Classes/funcmodules/MarketModule/UI/MarketDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/MarketGridConfigData.h"
#include "data/tables/RefreshMarketConfigData.h"
#include "engine/core/Events.h"

using PelkoProtocol::MarketGrid;

namespace {

constexpr int forGold = 1;  // an offer's type; any other is for diamonds

// What the next paid refresh costs; null when there is none.
const tagRefreshMarket_Client* nextRefresh() {
    // The table is keyed by the number of the refresh, counted from 1. With nRefreshedTimes at 2,
    // row 3 holds the next price.
    return config<RefreshMarketConfigData>().getRefreshMarketCfgByID(market()->getMarket().nRefreshedTimes + 1);
}

// The limit on open places. BagNum prints it, and onPressDiamondAdd refuses to go beyond it.
int mostGrids() {
    return gameParameter(parameters::marketPlaces);
}

}  // namespace

// --- A grid.

const LayoutBinding MarketItemCell::layout{
    "panelMarket_item",
    "UI/Panel/panelMarket/panelMarket_item.ccbi",
    {member<&MarketItemCell::NormalNode>("NormalNode"), member<&MarketItemCell::SellNode>("SellNode"),
     member<&MarketItemCell::ItemIconHolder>("ItemIcon"), member<&MarketItemCell::SellItemIcon>("SellItemIcon"),
     member<&MarketItemCell::ItemPrice>("ItemPrice"), member<&MarketItemCell::FriendAddIcon>("FriendAddIcon"),
     member<&MarketItemCell::DiamondAddIcon>("DiamondAddIcon"), member<&MarketItemCell::BtnNormal>("BtnNormal"),
     member<&MarketItemCell::BtnSell>("BtnSell"), member<&MarketItemCell::ItemNum>("ItemNum"),
     member<&MarketItemCell::DingIcon>("DingIcon"), extraMember<&MarketItemCell::SoldNote>("SoldNote")},
    {button<&MarketItemCell::onPressBuyNormal>("onPressBuyNormal"),
     button<&MarketItemCell::onPressBuySell>("onPressBuySell"),
     button<&MarketItemCell::onPressFriendAdd>("onPressFriendAdd"),
     button<&MarketItemCell::onPressDiamondAdd>("onPressDiamondAdd")}};

// Can be called again on a cell that showed another place, so it first hides what an earlier call
// may have left visible. The two kinds without an offer still store the grid they are given.
// MarketTableView passes an empty one, whose iCount of 0 makes trade() do nothing.
void MarketItemCell::setData(Kind kind, const MarketGrid& grid) {
    grid_ = grid;
    for (engine::Button* const plate : {BtnNormal.get(), BtnSell.get()}) plate->setGrowsWhenPressed(false);
    for (const auto& part : {NormalNode, SellNode, DingIcon, SoldNote}) part->setVisible(false);
    ItemNum->setVisible(kind == offer);
    FriendAddIcon->setVisible(kind == opensWithFriend);
    DiamondAddIcon->setVisible(kind == opensForDiamonds);
    if (kind == offer) showOffer();
}

// Relies on setData having hidden both nodes, SoldNote and DingIcon, since it shows just the parts
// this offer needs.
void MarketItemCell::showOffer() {
    const bool isForGold = grid_.chType == forGold;
    (isForGold ? NormalNode : SellNode)->setVisible(true);
    // The label shows the price of the whole lot, as a place is bought in one piece: 5 items at 20
    // each give 100. trade() computes the same product, so the two must be changed together.
    ItemPrice->setText(std::to_string(grid_.iCount * grid_.iPrice));
    // The second figure depends on the player's goods and not on the offer, so the window
    // refreshes the grids on "addMaterial".
    ItemNum->setText(engine::formatText("%d/%d", {grid_.iCount, PelkoUtil::GetItemNumByID(grid_.iItemId)}));
    engine::Node* const holder = isForGold ? ItemIconHolder : SellItemIcon;
    const bool isEmpty = grid_.iItemId <= 0;
    holder->setVisible(!isEmpty);
    SoldNote->setVisible(isEmpty);
    // A place without an item has no picture to load. Its holder was hidden above, so the icon of
    // an earlier offer doesn't show through, and DingIcon stays hidden from setData.
    if (isEmpty) return;
    (isForGold ? forGold_ : forDiamonds_).show(holder, grid_.iItemId);
    DingIcon->setVisible(contracts()->IsContractItem(grid_.iItemId));
}

// Both plates end up here and differ in the question's text. The currency comes from the offer
// itself, not from the plate that was pressed.
void MarketItemCell::trade(int question) {
    // An offer with nothing left can't be bought, so a press on it asks nothing.
    if (!grid_.iCount) return;
    const Price price{grid_.chType == forGold ? BASEINFO_TYPE_GOLD : BASEINFO_TYPE_DIAMOND,
                      grid_.iCount * grid_.iPrice};
    const std::string name = PelkoUtil::getNameInSentence(grid_.iItemId, grid_.iCount);
    // The lambda takes copies of the row, the offer and the price, and not the cell. While the
    // question is open the cell may be filled with another offer, and grid_ would then be a
    // different one from what the player agreed to.
    askThen(gameText(question, {price.amount, grid_.iCount, name}), [index = row(), offer = grid_, price] {
        // The market may have changed while the player was asked.
        const MarketGrid* now = market()->getGrid(index);
        // Type, item, count and unit price must still match. If the lot was 5 at 20 and is now 5
        // at 25, agreeing sends nothing. A null grid means that the place is no longer there.
        if (now && now->chType == offer.chType && now->iItemId == offer.iItemId && now->iCount == offer.iCount &&
            now->iPrice == offer.iPrice && price.canBePaid()) {
            market()->SendBuyItemMsg(index, offer);
        }
    });
}

void MarketItemCell::onPressFriendAdd() {
    market()->SendOpenGridMsg(false);
}

void MarketItemCell::onPressDiamondAdd() {
    const int open = market()->getMarket().nNumber;
    // The row for the next place is keyed by the number of places already open: with 6 open, row 6
    // gives the price of one more.
    const tagMarketGrid_Client* next = config<MarketGridConfigData>().getMarketGridCfgByID(open);
    constexpr int noMoreGrids = 36004, question = 537;
    // Either a missing row or a reached limit ends it here, so next is not null below.
    if (!next || open >= mostGrids())
        return MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(0, noMoreGrids);
    const Price price{BASEINFO_TYPE_DIAMOND, next->dwDiamond};
    askThen(gameText(question, {price.amount}), [open, price] {
        // If another place was opened meanwhile, the price has changed.
        if (open == market()->getMarket().nNumber && price.canBePaid()) market()->SendOpenGridMsg(true);
    });
}

// --- The grids.

int MarketTableView::cellCount() {
    // Two more cells follow the open places, one for each way to open another. They are counted
    // even when the limit is reached.
    return market()->getMarket().nNumber + 2;
}

// Rows count from 0. With 6 places open, rows 0 to 5 hold offers, row 6 opens a place with a
// friend and row 7 opens one for diamonds. This order must agree with the 2 added in cellCount.
void MarketTableView::fillCell(engine::TableCell* cell, int row) {
    const int open = market()->getMarket().nNumber;
    const MarketGrid* grid = market()->getGrid(row);
    const auto kind = grid          ? MarketItemCell::offer
                      : row == open ? MarketItemCell::opensWithFriend
                                    : MarketItemCell::opensForDiamonds;
    static_cast<MarketItemCell*>(cell)->setData(kind, grid ? *grid : MarketGrid{});
}

// --- The window.

const LayoutBinding MarketDialog::layout{
    "panelMarketLayer",
    "UI/Panel/panelMarket/panelMarket.ccbi",
    {member<&MarketDialog::listRect>("listRect"), member<&MarketDialog::refressTime>("refressTime"),
     member<&MarketDialog::DiamondNeed>("DiamondNeed"), member<&MarketDialog::BagNum>("BagNum"),
     member<&MarketDialog::btnHelp>("btnHelp")},
    {button<&MarketDialog::pressShowTimeTips>("pressShowTimeTips"),
     button<&MarketDialog::pressStock>("pressStock"), button<&MarketDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

// The grids are made here once. Other methods use grids_ without a check, so they must not run
// before this.
void MarketDialog::_initUI() {
    AbstractDialog::_initUI();
    grids_ = ListLayer::createIn<MarketTableView>(listRect);
}

// The event added here is removed in _beforeClose, and the two must stay paired. The scroll
// position is put back after the update, so that the update can't move the grids away from it.
void MarketDialog::_beforeShow() {
    constexpr int hasSeenMarket = 109;
    quests()->SendFinishCondRequest(hasSeenMarket);
    market()->updateDialog();
    grids_->returnTo(leftAt_);
    EventDispacher::getInstance()->addEvent(this, &MarketDialog::goodsChanged, "addMaterial");
}

void MarketDialog::fetch() {
    market()->SendFetchMsg();
}

void MarketDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "addMaterial");
    leftAt_ = grids_->scrolledBy();
}

// Refills the cells from the manager's present data. When there is no next refresh, DiamondNeed
// keeps its last text.
void MarketDialog::updateDialog() {
    grids_->refresh();
    BagNum->setText(engine::formatText("%d/%d", {market()->getMarket().nNumber, mostGrids()}));
    if (const auto* next = nextRefresh()) DiamondNeed->setText(std::to_string(next->iPrice));
}

void MarketDialog::setRefreshTime(int64_t seconds) {
    // The time left can fall below zero once the moment has passed, and -3 is then shown as 0
    // seconds.
    refressTime->setText(PelkoUtil::toHHMMSS(std::max<int64_t>(seconds, 0)));
}

// A reached limit is told to the player, while a missing price row ends the press silently. The
// limit comes from the game's parameters and the price from the table, so both need checking.
void MarketDialog::pressStock() {
    constexpr int noMoreOffers = 554, question = 552;
    if (market()->getMarket().nRefreshedTimes >= gameParameter(parameters::marketRefreshes)) {
        return tell(noMoreOffers);
    }
    const auto* next = nextRefresh();
    if (!next) return;
    const Price price{BASEINFO_TYPE_DIAMOND, next->iPrice};
    // The number of refreshes stands for the price that was quoted. If the question was asked at 2
    // and the count is 3 by the time of the answer, another row applies and nothing is sent.
    askThen(gameText(question, {price.amount}), [times = market()->getMarket().nRefreshedTimes, price] {
        if (times == market()->getMarket().nRefreshedTimes && price.canBePaid()) market()->SendRefreshMsg(true);
    });
}

void MarketDialog::pressShowTimeTips(engine::Node* sender, unsigned) {
    constexpr int whatClockTells = 551;
    DefaultTipDown::getInstance()->show(gameText(whatClockTells), sender, 340, engine::Align::centre, 30);
}

void MarketDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 541;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
