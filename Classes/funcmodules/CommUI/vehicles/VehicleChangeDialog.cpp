/*
 * Lets the player pick another model for a vehicle and then plays the change. showVehicle() fills
 * the window with the present vehicle and hands the models to the list, with none selected. A
 * touch on a card makes the list call lookSelected(), which shows the new model beside the old one
 * and enables the button. The press checks the model and the price before changeInto() passes the
 * choice to the derived window. The effect dialog is separate: it opens with the old picture and
 * swaps it for the new one during the layout's animation.
 */
#include "Classes/funcmodules/CommUI/vehicles/VehicleChangeDialog.h"

#include <algorithm>

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

engine::Sprite* pictureIn(engine::Node* holder) {
    auto* const sprite = engine::Sprite::create();
    holder->addChild(sprite);
    return sprite;
}

}  // namespace

// --- The models.

const LayoutBinding VehicleLookItem::layout{
    "panelAirport_ChangeItemLayer",
    "UI/Airport/panelAirport_ChangeItem.ccbi",
    {member<&VehicleLookItem::tfName>("tfName"), member<&VehicleLookItem::iconHolder>("iconHolder"),
     member<&VehicleLookItem::iconSelect>("iconSelect")},
    {}};

void VehicleLookItem::setData(const VehicleLook& look, bool isSelected) {
    // A card is filled again whenever the list refreshes, so its sprite is made once and
    // afterwards only gets another picture.
    if (!picture_) picture_ = pictureIn(iconHolder);
    showFirstPicture(*picture_, look.pictures, iconHolder->contentSize(), PelkoUtil::anyScale);
    tfName->setText(look.name);
    iconSelect->setVisible(isSelected);
}

bool VehicleLookTable::init(engine::Size size, engine::Callback<> selected) {
    changed_ = std::move(selected);
    return ListLayer::init(size, {.cell = {186, 178}});
}

void VehicleLookTable::setData(std::vector<VehicleLook> looks) {
    looks_ = std::move(looks);
    // The index belongs to the old models and could point past the end of a shorter list, so it is
    // dropped before the cells are filled again.
    selected_ = -1;
    reload();
}

const VehicleLook* VehicleLookTable::selected() const {
    // The pointer leads into looks_ itself, so it must not be kept beyond the next setData().
    return selected_ < 0 ? nullptr : &looks_[static_cast<size_t>(selected_)];
}

void VehicleLookTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<VehicleLookItem*>(cell)->setData(looks_[static_cast<size_t>(row)], row == selected_);
}

void VehicleLookTable::cellTouched(engine::TableCell*, int row) {
    selected_ = row;
    // The row is stored before this, because fillCell() compares each row with it to mark the
    // selected card. The callback comes last, since lookSelected() asks the list for the
    // selection.
    refresh();
    changed_();
}

// --- The window.

using Change = VehicleChangeDialog;
const LayoutBinding Change::layout{
    "",
    "",
    {member<&Change::thumbHolder_current>("thumbHolder_current"),
     member<&Change::tfLevel_current>("tfLevel_current"), member<&Change::tfPlaneLevel>("tfPlaneLevel"),
     member<&Change::barBg>("barBg"), member<&Change::barYellow>("barYellow"),
     member<&Change::groupNext>("groupNext"), member<&Change::thumbHolder_next>("thumbHolder_next"),
     member<&Change::tfLevel_next>("tfLevel_next"), member<&Change::tfShipLevelNext>("tfShipLevelNext"),
     member<&Change::barBgNext>("barBgNext"), member<&Change::barYellowNext>("barYellowNext"),
     member<&Change::materialHolder>("materialHolder"), member<&Change::iconDefault>("iconDefault"),
     member<&Change::tfCost>("tfCost"), member<&Change::tfMaterialNum>("tfMaterialNum"),
     member<&Change::btnChange>("btnChange"), member<&Change::btnHelp>("btnHelp")},
    {button<&Change::pressLevelUp>("pressLevelUp"), button<&Change::pressInfoTip>("pressInfoTip"),
     button<&Change::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

// The sprites, bars and list are made here from the nodes of the layout, and showVehicle() uses
// them unchecked. It may therefore be called only once this has run.
void Change::_initUI() {
    AbstractDialog::_initUI();
    picture_ = VehicleImage::createIn(thumbHolder_current);
    nextPicture_ = pictureIn(thumbHolder_next);
    bar_ = engine::ProgressBar::replace(barYellow, barBg);
    nextBar_ = engine::ProgressBar::replace(barYellowNext, barBgNext);
    list_ = ListLayer::createIn<VehicleLookTable>(materialHolder, engine::Callback<>(this, &Change::lookSelected));
}

void Change::showVehicle(int id, int level, Price paint, const std::vector<VehicleLook>& looks) {
    id_ = id;
    level_ = level;
    paint_ = paint;
    // Both halves show the same grade and level, because the change affects the model alone; only
    // the picture of the next one waits for a selection.
    const VehicleFacts facts = vehicleFacts(id, level);
    picture_->show(id, level);
    for (engine::Label* label : {tfLevel_current.get(), tfLevel_next.get()}) label->setText(facts.letter);
    for (engine::Label* label : {tfPlaneLevel.get(), tfShipLevelNext.get()})
        label->setText(std::to_string(facts.level));
    // The level's part of the top one in percent: level 3 of 12 fills a quarter, 25. A top of 0
    // leaves the bars empty instead of dividing by it.
    const float share =
        facts.top > 0 ? 100.f * static_cast<float>(facts.level) / static_cast<float>(facts.top) : 0;
    for (engine::ProgressBar* bar : {bar_.get(), nextBar_.get()}) bar->setPercentage(share);
    paint.show(tfCost);
    tfMaterialNum->setText(std::to_string(player()->GetAttributeValueByID(paint.payType)));

    // The list forgets its selection here, so the preview and the button have to go back with it.
    // Otherwise the window would still show a model that a press no longer finds.
    list_->setData(looks);
    iconDefault->setVisible(looks.empty());
    groupNext->setVisible(false);
    btnChange->setEnabled(false);
}

void Change::lookSelected() {
    // The selection can be used without a check because the list calls this just after it has
    // stored the touched row.
    showFirstPicture(*nextPicture_, list_->selected()->pictures, thumbHolder_next->contentSize(), 1);
    groupNext->setVisible(true);
    btnChange->setEnabled(true);
}

void Change::pressLevelUp() {
    const VehicleLook* look = list_->selected();
    // The order of the checks decides what the player is told: a model that his grade lacks is
    // reported as such, even if he couldn't pay for it either.
    if (!look) return;
    if (!look->vehicleId) return tell(texts_.noSuchModel);
    if (!paint_.isInReach()) return tell(gameText(texts_.tooDear, {paint_.amount}));
    changeInto(look->vehicleId);
}

void Change::pressInfoTip(engine::Node* sender, unsigned) {
    // The same handler serves both halves. A sender inside groupNext asks about the selected
    // model, any other about the present vehicle, which also stands in for a selected model
    // without an id.
    const VehicleLook* look = groupNext->isAncestorOf(sender) ? list_->selected() : nullptr;
    const int id = look && look->vehicleId ? look->vehicleId : id_;
    const VehicleFacts facts = vehicleFacts(id, level_);
    // The surplus is taken off the recorded level, not off the one in the facts, as the two may be
    // counted differently. If the facts say level 12 with a top of 10, the figures are asked for
    // at level_ - 2.
    const int above = std::max(facts.level - facts.top, 0);  // models of a grade don't all reach the same level
    showFigures(hud::placeOf(sender), id, level_ - above);
}

void Change::pressHelp(engine::Node* sender, unsigned event) {
    UIUtil::PressHelp(sender, event, texts_.help, btnHelp, engine::Align::left, -20);
}

// --- The animation of the change.

using Effect = VehicleChangeEffectDialog;
const LayoutBinding Effect::layout{"panelAirport_ChangeAniLayer",
                                   "UI/Airport/panelAirport_ChangeAni.ccbi",
                                   {member<&Effect::iconHolder>("iconHolder")},
                                   {callFunction<&Effect::changeItem>("changeItem")},
                                   &ShareDialog::layout};

void Effect::showDialog(int oldId, int newId) {
    // Both ids must be stored before show(), since _beforeShow() draws the old model and the
    // animation later needs the new one.
    oldId_ = oldId;
    newId_ = newId;
    show(true);
}

void Effect::_beforeShow() {
    ShareDialog::_beforeShow();
    picture_ = pictureIn(iconHolder);
    showVehicle(oldId_);
    // A layout's animation may never call `changeItem`, so its end calls it as well.
    getLayoutRoot()->timelines()->setCompleted({this, &Effect::changeItem});
}

void Effect::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/CarLevelUp.mp3");
}

// May run twice in one showing, once from the animation and once at its end; the second time it
// merely sets the same picture again.
void Effect::changeItem() {
    showVehicle(newId_);
}

void Effect::showVehicle(int id) {
    showFirstPicture(*picture_, {PelkoUtil::GetIconPathByID(id)}, iconHolder->contentSize(), PelkoUtil::anyScale);
}

std::string Effect::sharedText() const {
    return PelkoUtil::getNameByItemID(newId_);
}
