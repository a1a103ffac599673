/*
 * Runs the window of one building. showDialog stores the building, its state and its countdown in
 * fields, and _updateView draws all parts from them. While a countdown runs, a timer calls
 * _onUpdateTimer, which refreshes time, price and bar and closes the window at zero. Changes of
 * stock arrive as the event "addMaterial" and redraw just the materials and the supply price.
 * Closing clears the id, the state and the seconds, so a request must be sent, or its values
 * copied, before that.
 */
#include "Classes/funcmodules/MapItemModule/dialog/MapItemDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "data/tables/AcceCostConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"
#include "protocol/Letters.h"
#include "protocol/town/Accelerate.records.h"
#include "protocol/town/Help.records.h"

using namespace PelkoProtocol;
using UIUtil::SetVisible;

namespace {

constexpr int updateInterval = 200;  // ms
constexpr int tutorialSeconds = 30;
constexpr size_t longestQuestion = 99;
constexpr float largestScale = 1.7f;  // of a picture that was drawn for the map

enum { PARAMETER_HELP_LEVEL = 29, PARAMETER_SUPPLY_LEVEL = 68 };
enum { TEXT_FINISH = 13, TEXT_MORE_HELP = 340 };

// The command that finishes a building's present state at once; 0 when there is nothing to finish.
int accelerateCommand(ProduceState state) {
    // The states listed here are those with a countdown that can be bought off. showDialog,
    // finishPrice and finish all take 0 to mean that there is none.
    switch (state) {
        case STATE_BUILDING:
            return ACCELERATE_BUILDING;
        case STATE_PRODUCING:
            return ACCELERATE_PRODUCTION;
        case STATE_FIELD_GROWING:
            return ACCELERATE_CROP;
        case STATE_TREE_GROWING:
            return ACCELERATE_FRUIT;
        default:
            return 0;
    }
}

const tagMaterial_Client* material(int itemId) {
    return config<MaterialConfigData>().getMaterialConfigByID(itemId);
}

void setText(engine::Label* label, std::string_view text) {
    if (label) label->setText(text);
}

bool canHelp() {
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    // Either allowance is enough: the times the player has left, or a free one for the town he is
    // in.
    return player()->getProduceLeftTimes() > 0 ||
           help()->hasFreeHelpTimeByType(PelkoProtocol::ENROLL_PRODUCE, owner);
}

// The building's id stays with the question, since the dialog closes before the answer.
void askForMoreHelp(uint32_t itemId) {
    const Price price{BASEINFO_TYPE_DIAMOND, player()->getHelpTimesCost()};
    // A cost of 0 means that no further help is sold, so the player is told so and not asked.
    if (!price.amount) return tell(noMoreToday);
    askThen(gameText(TEXT_MORE_HELP, {price.amount}), [itemId, price] {
        // Whether he can pay is tested after the answer, since his diamonds may have changed while
        // the question stood open.
        if (price.canBePaid()) townItems()->sendBuyPruduceTimes(itemId);
    });
}

}  // namespace

const LayoutBinding MapItemDialog::layout{
    "panelBuildingInfoLayer",
    "UI/Panel/panelBuildingInfo/panelBuildingInfo.ccbi",
    {member<&MapItemDialog::thumbHolder>("thumbHolder"),
     member<&MapItemDialog::productHolder>("productHolder"),
     member<&MapItemDialog::name>("name"),
     member<&MapItemDialog::tf>("tf"),
     member<&MapItemDialog::money>("money"),
     member<&MapItemDialog::vipShellHolder>("vipShellHolder"),
     member<&MapItemDialog::materialTipLayer>("materialTipLayer"),
     member<&MapItemDialog::material1Holder>("material1Holder"),
     member<&MapItemDialog::material2Holder>("material2Holder"),
     member<&MapItemDialog::material3Holder>("material3Holder"),
     member<&MapItemDialog::numer1>("numer1"),
     member<&MapItemDialog::numer2>("numer2"),
     member<&MapItemDialog::numer3>("numer3"),
     member<&MapItemDialog::helpInfo>("helpInfo"),
     member<&MapItemDialog::stateHelp>("stateHelp"),
     member<&MapItemDialog::stateAsk>("stateAsk"),
     member<&MapItemDialog::avatarHolder>("avatarHolder"),
     member<&MapItemDialog::tfLevel>("tfLevel"),
     member<&MapItemDialog::btnAcc>("btnAcc"),
     member<&MapItemDialog::btnProductHelp>("btnProductHelp"),
     optionalMember<&MapItemDialog::btntHelp>("btntHelp"),
     member<&MapItemDialog::btnSupply>("btnSupply"),
     member<&MapItemDialog::goldSupplyLock>("goldSupplyLock"),
     member<&MapItemDialog::gold>("gold"),
     member<&MapItemDialog::tfGoldSupplyLock>("tfGoldSupplyLock"),
     optionalMember<&MapItemDialog::timeGroup>("timeGroup"),
     optionalMember<&MapItemDialog::waitGroup>("waitGroup"),
     optionalMember<&MapItemDialog::progressBar>("progressBar")},
    {button<&MapItemDialog::_onQuickFinish>("pressComplete"), button<&MapItemDialog::_onAskFriend>("pressAskHelp"),
     button<&MapItemDialog::_onProduceHelp>("pressHelp"), button<&MapItemDialog::_onReplenishment>("pressSupply"),
     button<&MapItemDialog::_onVisit>("pressVisit"), button<&MapItemDialog::_onShowTip1>("pressHolder1"),
     button<&MapItemDialog::_onShowTip2>("pressHolder2"), button<&MapItemDialog::_onShowTip3>("pressHolder3")},
    &AbstractDialog::layout};

void MapItemDialog::showDialog(uint32_t itemId, const tagBuilding_Client* building, ProduceState state,
                               uint64_t helper, int secondsLeft, bool helpMode) {
    // A state with a countdown needs time left, but one without may come with 0 seconds: a
    // building that waits for supplies opens, a crop with 0 seconds doesn't.
    if (!building || (secondsLeft <= 0 && accelerateCommand(state))) return;
    state_ = state;
    secondsLeft_ = secondsLeft;
    time_.start(secondsLeft);
    // The row is copied, so the caller's pointer isn't needed once this returns.
    building_ = *building;
    itemId_ = itemId;
    helper_ = helper;
    helpMode_ = helpMode;
    // Until the first "addMaterial" event, stockOf subtracts what other workshops have been
    // promised.
    othersTakeTheirs_ = true;
    engine::log("MapItemDialog: leftTime ---- %d", secondsLeft);
    // An open window is redrawn in place with the new building. Only a fresh opening goes through
    // _beforeShow, which also registers for the event.
    if (isShowing()) {
        _updateView();
    } else {
        show(true);
    }
}

engine::Point MapItemDialog::getButtonPos(int which) {
    if (which != 1 || !btnAcc) return {};
    // The button's position counts in its parent's space, so the parent converts it into the
    // dialog's.
    return btnAcc->parent()->pointTo(*this, btnAcc->position());
}

// --- What is shown.

void MapItemDialog::_initUI() {
    AbstractDialog::_initUI();
    // The layout's sprite gives way to a real progress bar. The sprite is optional in the layout,
    // which is why progress_ is tested before use.
    progress_ = engine::ProgressBar::replace(progressBar);
}

void MapItemDialog::_beforeShow() {
    _updateView();
    EventDispacher::getInstance()->addEvent(this, {this, &MapItemDialog::stockChanged}, "addMaterial");
}

void MapItemDialog::stockChanged() {
    // From now on the plain stock counts. The flag must change before the two redraws, as both of
    // them read it through stockOf.
    othersTakeTheirs_ = false;
    showMaterials();
    showSupply();
}

void MapItemDialog::_updateView() {
    setText(name, building_.szName);
    showBuilding();
    showProduct();
    showHelp();
    showMaterials();
    showSupply();
    showTime();
}

void MapItemDialog::showBuilding() {
    thumbHolder->removeAllChildren();
    const MapItem* const item = townItems()->getMapItemBySeqId(itemId_);
    // A building that isn't found among the town's items is drawn as level 1.
    const int level = item ? item->getCurLevel() : 1;
    engine::Sprite* const picture = engine::Sprite::create(PelkoUtil::getMapItemIconPath(building_.dwID, level));
    if (!picture) return;
    PelkoUtil::fitInto(picture, thumbHolder->contentSize(), largestScale);
    thumbHolder->addChild(picture);
}

void MapItemDialog::showProduct() {
    for (int i = 0; i < building_.bOutputNum; ++i) {
        // The first output that has an id and isn't a special item stands for the product. With
        // the outputs 0, a special item and 501, the window shows 501.
        const int id = building_.astOutput[i].dwItemID;
        if (id && !DataUtils::isSpecItemID(id)) return product_.show(productHolder, id);
    }
    // The window is reused for other buildings, so the last one's product has to go when this one
    // has none to show.
    product_.clear();
}

void MapItemDialog::showHelp() {
    const bool isOpen = player()->getCurLevel() >= gameParameter(PARAMETER_HELP_LEVEL);
    // Asking is possible only while producing. A building that waits for supplies therefore shows
    // the help panel only if it already has a helper.
    const bool canAsk = gameParameter(parameters::sharing) == 1 && state_ == STATE_PRODUCING;
    const bool atWork = state_ == STATE_WANTS_SUPPLY || state_ == STATE_PRODUCING;
    SetVisible(helpInfo, atWork && isOpen && (helper_ || canAsk));
    SetVisible(stateHelp, helper_);
    SetVisible(stateAsk, !helper_);
    if (helper_ && atWork) showHelper();
}

void MapItemDialog::showHelper() {
    face_.show(helper_, {.head = avatarHolder, .vipFrame = vipShellHolder, .level = tfLevel});
}

void MapItemDialog::showMaterials() {
    const auto needs = BuildingConfigData::materialsOf(building_);
    const bool atWork = state_ == STATE_WANTS_SUPPLY || state_ == STATE_PRODUCING;
    SetVisible(materialTipLayer, atWork && !needs.empty());
    engine::Node* const holders[] = {material1Holder, material2Holder, material3Holder};
    engine::FontLabel* const labels[] = {numer1, numer2, numer3};
    for (size_t slot = 0; slot < std::size(holders); ++slot) {
        const bool used = slot < needs.size();
        SetVisible(materialSlot(slot), used);
        // Emptied before the slot is judged, so an unused slot doesn't keep the amount of the
        // building shown before.
        setText(labels[slot], "");
        if (!used) continue;
        const auto [id, count] = needs[slot];
        materialIcons_[slot].show(holders[slot], id);
        if (!labels[slot]) continue;
        // Red marks a shortage. With 8 in stock, 4 of them promised elsewhere and 5 needed, the
        // label reads 4/5 in red; once promises no longer count, it reads 8/5 in brown.
        labels[slot]->setFontFile(stockOf(id) < count ? "UI/Font/fontRed.fnt" : "UI/Font/fontBrown.fnt");
        labels[slot]->setText(engine::formatText("%d/%d", {stockOf(id), count}));
    }
}

engine::Node* MapItemDialog::materialSlot(size_t slot) const {
    engine::Node* const holders[] = {material1Holder, material2Holder, material3Holder};
    engine::Node* const holder = holders[slot];
    // The parent is taken only if the holders have parents of their own. Hiding a shared one would
    // hide the neighbouring slots too.
    return holder && UIUtil::haveOwnParents(holders) ? holder->parent() : holder;
}

int MapItemDialog::stockOf(int itemId) const {
    const int promised = othersTakeTheirs_ ? townItems()->getPromisedMaterial(itemId) : 0;
    // This can fall below 0: 3 in stock with 5 promised gives -2. supplyPrice then charges for the
    // promised shortage as well, so a need of 4 counts as 6 missing.
    return storage()->getMetarialNumByID(itemId) - promised;
}

int MapItemDialog::supplyPrice() const {
    int64_t price = 0;
    for (auto& [id, count] : BuildingConfigData::materialsOf(building_)) {
        const int missing = count - stockOf(id);
        // Material in full supply costs nothing and needs no price, so only a missing one can make
        // the whole purchase impossible.
        if (missing <= 0) continue;
        const auto* const row = material(id);
        // One missing material without a price spoils the whole sum, and -1 tells showSupply to
        // disable the button. Otherwise 2 missing at 20 gold each add 40.
        if (!row || row->iSupplyPrice <= 0) return -1;
        price += int64_t{missing} * row->iSupplyPrice;
    }
    // The sum is kept in 64 bits and capped at the largest int, so a huge shortage can't wrap
    // round to a negative price, which would mean "not for sale".
    return static_cast<int>(std::min<int64_t>(price, std::numeric_limits<int>::max()));
}

void MapItemDialog::showSupply() {
    const bool waits = state_ == STATE_WANTS_SUPPLY;
    const int openLevel = gameParameter(PARAMETER_SUPPLY_LEVEL);
    const bool isOpen = player()->getCurLevel() >= openLevel;
    const int price = supplyPrice();
    SetVisible(btnSupply, waits && isOpen);
    SetVisible(goldSupplyLock, waits && !isOpen);
    // A price of 0 keeps the button enabled: nothing is missing then, and the supply can still be
    // sent.
    btnSupply->setEnabled(price >= 0);
    setText(gold, "");
    if (waits && isOpen && price >= 0) Price{BASEINFO_TYPE_GOLD, price}.show(gold, nullptr, onDark);
    setText(tfGoldSupplyLock, waits && !isOpen ? std::to_string(openLevel) : "");
}

// --- Time.

int MapItemDialog::finishPrice() const {
    const auto& costs = config<AcceCostConfigData>();
    // Construction has a price list of its own; the other countdowns share the second one. Both go
    // by the seconds left, so the price follows the clock.
    if (state_ == STATE_BUILDING) return costs.GetBuildingCostByTime(secondsLeft_);
    return accelerateCommand(state_) ? costs.GetProductingCostByTime(secondsLeft_) : 0;
}

void MapItemDialog::showTime() {
    SetVisible(money, !helpMode_);
    SetVisible(btnProductHelp, helpMode_);
    SetVisible(btnAcc, !helpMode_ && secondsLeft_ > 0);
    SetVisible(timeGroup, secondsLeft_ > 0);
    SetVisible(waitGroup, state_ == STATE_WANTS_SUPPLY);
    setText(tf, "");
    setText(money, "");
    // Each redraw starts from a stopped timer, so one that belonged to the previous building can't
    // go on when this one has no time left.
    timer_.stop();
    if (secondsLeft_ <= 0) return;
    btnAcc->setEnabled(true);
    // During the tutorial the time stands still, so that it can be explained.
    if (!guideAllows()) {
        // The timer stays stopped here, and _onUpdateTimer leaves secondsLeft_ alone without it,
        // so the window stands at 30 seconds.
        secondsLeft_ = tutorialSeconds;
    } else {
        timer_.every(updateInterval, {this, &MapItemDialog::_onUpdateTimer});
    }
    // Called directly, so that time and price appear now and not 200 ms later. It comes after the
    // timer's start because it asks whether the timer runs.
    _onUpdateTimer();
}

void MapItemDialog::_onUpdateTimer() {
    MapItem* const item = townItems()->getMapItemBySeqId(itemId_);
    const bool isReady = item && item->getStatus() == STATE_OUTPUT_READY;  // earlier, if friends have helped
    // The time is read from time_ and not counted down by ticks, so a late tick causes no drift.
    // An item that is ready already counts as 0 seconds.
    if (timer_.isRunning()) secondsLeft_ = isReady ? 0 : time_.left();
    // Reaching zero closes the window by itself, without asking guideAllows as the close button
    // does.
    if (secondsLeft_ <= 0) {
        setText(money, "0");
        show(false);
        return;
    }
    setText(tf, PelkoUtil::toHHMMSS(secondsLeft_));
    Price{BASEINFO_TYPE_DIAMOND, finishPrice()}.show(money, nullptr, onDark);
    const int whole = state_ == STATE_BUILDING ? building_.dwBuildTime : building_.dwProduceTime;
    // A building without a duration would divide by zero. With 600 seconds in all and 150 left,
    // the bar stands at 100 - 25 = 75 percent.
    if (progress_ && whole > 0) {
        progress_->setPercentage(100 - 100 * static_cast<float>(secondsLeft_) / static_cast<float>(whole));
    }
}

// --- What the buttons do.

void MapItemDialog::_onQuickFinish() {
    if (secondsLeft_ <= 0 || !guideAllows(GUIDE_FINISH)) return;
    const int diamonds = finishPrice();
    if (!diamonds) return;
    // The tutorial's lesson is free.
    const bool isLesson = GuideMgr::GetInstance()->getCurGuideActionType() == GUIDE_FINISH;
    // Only the charge drops to 0 in the lesson; the question still names the usual number of
    // diamonds.
    const Price price{BASEINFO_TYPE_DIAMOND, isLesson ? 0 : diamonds};
    const std::string question = gameText(TEXT_FINISH, {diamonds});
    // The text is cut to its first 99 bytes. What is to be finished is decided in finish(), after
    // the answer, from the fields as they are then.
    askThenPay(firstBytes(question, longestQuestion), price, [this] { finish(); });
}

void MapItemDialog::finish() {
    const int command = accelerateCommand(state_);  // 0 if the work ended while the player was asked
    // If guideAllows refuses this step for a producing building, no request goes out from here.
    // The window closes and the event fires all the same.
    const bool taken = state_ == STATE_PRODUCING && !guideAllows(GUIDE_ASK_FINISH, static_cast<int>(itemId_));
    if (command && !taken) townItems()->sendBuildingAccelerateRequest(itemId_, command);
    show(false);
    fire("clickBtnAccelerate");
}

void MapItemDialog::_onProduceHelp() {
    if (!isShowing()) return;  // a second press while it closes
    if (canHelp()) {
        townItems()->sendVisitorHelpRequest(itemId_, HELP_GIVE, 0);
    } else {
        askForMoreHelp(itemId_);
    }
    // Closing comes last, because _beforeClose sets itemId_ to 0 and both branches above need it.
    show(false);
}

void MapItemDialog::_onReplenishment() {
    if (!isShowing()) return;
    // The price is worked out afresh at the press. With too little gold the window stays open;
    // otherwise only the building's id is sent, without the price.
    if (player()->getGoldCoin() < supplyPrice()) {
        tell(texts::tooLittleGold);
        return;
    }
    townItems()->sendReplenishment(itemId_);
    show(false);
}

void MapItemDialog::_onAskFriend() {
    constexpr int feedOfHelp = 6;
    if (guideAllows()) ShareMgr::GetInstance()->ShareToOneFriend(feedOfHelp, 0, nullptr, building_.szName);
}

void MapItemDialog::_onVisit() {
    if (!helper_ || !isShowing()) return;
    show(false);
    // helper_ isn't among the fields that closing clears, so it still holds the id here.
    profiles()->ShowStrangerInfoDialog(true, helper_);
}

void MapItemDialog::showTip(size_t slot) {
    const auto needs = BuildingConfigData::materialsOf(building_);
    // A slot beyond the needs, or a material without a row, gives no tip. This matters because the
    // three handlers pass fixed slots 0 to 2 whatever the building needs.
    const auto* const row = slot < needs.size() ? material(needs[slot].dwItemID) : nullptr;
    if (!row) return;
    DefaultTipDown::getInstance()->show(std::string(row->szName) + "\n" + row->szDesc, materialSlot(slot), 240,
                                        engine::Align::centre, 30);
}

// --- Closing.

void MapItemDialog::_beforeClose() {
    // Undoes what _beforeShow and showTime set up, so neither event nor timer redraws a closed
    // window. With 0 seconds left, a late press on the finish button does nothing either.
    EventDispacher::getInstance()->removeEvent(this, "addMaterial");
    timer_.stop();
    itemId_ = 0;
    state_ = {};
    secondsLeft_ = 0;
}

void MapItemDialog::onBtnClose(engine::Node* sender) {
    // While the guide forbids it, the player can't close the window by this button or by the way
    // below.
    if (guideAllows()) AbstractDialog::onBtnClose(sender);
}

void MapItemDialog::onClose(engine::Node* sender, unsigned event) {
    if (guideAllows()) AbstractDialog::onClose(sender, event);
}
