/*
 * Shows one lottery of the current offer with its prizes, prices and clocks, and turns a tap into
 * a draw. The window keeps just the selected id and has `selected()` look it up anew, so an offer
 * that changed meanwhile is noticed. A new offer enters through `begin()`, a tapped tab through
 * `OnSecMenuClick()`, and both end in `_updateUI()`. A draw passes the checks of `pressDraw()` or
 * `_onClickDailyGet()`, then those of `_onStartLottery()`, which notes what to draw and starts the
 * animation. The request leaves in `PlayAnimationCallBack()`, unless the window has closed before.
 */
#include "Classes/funcmodules/LotteryModule/UI/LotteryDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/LotteryModule/DrawNotes.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/LotteryModule/UI/LotterySecMenu.h"
#include "Classes/funcmodules/MainUIModule/MoneyUI.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "Classes/funcmodules/TipModule/FloatTipDown.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/LotteryConfig.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

namespace {

// Numbers of the texts which `tell()` and `gameText()` look up.
enum Text {
    tooFewDiamonds = 185,
    tooFewHearts = 186,
    tooFewGold = 187,
    dailyDrawsOfMayor = 451,
    dailyDraws = 452,
    noDrawLeft = 477,
    coolingDown = 478,
    confirmDraw = 555,
    noMoreDrawsToday = 560,
    askBuyHammers = 561,
    tooLowVip = 565,
    aboutHammers = 576,
    diamondsPay = 1400,
};
enum { asksForHammers = 321, limitsDraws = 322 };  // numbers of parameters
constexpr int unitsOfTime = 2, letterStyle = 1;
constexpr int tickTime = 200;  // ms: short, so that the clocks don't skip a second

// Returns false so that it can end a chain of `||`: the text is told just when the conditions
// before it have failed, and the whole expression is then false.
bool refuse(Text text) {
    tell(text);
    return false;
}

// A price in diamonds counts as one in hammers, since hammers are taken for it first.
bool costsHammers(const ClientLotteryConfig& lottery) {
    return lottery.iPriceID == BASEINFO_TYPE_DIAMOND || lottery.iPriceID == BASEINFO_TYPE_HAMMER;
}

// Formats what is left of a countdown; `_processTimeLimit()` has it written anew at each tick
// while the selected lottery has a clock.
std::string timeText(const Countdown& time) {
    return PelkoUtil::toDayHHMMSSInChinese(time.left(), unitsOfTime);
}

}  // namespace

// Ties the names in the layout file to members and handlers. Buttons are named from 1 but schemes
// are counted from 0, so `pressGet1` draws scheme 0 and `pressGet3` scheme 2. `tfDiamondsPay` is
// bound as an extra member, and `SetButtonInfo()` checks that it is there before using it.
const LayoutBinding LotteryDialog::layout{
    "panelCapsule_capsuleLayer",
    "UI/Panel/panelCapsule/panelCapsule_capsule.ccbi",
    {member<&LotteryDialog::contentHolder>("contentHolder"),
     member<&LotteryDialog::menuListRect>("menuListRect"),
     member<&LotteryDialog::baseValueHolder>("baseValueHolder"),
     member<&LotteryDialog::btnGet1>("btnGet1"),
     member<&LotteryDialog::btnGet2>("btnGet2"),
     member<&LotteryDialog::btnGet3>("btnGet3"),
     member<&LotteryDialog::info1>("info1"),
     member<&LotteryDialog::info2>("info2"),
     member<&LotteryDialog::info3>("info3"),
     member<&LotteryDialog::btnGroup>("btnGroup"),
     member<&LotteryDialog::EndInfo>("EndInfo"),
     member<&LotteryDialog::iconGold1>("iconGold1"),
     member<&LotteryDialog::iconGold2>("iconGold2"),
     member<&LotteryDialog::iconGold3>("iconGold3"),
     member<&LotteryDialog::iconHeart1>("iconHeart1"),
     member<&LotteryDialog::iconHeart2>("iconHeart2"),
     member<&LotteryDialog::iconHeart3>("iconHeart3"),
     member<&LotteryDialog::iconDiamond1>("iconDiamond1"),
     member<&LotteryDialog::iconDiamond2>("iconDiamond2"),
     member<&LotteryDialog::iconDiamond3>("iconDiamond3"),
     member<&LotteryDialog::iconHammer1>("iconHammer1"),
     member<&LotteryDialog::iconHammer2>("iconHammer2"),
     member<&LotteryDialog::iconHammer3>("iconHammer3"),
     member<&LotteryDialog::tfMoney1>("tfMoney1"),
     member<&LotteryDialog::tfMoney2>("tfMoney2"),
     member<&LotteryDialog::tfMoney3>("tfMoney3"),
     member<&LotteryDialog::tfTimes1>("tfTimes1"),
     member<&LotteryDialog::tfTimes2>("tfTimes2"),
     member<&LotteryDialog::tfTimes3>("tfTimes3"),
     member<&LotteryDialog::tfInfo>("tfInfo"),
     member<&LotteryDialog::tfInfoBar>("tfInfoBar"),
     member<&LotteryDialog::leftTime>("leftTime"),
     member<&LotteryDialog::tfLeftTime>("tfLeftTime"),
     member<&LotteryDialog::leftTimesText>("leftTimesText"),
     member<&LotteryDialog::tflefttimes>("tflefttimes"),
     member<&LotteryDialog::luckyBar_1>("luckyBar_1"),
     member<&LotteryDialog::luckyBar_2>("luckyBar_2"),
     member<&LotteryDialog::tf_luckyValue>("tf_luckyValue"),
     member<&LotteryDialog::btnMenuPrev>("btnMenuPrev"),
     member<&LotteryDialog::btnMenuNext>("btnMenuNext"),
     member<&LotteryDialog::tfNumHammer>("tfNumHammer"),
     member<&LotteryDialog::hammerInfo>("hammerInfo"),
     extraMember<&LotteryDialog::tfDiamondsPay>("tfDiamondsPay"),
     member<&LotteryDialog::check01>("check01"),
     member<&LotteryDialog::check02>("check02"),
     member<&LotteryDialog::btnDailyGroup>("btnDailyGroup"),
     member<&LotteryDialog::tfDailyMoney>("tfDailyMoney"),
     member<&LotteryDialog::tfDailyTimes>("tfDailyTimes"),
     member<&LotteryDialog::tfDailyMoneyIcon>("tfDailyMoneyIcon"),
     member<&LotteryDialog::tfDailyGetInfo>("tfDailyGetInfo"),
     member<&LotteryDialog::nextDailyGetGroup>("nextDailyGetGroup"),
     member<&LotteryDialog::tfDailyGetTime>("tfDailyGetTime")},
    {button<&LotteryDialog::_onClickGet<0>>("pressGet1"), button<&LotteryDialog::_onClickGet<1>>("pressGet2"),
     button<&LotteryDialog::_onClickGet<2>>("pressGet3"),
     button<&LotteryDialog::_onClickDailyGet>("pressDailyGet"), button<&LotteryDialog::_onPrev>("pressMenuPrev"),
     button<&LotteryDialog::_onNext>("pressMenuNext"), button<&LotteryDialog::_onBuyHammer>("pressBuyHammer"),
     button<&LotteryDialog::_onTipHammer>("pressTipHammer"),
     button<&LotteryDialog::_onClickCheck01>("onClickCheck01"),
     button<&LotteryDialog::_onClickCheck02>("onClickCheck02")},
    &AbstractDialog::layout};

// The base class goes first, as the holders used here come from the layout. `money_` is held by a
// strong reference and made once, then put into the holder again whenever the window is built. No
// lottery is selected yet, so what `_updateUI()` shows here is a blank that lasts until `begin()`.
void LotteryDialog::_initUI() {
    AbstractDialog::_initUI();
    prizes_ = ListLayer::createIn<MoreItemsTableView>(contentHolder);
    menu_ = ListLayer::createIn<LotterySecMenu>(menuListRect);
    luck_ = engine::ProgressBar::replace(luckyBar_1, luckyBar_2);
    if (!money_) money_ = MoneyUI::create();
    money_->showUI(baseValueHolder);
    selectedId_ = 0;
    _updateUI();
}

// The number of hammers is noted before listening starts, so that the first event reports what was
// gained since the opening and not the whole stock.
void LotteryDialog::_beforeShow() {
    hammers_ = player()->getHammer();
    EventDispacher::getInstance()->addEvent(this, &LotteryDialog::_updateHammer, "roleAttrChange");
}

void LotteryDialog::fetchAnew() {
    lottery()->SendFetchLotteryRequest();
}

// Undoes what `_beforeShow()` and `startClock()` have set up, so that neither an event nor a tick
// reaches a closed window.
void LotteryDialog::_beforeClose() {
    clock_.stop();
    EventDispacher::getInstance()->removeEvent(this, "roleAttrChange");
}

// Setting `drawnTimes_` to 0 cancels a draw whose animation is still playing:
// `PlayAnimationCallBack()` then sends nothing.
void LotteryDialog::_afterClose() {
    AbstractDialog::_afterClose();
    selectedId_ = 0;
    drawnTimes_ = 0;
    lottery()->ResetPageInfo();
}

// --- Selecting a lottery.

const tagLotteryMenuData& LotteryDialog::selected() const {
    // Static because a reference to it is returned. Its scheme number and times are zero, so
    // callers need no check for null.
    static const tagLotteryMenuData none{ClientLotteryConfig{}};
    const tagLotteryMenuData* lottery = ::lottery()->find(selectedId_);
    return lottery ? *lottery : none;
}

// Chooses the lottery to show from a new offer: the one asked for by
// `SetLotteryTabFlagByLotteryID()`, else the one selected so far, else the first. If 7 is wanted
// but the offer holds 3 and 5, 3 is selected; an empty offer gives 0. The wish is cleared
// afterwards, so it counts for one offer.
void LotteryDialog::begin() {
    const auto all = lottery()->lotteries();
    const int wanted = wantedId_ ? wantedId_ : selectedId_;
    const bool isThere = lottery()->find(wanted);
    selectedId_ = isThere ? wanted : all.empty() ? 0 : all[0].config.iID;
    wantedId_ = 0;
    _updateUI();
    startClock();
}

// A tap on the tab already selected changes nothing. Otherwise the id must be set before
// `_updateUI()`, which reads it through `selected()`.
void LotteryDialog::OnSecMenuClick(int lotteryId) {
    if (lotteryId == selectedId_) return;
    selectedId_ = lotteryId;
    menu_->select(lotteryId);
    _updateUI();
}

// The page need not hold the selected lottery; then none of its tabs is marked.
void LotteryDialog::UpdateMenuData(std::span<const tagLotteryMenuData> page) {
    menu_->setData(page, selectedId_);
}

// Pages count from 1. On page 1 of 3 only the next button shows, on page 3 only the previous one,
// and with a single page neither.
void LotteryDialog::UpdatePageButtonStatus(int page, int pageCount) {
    btnMenuPrev->setVisible(page > 1);
    btnMenuNext->setVisible(page < pageCount);
}

void LotteryDialog::_onPrev() {
    lottery()->PreviousMenuPage();
}

void LotteryDialog::_onNext() {
    lottery()->NextMenuPage();
}

void LotteryDialog::SetLotteryItemEnable(bool enable) {
    prizes_->getTableView()->setTouchEnabled(enable);
}

// --- Showing the selected lottery.

void LotteryDialog::_updateUI() {
    const tagLotteryMenuData& lottery = selected();
    const ItemList& award = lottery.config.stAward;
    std::vector<tagGeneralThing> things;
    // The array has a fixed size, and its first `wNumber` entries are the prizes.
    for (const Item& item : std::span(award.astItem, award.wNumber))
        things.push_back({item.iItemID, item.iItemNumber});
    prizes_->setData(things);

    // Parts that belong to one kind of lottery are hidden first, since the lottery shown before
    // may have been of another kind. The steps below bring back those that this one needs.
    for (engine::Node* node : std::initializer_list<engine::Node*>{leftTime, EndInfo, btnDailyGroup})
        node->setVisible(false);
    btnGroup->setVisible(true);
    tfInfo->setText(lottery.config.szDesc);
    // The table may have no row for this id, for instance while none is selected; the bar is then
    // left empty.
    const tagLottery_Client* row = config<LotteryConfig>().getLotteryCfgByID(selectedId_);
    tfInfoBar->setText(row ? row->szInfo : "");
    SetButtonInfo();
    // The order matters for a daily lottery: `UpdateLeftTime()` shows either the ordinary buttons
    // or the end notice, and `_updateDailyUI()` then hides both in favour of its own button.
    if (lottery.isForATime() || lottery.isDaily()) UpdateLeftTime();
    if (lottery.isDaily()) _updateDailyUI();
    _refreshLuckyValue();
    tfNumHammer->setText(std::to_string(player()->getHammer()));
    showDrawsToday();
    showWhoPays();
}

// Gathers the nodes of the three buttons, so that `SetButtonInfo()` can treat them alike. Diamonds
// stand for pay type 0 here, because a price in diamonds is turned into hammers before the icons
// are compared.
std::array<LotteryDialog::DrawButton, 3> LotteryDialog::drawButtons() const {
    const auto icons = [](engine::Node* gold, engine::Node* heart, engine::Node* diamond, engine::Node* hammer) {
        return std::array<std::pair<engine::Node*, int>, 4>{{{gold, BASEINFO_TYPE_GOLD},
                                                             {heart, BASEINFO_TYPE_HEART},
                                                             {diamond, 0},
                                                             {hammer, BASEINFO_TYPE_HAMMER}}};
    };
    return {{{btnGet1, info1, icons(iconGold1, iconHeart1, iconDiamond1, iconHammer1), tfMoney1, tfTimes1},
             {btnGet2, info2, icons(iconGold2, iconHeart2, iconDiamond2, iconHammer2), tfMoney2, tfTimes2},
             {btnGet3, info3, icons(iconGold3, iconHeart3, iconDiamond3, iconHammer3), tfMoney3, tfTimes3}}};
}

// A draw that costs diamonds is paid with hammers as far as there are any, so its price is shown in hammers.
void LotteryDialog::SetButtonInfo() {
    const ClientLotteryConfig& lottery = selected().config;
    const bool inHammers = costsHammers(lottery);
    const int payType = inHammers ? BASEINFO_TYPE_HAMMER : lottery.iPriceID;
    hammerInfo->setVisible(inHammers);
    std::string inDiamonds;  // when there are too few hammers
    int number = 0;
    for (const DrawButton& button : drawButtons()) {
        // Read for all three buttons, even those beyond `iSchemeNumber`, so the array must hold at
        // least three schemes.
        const ClientLotteryScheme& scheme = lottery.astScheme[number];
        // The number is compared before it is raised: with two schemes, 0 and 1 pass and the third
        // button is hidden.
        const bool isThere = number++ < lottery.iSchemeNumber;
        button.button->setVisible(isThere);
        button.info->setVisible(isThere);
        for (auto [icon, type] : button.icons) icon->setVisible(type == payType);
        button.money->setText(std::to_string(inHammers ? scheme.iHammerNumber : scheme.iPriceValue));
        button.times->setText(std::to_string(scheme.iTimes));
        if (!isThere) continue;
        if (!inDiamonds.empty()) inDiamonds += " / ";
        // Schemes of 1, 10 and 50 hammers at 20 diamonds a hammer give "20 / 200 / 1000".
        inDiamonds += std::to_string(scheme.iHammerNumber * gameParameter(parameters::hammerPrice));
    }
    if (tfDiamondsPay) tfDiamondsPay->setText(gameText(diamondsPay, {inDiamonds}));
}

// Once the time is up, the end notice takes the place of the draw buttons. This runs at each tick
// too, so the change happens while the player watches.
void LotteryDialog::UpdateLeftTime() {
    const Countdown& end = selected().end;
    const bool runs = end.left() > 0;
    tfLeftTime->setText(timeText(end));
    leftTime->setVisible(runs);
    EndInfo->setVisible(!runs);
    btnGroup->setVisible(runs);
}

// A daily lottery has a single button, which draws scheme 0. Without any scheme its labels keep
// their old text, as there is no price to read.
void LotteryDialog::_updateDailyUI() {
    const ClientLotteryConfig& lottery = selected().config;
    _onUpdateCDTime();
    EndInfo->setVisible(false);
    btnGroup->setVisible(false);
    btnDailyGroup->setVisible(true);
    if (lottery.iSchemeNumber > 0) {
        tfDailyMoney->setText(std::to_string(lottery.astScheme[0].iPriceValue));
        tfDailyMoneyIcon->setText(PelkoUtil::getAttrIconByPayType(lottery.iPriceID, letterStyle));
        tfDailyTimes->setText(std::to_string(lottery.astScheme[0].iTimes));
    }
    tfDailyGetInfo->setText(gameText(player()->isSuperMayor() ? dailyDrawsOfMayor : dailyDraws,
                                     {lottery.wLeftTimes, lottery.wDrawCfgTimes, lottery.wSuperManDrawCfgTimes}));
}

// The pause is hidden while the player has a skip left, since `_onClickDailyGet()` then lets him
// draw in spite of it.
void LotteryDialog::_onUpdateCDTime() {
    const Countdown& pause = selected().pause;
    nextDailyGetGroup->setVisible(pause.left() > 0 && !drawNotes::skipsLeft());
    tfDailyGetTime->setText(timeText(pause));
}

// The bar stops at full while the text shows the true numbers: 30 of 120 gives 25 percent, and 150
// of 120 gives 100 percent beside "150/120". A full value of 0 leaves the bar empty instead of
// dividing by zero.
void LotteryDialog::_refreshLuckyValue() {
    const int value = selected().config.wCurrentLuckyValue, full = selected().config.wLuckyValue;
    tf_luckyValue->setText(engine::formatText("%d/%d", {value, full}));
    if (luck_) luck_->setPercentage(full ? std::min(value * 100.f / static_cast<float>(full), 100.f) : 0);
}

void LotteryDialog::showDrawsToday() {
    const bool isLimited = gameParameter(limitsDraws) && !selected().isDaily();  // that one has a limit of its own
    leftTimesText->setVisible(isLimited);
    tflefttimes->setVisible(isLimited);
    tflefttimes->setText(
        engine::formatText("%d/%d", {drawNotes::drawsToday(selectedId_), gameParameter(parameters::drawsADay)}));
}

// The clock is started again because it stops itself when nothing counts down, and the draw may
// have begun a new pause.
void LotteryDialog::showDrawn() {
    _refreshLuckyValue();
    showDrawsToday();
    if (selected().isDaily()) _updateDailyUI();
    startClock();
}

// Going from 5 hammers to 8 floats a balloon with 3. Going from 8 to 7, or an event in which
// hammers didn't change, just refreshes the label. The new number is stored in either case, so
// that spent hammers aren't set off against the next gain.
void LotteryDialog::_updateHammer(engine::Object*) {
    const int gained = player()->getHammer() - hammers_;
    hammers_ = player()->getHammer();
    tfNumHammer->setText(std::to_string(hammers_));
    if (gained <= 0) return;
    constexpr int besideGreenPoints = 2;
    FloatTipDown* balloon = FloatTipDown::create(BASEINFO_TYPE_HAMMER, gained);
    // The money bar gives its place in world coordinates, while a child of this window needs them
    // relative to the window.
    balloon->setPosition(fromWorld(money_->getBtnPosByID(besideGreenPoints)) + engine::Point{-10, 0});
    addChild(balloon);
    balloon->show(false);
}

// --- The clock, which runs while something counts down.

void LotteryDialog::startClock() {
    // A running clock is left alone, so this may be called whenever something might have begun to
    // count down.
    if (!clock_.isRunning()) clock_.every(tickTime, {this, &LotteryDialog::_processTimeLimit});
}

// Updates the labels before deciding whether to stop, so the last tick still shows the end of the
// countdown.
void LotteryDialog::_processTimeLimit() {
    if (selected().isForATime()) UpdateLeftTime();
    if (selected().isDaily()) _onUpdateCDTime();
    const auto runs = [](const tagLotteryMenuData& lottery) {
        return (lottery.isForATime() && lottery.end.left()) || (lottery.isDaily() && lottery.pause.left());
    };
    // Asks about the whole offer and not just the selected lottery, as `OnSecMenuClick()` doesn't
    // start the clock: it must still run when the player turns to another tab with a countdown.
    if (std::ranges::none_of(::lottery()->lotteries(), runs)) clock_.stop();
}

// --- Drawing.

void LotteryDialog::pressDraw(size_t scheme) {
    // Decides what stands between a tap and the draw: the daily limit, a question about the item
    // to be checked, or one about missing hammers. With a limit of 10, the tap is refused once 10
    // draws are noted and passes at 9.
    const ClientLotteryConfig& lottery = selected().config;
    if (gameParameter(limitsDraws) && drawNotes::drawsToday(lottery.iID) >= gameParameter(parameters::drawsADay)) {
        tell(noMoreDrawsToday);
    } else if (lottery.chCheckResult == 1) {
        const std::string name = PelkoUtil::getNameInSentence(static_cast<int>(lottery.dwCheckItemID));
        // The id and scheme are captured by value, since the offer may be replaced before the
        // player answers; `_onStartLottery()` compares the id with what is selected by then.
        askThen(gameText(confirmDraw, {name, name}),
                [this, id = lottery.iID, scheme] { _onStartLottery(id, scheme); });
    } else if (hasHammersOrPays(lottery.astScheme[scheme].iHammerNumber)) {
        _onStartLottery(lottery.iID, scheme);
    }
}

// True if the draw may go on: the question is switched off, the player has chosen to pay with
// diamonds, or he has enough hammers. After asking it returns false, and a yes leads to the shop,
// not to the draw, so he must tap again.
bool LotteryDialog::hasHammersOrPays(int hammers) {
    const bool asks = gameParameter(asksForHammers) > 0 && !drawNotes::paysWithDiamonds();
    if (!asks || player()->getHammer() >= hammers) return true;
    askThen(gameText(askBuyHammers), [this] { _onBuyHammer(); });
    return false;
}

bool LotteryDialog::_isCanLottery(const ClientLotteryConfig& lottery, size_t scheme) {
    const int price = lottery.astScheme[scheme].iPriceValue, hammers = lottery.astScheme[scheme].iHammerNumber;
    const tagLottery_Client* row = config<LotteryConfig>().getLotteryCfgByID(lottery.iID);
    // A lottery without a row in the table has no VIP level to reach.
    if (row && player()->getCurVipLevel() < row->dwNeedVIP) return refuse(tooLowVip);
    switch (lottery.iPriceID) {
        case BASEINFO_TYPE_GOLD:
            return player()->getGoldCoin() >= price || refuse(tooFewGold);
        case BASEINFO_TYPE_HEART:
            return player()->getHeartValue() >= price || refuse(tooFewHearts);
        case BASEINFO_TYPE_DIAMOND:
            // Diamonds are compared with the price of the hammers: 10 hammers at 20 diamonds need
            // 200. The product is taken in 64 bits so that it can't overflow an int.
            return player()->getHammer() >= hammers ||
                   player()->getDiamond() >= int64_t{hammers} * gameParameter(parameters::hammerPrice) ||
                   refuse(tooFewDiamonds);
        default:
            return true;
    }
}

// The first check is needed since the lottery may have changed or closed while the player was asked.
void LotteryDialog::_onStartLottery(int lotteryId, size_t scheme) {
    // Here `lottery` is a reference into the current offer, so the id and times needed after the
    // animation are copied into members. The scheme is checked against the lottery as it is now,
    // before it is used as an index.
    const tagLotteryMenuData& lottery = selected();
    if (!isShowing() || lotteryId != selectedId_ || static_cast<int>(scheme) >= lottery.config.iSchemeNumber)
        return;
    if (!_isCanLottery(lottery.config, scheme)) return;
    if (lottery.isForATime() && !lottery.end.left()) {
        tell("time up");
        return;
    }
    drawnId_ = lotteryId;
    // A number above 0 marks a draw as begun; `_onClickDailyGet()` relies on this to know whether
    // the checks were passed.
    drawnTimes_ = lottery.config.astScheme[scheme].iTimes;
    ::lottery()->PlayLotteryAnimation();
    SoundManager::GetInstance()->PlayEffect("sound/EggShake.mp3");
}

// The number is cleared after sending, so another call without a new draw sends nothing.
void LotteryDialog::PlayAnimationCallBack() {
    if (drawnTimes_ > 0) lottery()->SendLotteryRequest(drawnId_, drawnTimes_);
    drawnTimes_ = 0;
}

// The draws left for the day are checked first, as a skip gets round the pause but not round that
// number.
void LotteryDialog::_onClickDailyGet() {
    const tagLotteryMenuData& lottery = selected();
    if (!lottery.config.wLeftTimes) {
        tell(noDrawLeft);
        return;
    }
    const bool skips = drawNotes::skipsLeft() > 0;
    if (!skips && lottery.pause.left()) {
        tell(coolingDown);
        return;
    }
    _onStartLottery(selectedId_, 0);
    if (skips && drawnTimes_ > 0) drawNotes::takeSkip();  // only if the draw has begun: he may be unable to pay
}

// --- Hammers.

void LotteryDialog::_onBuyHammer() {
    // Closes this window before the shop opens.
    constexpr int hammerMenu = 14;
    AbstractDialog::show(false);
    shop()->ShowDialogToggle(true, hammerMenu, 0, 0);
    DeafSpot::underFinger();  // a second tap there would turn to another page of the shop
}

void LotteryDialog::_onTipHammer(engine::Node* sender, unsigned) {
    DefaultTip::getInstance()->show(gameText(aboutHammers), sender, 340, engine::Align::left, -20);
}

// The two checks are the two states of one setting, so exactly one of them shows. Tapping the
// visible one sets the opposite state and thereby swaps them.
void LotteryDialog::showWhoPays() {
    check01->setVisible(drawNotes::paysWithDiamonds());
    check02->setVisible(!drawNotes::paysWithDiamonds());
}

void LotteryDialog::_onClickCheck01() {
    drawNotes::setPaysWithDiamonds(false);
    showWhoPays();
}

void LotteryDialog::_onClickCheck02() {
    drawNotes::setPaysWithDiamonds(true);
    showWhoPays();
}
