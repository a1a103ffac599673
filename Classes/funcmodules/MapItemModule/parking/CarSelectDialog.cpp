/*
 * Lists the garage's cars, and its parts too when material is wanted, and acts on the one the
 * player touches. setPara sets the purpose, fetch asks for the garage, and updateDialog turns the
 * answer into items_, the full sorted list. updataFilter passes on to the list view what the
 * chosen grade lets through. A touch comes back through the view's callback to chosen, which parks
 * the car or hands the material on, and closes the window if that worked. Closing resets the
 * purpose and its parameter.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarSelectDialog.h"

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/CarPartsChoice.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingTimes.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "rules/CarIncome.h"
#include "rules/LevelLadder.h"

using namespace PelkoProtocol;

namespace {

// The experience that another car gains by using this up.
int materialExperience(const GarageItemData& item) {
    // A car counts by its model and level, a part by the experience in its table row. Parts
    // without a row are worth 0, which takeMaterial refuses.
    if (item.isCar) return carAsFood(static_cast<int>(item.car.dwCarID), item.car.wCarLv);
    const auto* row = config<ParkingConfigData>().getPartsConfigByID(static_cast<int>(item.parts.dwAcceID));
    return row ? row->dwExp : 0;
}

}  // namespace

// --- The cards.

const LayoutBinding CarSelectTableItem::layout{"panelParking_carSelectItemLayer",
                                               "UI/Panel/panelParking/panelParking_carSelectItem.ccbi",
                                               {},
                                               {},
                                               &CarCard::layout};

void CarSelectTableItem::setData(const GarageItemData& item, SELECT_DIALOG_PARA purpose) {
    constexpr int textExperience = 142;
    showItem(item);
    tfInfo->setText(purpose == SELECT_CAR_TO_PARK
                        ? ""
                        : engine::formatText("%s +%d", {gameText(textExperience), materialExperience(item)}));
}

bool CarSelectTableView::init(engine::Size size, Chosen chosen) {
    chosen_ = std::move(chosen);
    return ListLayer::init(size, {.cell = {310, 310}, .grid = false});
}

void CarSelectTableView::renewData(std::vector<GarageItemData> items, SELECT_DIALOG_PARA purpose) {
    items_ = std::move(items);
    purpose_ = purpose;
    refresh();
}

void CarSelectTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<CarSelectTableItem*>(cell)->setData(items_[static_cast<size_t>(row)], purpose_);
}

void CarSelectTableView::cellTouched(engine::TableCell*, int row) {
    static Countdown pause;  // several fingers at once choose only one
    if (pause.left()) return;
    pause.start(1);
    // Copied, so that the item handed on doesn't depend on items_, which renewData replaces.
    const GarageItemData item = items_[static_cast<size_t>(row)];
    DeafSpot::underFinger();  // the button that uses it up lies there
    chosen_(item);
}

// --- The window.

const LayoutBinding CarSelectDialog::layout{
    "paneParking_carSelectLayer",
    "UI/Panel/panelParking/panelParking_carSelect.ccbi",
    {member<&CarSelectDialog::listRect>("listRect"), member<&CarSelectDialog::info_NoCar>("info_NoCar"),
     extraMember<&CarSelectDialog::noFreeCar>("noFreeCar")},
    {},
    &AbstractDialog::layout,
    {widget<&CarSelectDialog::filter_>()}};

void CarSelectDialog::setPara(SELECT_DIALOG_PARA purpose, int parameter) {
    purpose_ = purpose;
    parameter_ = parameter;
}

void CarSelectDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<CarSelectTableView>(listRect,
                                                    CarSelectTableView::Chosen{this, &CarSelectDialog::chosen});
    filter_->begin(GradeFilter::cars, {this, &CarSelectDialog::gradeChosen});
    info_NoCar->setVisible(false);
}

void CarSelectDialog::fetch() {
    parking()->getHandler()->SendFetchGarageRequest();
}

void CarSelectDialog::_beforeClose() {
    // Has to come before setPara resets the purpose. Only the list of materials remembers its
    // place; the test of list_ covers a close before _initUI has made it.
    if (purpose_ == SELECT_CAR_AS_MATERIAL && list_) materialsLeftAt_ = list_->scrolledBy();
    setPara(SELECT_CAR_TO_PARK, -1);
    items_.clear();
}

bool CarSelectDialog::isOffered(const CarInfo& car) const {
    // A car that is parked, or still has a parking time noted, is offered for neither purpose.
    if (car.ullParkingUid || car.dwLastParkTime) return false;
    if (purpose_ == SELECT_CAR_AS_MATERIAL) {
        // Here parameter_ is the upgraded car's index, so a car can't be used up for itself. One
        // on a display stand is held back too.
        return static_cast<int>(car.dwCarIdx) != parameter_ &&
               !stands()->judgeMachineIsInDisplayLib(car.dwCarID, car.dwCarIdx);
    }
    const auto* row = rowOf(car);
    // Only a table row can mark a car as mere material, so one without a row may be parked.
    return !row || !isOnlyMaterial(*row);
}

void CarSelectDialog::updateDialog(const GarageInfo& garage) {
    constexpr int noMaterial = 1299;
    info_NoCar->setVisible(!garage.bNumber);
    items_.clear();
    // Emptied first, so that a car that has left the garage doesn't leave its old level and
    // experience behind for takeMaterial.
    upgraded_ = {};
    for (const GarageItemData& item : carsOf(garage)) {
        if (isOffered(item.car)) items_.push_back(item);
        if (static_cast<int>(item.car.dwCarIdx) == parameter_) upgraded_ = item.car;
    }
    const bool withParts = purpose_ == SELECT_CAR_AS_MATERIAL;
    if (withParts) std::ranges::copy(partsOf(garage), std::back_inserter(items_));
    // This note is for a garage whose cars can't be parked now, info_NoCar for an empty one, so
    // the two never show together.
    noFreeCar->setVisible(garage.bNumber && items_.empty() && !withParts);
    // If there are items, only the grade filter can have emptied the list. If there are none,
    // materials get a text of their own, while parking leaves it to the notes above.
    list_->sayWhenEmpty(!items_.empty() ? gameText(texts::noneOfGrade) : withParts ? gameText(noMaterial) : "");
    std::ranges::stable_sort(items_, Material_Show_Compare());
    // The rows have to be in the list before it can return to its earlier place.
    updataFilter();
    // Another answer, as when a car comes home, leaves the list where the player has scrolled it since.
    if (const float place = withParts ? std::exchange(materialsLeftAt_, 0.f) : 0) list_->returnTo(place);
}

void CarSelectDialog::updataFilter() {
    std::vector<GarageItemData> shown;
    std::ranges::copy_if(items_, std::back_inserter(shown), [this](const GarageItemData& item) {
        // The grade filter applies to cars alone; parts stay in the list whatever grade is chosen.
        return !item.isCar || filter_->accepts(static_cast<int>(item.car.dwCarID));
    });
    list_->renewData(std::move(shown), purpose_);
}

void CarSelectDialog::gradeChosen() {
    updataFilter();
    // renewData only refreshes, which suits a new answer for the same list. Another grade brings
    // other rows, so the list is reloaded.
    list_->reload();
}

void CarSelectDialog::chosen(const GarageItemData& item) {
    const bool isDone = purpose_ == SELECT_CAR_TO_PARK ? park(item.car) : takeMaterial(item);
    if (isDone) show(false);
}

bool CarSelectDialog::park(const CarInfo& car) {
    const uint64_t town = DataManager::getInstance()->getCurrentUid();
    const UserData* user = player();
    const int index = static_cast<int>(car.dwCarIdx);
    // A free help or a parking turn that is left sends the request at once. With neither, the
    // window stays open if isAllParkTimesOut() holds; otherwise buyToPark takes over with the
    // index and the lot, and this window closes.
    if (::help()->hasFreeHelpTimeByType(ENROLL_PARKING, town) || user->getLeftParkingTimes() > 0) {
        parking()->getHandler()->SendCarParkRequest(town, index, parameter_);
    } else if (user->isAllParkTimesOut()) {
        return false;
    } else {
        ParkingTimes::buyToPark(index, parameter_);
    }
    return true;
}

bool CarSelectDialog::takeMaterial(const GarageItemData& item) {
    constexpr int bestMaterial = 9;
    const int experience = materialExperience(item);
    if (item.isCar) {
        const auto* row = rowOf(item.car);
        // Grade 9 can still be used up; grade 10 is refused with a message and the window stays
        // open. A car without a row passes.
        if (row && row->dwGrade > bestMaterial) {
            tell(texts::farTooGood);
            return false;
        }
        parking()->addToUpgradeDialog(item);
        return true;
    }
    // Also keeps the division below from having a divisor of 0.
    if (experience <= 0) return false;
    // Offers no more parts than the car can still learn from.
    const int64_t room = LevelLadder::of(static_cast<int>(upgraded_.dwCarID))
                             .toTop({upgraded_.wCarLv, static_cast<int64_t>(upgraded_.dwCurExp)});
    AcceInfo parts = item.parts;
    // Rounded up, so the last part may give more than the car needs: with room for 250 and 100 per
    // part, (250 + 99) / 100 offers 3 parts. The stock is the limit if it is smaller.
    parts.dwCount = static_cast<uint32_t>(std::min<int64_t>(parts.dwCount, (room + experience - 1) / experience));
    NumberSelectDialog::choose(carPartsChoice(parts));
    return true;
}
