/*
 * Shows love letters that the player can trade for customers, with a countdown to the next set.
 * The manager calls fill with the first letters, refill with other ones and exchanged after a
 * letter is written. All three work on the table's own copy of the letters and on left_, which the
 * cells read back through the manager. The three refresh buttons meet in refreshBy, whose request
 * leads back to refill.
 */
#include "Classes/innergame/mall/CustomerModule/UI/MallLoveExchangeDialog.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/DailyLimits.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "engine/device/Clock.h"

using namespace PelkoProtocol;

namespace {

std::string number(int value) {
    return engine::formatText("%d", {value});
}

}  // namespace

// --- A letter.

const LayoutBinding MallLoveExchangeItemCell::layout{
    "panelLoveExchange_Item",
    "mall/UI/Panel/PanelLoveExchange/panelLoveExchange_Item.ccbi",
    {member<&MallLoveExchangeItemCell::exchangeLayer>("exchangeLayer"),
     member<&MallLoveExchangeItemCell::discount>("discount"),
     member<&MallLoveExchangeItemCell::discountNum>("discountNum"),
     member<&MallLoveExchangeItemCell::LoveNum>("LoveNum"),
     member<&MallLoveExchangeItemCell::hasExchangedLayer>("hasExchangedLayer"),
     member<&MallLoveExchangeItemCell::bg1>("bg1"), member<&MallLoveExchangeItemCell::bg2>("bg2"),
     member<&MallLoveExchangeItemCell::bg3>("bg3"), member<&MallLoveExchangeItemCell::bg4>("bg4"),
     member<&MallLoveExchangeItemCell::isDouble>("double"),
     member<&MallLoveExchangeItemCell::customerNum>("customerNum"),
     member<&MallLoveExchangeItemCell::starLevel>("starLevel")},
    {button<&MallLoveExchangeItemCell::exchange>("exchange")}};

// Joins the server's letter with its config row: the row gives price, stars, discount and
// customers, and the letter tells only which row it is and whether it has been written.
void MallLoveExchangeItemCell::setData(const LoveImpelBaseInfo& letter) {
    constexpr int textCustomers = 401;
    const auto* row = config<MallConfigData>().GetLoveExchangeByID(letter.iLoveImpelID);
    if (!row) return;
    // Kept for exchange(), which has to check the price when the button is pressed.
    hearts_ = row->dwHeart;
    // Star counts above 4 fall back to 0, which keeps the index into stars in range and hides all
    // four grounds.
    const int star = row->bStar <= 4 ? row->bStar : 0;
    const std::array grounds{bg1, bg2, bg3, bg4};
    // Grounds count from 0 and stars from 1: for 2 stars only i = 1 matches, so bg2 shows alone.
    for (size_t i = 0; i < grounds.size(); ++i) grounds[i]->setVisible(static_cast<int>(i) + 1 == star);
    // A 1 for each star, filled up with 0 to four places: 2 stars give "1100".
    constexpr const char* stars[] = {"0000", "1000", "1100", "1110", "1111"};
    starLevel->setText(stars[star]);
    isDouble->setVisible(row->dwDouble > 0);
    customerNum->setText(gameText(textCustomers, {row->dwCustomerNum}));
    exchangeLayer->setVisible(!letter.bIsBuyed);
    hasExchangedLayer->setVisible(letter.bIsBuyed);
    discount->setVisible(row->dwDiscount > 0);
    // The discount is for display only: 20 reads "-20%", while LoveNum and the payment check use
    // dwHeart as it stands.
    discountNum->setText(engine::formatText("-%d%%", {row->dwDiscount}));
    LoveNum->setText(number(row->dwHeart));
}

// Checks the letters left first and the hearts second, so a player with none left isn't bothered
// about the price. The cell doesn't mark itself as written; that waits for the answer, which
// brings the index back to markExchanged.
void MallLoveExchangeItemCell::exchange() {
    constexpr int textNoneLeft = 405;
    MallCustomerMgr* const customers = mallCustomers();
    if (customers->getLeftExchangeTime() <= 0) return tell(textNoneLeft);
    if (!Price{BASEINFO_TYPE_HEART, hearts_}.canBePaid()) return;
    customers->sendLoveExchangeCustomerReq(static_cast<uint8_t>(malls()->getCurMallID()), row());
}

void MallLoveExchangeTableView::setData(std::span<const LoveImpelBaseInfo> letters) {
    // The letters are copied, because the span points into an answer that the table doesn't own,
    // and cells are filled from them later.
    letters_.assign(letters.begin(), letters.end());
    reload();
}

// The mark goes into the table's copy, where fillCell reads it, so it is still there when the cell
// is filled again. The check covers an index that doesn't fit the present letters.
void MallLoveExchangeTableView::markExchanged(int index) {
    if (index < 0 || index >= cellCount()) return;
    letters_[static_cast<size_t>(index)].bIsBuyed = 1;
    refresh();
}

void MallLoveExchangeTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<MallLoveExchangeItemCell*>(cell)->setData(letters_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding MallLoveExchangeDialog::layout{
    "mallPanelLoveExchangeLayer",
    "mall/UI/Panel/PanelLoveExchange/panelLoveExchange.ccbi",
    {member<&MallLoveExchangeDialog::contentLayer>("contentLayer"),
     member<&MallLoveExchangeDialog::tfLeftTime>("tfLeftTime"),
     member<&MallLoveExchangeDialog::propIconHolder>("propIconHolder"),
     member<&MallLoveExchangeDialog::tfPropNum>("tfPropNum"),
     member<&MallLoveExchangeDialog::diamondGroup>("diamondGroup"),
     member<&MallLoveExchangeDialog::diamondExchangeBtn>("diamondExchangeBtn"),
     member<&MallLoveExchangeDialog::tfdiamondNum>("tfdiamondNum"),
     member<&MallLoveExchangeDialog::noTimes>("noTimes"), member<&MallLoveExchangeDialog::freeGroup>("freeGroup"),
     member<&MallLoveExchangeDialog::FreeExchangeBtn>("FreeExchangeBtn"),
     member<&MallLoveExchangeDialog::tfFreeTimes>("tfFreeTimes"),
     member<&MallLoveExchangeDialog::btnHelp>("btnHelp"),
     member<&MallLoveExchangeDialog::tfExchangeLeftNum>("tfExchangeLeftNum"),
     member<&MallLoveExchangeDialog::tfRefreshTimeLeft>("tfRefreshTimeLeft")},
    {button<&MallLoveExchangeDialog::FreeExchange>("FreeExchange"),
     button<&MallLoveExchangeDialog::PropExchange>("PropExchange"),
     button<&MallLoveExchangeDialog::DiamondExchange>("DiamondExchange"),
     button<&MallLoveExchangeDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void MallLoveExchangeDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MallLoveExchangeTableView>(contentLayer);
}

void MallLoveExchangeDialog::fetchAnew() {
    mallCustomers()->sendFetchLoveExchangeInfoReq();
}

// Only this answer sets the letters left from a fetch. A refill leaves left_ alone, since other
// letters don't change how many may be written.
void MallLoveExchangeDialog::fill(const FetchLoveImpelInfoRsp& letters) {
    showLetters(letters);
    showLeft(letters.iLoveBuyConsumerRemTimes);
}

void MallLoveExchangeDialog::refill(const RefreshLoveImpelRsp& letters) {
    DeafSpot::underFinger();  // a second tap there would pay for others before he has seen these
    showLetters(letters);
}

// Serves both kinds of answer, which share the fields used here. Replaces the letters, the refresh
// buttons and the end of the countdown together.
template <class Letters>
void MallLoveExchangeDialog::showLetters(const Letters& letters) {
    list_->setData(std::span(letters.astLoveImpelBaseInfo, letters.bNumber));
    tfRefreshTimeLeft->setText(number(letters.bMissTimesSpeStarLevel));
    _buttonState(letters.wRemainTimes, letters.wBuyTimes);
    // Widened to 64 bits before multiplying, as 5,000,000 seconds are already 5,000,000,000 ms,
    // more than 32 bits hold.
    end_ = engine::Clock::steady() + int64_t{letters.dwRemainRefreshSeconds} * 1000;
    // After a refill the timer may still be running, and then only end_ moves. It starts before
    // tick() is called, so that tick() can stop it at once if no time is left.
    if (!timer_.isRunning()) timer_.every(500, {this, &MallLoveExchangeDialog::tick});
    tick();
}

void MallLoveExchangeDialog::exchanged(int index, int left) {
    list_->markExchanged(index);
    showLeft(left);
}

void MallLoveExchangeDialog::showLeft(int left) {
    left_ = left;
    tfExchangeLeftNum->setText(number(left));
}

// Shows the time left and, when it is over, stops the timer and says that there are new letters.
// The timer stops first, otherwise the message would come again every half second. Closing that
// message closes the window.
void MallLoveExchangeDialog::tick() {
    constexpr int textNewLetters = 404;
    // Whole seconds, rounded down: 1,999 ms left count as 1, and 999 ms count as 0 and end the
    // countdown.
    const int64_t seconds = (end_ - engine::Clock::steady()) / 1000;
    tfLeftTime->setText(PelkoUtil::toDayHHMMSSInChinese(seconds, 2));
    if (seconds > 0) return;
    timer_.stop();
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(textNewLetters),
                                                          [this](int, engine::Object*) { show(false); });
}

void MallLoveExchangeDialog::_beforeClose() {
    // A running timer would go on after closing and bring up its message without the window.
    timer_.stop();
}

// --- Other letters.

void MallLoveExchangeDialog::_buttonState(int freeLeft, int bought) {
    // Decides how the player can get other letters. Free refreshes hide the diamond group until
    // they are used up. The prop stands apart from both, and its label shows the stock against the
    // one needed, such as "3/1".
    const int props = player()->GetAttributeValueByID(BASEINFO_TYPE_LOVEEXCHANGE);
    propIcon_.show(propIconHolder, BASEINFO_TYPE_LOVEEXCHANGE);
    tfPropNum->setText(engine::formatText("%d/1", {props}));
    tfPropNum->setColour(props > 0 ? engine::Colour{0, 0, 255} : engine::Colour{178, 23, 12});

    const auto& limits = config<TimesLimitConfigData>();
    // bought counts the refreshes paid for so far. With a limit of 3, a count of 2 still allows
    // one more, and 3 shows noTimes in place of button and price.
    const bool canBuy = bought < limits.getBuyTimesLimitByType(dailyLimits::letterRefreshes);
    refreshCost_ = limits.getCostByTypeAndTimes(dailyLimits::letterRefreshes, bought);
    freeGroup->setVisible(freeLeft > 0);
    tfFreeTimes->setText(number(freeLeft));
    diamondGroup->setVisible(freeLeft <= 0);
    diamondExchangeBtn->setVisible(canBuy);
    tfdiamondNum->setVisible(canBuy);
    tfdiamondNum->setText(number(refreshCost_));
    noTimes->setVisible(!canBuy);
}

// With no letters left to write, other letters bring the player nothing for now, so he has to
// confirm first. Free, prop and diamond refreshes all pass through here.
void MallLoveExchangeDialog::refreshBy(MALL_LOVE_REFRESH kind) {
    constexpr int textAllTheSame = 409;
    if (left_ > 0) return MallCustomerMgr::GetInstance()->sendRefreshLoveExchangeReq(kind);
    askThen(gameText(textAllTheSame), [kind] { mallCustomers()->sendRefreshLoveExchangeReq(kind); });
}

void MallLoveExchangeDialog::PropExchange() {
    constexpr int textNoProp = 406;
    const int props = player()->GetAttributeValueByID(BASEINFO_TYPE_LOVEEXCHANGE);
    props > 0 ? refreshBy(MALL_LOVE_BY_PROP) : tell(textNoProp);
}

// Payment is settled first. If left_ is 0, the question in refreshBy follows as a second one.
void MallLoveExchangeDialog::DiamondExchange() {
    constexpr int textPay = 402;
    const Price price{BASEINFO_TYPE_DIAMOND, refreshCost_};
    askThenPay(gameText(textPay, {refreshCost_}), price, [this] { refreshBy(MALL_LOVE_BY_DIAMONDS); });
}

void MallLoveExchangeDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 403;
    UIUtil::PressHelp(sender, event, textHelp, btnHelp, engine::Align::left, -20);
}
