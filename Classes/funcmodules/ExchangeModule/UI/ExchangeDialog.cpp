/*
 * Runs the exchange window: tabs for the kinds of offers, a list of offers, and in each row a
 * small list of its costs. Pressing a type only sends a request; UpdateUI() then switches to the
 * type it is given. Most changes end in RefreshData(), which rebuilds the tabs and the list from
 * type_, kind_ and the switch for affordable offers. Taps in the lists go to exchange() and not
 * straight to the window. While the window is open, a timer and the payment events refresh it, and
 * closing it stops both.
 */
#include "Classes/funcmodules/ExchangeModule/UI/ExchangeDialog.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using engine::formatText;

namespace {

// Opening and closing the window both go through this list, so an event added here is also removed
// again.
constexpr const char* payments[] = {"roleAttrChange", "addMaterial"};  // the events that tell of them
constexpr int silver = 20;  // for silver, the price doesn't say how much the player has
constexpr float bright = 255, dim = 160;

void fireHere(const char* event) {
    fire(event, DialogType::ExchangeDialog);
}

}  // namespace

// --- Tabs.

const LayoutBinding ExchangeSecondMenuItem::layout{
    "panelPort_exchange_subMenuItemLayer",
    "UI/Port/panelPort_exchange_subMenuItem.ccbi",
    {member<&ExchangeSecondMenuItem::subMenu>("subMenu"),
     member<&ExchangeSecondMenuItem::subMenuIconHolder>("subMenuIconHolder"),
     member<&ExchangeSecondMenuItem::iconMessageNew>("iconMessageNew")},
    {}};

void ExchangeSecondMenuItem::setData(const ExchangeSecondData& tab) {
    subMenu->setEnabled(!tab.isSelected);
    iconMessageNew->setVisible(tab.isNew);
    // The kind is part of the picture's name: kind 2 takes icon/exchange/exchange_2.png. A new
    // kind therefore needs a picture named that way.
    icon_.show(subMenuIconHolder, formatText("icon/exchange/exchange_%d.png", {tab.kind}));
}

bool ExchangeSecondMenu::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {110, 98}, .direction = engine::Direction::vertical, .grid = false});
}

void ExchangeSecondMenu::SetData(std::vector<ExchangeSecondData> tabs) {
    // The tabs are replaced before the refresh because cellCount() and fillCell() read them.
    tabs_ = std::move(tabs);
    refresh();
}

void ExchangeSecondMenu::fillCell(engine::TableCell* cell, int row) {
    static_cast<ExchangeSecondMenuItem*>(cell)->setData(tabs_[static_cast<size_t>(row)]);
}

void ExchangeSecondMenu::cellTouched(engine::TableCell*, int row) {
    exchange()->SetExchangeDialogSelected(tabs_[static_cast<size_t>(row)].kind);
    // Row 0 is the tab of EXCHANGE_UNLIMITED, since RefreshData() adds that kind first. Another
    // order there would tie this event to another tab.
    if (!row) fireHere("EVENT_SAIL_ZHENBAO_BTN_CLICK");
}

// --- Prices.

const LayoutBinding ExchangeObjectItem::layout{
    "panelPort_exchangeObjItemLayer",
    "UI/Port/panelPort_exchangeObjItem.ccbi",
    {member<&ExchangeObjectItem::rewardsHolder>("rewardsHolder"),
     member<&ExchangeObjectItem::tfNumber>("tfNumber"), member<&ExchangeObjectItem::btnMaterial>("btnMaterial")},
    {button<&ExchangeObjectItem::pressMaterial>("pressMaterial")}};

// Fills one cost. Cells are filled again for other offers, so both branches set whatever the other
// one may have left behind: an empty cost clears the text and the picture, and an affordable one
// restores full opacity, font and colour. Holding 3 of 5 needed gives a dimmed picture and "3/5";
// for silver the text is the price alone.
void ExchangeObjectItem::setData(const tagGeneralThing& cost) {
    itemId_ = cost.dwItemID;
    btnMaterial->setVisible(itemId_);
    if (!itemId_) {
        tfNumber->setText("");
        picture_.clear();
        return;
    }
    const int held = PelkoUtil::GetItemNumByID(itemId_);
    const bool isEnough = held >= cost.dwItemNum;
    picture_.show(rewardsHolder, itemId_);
    picture_.sprite()->setOpacity(isEnough ? bright : dim);
    tfNumber->setFontFile(isEnough ? "UI/Font/fontBrown.fnt" : "UI/Font/fontBase.fnt");
    tfNumber->setColour(isEnough ? engine::Colour{255, 255, 255} : engine::Colour{178, 23, 12});
    tfNumber->setText(itemId_ == silver ? std::to_string(cost.dwItemNum)
                                        : formatText("%d/%d", {held, cost.dwItemNum}));
}

void ExchangeObjectItem::pressMaterial() {
    constexpr float width = 300, up = 30;
    const std::string description = PelkoUtil::getDescByItemID(itemId_);
    // An item without a description gets no tip, not even one with its name.
    if (description.empty()) return;
    DefaultTipDown::getInstance()->show(PelkoUtil::getNameByItemID(itemId_) + "\n" + description,
                                        picture_.sprite(), width, engine::Align::centre, up);
}

bool ExchangeObjectTableview::init(engine::Size size) {
    ListLayer::init(size, {.cell = {147, 109}, .grid = false});
    // The list has a fixed number of cells, four, so there is nothing to scroll to.
    getTableView()->setScrollLocked(true);
    return true;
}

void ExchangeObjectTableview::SetData(const tagSailExchange_Client& offer) {
    // Slots from dwCostNum on are blanked, or a row that is filled again would keep costs of its
    // former offer. With a dwCostNum of 2, slots 2 and 3 become empty things, which the cells show
    // as nothing. The loop ends at the fourth slot, whatever dwCostNum says.
    for (int i = 0; i < cellCount(); ++i) costs_[i] = i < offer.dwCostNum ? offer.astCost[i] : tagGeneralThing{};
    refresh();
}

void ExchangeObjectTableview::fillCell(engine::TableCell* cell, int row) {
    static_cast<ExchangeObjectItem*>(cell)->setData(costs_[row]);
}

// --- Offers.

const LayoutBinding ExchangeTableviewItem::layout{
    "panelPort_exchangeItemLayer",
    "UI/Port/panelPort_exchangeItem.ccbi",
    {member<&ExchangeTableviewItem::holder>("holder"),
     member<&ExchangeTableviewItem::rewardsHolder>("rewardsHolder"),
     member<&ExchangeTableviewItem::tfNumber>("tfNumber"), member<&ExchangeTableviewItem::tfInfo>("tfInfo"),
     member<&ExchangeTableviewItem::iconNew>("iconNew"), member<&ExchangeTableviewItem::iconStar>("iconStar"),
     member<&ExchangeTableviewItem::iconExchanged>("iconExchanged"),
     member<&ExchangeTableviewItem::iconWeekExchanged>("iconWeekExchanged"),
     member<&ExchangeTableviewItem::btnTarget>("btnTarget"),
     member<&ExchangeTableviewItem::btnTargetSpecial>("btnTargetSpecial")},
    {button<&ExchangeTableviewItem::_pressExchange>("pressTarget")}};

void ExchangeTableviewItem::SetData(const ExchangeData& offer, int type) {
    constexpr int unitsOfTime = 3;
    const auto* terms = config<ExchangeConfigData>().GetExchangeConfigByID(offer.id, type);
    if (!terms) return;
    offer_ = offer;
    type_ = type;
    // The list of costs is made when the row is first filled and then kept, so later calls only
    // give it new data.
    if (!costs_) costs_ = ListLayer::createIn<ExchangeObjectTableview>(holder);
    costs_->SetData(*terms);
    reward_.show(rewardsHolder, terms->dwItemID);
    reward_.sprite()->setOpacity(offer.isAvailable ? bright : dim);
    tfNumber->setText(terms->dwItemNum > 1 ? formatText("+%d", {terms->dwItemNum}) : "");
    iconNew->setVisible(offer.isNew);
    iconStar->setVisible(offer.isAvailable);
    // An offer that can't be taken any more shows one of two marks, depending on whether its limit
    // is a weekly one.
    iconExchanged->setVisible(!offer.isAvailable && !terms->dwWeekly);
    iconWeekExchanged->setVisible(!offer.isAvailable && terms->dwWeekly);
    // Exactly one of the two buttons is visible: btnTarget without a limit, btnTargetSpecial with
    // one. buttonPlace() relies on this.
    btnTarget->setVisible(!terms->dwLimit);
    btnTargetSpecial->setVisible(terms->dwLimit);
    tfInfo->setText(PelkoUtil::toDayHHMMSSInChinese(offer.secondsLeft, unitsOfTime));
}

engine::Point ExchangeTableviewItem::buttonPlace() const {
    const engine::Button& button = btnTarget->visible() ? *btnTarget : *btnTargetSpecial;
    // The point is the middle of the button in the button's own coordinates, turned into world
    // coordinates. For a button of 100 by 40 it starts from (50, 20).
    return button.toWorld({button.contentSize().width / 2, button.contentSize().height / 2});
}

// Handles a tap on an offer. If the player's level is too low, he is told which level it takes,
// and otherwise the offer is chosen. Either way a new offer then counts as looked at, since both
// branches lead to the last step. Offers that aren't new skip See() altogether.
void ExchangeTableviewItem::_pressExchange() {
    constexpr int textLevel = 563;
    const auto* terms = config<ExchangeConfigData>().GetExchangeConfigByID(offer_.id, type_);
    if (!terms) return;
    // These are copies because the cell's own offer_ and type_ change when the list fills it with
    // something else.
    const ExchangeData offer = offer_;
    const int type = type_;
    if (player()->getCurLevel() < terms->dwNeedLevel) {
        tell(gameText(textLevel, {terms->dwNeedLevel}));
    } else {
        exchange()->chooseOffer(offer.id, type);
        fireHere("EVENT_SAIL_FIRST_ZHENBAO_CLICK");
    }
    // This comes last, since it sorts the list anew and may fill this cell with another offer.
    if (offer.isNew && exchange()->See(offer.id, type)) exchange()->getExchangeDialogForGuide()->RefreshData();
}

// All rows have the height of those with a time left, which our cards fill.
bool ExchangeTableview::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {815, 132}, .direction = engine::Direction::vertical, .grid = false});
}

void ExchangeTableview::SetData(std::vector<ExchangeData> offers, int type) {
    // The comparison needs the old type_ and offers_, so it comes before they are replaced. It
    // doesn't notice a change of kind if both lists happen to be equally long; SetSelectedMenu()
    // takes care of that.
    const bool isSameList = type == type_ && offers.size() == offers_.size();
    offers_ = std::move(offers);
    type_ = type;
    if (isSameList) {
        refresh();
    } else {
        reload();
    }
}

void ExchangeTableview::fillCell(engine::TableCell* cell, int row) {
    static_cast<ExchangeTableviewItem*>(cell)->SetData(offers_[static_cast<size_t>(row)], type_);
}

int ExchangeTableview::firstPayable() const {
    // An offer counts if its limit leaves room and exchange() says that it can be made. If only
    // the third row meets both, the result is 2. A result of 0 can mean the first row or no row at
    // all.
    const auto offer = std::ranges::find_if(offers_, [this](const ExchangeData& each) {
        return each.isAvailable && exchange()->CanExchangeByID(each.id, type_);
    });
    return offer == offers_.end() ? 0 : static_cast<int>(offer - offers_.begin());
}

// --- The window.

const LayoutBinding ExchangeDialog::layout{
    "panelPort_exchangeLayer",
    "UI/Port/panelPort_exchange.ccbi",
    {member<&ExchangeDialog::itemHolder>("itemHolder"),
     member<&ExchangeDialog::subMenuHolder>("subMenuHolder"),
     member<&ExchangeDialog::btnShow>("btnShow"),
     member<&ExchangeDialog::btnUnshow>("btnUnshow"),
     member<&ExchangeDialog::btnHelp>("btnHelp"),
     member<&ExchangeDialog::btnMenuShip>("btnMenuShip"),
     member<&ExchangeDialog::btnMenuPlane>("btnMenuPlane"),
     member<&ExchangeDialog::btnMenuDisplay>("btnMenuDisplay"),
     member<&ExchangeDialog::defaultIconGroup>("defaultIconGroup"),
     member<&ExchangeDialog::silverGroup>("silverGroup"),
     member<&ExchangeDialog::tfSilverNum>("tfSilverNum"),
     member<&ExchangeDialog::displayGroup>("displayGroup"),
     member<&ExchangeDialog::tfCarNum>("tfCarNum"),
     member<&ExchangeDialog::tfShipNum>("tfShipNum"),
     member<&ExchangeDialog::tfPlaneNum>("tfPlaneNum"),
     member<&ExchangeDialog::tfCardNum>("tfCardNum"),
     member<&ExchangeDialog::baseValueHolder>("baseValueHolder"),
     optionalMember<&ExchangeDialog::info_Ship>("info_Ship"),
     unusedNode("info_Plane"),
     unusedNode("info_Display")},
    {button<&ExchangeDialog::pressType<ExchangeConfigData::port>>("pressMenuPort"),
     button<&ExchangeDialog::pressType<ExchangeConfigData::airport>>("pressMenuDock"),
     optionalButton<&ExchangeDialog::pressType<ExchangeConfigData::airport>>("pressMenuPart"),
     button<&ExchangeDialog::pressType<ExchangeConfigData::displayStand>>("pressMenuDisplay"),
     button<&ExchangeDialog::pressShow>("pressShow"), button<&ExchangeDialog::pressUnshow>("pressUnshow"),
     button<&ExchangeDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void ExchangeDialog::showDialog(int type) {
    type_ = type;
    // Each opening starts on the first tab, whichever was selected before. Both values are set
    // before show(), since _beforeShow() draws from them.
    kind_ = EXCHANGE_UNLIMITED;
    show(true);
}

void ExchangeDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<ExchangeTableview>(itemHolder);
    menu_ = ListLayer::createIn<ExchangeSecondMenu>(subMenuHolder);
    // The visibility of btnUnshow is itself the switch for showing affordable offers only; no
    // field holds it. Hiding the button here starts with the switch off.
    btnUnshow->setVisible(false);
}

// Draws what is known already and starts the updates. If the counts for the type haven't come yet,
// RefreshData() leaves the list alone, and the sign for an empty list stays hidden because it is
// hidden first.
void ExchangeDialog::_beforeShow() {
    madeOnce(money_)->showUI(baseValueHolder);
    defaultIconGroup->setVisible(false);
    UpdateUI(type_);
    for (const char* change : payments)
        EventDispacher::getInstance()->addEvent(this, &ExchangeDialog::goodsChanged, change);
    schedule(
        "countdown",
        [this](float) {
            // Only timed offers show a time that runs down, so the other kinds are spared the
            // refresh every second.
            if (kind_ == EXCHANGE_TIMED) RefreshData();
        },
        1);
}

void ExchangeDialog::fetch() {
    AbstractDialog::fetch();
    // A window that isn't showing sends no request for its counts.
    if (!isShowing()) return;
    choose(type_);
}

void ExchangeDialog::_beforeClose() {
    unschedule("countdown");
    for (const char* change : payments) EventDispacher::getInstance()->removeEvent(this, change);
    exchange()->forgetChoices();
    // Offers may have been looked at here, so the mark on the main screen is brought up to date.
    MainUIMgr::getInstance()->updateExchangeNew();
}

// The tab changes when the answer has come.
void ExchangeDialog::choose(int type) {
    exchange()->SendFetchExchangeTimes(type);
}

void ExchangeDialog::UpdateUI(int type) {
    // These are numbers of game parameters, not levels: the level for a type is what
    // gameParameter() gives for its entry. The entries stand in the order of the types, like the
    // buttons below.
    constexpr int levels[] = {158, 301, 361};
    type_ = type;
    // The place in this array has to equal the type's number, since the loop compares i with type.
    // With type 1, btnMenuPlane is selected and disabled, and the other two can be pressed.
    engine::Button* const types[] = {btnMenuShip, btnMenuPlane, btnMenuDisplay};
    const int level = player()->getCurLevel();
    for (int i = 0; i < 3; ++i) {
        types[i]->setVisible(level >= gameParameter(levels[i]));
        types[i]->setEnabled(i != type);
        types[i]->setSelected(i == type);
    }
    if (info_Ship) info_Ship->setVisible(type == ExchangeConfigData::port);
    showHoldings();
    RefreshData();
}

void ExchangeDialog::showHoldings() {
    // These are item numbers, with which the holdings are looked up.
    constexpr int cars = 28, ships = 29, planes = 30, cards = 27;
    silverGroup->setVisible(type_ == ExchangeConfigData::airport);
    displayGroup->setVisible(type_ == ExchangeConfigData::displayStand);
    const std::pair<engine::Label*, int> holdings[] = {
        {tfSilverNum, silver}, {tfCarNum, cars}, {tfShipNum, ships}, {tfPlaneNum, planes}, {tfCardNum, cards}};
    // The labels are filled even in groups that are hidden for this type, so showing a group needs
    // no further step.
    for (const auto& [label, item] : holdings) label->setText(std::to_string(PelkoUtil::GetItemNumByID(item)));
}

void ExchangeDialog::goodsChanged(engine::Object*) {
    // A payment changes both the numbers shown as held and which offers can be afforded, so both
    // are drawn again.
    showHoldings();
    RefreshData();
}

// Draws the tabs and the offers from the current state. The tabs don't need the counts and come
// first; the list waits until the counts of type_ are known. Returning there keeps an unanswered
// request from looking like a shop without offers.
void ExchangeDialog::RefreshData() {
    std::vector<ExchangeSecondData> tabs;
    for (const int kind : {EXCHANGE_UNLIMITED, EXCHANGE_LIMITED, EXCHANGE_TIMED})
        tabs.push_back({kind, kind == kind_, exchange()->CheckHasNewByType(type_, kind)});
    menu_->SetData(std::move(tabs));
    if (!exchange()->areKnown(type_)) return;
    std::vector<ExchangeData> offers = exchange()->GetExchangeList(kind_, btnUnshow->visible(), type_);
    defaultIconGroup->setVisible(offers.empty());
    list_->SetData(std::move(offers), type_);
}

void ExchangeDialog::SetSelectedMenu(int kind) {
    // A tap on the tab that is already selected ends here, without a reload of the list.
    if (!isShowing() || kind == kind_) return;
    kind_ = kind;
    RefreshData();
    // RefreshData() merely refreshes a list of the same type and length, as when both kinds have 6
    // offers. Changing the tab shows other offers, so the list is reloaded in any case.
    list_->reload();
}

void ExchangeDialog::showAffordable(bool only) {
    // The buttons are switched first, because RefreshData() reads the choice from btnUnshow.
    btnShow->setVisible(!only);
    btnUnshow->setVisible(only);
    RefreshData();
}

void ExchangeDialog::pressHelp(engine::Node* sender, unsigned event) {
    // There is one help text for each type, in the order of the types' numbers: type 1 takes text
    // 507.
    constexpr int texts[] = {305, 507, 709};
    UIUtil::PressHelp(sender, event, texts[type_], btnHelp, engine::Align::left, -20);
}

engine::Point ExchangeDialog::getzhenbaoBtnPos() {
    return {50, 375};
}

// The place of the first offer that the player can pay for.
engine::Point ExchangeDialog::getFirstzhenbaoPos() {
    if (!isShowing()) return {};
    // Without a payable offer, firstPayable() gives 0 and the place is that of the first row. If
    // there is no cell for the row, the cast gives null and the result is (0, 0).
    const auto* const offer =
        dynamic_cast<const ExchangeTableviewItem*>(list_->getTableView()->cellAtRow(list_->firstPayable()));
    return offer ? offer->buttonPlace() : engine::Point{};
}
