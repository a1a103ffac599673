/*
 * Feeds a vehicle for experience and shows beforehand what that would bring. showVehicle() sets
 * the ladder of levels and the point reached on it, and updateUI() redraws everything from these
 * and from the food now chosen. After a feeding, fill() takes the new point and lets the bar climb
 * to it; until hasGrown() is called at the end, redrawing and the buttons wait. Changes to the
 * player's attributes also lead to updateUI(), as long as the window is open.
 */
#include "Classes/funcmodules/CommUI/vehicles/VehicleUpgradeDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

using engine::formatText;

const LayoutBinding VehicleUpgradeDialog::layout{
    "",
    "",
    {unusedNode("tipSelectPart"),
     member<&VehicleUpgradeDialog::tfName>("tfName"),
     member<&VehicleUpgradeDialog::tfLevel>("tfLevel"),
     member<&VehicleUpgradeDialog::tfLevelNext>("tfLevelNext"),
     member<&VehicleUpgradeDialog::tfExpNeed>("tfExpNeed"),
     member<&VehicleUpgradeDialog::tffExpAdd>("tffExpAdd"),
     member<&VehicleUpgradeDialog::tipExpAdd>("tipExpAdd"),
     member<&VehicleUpgradeDialog::expBar>("expBar"),
     member<&VehicleUpgradeDialog::expBarHolder>("expBarHolder"),
     member<&VehicleUpgradeDialog::expBarChange>("expBarChange"),
     member<&VehicleUpgradeDialog::expBarChangeHolder>("expBarChangeHolder"),
     member<&VehicleUpgradeDialog::nextGroup>("nextGroup"),
     member<&VehicleUpgradeDialog::btnSelectPart>("btnSelectPart"),
     member<&VehicleUpgradeDialog::reSelectPartGroup>("reSelectPartGroup"),
     member<&VehicleUpgradeDialog::partThumbHolder>("partThumbHolder"),
     member<&VehicleUpgradeDialog::tfSelectCarNumber>("tfSelectCarNumber"),
     member<&VehicleUpgradeDialog::btnGoldUpgradeGroup>("btnGoldUpgradeGroup"),
     member<&VehicleUpgradeDialog::btnGoldUpgrade>("btnGoldUpgrade"),
     member<&VehicleUpgradeDialog::tfUpgradeMoney>("tfUpgradeMoney"),
     extraMember<&VehicleUpgradeDialog::tooDear>("tooDear"),
     member<&VehicleUpgradeDialog::maxLevelGroup>("maxLevelGroup"),
     member<&VehicleUpgradeDialog::iconMaxLevel>("iconMaxLevel"),
     member<&VehicleUpgradeDialog::iconLevelUpEnabled>("iconLevelUpEnabled"),
     member<&VehicleUpgradeDialog::btnLevelUp>("btnLevelUp")},
    {button<&VehicleUpgradeDialog::pressSelectPart>("pressSelectPart"),
     button<&VehicleUpgradeDialog::pressSelectPart>("pressReSelectPart"),
     button<&VehicleUpgradeDialog::pressUpgrade>("pressUpgrade"),
     button<&VehicleUpgradeDialog::pressLevelUp>("pressLevelUp")},
    &AbstractDialog::layout};

void VehicleUpgradeDialog::_initUI() {
    AbstractDialog::_initUI();
    // The bar for the experience that the vehicle has lies over the one for what it would have.
    preview_ = engine::ProgressBar::replace(expBarChange, expBarChangeHolder);
    bar_ = LevelBar::replace(expBar, expBarHolder);
    // While the bar climbs, it reports its steps to showLevel(), so the level in the text rises
    // along with it.
    bar_->onStep({this, &VehicleUpgradeDialog::showLevel});
    bar_->emptyAtTop();
    foodPicture_ = engine::Sprite::create();
    partThumbHolder->addChild(foodPicture_);
}

void VehicleUpgradeDialog::_beforeShow() {
    // The price depends on what the player owns, so the window listens for changes. _afterClose()
    // must remove the same event again, or it would still reach a closed window.
    EventDispacher::getInstance()->addEvent(this, {this, &VehicleUpgradeDialog::updateUI}, "roleAttrChange");
}

void VehicleUpgradeDialog::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "roleAttrChange");
    AbstractDialog::_afterClose();
}

void VehicleUpgradeDialog::showVehicle(int id, LevelPoint at, bool canRise) {
    ladder_ = LevelLadder::of(id);
    reached_ = at;
    canRise_ = canRise;
    tfName->setText(PelkoUtil::getNameByItemID(id));
    // The ladder has to be set before this: the bar is drawn with it, and showLevel() takes the
    // top level from it.
    bar_->show(ladder_, at);
    updateUI();
}

void VehicleUpgradeDialog::showLevel(LevelPoint at) {
    tfLevel->setText(formatText("%d/%d", {at.level, ladder_.top()}));
}

void VehicleUpgradeDialog::fill(LevelPoint reached) {
    showFood({});  // it has been eaten, and paid
    // Measured from the old point, so it must come before reached_ is overwritten. The gain may
    // span several levels, which the bar then passes one after another.
    const int64_t gain = ladder_.between(reached_, reached);
    reached_ = reached;
    // Replaces the preview that showFood() has just set, so that the level now reached stands
    // there while the bar climbs.
    showNext(reached.level);
    bar_->fill(gain, LevelBar::steady, {this, &VehicleUpgradeDialog::hasGrown});
}

void VehicleUpgradeDialog::hasGrown() {
    // Sets the bar to the exact point once more, then catches up on any redrawing that updateUI()
    // refused in the meantime.
    bar_->show(ladder_, reached_);
    updateUI();
}

// --- What the vehicle would be after feeding.

void VehicleUpgradeDialog::updateUI() {
    if (isBusy()) return;
    const bool isAtTop = reached_.level >= ladder_.top();
    // At the top level food counts for nothing, so an empty one is used without asking for the
    // chosen food.
    const VehicleFood food = isAtTop ? VehicleFood{} : this->food();
    btnGoldUpgradeGroup->setVisible(!isAtTop);
    maxLevelGroup->setVisible(isAtTop);
    btnLevelUp->setVisible(isAtTop && canRise_);
    iconLevelUpEnabled->setVisible(canRise_);
    iconMaxLevel->setVisible(!canRise_);
    // What is missing for the next level: with 500 needed and 120 gained, 380. It never falls
    // below 0.
    tfExpNeed->setText(std::to_string(std::max<int64_t>(ladder_.need(reached_.level) - reached_.experience, 0)));
    showFigures(reached_.level, false);
    showFood(food);
}

void VehicleUpgradeDialog::showNext(std::optional<int> level) {
    // Without a level there is nothing to preview, and the texts of the hidden group keep their
    // old values.
    nextGroup->setVisible(level.has_value());
    if (!level) return;
    tfLevelNext->setText(formatText("%d/%d", {*level, ladder_.top()}));
    showFigures(*level, true);
}

void VehicleUpgradeDialog::showFood(const VehicleFood& food) {
    const bool isAtTop = reached_.level >= ladder_.top();
    btnSelectPart->setVisible(!isAtTop && !food.count);
    reSelectPartGroup->setVisible(food.count);
    tipExpAdd->setVisible(food.count);
    // The cost is kept in 64 bits, but a price takes an int. Capping it first keeps a huge cost
    // from turning into a small or negative one.
    const Price price{BASEINFO_TYPE_GOLD, static_cast<int>(std::min<int64_t>(food.gold, INT32_MAX))};
    price.show(tfUpgradeMoney, nullptr, {.enough = {130, 123, 118}});
    if (tooDear) tooDear->setVisible(!price.isInReach());
    btnGoldUpgrade->setEnabled(price.isInReach());
    // Cleared first, so that no preview of earlier food remains when the method returns early or
    // no experience is needed.
    preview_->setPercentage(0);
    if (!food.count) {
        // With nothing chosen, the preview simply shows the following level, or nothing at the
        // top.
        return showNext(isAtTop ? std::nullopt : std::optional(reached_.level + 1));
    }
    // If the picture can't be loaded, the texture is removed; otherwise that of the former food
    // would stay.
    if (!foodPicture_->setPicture(PelkoUtil::GetIconPathByID(food.itemId))) foodPicture_->setTexture(nullptr);
    PelkoUtil::fitInto(foodPicture_, partThumbHolder->contentSize());
    tfSelectCarNumber->setText(formatText("%s%d", {food.sign, food.count}));
    tffExpAdd->setText(std::to_string(food.experience));

    const int64_t needed = ladder_.need(reached_.level), would = food.experience + reached_.experience;
    // Measured against the present level alone: with 200 needed, 50 gained and 100 from the food,
    // it stands at 75. Food for several levels gives more than 100.
    if (needed > 0) preview_->setPercentage(static_cast<float>(would) * 100 / static_cast<float>(needed));
    // The ladder may have no answer for this much experience; then the preview of the next level
    // is hidden.
    const auto next = ladder_.after(reached_, food.experience);
    showNext(next ? std::optional(next->level) : std::nullopt);
}

// --- The buttons, which wait while the bar still fills.

void VehicleUpgradeDialog::pressSelectPart() {
    if (!isBusy()) chooseFood();
}
void VehicleUpgradeDialog::pressUpgrade() {
    if (!isBusy()) feed();
}
void VehicleUpgradeDialog::pressLevelUp() {
    if (!isBusy()) rise();
}

// --- For the guide.

engine::Point VehicleUpgradeDialog::selectPlace() const {
    // A hidden button gives the zero point, so the caller must not take that for a place on the
    // screen.
    if (!btnSelectPart->visible()) return {};
    const engine::Size button = btnSelectPart->contentSize();
    return btnSelectPart->toWorld(engine::Point{button.width / 2, button.height / 2});
}

engine::Point VehicleUpgradeDialog::upgradePlace() const {
    if (!btnGoldUpgradeGroup->visible()) return {};
    const engine::Size button = btnGoldUpgrade->contentSize();
    // Points to the middle of the button's upper edge, unlike selectPlace(), which gives the
    // centre. A button of 200 by 80 yields (100, 80) before the conversion to world coordinates.
    return btnGoldUpgrade->toWorld(engine::Point{button.width / 2, button.height});
}
