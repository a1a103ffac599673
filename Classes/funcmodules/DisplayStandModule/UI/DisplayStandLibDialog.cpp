/*
 * Offers the vehicles that can still go on the chosen slot and asks the server to put the picked
 * one there. Opening the window or changing the tab goes through openTab, which sets the grade
 * filter to the tab's kind and has showMachines rebuild the list. That list is made from the
 * garage, dock or hangar, less what the stand manager refuses and the filter rejects. A card keeps
 * its machine, so that a press can send its id and index along with the slot the manager
 * remembers.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/DisplayStandLibDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/DisplayStandConfigData.h"

using namespace PelkoProtocol;

// --- A card.

using Card = DisplayStandTableItem;
const LayoutBinding Card::layout{
    "panelDisplayStand_itemLayer",
    "UI/Panel/panelDisplayStand/panelDisplayStand_item.ccbi",
    {member<&Card::tfName>("tfName"), member<&Card::tfStar>("tfStar"), member<&Card::tfLevel>("tfLevel"),
     member<&Card::imgHolder>("imgHolder"), member<&Card::barBg>("barBg"), member<&Card::barYellow>("barYellow"),
     member<&Card::barBlue>("barBlue"), member<&Card::innerBgCar>("innerBgCar"),
     member<&Card::innerBgPlane>("innerBgPlane"), member<&Card::innerBgPort>("innerBgPort"), unusedNode("icon")},
    {button<&Card::pressPut>("pressPut")}};

// Keeps a copy for pressPut, since the card may be pressed long after the list was filled.
void Card::setData(const StandMachine& machine) {
    machine_ = machine;
    card_.show(machine, {imgHolder, tfName, tfStar, tfLevel, barBg, barYellow, barBlue, innerBgCar, innerBgPlane,
                         innerBgPort});
}

// Reads the slot at the moment of the press from the manager, as the card itself doesn't know it.
// The index goes along because the id alone names only the kind of vehicle.
void Card::pressPut() {
    stands()->AddMachine2DisplayStand(stands()->chosenSlot(), static_cast<uint32_t>(machine_.id), machine_.index);
}

// --- The window.

const LayoutBinding DisplayStandLibDialog::layout{
    "paneDisplayStandLib_layer",
    "UI/Panel/panelDisplayStand/panelDisplayStand_selectItem.ccbi",
    {member<&DisplayStandLibDialog::menuCar>("menuCar"), member<&DisplayStandLibDialog::menuShip>("menuShip"),
     member<&DisplayStandLibDialog::menuPlane>("menuPlane"), member<&DisplayStandLibDialog::listRect>("listRect"),
     member<&DisplayStandLibDialog::tfPosition>("tfPosition"), member<&DisplayStandLibDialog::tfPros>("tfPros"),
     extraMember<&DisplayStandLibDialog::tfNothing>("tfNothing")},
    {menuItem<&DisplayStandLibDialog::pressMenu>("pressMenuCar"),
     menuItem<&DisplayStandLibDialog::pressMenu>("pressMenuShip"),
     menuItem<&DisplayStandLibDialog::pressMenu>("pressMenuPlane"),
     button<&DisplayStandLibDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout,
    {widget<&DisplayStandLibDialog::filter_>()}};

void DisplayStandLibDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<DisplayStandTable>(listRect);
    // A change of the filter calls showMachines, which reads the machines afresh.
    filter_->begin(GradeFilter::cars, {this, &DisplayStandLibDialog::showMachines});
    // The order must be that of the enum Tab, as the position of a button is used as the tab's
    // number.
    tabs_.build({{menuCar}, {menuShip}, {menuPlane}});
}

void DisplayStandLibDialog::_beforeShow() {
    const int slot = stands()->chosenSlot();
    const auto* row = config<DisplayStandConfigData>().getDisplayStandDataByKey(slot);
    tfPosition->setText(std::to_string(slot));
    // A slot without a row in the table shows a prosperity of 0.
    tfPros->setText(std::to_string(row ? row->dwProsperity : 0));
    openTab(tab_);
}

// The answer is expected to lead to updataCarData; until then the list shows the cars already
// known.
void DisplayStandLibDialog::fetch() {
    parking()->getHandler()->SendFetchGarageRequest();
}

void DisplayStandLibDialog::updataCarData() {
    // The other two tabs don't read the garage. The filter isn't reset here, so the player keeps
    // the grade he chose while waiting.
    if (tab_ == cars) showMachines();
}

void DisplayStandLibDialog::pressMenu(engine::Node* sender) {
    openTab(tabs_.select(sender));
}

// The tab number indexes kinds, so it must be 0 to 2. Pressing the ship button, for instance,
// gives 1: kinds[1] sets the filter to ships, and machinesOf(1) reads the dock.
void DisplayStandLibDialog::openTab(int tab) {
    constexpr GradeFilter::Kind kinds[] = {GradeFilter::cars, GradeFilter::ships, GradeFilter::planes};
    tab_ = tabs_.select(tab);
    filter_->setKind(kinds[tab]);
    // A grade chosen on the tab before would otherwise go on hiding machines here.
    filter_->reset();
    showMachines();
}

// Turns three different records into StandMachine, so that one list and one card can show them
// all. The grade filter is applied later, in showMachines.
std::vector<StandMachine> DisplayStandLibDialog::machinesOf(int tab) const {
    std::vector<StandMachine> machines;
    if (tab == cars) {
        std::vector<GarageItemData> garage;
        // The cars are wrapped because the comparison used for sorting works on garage items.
        for (const CarInfo& car : stands()->getCars()) garage.push_back({.car = car, .isCar = true});
        std::ranges::stable_sort(garage, Material_Show_Compare());
        for (const auto& [car, parts, isCar] : garage)
            machines.push_back({static_cast<int>(car.dwCarID), car.wCarLv, car.dwCarIdx});
    } else if (tab == ships) {
        // Ships keep the order of the dock, while cars and planes are sorted.
        for (const Ship& ship : sail()->getSailData()->getMyDockShip())
            machines.push_back({static_cast<int>(ship.dwShipID), ship.wShipLevel, ship.dwShipIdx, ship.dwShipExp});
    } else {
        // The leading :: is needed, as the enumerator planes of this class hides the function of
        // that name. Sorting works on a copy, so the hangar's own order stays.
        std::vector<PlaneData> hangar = ::planes()->GetHangarData()->GetPlaneData();
        std::ranges::stable_sort(hangar, SelectionPlaneCompare());
        for (const auto& [kind, part, plane] : hangar)
            machines.push_back({static_cast<int>(plane.dwID), plane.wLevel, plane.dwIdx, plane.dwExp});
    }
    // Asks with both id and index, so two vehicles of the same kind are judged separately.
    std::erase_if(machines, [](const StandMachine& machine) {
        return !stands()->judgeMachineCanDisplay(static_cast<uint32_t>(machine.id), machine.index);
    });
    return machines;
}

void DisplayStandLibDialog::showMachines() {
    std::vector<StandMachine> machines = machinesOf(tab_);
    std::erase_if(machines, [this](const StandMachine& machine) { return !filter_->accepts(machine.id); });
    // Must come before the list is moved away in the next step, as a moved-from vector needn't
    // keep its contents.
    tfNothing->setVisible(machines.empty());
    list_->setData(std::move(machines));
}

void DisplayStandLibDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 678;
    UIUtil::PressHelp(sender, event, help, sender, engine::Align::left, -20);
}
