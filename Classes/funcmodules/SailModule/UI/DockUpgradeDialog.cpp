#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"

#include <algorithm>

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;
using PelkoProtocol::Ship;

namespace {

SailMgr* sail() {
    return SailMgr::getInstance();
}

const tagSailUpStage_Client* stageOf(const Ship& ship) {
    return config<SailConfigData>().getSailUpStageInfoByID(ship.dwShipID);
}

const tagSailUpgrade_Client* levelOf(const Ship& ship, int level) {
    return config<SailConfigData>().getSailShipUpgradeInfo(static_cast<int>(ship.dwShipID), level);
}

std::string loadOf(const Ship& ship, int level) {
    const auto* row =
        config<SailConfigData>().getSailMoorConfigInfo({ship.dwShipID, static_cast<uint16_t>(level)});
    return std::to_string(row ? row->iLoad : 0);
}

void tell(const char* event) {
    EventDispacher::getInstance()->dispatchEvent(
        event, EventTypes::EventNormalData::create(static_cast<int>(DialogType::DockUpgradeDialog)));
}

// What feeding it costs.
int64_t goldFor(const DockUpgradeMaterial& material) {
    const auto& ships = config<SailConfigData>();
    int64_t one = 0;
    if (material.materialType == MATERIAL_SHIP) {
        const auto* row = ships.getSailShipUpgradeInfo(material.materialID, material.shipLevel);
        if (row) one = row->iMaterialGold;
    } else if (const auto* row = ships.getSailPartInfoByID(static_cast<uint32_t>(material.materialID))) {
        one = row->iMaterialGold;
    }
    return one * material.materialCount;
}

}  // namespace

struct DockUpgradeDialog::Figure {
    engine::Weak<engine::Label> DockUpgradeDialog::*now;
    engine::Weak<engine::Label> DockUpgradeDialog::*next;
    int (*of)(const tagSailUpgrade_Client& row);
};

const DockUpgradeDialog::Figure DockUpgradeDialog::figures[] = {
    {&DockUpgradeDialog::tfPropOr, &DockUpgradeDialog::tfPropNext, [](auto& row) { return row.iProsperity; }},
    {&DockUpgradeDialog::tfStrengthOr, &DockUpgradeDialog::tfStrengthNext, [](auto& row) { return row.iPower; }},
    {&DockUpgradeDialog::tfFightOr, &DockUpgradeDialog::tfFightNext, [](auto& row) { return row.iFight; }},
    {&DockUpgradeDialog::tfCultureOr, &DockUpgradeDialog::tfCultureNext, [](auto& row) { return row.iCulture; }},
    {&DockUpgradeDialog::tfLuckyOr, &DockUpgradeDialog::tfLuckyNext, [](auto& row) { return row.iLucky; }},
    {&DockUpgradeDialog::tfExplorOr, &DockUpgradeDialog::tfExplorNext, [](auto& row) { return row.iAdventure; }},
    {&DockUpgradeDialog::tfCrewOr, &DockUpgradeDialog::tfCrewNext, [](auto& row) { return int{row.bCrew}; }}};

const LayoutBinding DockUpgradeDialog::layout{
    "panelShip_upgradeLevel",
    "UI/Port/panelShip_upgrade.ccbi",
    {member<&DockUpgradeDialog::tfName>("tfName"),
     member<&DockUpgradeDialog::tfLevel>("tfLevel"),
     member<&DockUpgradeDialog::tfExpNeed>("tfExpNeed"),
     member<&DockUpgradeDialog::expBar>("expBar"),
     member<&DockUpgradeDialog::expBarHolder>("expBarHolder"),
     member<&DockUpgradeDialog::expBarChange>("expBarChange"),
     member<&DockUpgradeDialog::expBarChangeHolder>("expBarChangeHolder"),
     member<&DockUpgradeDialog::tipExpAdd>("tipExpAdd"),
     member<&DockUpgradeDialog::tffExpAdd>("tffExpAdd"),
     member<&DockUpgradeDialog::tfPropOr>("tfPropOr"),
     member<&DockUpgradeDialog::tfStrengthOr>("tfStrengthOr"),
     member<&DockUpgradeDialog::tfFightOr>("tfFightOr"),
     member<&DockUpgradeDialog::tfCultureOr>("tfCultureOr"),
     member<&DockUpgradeDialog::tfLuckyOr>("tfLuckyOr"),
     member<&DockUpgradeDialog::tfExplorOr>("tfExplorOr"),
     member<&DockUpgradeDialog::tfCrewOr>("tfCrewOr"),
     member<&DockUpgradeDialog::tfLoadOr>("tfLoadOr"),
     member<&DockUpgradeDialog::nextGroup>("nextGroup"),
     member<&DockUpgradeDialog::tfLevelNext>("tfLevelNext"),
     member<&DockUpgradeDialog::tfPropNext>("tfPropNext"),
     member<&DockUpgradeDialog::tfStrengthNext>("tfStrengthNext"),
     member<&DockUpgradeDialog::tfFightNext>("tfFightNext"),
     member<&DockUpgradeDialog::tfCultureNext>("tfCultureNext"),
     member<&DockUpgradeDialog::tfLuckyNext>("tfLuckyNext"),
     member<&DockUpgradeDialog::tfExplorNext>("tfExplorNext"),
     member<&DockUpgradeDialog::tfCrewNext>("tfCrewNext"),
     member<&DockUpgradeDialog::tfLoadNext>("tfLoadNext"),
     member<&DockUpgradeDialog::btnSelectPart>("btnSelectPart"),
     member<&DockUpgradeDialog::reSelectPartGroup>("reSelectPartGroup"),
     member<&DockUpgradeDialog::partThumbHolder>("partThumbHolder"),
     member<&DockUpgradeDialog::tfSelectCarNumber>("tfSelectCarNumber"),
     member<&DockUpgradeDialog::tipSelectPart>("tipSelectPart"),
     member<&DockUpgradeDialog::btnGoldUpgradeGroup>("btnGoldUpgradeGroup"),
     member<&DockUpgradeDialog::btnGoldUpgrade>("btnGoldUpgrade"),
     member<&DockUpgradeDialog::tfUpgradeMoney>("tfUpgradeMoney"),
     member<&DockUpgradeDialog::maxLevelGroup>("maxLevelGroup"),
     member<&DockUpgradeDialog::iconMaxLevel>("iconMaxLevel"),
     member<&DockUpgradeDialog::iconLevelUpEnabled>("iconLevelUpEnabled"),
     member<&DockUpgradeDialog::btnLevelUp>("btnLevelUp"),
     member<&DockUpgradeDialog::optionGroup>("optionGroup")},
    {button<&DockUpgradeDialog::pressSelectPart>("pressSelectPart"),
     button<&DockUpgradeDialog::chooseMaterial>("pressReSelectPart"),
     button<&DockUpgradeDialog::pressUpgrade>("pressUpgrade"),
     button<&DockUpgradeDialog::pressLevelUp>("pressLevelUp")},
    &AbstractDialog::layout};

void DockUpgradeDialog::_initUI() {
    AbstractDialog::_initUI();
    // What the ship has covers the beginning of what it would have.
    preview_ = engine::ProgressBar::replace(expBarChange, expBarChangeHolder);
    bar_ = LevelBar::replace(expBar, expBarHolder);
    bar_->onStep({this, &DockUpgradeDialog::showLevel});
}

void DockUpgradeDialog::_afterClose() {
    AbstractDialog::_afterClose();
    sail()->setMaterial({});
    ship_ = {};
    hasNewLevel_ = false;
}

void DockUpgradeDialog::onBtnClose(engine::Node* sender) {
    if (!isAnimating()) AbstractDialog::onBtnClose(sender);
}

// --- The ship.

void DockUpgradeDialog::updateWithShipData(const Ship& ship) {
    ship_ = ship;
    ladder_ = LevelLadder::of(static_cast<int>(ship.dwShipID));
    showFigures();
    bar_->show(ladder_, reached());
    updateUI();
}

void DockUpgradeDialog::showFigures() {
    const auto* stage = stageOf(ship_);
    const auto* level = levelOf(ship_, ship_.wShipLevel);
    tfName->setText(stage ? stage->szName : "");
    tfExpNeed->setText(std::to_string(std::max<int64_t>(ladder_.need(ship_.wShipLevel) - ship_.dwShipExp, 0)));
    for (const Figure& figure : figures)
        (this->*figure.now)->setText(std::to_string(level ? figure.of(*level) : 0));
    tfLoadOr->setText(loadOf(ship_, ship_.wShipLevel));
}

void DockUpgradeDialog::showLevel(LevelPoint at) {
    tfLevel->setText(ladder_.top() ? formatText("%d/%d", {at.level, ladder_.top()}) : "0");
}

void DockUpgradeDialog::updateWithNewLevel(int level) {
    nextGroup->setVisible(level);
    if (!level) return;
    const auto* row = levelOf(ship_, level);
    for (const Figure& figure : figures) (this->*figure.next)->setText(std::to_string(row ? figure.of(*row) : 0));
    tfLevelNext->setText(formatText("%d/%d", {level, ladder_.top()}));
    tfLoadNext->setText(loadOf(ship_, level));
}

// --- What it is fed.

void DockUpgradeDialog::updateUI() {
    const auto* stage = stageOf(ship_);
    if (!stage || isAnimating()) return;
    const bool isAtTop = ship_.wShipLevel >= stage->wMaxLevel;
    const bool isChosen = !isAtTop && sail()->getMaterial().materialCount;
    const bool canAdvance = isAtTop && stage->iNextStageID;
    btnSelectPart->setVisible(!isAtTop && !isChosen);
    reSelectPartGroup->setVisible(isChosen);
    tipExpAdd->setVisible(isChosen);
    tipSelectPart->setVisible(false);
    btnGoldUpgradeGroup->setVisible(!isAtTop);
    btnGoldUpgrade->setEnabled(true);
    maxLevelGroup->setVisible(isAtTop);
    btnLevelUp->setVisible(canAdvance);
    iconLevelUpEnabled->setVisible(canAdvance);
    iconMaxLevel->setVisible(!canAdvance);
    preview_->setPercentage(0);

    if (isChosen) return showMaterial();
    tfUpgradeMoney->setText("0");
    tfUpgradeMoney->setColour(PriceColours{}.enough);
    updateWithNewLevel(isAtTop ? 0 : ship_.wShipLevel + 1);
}

void DockUpgradeDialog::showMaterial() {
    const DockUpgradeMaterial& material = sail()->getMaterial();
    if (!materialPicture_) {
        materialPicture_ = engine::Sprite::create();
        partThumbHolder->addChild(materialPicture_);
    }
    if (!materialPicture_->setPicture(PelkoUtil::GetIconPathByID(material.materialID)))
        materialPicture_->setTexture(nullptr);
    PelkoUtil::fitInto(materialPicture_, partThumbHolder->contentSize());
    tfSelectCarNumber->setText(formatText("+%d", {material.materialCount}));

    const int64_t gold = goldFor(material);
    const Price price{BASEINFO_TYPE_GOLD, static_cast<int>(std::min<int64_t>(gold, INT32_MAX))};
    price.show(tfUpgradeMoney);
    btnGoldUpgrade->setEnabled(price.isInReach());

    const int64_t gain = int64_t{material.expPerUnit} * material.materialCount;
    tffExpAdd->setText(std::to_string(gain));
    const int64_t needed = ladder_.need(ship_.wShipLevel);
    if (needed > 0)
        preview_->setPercentage(static_cast<float>(gain + ship_.dwShipExp) * 100 / static_cast<float>(needed));
    const auto next = ladder_.after(reached(), gain);
    updateWithNewLevel(next ? next->level : 0);
}

void DockUpgradeDialog::chooseMaterial() {
    if (!isAnimating()) sail()->showDockPartSelectDialog(true);
}

void DockUpgradeDialog::pressSelectPart() {
    if (isAnimating()) return;
    chooseMaterial();
    tell("EVENT_SAIL_SHIP_CHOOSE_MATERIAL_CLICK");
}

void DockUpgradeDialog::pressUpgrade() {
    if (isAnimating()) return;
    const DockUpgradeMaterial& material = sail()->getMaterial();
    if (!material.materialID) return tipSelectPart->setVisible(true);
    if (material.materialType == MATERIAL_SHIP) {
        sail()->sendUpgradeReq(ship_.dwShipIdx, material.shipIdx, {});
    } else {
        sail()->sendUpgradeReq(ship_.dwShipIdx, 0,
                               {.iItemID = material.materialID, .iItemNumber = material.materialCount});
    }
    tell("EVENT_SAIL_SHIP_UPGRADE");
}

void DockUpgradeDialog::pressLevelUp() {
    if (!isAnimating()) sail()->showDockAdvanceDialog(ship_);
}

// --- It grows.

void DockUpgradeDialog::updateWithUpgradeExp(const Ship& ship) {
    if (ship.dwShipIdx != ship_.dwShipIdx) return;
    const LevelPoint before = reached();
    ship_ = ship;
    hasNewLevel_ = ship.wShipLevel != before.level;
    showFigures();
    preview_->setPercentage(0);
    bar_->fill(ladder_.between(before, reached()), LevelBar::steady, {this, &DockUpgradeDialog::hasGrown});
}

void DockUpgradeDialog::hasGrown() {
    updateWithShipData(ship_);
    if (hasNewLevel_) sail()->showShipUpgradeDialog(ship_);
    hasNewLevel_ = false;
}

// --- For the guide.

engine::Point DockUpgradeDialog::getChooseMaterialBtnPos() {
    if (!isShowing() || !btnSelectPart->visible()) return {};
    const engine::Size button = btnSelectPart->contentSize();
    return btnSelectPart->toWorld(engine::Point{button.width / 2, button.height / 2});
}

engine::Point DockUpgradeDialog::getUpgradeBtnPos() {
    if (!isShowing() || !btnGoldUpgrade->visible()) return {};
    return btnGoldUpgrade->parent()->toWorld(btnGoldUpgrade->position()) +
           engine::Point{0, btnGoldUpgrade->contentSize().height / 2};
}
