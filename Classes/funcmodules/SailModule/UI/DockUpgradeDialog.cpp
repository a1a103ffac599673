#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"

using PelkoProtocol::Ship;
using Dialog = DockUpgradeDialog;

namespace {

void tell(const char* event) {
    EventDispacher::getInstance()->dispatchEvent(
        event, EventTypes::EventNormalData::create(static_cast<int>(DialogType::DockUpgradeDialog)));
}

// What one of a kind costs to feed.
int64_t goldForOne(const DockUpgradeMaterial& material) {
    const auto& ships = config<SailConfigData>();
    if (material.materialType == MATERIAL_SHIP) {
        const auto* row = ships.getSailShipUpgradeInfo(material.materialID, material.shipLevel);
        return row ? row->iMaterialGold : 0;
    }
    const auto* row = ships.getSailPartInfoByID(static_cast<uint32_t>(material.materialID));
    return row ? row->iMaterialGold : 0;
}

}  // namespace

// A figure of the ship, now and at the level that is previewed.
struct Dialog::Figure {
    engine::Weak<engine::Label> Dialog::*now;
    engine::Weak<engine::Label> Dialog::*next;
    int (*of)(const tagSailUpgrade_Client& row);
};

const Dialog::Figure Dialog::figures[] = {
    {&Dialog::tfPropOr, &Dialog::tfPropNext, [](auto& row) { return row.iProsperity; }},
    {&Dialog::tfStrengthOr, &Dialog::tfStrengthNext, [](auto& row) { return row.iPower; }},
    {&Dialog::tfFightOr, &Dialog::tfFightNext, [](auto& row) { return row.iFight; }},
    {&Dialog::tfCultureOr, &Dialog::tfCultureNext, [](auto& row) { return row.iCulture; }},
    {&Dialog::tfLuckyOr, &Dialog::tfLuckyNext, [](auto& row) { return row.iLucky; }},
    {&Dialog::tfExplorOr, &Dialog::tfExplorNext, [](auto& row) { return row.iAdventure; }},
    {&Dialog::tfCrewOr, &Dialog::tfCrewNext, [](auto& row) { return int{row.bCrew}; }}};

const LayoutBinding Dialog::layout{
    "panelShip_upgradeLevel",
    "UI/Port/panelShip_upgrade.ccbi",
    {member<&Dialog::tfPropOr>("tfPropOr"), member<&Dialog::tfStrengthOr>("tfStrengthOr"),
     member<&Dialog::tfFightOr>("tfFightOr"), member<&Dialog::tfCultureOr>("tfCultureOr"),
     member<&Dialog::tfLuckyOr>("tfLuckyOr"), member<&Dialog::tfExplorOr>("tfExplorOr"),
     member<&Dialog::tfCrewOr>("tfCrewOr"), member<&Dialog::tfLoadOr>("tfLoadOr"),
     member<&Dialog::tfPropNext>("tfPropNext"), member<&Dialog::tfStrengthNext>("tfStrengthNext"),
     member<&Dialog::tfFightNext>("tfFightNext"), member<&Dialog::tfCultureNext>("tfCultureNext"),
     member<&Dialog::tfLuckyNext>("tfLuckyNext"), member<&Dialog::tfExplorNext>("tfExplorNext"),
     member<&Dialog::tfCrewNext>("tfCrewNext"), member<&Dialog::tfLoadNext>("tfLoadNext"),
     member<&Dialog::tipSelectPart>("tipSelectPart")},
    {},
    &VehicleUpgradeDialog::layout};

void Dialog::_afterClose() {
    sail()->setMaterial({});
    ship_ = {};
    hasNewLevel_ = false;
    VehicleUpgradeDialog::_afterClose();
}

// --- The ship.

void Dialog::updateWithShipData(const Ship& ship) {
    ship_ = ship;
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship.dwShipID);
    showVehicle(static_cast<int>(ship.dwShipID), {ship.wShipLevel, ship.dwShipExp}, stage && stage->iNextStageID);
}

void Dialog::showFigures(int level, bool isNext) {
    const auto& ships = config<SailConfigData>();
    const auto* row = ships.getSailShipUpgradeInfo(static_cast<int>(ship_.dwShipID), level);
    for (const Figure& figure : figures)
        (this->*(isNext ? figure.next : figure.now))->setText(std::to_string(row ? figure.of(*row) : 0));
    const auto* mooring = ships.getSailMoorConfigInfo({ship_.dwShipID, static_cast<uint16_t>(level)});
    (isNext ? tfLoadNext : tfLoadOr)->setText(std::to_string(mooring ? mooring->iLoad : 0));
    tipSelectPart->setVisible(false);
}

void Dialog::updateWithUpgradeExp(const Ship& ship) {
    if (ship.dwShipIdx != ship_.dwShipIdx) return;
    hasNewLevel_ = ship.wShipLevel != ship_.wShipLevel;
    ship_ = ship;
    fill({ship.wShipLevel, ship.dwShipExp});
}

void Dialog::hasGrown() {
    VehicleUpgradeDialog::hasGrown();
    if (hasNewLevel_) sail()->showShipUpgradeDialog(ship_);
    hasNewLevel_ = false;
}

// --- What it is fed.

VehicleFood Dialog::food() const {
    const DockUpgradeMaterial& material = sail()->getMaterial();
    return {.itemId = material.materialID,
            .count = material.materialCount,
            .experience = int64_t{material.expPerUnit} * material.materialCount,
            .gold = goldForOne(material) * material.materialCount,
            .sign = "+"};
}

void Dialog::chooseFood() {
    const bool isFirstChoice = !sail()->getMaterial().materialID;
    sail()->showDockPartSelectDialog(true);
    if (isFirstChoice) tell("EVENT_SAIL_SHIP_CHOOSE_MATERIAL_CLICK");
}

void Dialog::feed() {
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

void Dialog::rise() {
    sail()->showDockAdvanceDialog(ship_);
}

// --- For the guide.

engine::Point Dialog::getChooseMaterialBtnPos() {
    return isShowing() ? selectPlace() : engine::Point{};
}

engine::Point Dialog::getUpgradeBtnPos() {
    return isShowing() ? upgradePlace() : engine::Point{};
}
