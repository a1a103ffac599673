/*
 * Shows a ship's figures now and at a previewed level, and feeds it the chosen material.
 * `updateWithShipData` sets the ship, and the base class calls back for the figures, the food and
 * the buttons. The material itself lives in `SailMgr`, where `DockPartSelectDialog` puts it, and
 * is read anew at each use. `feed` sends the request, and the fed ship comes back through
 * `updateWithUpgradeExp`, which starts the filling of the bar. Closing forgets both ship and
 * material.
 */
#include "Classes/funcmodules/SailModule/UI/DockUpgradeDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Events.h"

using PelkoProtocol::Ship;

namespace {

// The guide's events carry the type of the window that they come from.
void fireHere(const char* event) {
    fire(event, DialogType::DockUpgradeDialog);
}

// What it costs to feed one ship or one part of this kind.
int64_t goldForOne(const DockUpgradeMaterial& material) {
    const auto& ships = config<SailConfigData>();
    // A ship's price depends on its level as well as its kind, a part's on its kind alone. A
    // missing row makes the price 0 in both cases.
    if (material.materialType == MATERIAL_SHIP) {
        const auto* row = ships.getSailShipUpgradeInfo(material.materialID, material.shipLevel);
        return row ? row->iMaterialGold : 0;
    }
    const auto* row = ships.getSailPartInfoByID(static_cast<uint32_t>(material.materialID));
    return row ? row->iMaterialGold : 0;
}

}  // namespace

// A figure of the ship, now and at the level that is previewed.
struct DockUpgradeDialog::Figure {
    // Pointers to members, so that the one static table serves whichever window object applies
    // them with `this->*`.
    engine::Weak<engine::Label> DockUpgradeDialog::*now;
    engine::Weak<engine::Label> DockUpgradeDialog::*next;
    int (*of)(const tagSailUpgrade_Client& row);
};

// One row per figure taken from the upgrade table. The load is absent, because it comes from the
// mooring table and `showFigures` handles it separately.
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
    {member<&DockUpgradeDialog::tfPropOr>("tfPropOr"), member<&DockUpgradeDialog::tfStrengthOr>("tfStrengthOr"),
     member<&DockUpgradeDialog::tfFightOr>("tfFightOr"), member<&DockUpgradeDialog::tfCultureOr>("tfCultureOr"),
     member<&DockUpgradeDialog::tfLuckyOr>("tfLuckyOr"), member<&DockUpgradeDialog::tfExplorOr>("tfExplorOr"),
     member<&DockUpgradeDialog::tfCrewOr>("tfCrewOr"), member<&DockUpgradeDialog::tfLoadOr>("tfLoadOr"),
     member<&DockUpgradeDialog::tfPropNext>("tfPropNext"),
     member<&DockUpgradeDialog::tfStrengthNext>("tfStrengthNext"),
     member<&DockUpgradeDialog::tfFightNext>("tfFightNext"),
     member<&DockUpgradeDialog::tfCultureNext>("tfCultureNext"),
     member<&DockUpgradeDialog::tfLuckyNext>("tfLuckyNext"),
     member<&DockUpgradeDialog::tfExplorNext>("tfExplorNext"),
     member<&DockUpgradeDialog::tfCrewNext>("tfCrewNext"), member<&DockUpgradeDialog::tfLoadNext>("tfLoadNext"),
     member<&DockUpgradeDialog::tipSelectPart>("tipSelectPart")},
    {},
    &VehicleUpgradeDialog::layout};

void DockUpgradeDialog::_afterClose() {
    // The choice lives outside this window, so it must be cleared here, or the next ship would
    // open with the material picked for this one.
    sail()->setMaterial({});
    ship_ = {};
    // A bar that was still filling at the closing must not announce its level when the window is
    // used for another ship.
    hasNewLevel_ = false;
    VehicleUpgradeDialog::_afterClose();
}

// --- The ship.

void DockUpgradeDialog::updateWithShipData(const Ship& ship) {
    ship_ = ship;
    const auto* stage = config<SailConfigData>().getSailUpStageInfoByID(ship.dwShipID);
    // The last argument tells whether the ship has a further stage. It is false for a ship without
    // a stage row and for one whose `iNextStageID` is 0.
    showVehicle(static_cast<int>(ship.dwShipID), {ship.wShipLevel, ship.dwShipExp}, stage && stage->iNextStageID);
}

void DockUpgradeDialog::showFigures(int level, bool isNext) {
    const auto& ships = config<SailConfigData>();
    const auto* row = ships.getSailShipUpgradeInfo(static_cast<int>(ship_.dwShipID), level);
    // `isNext` selects the column of labels. A level without a row shows zeros, which also
    // overwrites what a previous ship left there.
    for (const Figure& figure : figures)
        (this->*(isNext ? figure.next : figure.now))->setText(std::to_string(row ? figure.of(*row) : 0));
    const auto* mooring = ships.getSailMoorConfigInfo({ship_.dwShipID, static_cast<uint16_t>(level)});
    (isNext ? tfLoadNext : tfLoadOr)->setText(std::to_string(mooring ? mooring->iLoad : 0));
    // The hint to choose a material goes away whenever figures are drawn, and `feed` brings it
    // back if it is still needed.
    tipSelectPart->setVisible(false);
}

void DockUpgradeDialog::updateWithUpgradeExp(const Ship& ship) {
    // The answer may concern a ship other than the one on show, which must not change this window.
    if (ship.dwShipIdx != ship_.dwShipIdx) return;
    // Compared before `ship_` is overwritten on the next line. From level 4 to 5 the flag is set,
    // while more experience within level 4 leaves it false.
    hasNewLevel_ = ship.wShipLevel != ship_.wShipLevel;
    ship_ = ship;
    fill({ship.wShipLevel, ship.dwShipExp});
}

void DockUpgradeDialog::hasGrown() {
    VehicleUpgradeDialog::hasGrown();
    // The celebration waits for this call, so that it doesn't cover the bar's growth. Clearing the
    // flag afterwards makes it appear once per new level.
    if (hasNewLevel_) sail()->showShipUpgradeDialog(ship_);
    hasNewLevel_ = false;
}

// --- The material that the ship is fed.

VehicleFood DockUpgradeDialog::food() const {
    // Experience and gold are totals for the whole portion: 3 parts worth 50 experience and 20
    // gold apiece give 150 and 60. Both products are computed in 64 bits, so large counts don't
    // overflow an `int`.
    const DockUpgradeMaterial& material = sail()->getMaterial();
    return {.itemId = material.materialID,
            .count = material.materialCount,
            .experience = int64_t{material.expPerUnit} * material.materialCount,
            .gold = goldForOne(material) * material.materialCount,
            .sign = "+"};
}

void DockUpgradeDialog::chooseFood() {
    // Asked before the selection opens. A `materialID` of 0 means that nothing is chosen yet, and
    // just that first choice is reported to the guide.
    const bool isFirstChoice = !sail()->getMaterial().materialID;
    sail()->showDockPartSelectDialog(true);
    if (isFirstChoice) fireHere("EVENT_SAIL_SHIP_CHOOSE_MATERIAL_CLICK");
}

void DockUpgradeDialog::feed() {
    const DockUpgradeMaterial& material = sail()->getMaterial();
    // Without a material no request is sent and no event is fired. The player sees the hint
    // instead.
    if (!material.materialID) return tipSelectPart->setVisible(true);
    // The request names either a ship to be used up, with an empty item, or an item and its
    // number, with ship index 0.
    if (material.materialType == MATERIAL_SHIP) {
        sail()->sendUpgradeReq(ship_.dwShipIdx, material.shipIdx, {});
    } else {
        sail()->sendUpgradeReq(ship_.dwShipIdx, 0,
                               {.iItemID = material.materialID, .iItemNumber = material.materialCount});
    }
    fireHere("EVENT_SAIL_SHIP_UPGRADE");
}

void DockUpgradeDialog::rise() {
    // When `mustComeOffFirst` answers true, the press ends there and the advance window doesn't
    // open.
    if (!stands()->mustComeOffFirst(ship_.dwShipID, ship_.dwShipIdx)) sail()->showDockAdvanceDialog(ship_);
}

// --- For the beginner's guide.

engine::Point DockUpgradeDialog::getChooseMaterialBtnPos() {
    return isShowing() ? selectPlace() : engine::Point{};
}

engine::Point DockUpgradeDialog::getUpgradeBtnPos() {
    return isShowing() ? upgradePlace() : engine::Point{};
}
