/*
 * Shows the player's orders as cards beside the goods, customer and pay of the chosen one, and
 * turns the window's buttons into requests. What is drawn comes from the manager behind
 * contracts(): updateDialog() rebuilds the cards, then prices and counts, and ends in
 * changeToContract() for the chosen order. A touched card takes the same way in, from its cell
 * through the list to changeToContract(). The button handlers leave the order data alone; they ask
 * the player where something is to be paid or given up, and then have the manager send a message.
 */
#include "Classes/funcmodules/ContractModule/UI/ContractDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/DailyLimits.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/NPCConfigData.h"
#include "data/tables/TimesLimitConfigData.h"

using PelkoProtocol::Contract;
using PelkoProtocol::ContractList;

namespace {

// Looked up through the manager at each call and not kept, so a question that is answered late is
// checked against the list as it is then.
const ContractList& orders() {
    return contracts()->getOrders();
}

// The limit minus what is left gives the purchases already made, and that number picks the price.
// With a limit of 5 and 3 left, 2 have been bought, so the cost is looked up for 2. With none left
// the lookup uses the limit itself; the window hides the price labels in that case.
Price nextPrice(int limit, int payType, int left) {
    const auto& limits = config<TimesLimitConfigData>();
    return {payType, limits.getCostByTypeAndTimes(limit, limits.getBuyTimesLimitByType(limit) - left)};
}

using Stars = std::array<engine::Node*, 5>;
// Lights from the left and hides the rest, so stars of an earlier order never stay on. A count of
// 3 shows the first three, 0 hides them all, and more than 5 simply lights all five.
void light(const Stars& stars, int count) {
    for (int i = 0; i < 5; ++i) stars[static_cast<size_t>(i)]->setVisible(i < count);
}

// Free refreshes are used first, even one that midnight has brought while the question was open. If a bought one
// was used up meanwhile, nothing happens: the next may cost more than the player has agreed to.
void askForRefresh(Price price, int question, void (ContractMgr::*refresh)(bool isBought)) {
    // Both values are fixed when the question opens, while the body reads orders() when it is
    // answered; the comparison needs the two moments. Asked with 0 free and 3 bought ones left, a
    // yes sends a bought refresh if it is still 0 and 3, sends nothing at 0 and 2, and sends a
    // free one if a free one has come. Asked as free, it never turns into a bought one.
    const auto refreshNow = [refresh, isFree = orders().wRefreshRemainTimes > 0,
                             left = orders().wRefreshBuyRemainTimes] {
        const bool isBought = !orders().wRefreshRemainTimes;
        if (!isBought || (!isFree && left == orders().wRefreshBuyRemainTimes)) (contracts()->*refresh)(isBought);
    };
    // A free refresh goes with an empty price, as only the present orders are given up. The price
    // and question of the caller are then left unused.
    if (orders().wRefreshRemainTimes) {
        constexpr int sendAwayForNothing = 32;
        askThenPay(gameText(sendAwayForNothing), {}, refreshNow);
    } else {
        askThenPay(gameText(question, {price.amount}), price, refreshNow);
    }
}

// The count of purchases left decides the price, so it serves as proof that the price in the
// question still holds. Asked with 4 left, the answer is dropped if only 3 are left by then. The
// -1 stands where _onPressCompleteBig() passes the index of an order: a purchase made here belongs
// to none.
void askForFinish(Price price, int question, void (ContractMgr::*buy)(int index)) {
    askThenPay(gameText(question, {price.amount}), price, [buy, left = orders().wFinishBuyRemainTimes] {
        if (left == orders().wFinishBuyRemainTimes) (contracts()->*buy)(-1);
    });
}

}  // namespace

// --- An order's card.

const LayoutBinding ContractItemCell::layout{
    "panelOrderListLayer",
    "UI/Panel/panelOrder/panelOrderList.ccbi",
    {member<&ContractItemCell::btnOrder>("btnOrder"), member<&ContractItemCell::tfListIncome>("tfListIncome"),
     member<&ContractItemCell::tfListExp>("tfListExp"), member<&ContractItemCell::completeIcon>("completeIcon"),
     member<&ContractItemCell::starSmall1>("starSmall1"), member<&ContractItemCell::starSmall2>("starSmall2"),
     member<&ContractItemCell::starSmall3>("starSmall3"), member<&ContractItemCell::starSmall4>("starSmall4"),
     member<&ContractItemCell::starSmall5>("starSmall5")},
    {button<&ContractItemCell::pressOrder>("pressOrder")}};

// Sets the icon and all five stars whether they are to be seen or not, so a card filled a second
// time keeps nothing of its former order. The selection is set apart from this, by fillCell() or
// setSelected().
void ContractItemCell::setData(const Contract& order, bool canFinish) {
    tfListIncome->setText(std::to_string(order.iGold));
    tfListExp->setText(std::to_string(order.iExp));
    completeIcon->setVisible(canFinish);
    light({starSmall1, starSmall2, starSmall3, starSmall4, starSmall5}, order.bStarLevel);
}

void ContractItemCell::setSelected(bool selected) {
    btnOrder->setSelected(selected);
}

// --- The list of cards.

bool ContractTableView::init(engine::Size size, ContractDialog* dialog) {
    dialog_ = dialog;
    if (!ListLayer::init(size, {.cell = {195, 135}})) return false;
    // The player can't scroll this list, so the cards have to fit into its frame at 195 by 135
    // each.
    getTableView()->setScrollLocked(true);
    return true;
}

// Read live from the manager, so the number can change before reload() has built the matching
// cards. That is why the loops below test each card for null.
int ContractTableView::cellCount() {
    return orders().bNumber;
}

engine::TableCell* ContractTableView::createCell() {
    auto* cell = engine::make<ContractItemCell>();
    // The card passes its row at the moment of the press, so the callback needs no row of its own
    // and stays right when the card is filled for another one.
    cell->onPressed = [this](int row) { select(row); };
    return cell;
}

// Rows come from cellCount(), so there is an order behind each and it is dereferenced at once.
// changeToContract(), which is also called when there are no orders, tests for null instead.
void ContractTableView::fillCell(engine::TableCell* cell, int row) {
    auto* card = static_cast<ContractItemCell*>(cell);
    card->setData(*contracts()->getOrder(row), contracts()->contractCanFinish(row));
    card->setSelected(row == selected_);
}

// The cards are looked up after reload(), so the animation runs on those that show the new orders.
// Rows without a card are skipped. The selection is left to the caller; updateDialog() sets it
// right afterwards.
void ContractTableView::showOrders() {
    reload();
    for (int row = 0; row < cellCount(); ++row) {
        if (auto* card = static_cast<ContractItemCell*>(getTableView()->cellAtRow(row))) card->playAni("in");
    }
}

// Only marks the card and doesn't tell the window, so updateDialog() can call it without being
// called back. Going from row 1 to row 3, the loop switches card 1 off and card 3 on.
void ContractTableView::setSelected(int row) {
    selected_ = row;
    for (int each = 0; each < cellCount(); ++each) {
        if (auto* card = static_cast<ContractItemCell*>(getTableView()->cellAtRow(each))) {
            card->setSelected(each == row);
        }
    }
}

// The way in for touches, from the card's button as well as from the list. A second report of the
// same row ends here, so the customer doesn't start talking again.
void ContractTableView::select(int row) {
    if (row == selected_) return;
    setSelected(row);
    dialog_->changeToContract(row);
}

// --- What an order wants.

const LayoutBinding ThingItemCell::layout{
    "panelOrderGoodsLayer",
    "UI/Panel/panelOrder/panelOrderGoods.ccbi",
    {member<&ThingItemCell::materialHolder>("materialHolder"), member<&ThingItemCell::numer>("numer"),
     member<&ThingItemCell::lackIcon>("lackIcon"), member<&ThingItemCell::completeIcon>("completeIcon"),
     member<&ThingItemCell::btnTip>("btnTip")},
    {button<&ThingItemCell::pressPopTip>("pressPopTip")}};

// Having exactly the wanted number is enough. With 3 stored of 5 wanted the text is a red "3/5"
// with the lack icon; with 5 stored it is a brown "5/5" with the complete icon. One of the two
// icons is always hidden.
void ThingItemCell::setData(const PelkoProtocol::Item& wanted) {
    itemId_ = wanted.iItemID;
    icon_.show(materialHolder, itemId_);
    const int stored = storage()->getMetarialNumByID(itemId_);
    const bool enough = stored >= wanted.iItemNumber;
    numer->setFontFile(enough ? "UI/Font/fontBrown.fnt" : "UI/Font/fontRed.fnt");
    numer->setText(engine::formatText("%d/%d", {stored, wanted.iItemNumber}));
    lackIcon->setVisible(!enough);
    completeIcon->setVisible(enough);
}

void ThingItemCell::pressPopTip() {
    const tagMaterial_Client* material = config<MaterialConfigData>().getMaterialConfigByID(itemId_);
    // An item without a row in the material table gets no tip.
    if (!material) return;
    // The name becomes a std::string first so that + joins text; on a plain character array or
    // pointer it would be pointer arithmetic.
    DefaultTipDown::getInstance()->show(std::string(material->szName) + '\n' + material->szDesc, materialHolder,
                                        240, engine::Align::centre, 30);
}

bool ThingTableView::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {95, 77}, .direction = engine::Direction::vertical})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

// The order is stored before reload(), because cellCount() and fillCell() read it from order_. An
// empty Contract has bNumber 0 and so clears the list.
void ThingTableView::setData(const Contract& order) {
    order_ = order;
    reload();
}

void ThingTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<ThingItemCell*>(cell)->setData(order_.astItem[row]);
}

// --- The window.

const LayoutBinding ContractDialog::layout{"panelOrderLayer",
                                           "UI/Panel/panelOrder/panelOrder.ccbi",
                                           {member<&ContractDialog::orderListRect>("orderListRect"),
                                            member<&ContractDialog::orderObjetListRect>("orderObjetListRect"),
                                            member<&ContractDialog::npcHolder>("npcHolder"),
                                            member<&ContractDialog::tfIncome>("tfIncome"),
                                            member<&ContractDialog::tfExp>("tfExp"),
                                            member<&ContractDialog::tfReFresh>("tfReFresh"),
                                            member<&ContractDialog::tfReFreshDiamond>("tfReFreshDiamond"),
                                            member<&ContractDialog::tfSend>("tfSend"),
                                            member<&ContractDialog::tfSendNumber>("tfSendNumber"),
                                            member<&ContractDialog::tfAdd>("tfAdd"),
                                            member<&ContractDialog::tfAddDiamond>("tfAddDiamond"),
                                            member<&ContractDialog::orderName>("orderName"),
                                            member<&ContractDialog::btnRefreshHeart>("btnRefreshHeart"),
                                            member<&ContractDialog::btnRefreshDiamond>("btnRefreshDiamond"),
                                            member<&ContractDialog::btnDiamondSend>("btnDiamondSend"),
                                            member<&ContractDialog::btnBuyTimesHeart>("btnBuyTimesHeart"),
                                            member<&ContractDialog::btnBuyTimesDiamond>("btnBuyTimesDiamond"),
                                            member<&ContractDialog::btnHelp>("btnHelp"),
                                            member<&ContractDialog::Refresh_words>("Refresh_words"),
                                            member<&ContractDialog::OrderLimit_words>("OrderLimit_words"),
                                            member<&ContractDialog::star1>("star1"),
                                            member<&ContractDialog::star2>("star2"),
                                            member<&ContractDialog::star3>("star3"),
                                            member<&ContractDialog::star4>("star4"),
                                            member<&ContractDialog::star5>("star5")},
                                           {button<&ContractDialog::_onPressChange>("pressRefresh"),
                                            optionalButton<&ContractDialog::_onPressChange>("pressChange"),
                                            button<&ContractDialog::_onPressChangeDiamond>("pressRefreshDiamond"),
                                            button<&ContractDialog::_onPressCompleteBig>("pressDiamondSend"),
                                            button<&ContractDialog::_onPressCost>("btnAddNumber"),
                                            button<&ContractDialog::_onPressCostDiamond>("btnAddNumberDiamond"),
                                            button<&ContractDialog::_pressHelp>("pressHelp"),
                                            button<&ContractDialog::pressGotoMarket>("pressGotoMarket")},
                                           &AbstractDialog::layout};

// The list of orders gets the window so that a touched card can reach changeToContract(); the list
// of goods needs no way back. The reset at the end leaves the labels without an order until
// updateDialog() fills them.
void ContractDialog::_initUI() {
    AbstractDialog::_initUI();
    orders_ = ListLayer::createIn<ContractTableView>(orderListRect, this);
    goods_ = ListLayer::createIn<ThingTableView>(orderObjetListRect);
    customer_ = UINpc::create();
    npcHolder->addChild(customer_);
    _resetDialog();
}

void ContractDialog::_resetDialog() {
    for (engine::Label* label : {tfSend.get(), tfExp.get(), tfIncome.get(), tfSendNumber.get()})
        label->setText("");
    for (engine::Label* label : {tfReFresh.get(), tfReFreshDiamond.get(), tfAdd.get(), tfAddDiamond.get()}) {
        label->setText("0");
    }
    orderName->setText("");
    light({star1, star2, star3, star4, star5}, 0);
}

// The send button is set here and not in updateDialog(). If a transport starts or ends while the
// window is open, enableCompleteBtn() has to be called for it.
void ContractDialog::_beforeShow() {
    enableCompleteBtn(!contracts()->isTransporting());
    updateDialog();
}

// Reports the quest condition besides asking for the orders. fetchAnew() does only the latter, so
// asking again doesn't report the condition again.
void ContractDialog::fetch() {
    constexpr int hasSeenOrders = 23;
    fetchAnew();
    quests()->SendFinishCondRequest(hasSeenOrders);
}

void ContractDialog::fetchAnew() {
    contracts()->SendFetchMsg();
}

// The order of steps matters: the cards are rebuilt first, then the selection is brought into
// range, and only then marked and shown.
void ContractDialog::updateDialog() {
    orders_->showOrders();
    const bool canRefresh = orders().wRefreshBuyRemainTimes > 0 || orders().wRefreshRemainTimes > 0;
    Refresh_words->setVisible(!canRefresh);
    // The list's type is written out because buttons and labels differ in type, and a braced list
    // of both has none that could be deduced.
    for (engine::Node* node :
         std::initializer_list<engine::Node*>{btnRefreshHeart, btnRefreshDiamond, tfReFresh, tfReFreshDiamond}) {
        node->setVisible(canRefresh);
    }
    // While a free refresh is left both labels say 0, although getChangeCost() would already name
    // the price of the next bought one.
    const bool isFree = orders().wRefreshRemainTimes > 0;
    tfReFresh->setText(std::to_string(isFree ? 0 : getChangeCost().amount));
    tfReFreshDiamond->setText(std::to_string(isFree ? 0 : getChangeCostDiamond().amount));
    updateSendTimes();
    // The list may have become shorter. With selection 4 and 3 orders left the result is 2. With
    // no orders the upper bound would be -1, below the lower one, which std::clamp doesn't allow;
    // std::max lifts it to 0.
    selected_ = std::clamp(selected_, 0, std::max(orders().bNumber - 1, 0));
    // select() would return early for an unchanged row. The window has to be filled even then,
    // since another order may now stand at the same index.
    orders_->setSelected(selected_);
    changeToContract(selected_);
}

// Can be called alone when only the delivery counts have changed; the cards are not rebuilt and
// don't play their animation. The prices are written even while their labels are hidden.
void ContractDialog::updateSendTimes() {
    const bool canBuy = orders().wFinishBuyRemainTimes > 0;
    OrderLimit_words->setVisible(!canBuy);
    for (engine::Node* node :
         std::initializer_list<engine::Node*>{btnBuyTimesHeart, btnBuyTimesDiamond, tfAdd, tfAddDiamond}) {
        node->setVisible(canBuy);
    }
    tfAdd->setText(std::to_string(getSendCost().amount));
    tfAddDiamond->setText(std::to_string(getSendCostDiamond().amount));
    tfSendNumber->setText(std::to_string(orders().wFinishRemainTimes));
}

void ContractDialog::changeToContract(int index) {
    const Contract* order = contracts()->getOrder(index);
    // Without an order at this index the goods are cleared and selected_ stays as it was. This is
    // the case of an empty list, where updateDialog() asks for index 0.
    if (!order) return goods_->setData({});
    selected_ = index;
    tfSend->setText(std::to_string(contracts()->costMoneyToFinish(index)));
    customer_->setNpcId(order->iTitle);
    customer_->startTalk();
    customer_->startBlink();
    customer_->setAnchor({0, 0});
    const engine::Size size = customer_->contentSize(), room = npcHolder->contentSize();
    // The smaller of the two ratios keeps the whole figure inside the holder without distorting
    // it: 200 by 400 in a room of 100 by 100 gives 0.5 and 0.25, so 0.25 is used. A width of 0
    // would mean a division by zero, and the scale is left alone.
    if (size.width > 0) customer_->setScale(std::min(room.width / size.width, room.height / size.height));
    constexpr int orderAfterName = 34;
    orderName->setText(std::string(config<NPCConfigData>().getNameByNpcID(order->iTitle)) +
                       gameText(orderAfterName));
    light({star1, star2, star3, star4, star5}, order->bStarLevel);
    tfIncome->setText(std::to_string(order->iGold));
    tfExp->setText(std::to_string(order->iExp));
    goods_->setData(*order);
}

void ContractDialog::enableCompleteBtn(bool enable) {
    btnDiamondSend->setEnabled(enable);
}

// --- Prices.

Price ContractDialog::getSendCost() const {
    // Hearts and diamonds have price lists of their own but share one count of purchases left.
    // When it falls, both prices move on.
    return nextPrice(dailyLimits::deliveriesForHearts, BASEINFO_TYPE_HEART, orders().wFinishBuyRemainTimes);
}
Price ContractDialog::getSendCostDiamond() const {
    return nextPrice(dailyLimits::deliveries, BASEINFO_TYPE_DIAMOND, orders().wFinishBuyRemainTimes);
}
// The price of a bought refresh, even while free ones are left; askForRefresh() and updateDialog()
// look at the free ones themselves.
Price ContractDialog::getChangeCost() const {
    return nextPrice(dailyLimits::newOrdersForHearts, BASEINFO_TYPE_HEART, orders().wRefreshBuyRemainTimes);
}
Price ContractDialog::getChangeCostDiamond() const {
    return nextPrice(dailyLimits::newOrders, BASEINFO_TYPE_DIAMOND, orders().wRefreshBuyRemainTimes);
}

// --- Buttons.

void ContractDialog::_onPressChange() {
    constexpr int question = 544;
    askForRefresh(getChangeCost(), question, &ContractMgr::SendRefreshMsg);
}
void ContractDialog::_onPressChangeDiamond() {
    // With a free refresh left the diamond price isn't used, yet the message still goes out
    // through the function given here, with isBought false.
    askForRefresh(getChangeCostDiamond(), texts::askToPayDiamonds, &ContractMgr::SendRefreshDiamondMsg);
}
void ContractDialog::_onPressCost() {
    constexpr int question = 545;
    askForFinish(getSendCost(), question, &ContractMgr::SendAddCompleteTimesMsg);
}
void ContractDialog::_onPressCostDiamond() {
    constexpr int question = 33;
    askForFinish(getSendCostDiamond(), question, &ContractMgr::SendAddCompleteTimesDiamondMsg);
}

// Takes one of three ways: with no delivery left it offers to buy one, with nothing missing it
// delivers, and otherwise it offers to buy the missing goods.
void ContractDialog::_onPressCompleteBig() {
    // Copied so that the answer to the question below applies to the order that was chosen when
    // the button was pressed.
    const int index = selected_;
    if (!contracts()->getOrder(index)) return;
    if (!orders().wFinishRemainTimes) {
        constexpr int comeBackTomorrow = 61, question = 338;
        if (!orders().wFinishBuyRemainTimes) return tell(comeBackTomorrow);
        const Price price = getSendCostDiamond();
        // The price is captured and not worked out again, so the sum tested on a yes is the one
        // the player has read. The index goes along, unlike in askForFinish(), which ties the
        // purchase to this order.
        return askThen(gameText(question, {price.amount}), [index, price] {
            if (price.canBePaid()) contracts()->SendAddCompleteTimesDiamondMsg(index);
        });
    }
    const Price price{BASEINFO_TYPE_DIAMOND, contracts()->costMoneyToFinish(index)};
    // The amount is what the missing goods cost in diamonds, so 0 means that nothing is missing.
    // The window then closes and the order goes out without a question. At 12, say, it stays open
    // and the manager asks, provided that 12 can be paid.
    if (!price.amount) {
        show(false);
        contracts()->SendFinishMsg(index);
    } else if (price.canBePaid()) {
        contracts()->askToBuyMissing(index);
    }
}

void ContractDialog::_pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 125;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}

void ContractDialog::pressGotoMarket() {
    show(false);
    market()->toggleDialog(true);
}
