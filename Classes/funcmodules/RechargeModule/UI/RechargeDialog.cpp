/*
 * Shows the offers for diamonds and turns a tap on one of them into a "recharge" event.
 * `setOffers` fills the list and keeps the month card apart; the list copies an offer into its
 * cell, and the cell hands that copy to `buy` when pressed. `buy` and `pressOtherValue` both pass
 * through `isPaying`, so that one payment at a time can start. The node `waiting` is the state
 * they share: visible means that a payment is running. `endWaiting` clears it on a timeout, on
 * fresh news of the month card and when the window opens or closes.
 */
#include "Classes/funcmodules/RechargeModule/UI/RechargeDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"
#include "data/Texts.h"
#include "data/tables/ActivitiesConfigData.h"
#include "engine/core/Action.h"
#include "engine/core/Events.h"
#include "platform/JavaBridge.h"

using namespace PelkoProtocol;

namespace {

// The text into which a cost is put, for the cells and for the month card alike.
constexpr int price = 86;

// With `cloudPay` the present and the discount become 0, which makes the cell hide both labels. An
// offer of 100 diamonds with a present of 20 shows "100" and "+ 20" without it, but just "100"
// with it.
RechargeItemData dataOf(const RechargeCfgInfo& offer, bool cloudPay) {
    return {.cost = offer.iCost,
            .diamonds = offer.iDiamond,
            .extraDiamonds = cloudPay ? 0 : offer.iPresentDiamond,
            .saleRate = cloudPay ? 0 : offer.iRate,
            .productId = offer.szProductID,
            .productName = offer.szProductName,
            .productDiamonds = offer.iProductDiamond};
}

}  // namespace

// --- The cell of an offer.

class RechargeItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    RechargeItemCell() : LayoutCell(layout) {}
    bool init(engine::Callback<const RechargeItemData&> buy) {
        buy_ = std::move(buy);
        return LayoutCell::init();
    }

    void setData(const RechargeItemData& offer) {
        // The cell keeps a copy, so a press buys what the cell shows even if the list's slots have
        // changed since.
        offer_ = offer;
        saleInfo->setVisible(offer.saleRate > 0);
        tfSaleInfo->setText(engine::formatText("+%d%%", {offer.saleRate}));
        tfNumber->setText(std::to_string(offer.diamonds));
        tfNumberAdd->setVisible(offer.extraDiamonds > 0);
        tfNumberAdd->setText(engine::formatText("+ %d", {offer.extraDiamonds}));
        tfMoney->setText(gameText(price, {offer.cost}));
    }

private:
    void pressItem() { buy_(offer_); }

    engine::Weak<engine::Node> saleInfo;
    engine::Weak<engine::Label> tfSaleInfo, tfMoney, tfNumber, tfNumberAdd;
    engine::Callback<const RechargeItemData&> buy_;
    RechargeItemData offer_;
};

// The initializer of a static member belongs to the scope of its class, which is why it may name
// private fields and `pressItem` here.
const LayoutBinding RechargeItemCell::layout{
    "panelRecharge_item_formalLayer",
    "UI/Panel/panelRecharge/panelRecharge_item_formal.ccbi",
    {member<&RechargeItemCell::saleInfo>("saleInfo"), member<&RechargeItemCell::tfSaleInfo>("tfSaleInfo"),
     member<&RechargeItemCell::tfMoney>("tfMoney"), member<&RechargeItemCell::tfNumber>("tfNumber"),
     member<&RechargeItemCell::tfNumberAdd>("tfNumberAdd")},
    {button<&RechargeItemCell::pressItem>("pressItem")}};

bool RechargeTableView::init(engine::Size size, engine::Callback<const RechargeItemData&> buy) {
    buy_ = std::move(buy);
    if (!ListLayer::init(size, {.cell = {144, 290}, .grid = false})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

// The month card isn't shown in the list, so its slot there isn't filled.
void RechargeTableView::setData(bool cloudPay, std::span<const RechargeCfgInfo> offers) {
    // Offer i goes to slot i, so the offers after a month card don't move up. With seven offers
    // and the month card third, slots 0, 1, 3, 4 and 5 are filled and the seventh offer is
    // dropped.
    for (size_t i = 0; i < std::min(offers.size(), slots_.size()); i++) {
        if (offers[i].bProductType != RECHARGE_MONTH_CARD) slots_[i] = dataOf(offers[i], cloudPay);
    }
    reload();
}

engine::TableCell* RechargeTableView::createCell() {
    return engine::make<RechargeItemCell>(buy_);
}

void RechargeTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because `createCell` makes no other kind of cell. Whoever changes one of the
    // two must change the other.
    static_cast<RechargeItemCell*>(cell)->setData(slots_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding RechargeDialog::layout{
    "panelRecharge_iosLayer",
    "UI/Panel/panelRecharge/panelRecharge_and.ccbi",
    {member<&RechargeDialog::listRect>("listRect"), member<&RechargeDialog::waiting>("waiting"),
     member<&RechargeDialog::aniLoadingHolder>("aniLoadingHolder"),
     member<&RechargeDialog::leftDayGroup>("leftDayGroup"), member<&RechargeDialog::mcGroup>("mcGroup"),
     member<&RechargeDialog::tfInfo>("tfInfo"), member<&RechargeDialog::tfCardDesc>("tfCardDesc"),
     member<&RechargeDialog::btnMCBuy>("btnMCBuy"), member<&RechargeDialog::btnOtherValue>("btnOtherValue"),
     member<&RechargeDialog::tfMCMoney>("tfMCMoney"), member<&RechargeDialog::tfLeftDay>("tfLeftDay"),
     member<&RechargeDialog::tfBarMoney>("tfBarMoney"), member<&RechargeDialog::tfBarMoneyAdd>("tfBarMoneyAdd")},
    {button<&RechargeDialog::pressMCBuy>("pressMCBuy"),
     button<&RechargeDialog::pressOtherValue>("pressOtherValue")},
    &AbstractDialog::layout};

void RechargeDialog::_initUI() {
    constexpr int presents = 2;
    AbstractDialog::_initUI();
    if (auto* wheel =
            LayoutUiUtil::CreateLayoutSkin("AniLoadingLayer", "UI/Panel/panelRecharge/Aniloading.ccbi", nullptr))
        aniLoadingHolder->addChild(wheel);
    list_ = ListLayer::createIn<RechargeTableView>(
        listRect, engine::Callback<const RechargeItemData&>(this, &RechargeDialog::buy));
    const auto activities = config<ActivitiesConfigData>().getActCfgByType(presents);
    // The first activity of this type gives the text; without one the label stays as it is.
    if (!activities.empty()) tfInfo->setText(activities.front().szBanner);
}

void RechargeDialog::_beforeShow() {
    endWaiting();
}

void RechargeDialog::_beforeClose() {
    endWaiting();
}

void RechargeDialog::setOffers(bool cloudPay, std::span<const RechargeCfgInfo> offers) {
    for (const RechargeCfgInfo& offer : offers) {
        // The month card is converted without `cloudPay`, so it keeps its own present and rate. If
        // no offer is a month card, `monthCard_` stays as it was; at first that is all zeros, and
        // `buy` turns down an offer of 0 diamonds.
        if (offer.bProductType == RECHARGE_MONTH_CARD) monthCard_ = dataOf(offer, false);
    }
    tfMCMoney->setText(gameText(price, {monthCard_.cost}));
    list_->setData(cloudPay, offers);
}

void RechargeDialog::RefreshMonthCard(int days) {
    constexpr int buysAgainFrom = 156, atOnce = 170, inTheMonth = 171, aboutTheCard = 311;
    endWaiting();
    // The card can be bought again once few enough days are left. With a limit of 3, a card with 3
    // days left is for sale and one with 4 isn't.
    const bool isForSale = gameParameter(buysAgainFrom) >= days;
    leftDayGroup->setVisible(days > 0);
    tfLeftDay->setText(std::to_string(days));
    btnMCBuy->setEnabled(isForSale);
    tfMCMoney->setVisible(isForSale);
    tfBarMoney->setText(std::to_string(gameParameter(atOnce)));
    tfBarMoneyAdd->setText(std::to_string(gameParameter(inTheMonth)));
    tfCardDesc->setText(gameText(aboutTheCard));
}

// --- Paying. The service takes a moment to open; a second tap meanwhile must not pay twice.

bool RechargeDialog::isPaying() {
    constexpr float patience = 5;  // seconds: a payment that was given up may never report that
    // A caller that gets false has to go ahead with the payment, for by then the wait is showing
    // and its timer is running.
    if (waiting->visible()) return true;
    waiting->setVisible(true);
    waiting->runAction(engine::sequence({engine::delay(patience), engine::call([this] { endWaiting(); })}));
    return false;
}

void RechargeDialog::endWaiting() {
    // The timer must go together with the wait. Left running after a payment that ended in 2
    // seconds, it would fire 3 seconds later and end the wait of a payment begun meanwhile.
    waiting->stopAllActions();
    waiting->setVisible(false);
    ProgressManager::GetInstance()->UnLockScreen();
}

void RechargeDialog::buy(const RechargeItemData& offer) {
    // The diamonds are checked first, since `isPaying` would start a wait: a tap on an empty slot
    // must not block the shop for five seconds.
    if (!offer.diamonds || isPaying()) return;
    auto* const wish = EventTypes::EventRechargeData::create();
    wish->amount = std::to_string(offer.diamonds);
    // The month card is told apart by its address, not by its contents, so `pressMCBuy` has to
    // pass `monthCard_` itself and not a copy. Its event carries an amount but no product.
    if (&offer != &monthCard_) {
        wish->productId = offer.productId;
        wish->productName = offer.productName;
    }
    fire("recharge", wish);
}

void RechargeDialog::pressOtherValue() {
    // This path fires no event, but it shares the wait with `buy`, so a tap here is ignored while
    // an offer is being paid.
    if (!isPaying()) PayForMoney(0);  // the service asks how many
}
