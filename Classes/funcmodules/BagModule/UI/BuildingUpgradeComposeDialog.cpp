/*
 * Lets the player pick buildings out of the bag and feed them to one building. The choice lives in
 * two lists: offered_ holds what is left of the kind on show, chosen_ holds the picks of all
 * kinds. Adding and removing move counts between them, then choiceHasChanged redraws both and
 * sends the preview bar to the new sum. Once the player agrees, the request goes out and the
 * dialog is locked until the answer comes, the timer runs out or the dialog closes. Both lists,
 * the labels and the bars are worked out from building_, ladder_ and chosen_, so these must be
 * right before a redraw.
 */
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeComposeDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/BagModule/Bag.records.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"

namespace {

// Limits the entries in chosen_, not the pieces: ten buildings out of one bag entry take up one
// place.
constexpr size_t mostKinds = 4;
constexpr int textNothingThere = 162;
constexpr const char* lockTimer = "lock";

// Null if the table has no row for the id. isFood turns such entries away, so code behind that
// test may read the row without a check.
const tagBuilding_Client* rowOf(const bagInfo& entry) {
    return config<BuildingConfigData>().getBuildingConfigByID(entry.buildingId);
}

// The iterator points into the list that was passed in, so it must not be used after an insert or
// erase there.
auto findEntry(std::vector<bagInfo>& entries, int sequence) {
    return std::ranges::find(entries, sequence, &bagInfo::sequence);
}

}  // namespace

const LayoutBinding BuildingUpgradeComposeDialog::layout{
    "panelBuildingUpgradeSelectLayer",
    "UI/Panel/panelBuildingUpgrade/panelBuildingUpgradeSelect.ccbi",
    {member<&BuildingUpgradeComposeDialog::listDeleteRect>("listDeleteRect"),
     member<&BuildingUpgradeComposeDialog::listSelectRect>("listSelectRect"),
     member<&BuildingUpgradeComposeDialog::subMenuHolder>("subMenuHolder"),
     member<&BuildingUpgradeComposeDialog::tfName>("tfName"),
     member<&BuildingUpgradeComposeDialog::info>("info"),
     member<&BuildingUpgradeComposeDialog::fullLevel>("fullLevel"),
     member<&BuildingUpgradeComposeDialog::tfLevelCurrent>("tfLevelCurrent"),
     member<&BuildingUpgradeComposeDialog::tfLevelChange>("tfLevelChange"),
     member<&BuildingUpgradeComposeDialog::levelChangeLayer>("levelChangeLayer"),
     member<&BuildingUpgradeComposeDialog::ExpLevelCurrent>("ExpLevelCurrent"),
     member<&BuildingUpgradeComposeDialog::tfExpCurrentNumber>("tfExpCurrentNumber"),
     member<&BuildingUpgradeComposeDialog::tfExpLevelNumber>("tfExpLevelNumber"),
     member<&BuildingUpgradeComposeDialog::expLayer>("expLayer"),
     member<&BuildingUpgradeComposeDialog::tfExpLevelUp>("tfExpLevelUp"),
     member<&BuildingUpgradeComposeDialog::tfExpLevelMax>("tfExpLevelMax"),
     member<&BuildingUpgradeComposeDialog::expBarBlueBar>("expBarBlueBar"),
     member<&BuildingUpgradeComposeDialog::expBarBlueBg>("expBarBlueBg"),
     member<&BuildingUpgradeComposeDialog::expBarGreenBar>("expBarGreenBar"),
     member<&BuildingUpgradeComposeDialog::expBarGreenBg>("expBarGreenBg"),
     member<&BuildingUpgradeComposeDialog::btnHelp>("btnHelp"),
     member<&BuildingUpgradeComposeDialog::btnOk>("btnOk")},
    {button<&BuildingUpgradeComposeDialog::_onOnCompose>("pressOk"),
     button<&BuildingUpgradeComposeDialog::_pressHelp>("pressHelp")},
    &AbstractDialog::layout};

// --- Opening and closing.

void BuildingUpgradeComposeDialog::showDialog(const bagInfo& building) {
    // The building and its ladder are set before show, because _beforeShow draws from them.
    building_ = building;
    ladder_ = LevelLadder::of(building.buildingId);
    chosen_.clear();
    show(true);
}

void BuildingUpgradeComposeDialog::_initUI() {
    AbstractDialog::_initUI();
    // The controller is a private base, so the conversion has to be made inside this class; the
    // lists then get a plain interface pointer.
    ComposeDialogController* const controller = this;
    offeredList_ = ListLayer::createIn<BuildingUpgradeComposeMaterialTableView>(listSelectRect, controller);
    chosenList_ = ListLayer::createIn<BuildingUpgradeComposeMaterialSelectedTableView>(listDeleteRect, controller);
    chosenList_->getTableView()->setScrollLocked(true);
    menu_ = ListLayer::createIn<BuildingUpgradeComposeMaterialMenu>(
        subMenuHolder, controller, std::vector<int>{BUILDING_LANDSCAPE, BUILDING_PRODUCTION, BUILDING_FRUIT_TREE});
    // The blue bar, for the experience that the building has, lies over the green one, for what it would have.
    preview_ = LevelBar::replace(expBarGreenBar, expBarGreenBg);
    bar_ = engine::ProgressBar::replace(expBarBlueBar, expBarBlueBg);
}

void BuildingUpgradeComposeDialog::_beforeShow() {
    updateBaseView();
    menu_->choose(0);
}

void BuildingUpgradeComposeDialog::_beforeClose() {
    BagMgr::GetInstance()->UpdateBuildingUpgradeDialogView();
}

void BuildingUpgradeComposeDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // A lock left by an unanswered request must not carry over to the next building, and its old
    // timer could otherwise release a lock set by a later request.
    isLocked_ = false;
    unschedule(lockTimer);
    offered_.clear();
    chosen_.clear();
}

// --- The building's values, now and afterwards.

void BuildingUpgradeComposeDialog::updateBaseView() {
    // Both level labels start with the same text; previewed rewrites the second one as the preview
    // moves.
    const std::string levels = engine::formatText("%d/%d", {building_.level, ladder_.top()});
    tfName->setText(PelkoUtil::getNameByItemID(building_.buildingId));
    tfLevelCurrent->setText(levels);
    tfLevelChange->setText(levels);
    fullLevel->setVisible(isAtTop());
    btnOk->setVisible(!isAtTop());
    expLayer->setVisible(!isAtTop());
    info->setVisible(!isAtTop() && chosen_.empty());
    updateExperience();
    // The handler is attached before the bar is shown, so that no step can come ahead of it.
    preview_->onStep({this, &BuildingUpgradeComposeDialog::previewed});
    preview_->show(ladder_, start());
}

void BuildingUpgradeComposeDialog::updateExperience() {
    const int64_t needed = ladder_.need(building_.level);
    // A negative need is treated like the top level: there is no next step to count towards.
    if (isAtTop() || needed < 0) {
        tfExpLevelUp->setText("0");
        tfExpLevelMax->setText("0");
        return;
    }
    // Experience may exceed the step: 30 of 120 leaves 90, while 150 of 120 gives 0 and not -30.
    tfExpLevelUp->setText(std::to_string(std::max<int64_t>(needed - building_.exp, 0)));
    tfExpLevelMax->setText(std::to_string(ladder_.toTop(start())));
    tfExpLevelNumber->setText(engine::formatText("%d/%d", {building_.exp, needed}));
    // A need of 0 can't be divided by, so the bar is full then. Otherwise 30 of 120 gives 25
    // percent.
    bar_->setPercentage(needed ? static_cast<float>(building_.exp) * 100 / static_cast<float>(needed) : 100);
}

void BuildingUpgradeComposeDialog::previewed(LevelPoint at) {
    const int64_t gained = preview_->gained();
    // The level is worked out from the gain; the point that the bar reports serves only when the
    // ladder has no result for it.
    const int level = ladder_.after(start(), gained).value_or(at).level;  // a full bar is already the next one
    tfLevelChange->setText(engine::formatText("%d/%d", {level, ladder_.top()}));
    tfExpCurrentNumber->setText(std::to_string(gained));
    levelChangeLayer->setVisible(gained > 0);
    ExpLevelCurrent->setVisible(gained > 0);
    tfExpLevelNumber->setVisible(!gained && !isAtTop());
    // The blue bar measures progress within the building's present level. For a building at level
    // 3 it disappears once the preview enters level 4, and returns if the preview falls back to 3.
    bar_->setVisible(at.level == building_.level);
}

int64_t BuildingUpgradeComposeDialog::chosenExperience() const {
    int64_t sum = 0;
    for (const bagInfo& material : chosen_) {
        const int one = config<BuildingConfigData>().getMaterialExp(material.buildingId, material.level);
        // The count is widened before the multiplication, so that a large product can't overflow
        // an int. Three pieces worth 50 and two worth 120 add up to 390.
        sum += int64_t{material.count} * one;
    }
    return sum;
}

int64_t BuildingUpgradeComposeDialog::getExpToMaxLV() const {
    // The last pick may overshoot, hence the lower limit. With 500 to the top, a choice of 390
    // leaves 110, and one of 600 leaves 0, after which addOneMaterial takes no more.
    return std::max<int64_t>(ladder_.toTop(start()) - chosenExperience(), 0);
}

// --- Choosing what the building eats.

int BuildingUpgradeComposeDialog::chosenOf(int sequence) const {
    const auto material = std::ranges::find(chosen_, sequence, &bagInfo::sequence);
    // An entry that isn't chosen counts as 0, so callers can subtract the result without a check.
    return material == chosen_.end() ? 0 : material->count;
}

// A building can't eat itself, but others of its own entry.
int BuildingUpgradeComposeDialog::availableOf(const bagInfo& entry) const {
    // The flag is subtracted as 0 or 1: an entry of five that holds the building itself offers
    // four. The source is compared as well, since a building from elsewhere takes nothing off a
    // bag entry, even with the same sequence.
    const bool isOwnEntry = building_.source == bagInfo::IN_BAG && building_.sequence == entry.sequence;
    return entry.count - isOwnEntry;
}

// Tells whether an entry can be eaten at all, regardless of what is already chosen; callers take
// chosenOf off themselves. The row is tested first, because the next condition reads it.
bool BuildingUpgradeComposeDialog::isFood(const bagInfo& entry) const {
    const tagBuilding_Client* building = rowOf(entry);
    return building && building->dwComposeValue > 0 && availableOf(entry) > 0 &&
           config<BuildingConfigData>().getMaterialExp(entry.buildingId, entry.level) > 0;
}

// Searches the whole bag and not just the kind on show, so that an empty page can be told from a
// bag with nothing left to give.
bool BuildingUpgradeComposeDialog::hasFood() const {
    return std::ranges::any_of(BagMgr::GetInstance()->GetAllBagData(), [this](const bagInfo& entry) {
        return isFood(entry) && availableOf(entry) > chosenOf(entry.sequence);
    });
}

void BuildingUpgradeComposeDialog::updateTableView(int kind) {
    kind_ = kind;
    offered_.clear();
    // Each entry is copied, because its count is lowered below and the bag's own entry must keep
    // its value.
    for (bagInfo entry : BagMgr::GetInstance()->GetAllBagData()) {
        if (!isFood(entry) || rowOf(entry)->bMainClass != kind) continue;
        // With six in the building's own entry and two of them chosen, five are available and
        // three are offered.
        entry.count = availableOf(entry) - chosenOf(entry.sequence);
        if (entry.count > 0) offered_.push_back(entry);
    }
    showLists();
}

void BuildingUpgradeComposeDialog::showLists() {
    constexpr int textOnOtherPages = 1283;
    offeredList_->setData(offered_);
    // The order of the tests matters. hasFood includes the kind on show, but the text is meant for
    // an empty list, and then any food left must be of another kind.
    offeredList_->sayWhenEmpty(isAtTop()         ? gameText(texts::highestLevel)
                               : hasFood()       ? gameText(textOnOtherPages)
                               : chosen_.empty() ? gameText(textNothingThere)
                                                 : "");
    chosenList_->setData(chosen_);
}

void BuildingUpgradeComposeDialog::addOneMaterial(const bagInfo& material) {
    constexpr int textFourKinds = 165, textEnough = 166;
    if (isAtTop()) return;
    if (!getExpToMaxLV()) return tell(textEnough);
    const auto known = findEntry(chosen_, material.sequence);
    // The limit applies to new entries only; more pieces of an entry that is already chosen are
    // still accepted.
    if (known == chosen_.end() && chosen_.size() == mostKinds) return tell(textFourKinds);
    // offered_ holds just the kind on show, so a material of another kind isn't found and nothing
    // changes.
    const auto offered = findEntry(offered_, material.sequence);
    if (offered == offered_.end()) return;
    // The caller may ask for more than there is: ten asked of four offered moves four.
    const int count = std::min(material.count, offered->count);
    if (count <= 0) return;

    if (known == chosen_.end()) {
        // The offered entry is copied before its count is lowered, and possibly erased, further
        // down.
        chosen_.push_back(*offered);
        chosen_.back().count = count;
    } else {
        known->count += count;
    }
    offered->count -= count;
    // Used-up entries leave the list, so offered_ has no entries with a count of 0.
    // minusOneMaterial has to put them back.
    if (!offered->count) offered_.erase(offered);
    choiceHasChanged();
}

void BuildingUpgradeComposeDialog::minusOneMaterial(const bagInfo& material) {
    const auto known = findEntry(chosen_, material.sequence);
    if (known == chosen_.end()) return;
    const auto offered = findEntry(offered_, material.sequence);
    // The piece goes back to its offered entry if that is still listed. If the entry was used up,
    // it returns at the front with a count of 1. If it belongs to another kind, nothing is
    // inserted here, since updateTableView counts afresh when that kind is shown.
    if (offered != offered_.end()) {
        ++offered->count;
    } else if (const tagBuilding_Client* building = rowOf(*known); building && building->bMainClass == kind_) {
        bagInfo one = *known;
        one.count = 1;
        offered_.insert(offered_.begin(), one);
    }
    // This comes last, because the entry behind known is still read above and the erase would make
    // the iterator invalid.
    if (!--known->count) chosen_.erase(known);
    choiceHasChanged();
}

void BuildingUpgradeComposeDialog::choiceHasChanged() {
    showLists();
    info->setVisible(!isAtTop() && chosen_.empty());
    // The preview gets the whole sum of the choice, not the difference from the last one.
    preview_->follow(chosenExperience());
}

// While a request is under way, the bag has already lost the chosen buildings: the choice stays until the answer
// comes.
void BuildingUpgradeComposeDialog::bagHasChanged(bool isNewBag) {
    if (isLocked_ && isNewBag) return show(false);
    // Nothing is lost by skipping this: the timer calls again after unlocking, and an answer
    // rebuilds the lists.
    if (isLocked_) return;
    const auto& entries = BagMgr::GetInstance()->GetAllBagData();
    for (bagInfo& material : chosen_) {
        const auto entry = std::ranges::find(entries, material.sequence, &bagInfo::sequence);
        // The choice is cut to what the bag still has: five chosen of an entry that now has three
        // become three, and an entry that is gone gets 0 and is dropped below.
        material.count = entry == entries.end() ? 0 : std::min(material.count, availableOf(*entry));
    }
    std::erase_if(chosen_, [](const bagInfo& material) { return material.count <= 0; });
    // chosen_ must be trimmed by now, since the offered counts are what remains after it.
    // choiceHasChanged then brings the hint and the preview up to date as well.
    updateTableView(kind_);
    choiceHasChanged();
}

// --- Feeding the building.

void BuildingUpgradeComposeDialog::_onOnCompose() {
    constexpr int textNothingChosen = 161, textAsk = 169;
    if (chosen_.empty()) return tell(hasFood() ? textNothingChosen : textNothingThere);
    if (isLocked_) return;
    // Building and choice are captured as copies, so that _onConfirmToCompose can compare what the
    // player was asked about with what holds when he answers.
    askThen(gameText(textAsk),
            [this, building = building_, materials = chosen_] { _onConfirmToCompose(building, materials); });
}

// The choice may have changed while the question was open. Then nothing is sent, and the player can press again.
void BuildingUpgradeComposeDialog::_onConfirmToCompose(const bagInfo& building,
                                                       const std::vector<bagInfo>& materials) {
    constexpr float longestLock = 3;
    if (!isShowing() || isLocked_ || building != building_ || materials != chosen_) return;
    BagMgr::GetInstance()->SendBuildingComposeRequest(building.source, building.sequence, materials);
    isLocked_ = true;
    // Without an answer the dialog would stay locked, so the timer ends the wait.
    schedule(
        lockTimer,
        [this](float) {
            // The lock must be off first, as bagHasChanged returns early while it is on. The call
            // then catches up with changes of the bag that were passed over.
            isLocked_ = false;
            bagHasChanged(false);
        },
        longestLock, 0);
}

void BuildingUpgradeComposeDialog::updateDialogView(const PelkoProtocol::BuildingComposeResponse& grown) {
    // An answer about another building changes nothing here and leaves the lock in place.
    if (grown.iBuildingSeq != building_.sequence || grown.bBuildingFrom != building_.source) return;
    isLocked_ = false;
    unschedule(lockTimer);
    // The levels are compared before building_ takes the new values; afterwards they would be
    // equal and no rise would be noticed.
    if (building_.level < grown.bBuildingLevel)
        BagMgr::GetInstance()->ShowBuildingLevelUpEffectDialog(grown.iBuildingID, grown.bBuildingLevel);
    building_.buildingId = grown.iBuildingID;
    building_.level = grown.bBuildingLevel;
    building_.exp = grown.iBuildingExp;
    // The answer also carries a building id, so the ladder is fetched again to match it.
    ladder_ = LevelLadder::of(building_.buildingId);
    // The choice is emptied before the redraw, because updateTableView subtracts it from what the
    // bag holds.
    chosen_.clear();
    updateBaseView();
    updateTableView(kind_);
}

void BuildingUpgradeComposeDialog::_pressHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 164;
    if (btnHelp->visible()) UIUtil::PressHelp(sender, event, textHelp, btnHelp, engine::Align::left, -20);
}
