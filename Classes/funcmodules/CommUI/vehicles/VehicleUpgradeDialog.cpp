#include "Classes/funcmodules/CommUI/vehicles/VehicleUpgradeDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "engine/core/Format.h"

using engine::formatText;
using Dialog = VehicleUpgradeDialog;

const LayoutBinding Dialog::layout{
    "",
    "",
    {member<&Dialog::tfName>("tfName"),
     member<&Dialog::tfLevel>("tfLevel"),
     member<&Dialog::tfLevelNext>("tfLevelNext"),
     member<&Dialog::tfExpNeed>("tfExpNeed"),
     member<&Dialog::tffExpAdd>("tffExpAdd"),
     member<&Dialog::tipExpAdd>("tipExpAdd"),
     member<&Dialog::expBar>("expBar"),
     member<&Dialog::expBarHolder>("expBarHolder"),
     member<&Dialog::expBarChange>("expBarChange"),
     member<&Dialog::expBarChangeHolder>("expBarChangeHolder"),
     member<&Dialog::nextGroup>("nextGroup"),
     member<&Dialog::btnSelectPart>("btnSelectPart"),
     member<&Dialog::reSelectPartGroup>("reSelectPartGroup"),
     member<&Dialog::partThumbHolder>("partThumbHolder"),
     member<&Dialog::tfSelectCarNumber>("tfSelectCarNumber"),
     member<&Dialog::btnGoldUpgradeGroup>("btnGoldUpgradeGroup"),
     member<&Dialog::btnGoldUpgrade>("btnGoldUpgrade"),
     member<&Dialog::tfUpgradeMoney>("tfUpgradeMoney"),
     member<&Dialog::maxLevelGroup>("maxLevelGroup"),
     member<&Dialog::iconMaxLevel>("iconMaxLevel"),
     member<&Dialog::iconLevelUpEnabled>("iconLevelUpEnabled"),
     member<&Dialog::btnLevelUp>("btnLevelUp")},
    {button<&Dialog::pressSelectPart>("pressSelectPart"), button<&Dialog::pressSelectPart>("pressReSelectPart"),
     button<&Dialog::pressUpgrade>("pressUpgrade"), button<&Dialog::pressLevelUp>("pressLevelUp")},
    &AbstractDialog::layout};

void Dialog::_initUI() {
    AbstractDialog::_initUI();
    // What it has covers the beginning of what it would have.
    preview_ = engine::ProgressBar::replace(expBarChange, expBarChangeHolder);
    bar_ = LevelBar::replace(expBar, expBarHolder);
    bar_->onStep({this, &Dialog::showLevel});
    foodPicture_ = engine::Sprite::create();
    partThumbHolder->addChild(foodPicture_);
}

void Dialog::showVehicle(int id, LevelPoint at, bool canRise) {
    ladder_ = LevelLadder::of(id);
    reached_ = at;
    canRise_ = canRise;
    tfName->setText(PelkoUtil::getNameByItemID(id));
    bar_->show(ladder_, at);
    updateUI();
}

void Dialog::showLevel(LevelPoint at) {
    tfLevel->setText(formatText("%d/%d", {at.level, ladder_.top()}));
}

void Dialog::fill(LevelPoint reached) {
    const int64_t gain = ladder_.between(reached_, reached);
    reached_ = reached;
    preview_->setPercentage(0);
    bar_->fill(gain, LevelBar::steady, {this, &Dialog::hasGrown});
}

void Dialog::hasGrown() {
    bar_->show(ladder_, reached_);
    updateUI();
}

// --- What it would be.

void Dialog::updateUI() {
    if (isBusy()) return;
    const bool isAtTop = reached_.level >= ladder_.top();
    const VehicleFood food = isAtTop ? VehicleFood{} : this->food();
    btnSelectPart->setVisible(!isAtTop && !food.count);
    reSelectPartGroup->setVisible(food.count);
    tipExpAdd->setVisible(food.count);
    btnGoldUpgradeGroup->setVisible(!isAtTop);
    maxLevelGroup->setVisible(isAtTop);
    btnLevelUp->setVisible(canRise_);
    iconLevelUpEnabled->setVisible(canRise_);
    iconMaxLevel->setVisible(!canRise_);
    tfExpNeed->setText(std::to_string(std::max<int64_t>(ladder_.need(reached_.level) - reached_.experience, 0)));
    showFigures(reached_.level, false);
    showFood(food);
}

void Dialog::showNext(std::optional<int> level) {
    nextGroup->setVisible(level.has_value());
    if (!level) return;
    tfLevelNext->setText(formatText("%d/%d", {*level, ladder_.top()}));
    showFigures(*level, true);
}

void Dialog::showFood(const VehicleFood& food) {
    const Price price{BASEINFO_TYPE_GOLD, static_cast<int>(std::min<int64_t>(food.gold, INT32_MAX))};
    price.show(tfUpgradeMoney);
    btnGoldUpgrade->setEnabled(price.isInReach());
    preview_->setPercentage(0);
    if (!food.count) {
        return showNext(reached_.level < ladder_.top() ? std::optional(reached_.level + 1) : std::nullopt);
    }
    if (!foodPicture_->setPicture(PelkoUtil::GetIconPathByID(food.itemId))) foodPicture_->setTexture(nullptr);
    PelkoUtil::fitInto(foodPicture_, partThumbHolder->contentSize());
    tfSelectCarNumber->setText(formatText("%s%d", {food.sign, food.count}));
    tffExpAdd->setText(std::to_string(food.experience));

    const int64_t needed = ladder_.need(reached_.level), would = food.experience + reached_.experience;
    if (needed > 0) preview_->setPercentage(static_cast<float>(would) * 100 / static_cast<float>(needed));
    const auto next = ladder_.after(reached_, food.experience);
    showNext(next ? std::optional(next->level) : std::nullopt);
}

// --- What can be done, unless the bar is still filling.

void Dialog::pressSelectPart() {
    if (!isBusy()) chooseFood();
}
void Dialog::pressUpgrade() {
    if (!isBusy()) feed();
}
void Dialog::pressLevelUp() {
    if (!isBusy()) rise();
}

// --- For the guide.

engine::Point Dialog::selectPlace() const {
    if (!btnSelectPart->visible()) return {};
    const engine::Size button = btnSelectPart->contentSize();
    return btnSelectPart->toWorld(engine::Point{button.width / 2, button.height / 2});
}

engine::Point Dialog::upgradePlace() const {
    if (!btnGoldUpgradeGroup->visible()) return {};
    const engine::Size button = btnGoldUpgrade->contentSize();
    return btnGoldUpgrade->toWorld(engine::Point{button.width / 2, button.height});
}
