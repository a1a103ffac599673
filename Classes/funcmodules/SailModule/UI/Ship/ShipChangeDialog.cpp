#include "Classes/funcmodules/SailModule/UI/Ship/ShipChangeDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"

using PelkoProtocol::Ship;

namespace {

// The ship that this one would be with that look; null when its grade has none.
const tagSailUpStage_Client* shipWithLook(const Ship& ship, int look) {
    return config<SailConfigData>().getSailUpStageInfoByResIDAndID(look, ship.dwShipID);
}

}  // namespace

// --- A look.

const LayoutBinding ShipChangeItem::layout{
    "panelAirport_ChangeItemLayer",
    "UI/Airport/panelAirport_ChangeItem.ccbi",
    {member<&ShipChangeItem::tfName>("tfName"), member<&ShipChangeItem::iconHolder>("iconHolder"),
     member<&ShipChangeItem::iconSelect>("iconSelect")},
    {}};

void ShipChangeItem::setData(const ShipDrawingData& look, const Ship& ship, bool isSelected) {
    const auto* changed = shipWithLook(ship, look.resID);
    if (!picture_) picture_ = ShipLook::createIn(iconHolder);
    picture_->show(look.resID, changed ? changed->dwID : 0);
    tfName->setText(changed ? changed->szName : "");
    iconSelect->setVisible(isSelected);
}

bool ShipChangeTableView::init(engine::Size size, engine::Callback<> selected) {
    changed_ = std::move(selected);
    return ListLayer::init(size, {.cell = {186, 178}});
}

void ShipChangeTableView::updateWithMaterialData(std::vector<ShipDrawingData> looks, const Ship& ship) {
    looks_ = std::move(looks);
    ship_ = ship;
    selected_ = -1;
    reload();
}

const ShipDrawingData* ShipChangeTableView::selected() const {
    return selected_ < 0 ? nullptr : &looks_[static_cast<size_t>(selected_)];
}

void ShipChangeTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShipChangeItem*>(cell)->setData(looks_[static_cast<size_t>(row)], ship_, row == selected_);
}

void ShipChangeTableView::cellTouched(engine::TableCell*, int row) {
    selected_ = row;
    refresh();
    changed_();
}

// --- The window.

const LayoutBinding ShipChangeDialog::layout{
    "panelShip_ChangeLayer",
    "UI/Port/panelShip_Change.ccbi",
    {member<&ShipChangeDialog::thumbHolder_current>("thumbHolder_current"),
     member<&ShipChangeDialog::tfLevel_current>("tfLevel_current"),
     member<&ShipChangeDialog::tfPlaneLevel>("tfPlaneLevel"), member<&ShipChangeDialog::barBg>("barBg"),
     member<&ShipChangeDialog::barYellow>("barYellow"), member<&ShipChangeDialog::groupNext>("groupNext"),
     member<&ShipChangeDialog::thumbHolder_next>("thumbHolder_next"),
     member<&ShipChangeDialog::tfLevel_next>("tfLevel_next"),
     member<&ShipChangeDialog::tfShipLevelNext>("tfShipLevelNext"),
     member<&ShipChangeDialog::barBgNext>("barBgNext"), member<&ShipChangeDialog::barYellowNext>("barYellowNext"),
     member<&ShipChangeDialog::materialHolder>("materialHolder"),
     member<&ShipChangeDialog::iconDefault>("iconDefault"), member<&ShipChangeDialog::tfCost>("tfCost"),
     member<&ShipChangeDialog::tfMaterialNum>("tfMaterialNum"), member<&ShipChangeDialog::btnChange>("btnChange"),
     member<&ShipChangeDialog::btnHelp>("btnHelp")},
    {button<&ShipChangeDialog::pressLevelUp>("pressLevelUp"),
     button<&ShipChangeDialog::pressInfoTip>("pressInfoTip"), button<&ShipChangeDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void ShipChangeDialog::_initUI() {
    AbstractDialog::_initUI();
    picture_ = ShipLook::createIn(thumbHolder_current);
    nextPicture_ = ShipLook::createIn(thumbHolder_next);
    bar_ = engine::ProgressBar::replace(barYellow, barBg);
    nextBar_ = engine::ProgressBar::replace(barYellowNext, barBgNext);
    list_ = ListLayer::createIn<ShipChangeTableView>(materialHolder,
                                                     engine::Callback<>(this, &ShipChangeDialog::ShowSelectSkin));
}

void ShipChangeDialog::UpdateDialog(const Ship& ship) {
    ship_ = ship;
    const VehicleFacts facts = vehicleFacts(static_cast<int>(ship.dwShipID), ship.wShipLevel, ship.dwShipExp);
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship.dwShipID);
    picture_->show(stage ? stage->iPicID : 0, ship.dwShipID);
    for (engine::Label* label : {tfLevel_current.get(), tfLevel_next.get()}) label->setText(facts.letter);
    for (engine::Label* label : {tfPlaneLevel.get(), tfShipLevelNext.get()})
        label->setText(std::to_string(ship.wShipLevel));
    for (engine::ProgressBar* bar : {bar_.get(), nextBar_.get()}) bar->setPercentage(facts.levelShare * 100);
    Price{BASEINFO_TYPE_SHIPPAINT, stage ? stage->iNeedPaint : 0}.show(tfCost);
    tfMaterialNum->setText(std::to_string(DataManager::getInstance()->getUserData()->getShipPaint()));

    const auto looks = SailMgr::getInstance()->getSailData()->getShipCurrSelectDrawing(ship);
    list_->updateWithMaterialData(looks, ship);
    iconDefault->setVisible(looks.empty());
    groupNext->setVisible(false);
    btnChange->setEnabled(false);
}

void ShipChangeDialog::ShowSelectSkin() {
    const int look = list_->selected()->resID;
    const auto* changed = shipWithLook(ship_, look);
    nextPicture_->show(look, changed ? changed->dwID : 0);
    groupNext->setVisible(true);
    btnChange->setEnabled(true);
}

void ShipChangeDialog::pressLevelUp() {
    constexpr int textTooDear = 655, textUnknown = 657;
    MessageBoxMgr* const box = MessageBoxMgr::GetInstance();
    const ShipDrawingData* look = list_->selected();
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship_.dwShipID);
    if (!look || !stage) return;
    const auto* changed = shipWithLook(ship_, look->resID);
    if (!changed) return box->ShowMessageBoxYesDialog(gameText(textUnknown));
    if (!Price{BASEINFO_TYPE_SHIPPAINT, stage->iNeedPaint}.isInReach())
        return box->ShowMessageBoxYesDialog(gameText(textTooDear, {stage->iNeedPaint}));
    SailMgr::getInstance()->sendChangeShipReq(ship_.dwShipIdx, changed->dwID);
}

void ShipChangeDialog::pressInfoTip(engine::Node* sender, unsigned) {
    SailMgr::getInstance()->showShipInfoTipLayer(sender->toWorld(engine::Point{}), ship_);
}

void ShipChangeDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int textHelp = 663;
    UIUtil::PressHelp(sender, event, textHelp, btnHelp, engine::Align::left, -20);
}

// --- The change.

const LayoutBinding ShipChangeEffectDialog::layout{
    "panelAirport_ChangeAniLayer",
    "UI/Airport/panelAirport_ChangeAni.ccbi",
    {member<&ShipChangeEffectDialog::iconHolder>("iconHolder")},
    {callFunction<&ShipChangeEffectDialog::changeItem>("changeItem")},
    &ShareDialog::layout};

void ShipChangeEffectDialog::showDialog(uint32_t oldShipId, uint32_t newShipId) {
    oldShipId_ = static_cast<int>(oldShipId);
    newShipId_ = static_cast<int>(newShipId);
    show(true);
}

void ShipChangeEffectDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    picture_ = engine::Sprite::create();
    iconHolder->addChild(picture_);
    showShip(oldShipId_);
}

void ShipChangeEffectDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/CarLevelUp.mp3");
}

void ShipChangeEffectDialog::changeItem() {
    showShip(newShipId_);
}

void ShipChangeEffectDialog::showShip(int id) {
    picture_->setPicture(PelkoUtil::getShipIconPath(id));
    PelkoUtil::fitInto(picture_, iconHolder->contentSize());
}

std::string ShipChangeEffectDialog::sharedText() const {
    return PelkoUtil::getNameByItemID(newShipId_);
}
