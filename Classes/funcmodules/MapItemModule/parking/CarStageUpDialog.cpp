/*
 * Lets the player use up other cars to raise one car to its next grade. setData takes the car and
 * the garage, fills the list with candidates and shows the car before and after. The list view
 * owns the candidates and their marks: a touch passes one by reference to touched, which flips the
 * mark, and the view then refreshes. The button is enabled while exactly the number from the
 * quality table is marked. pressStageUp checks that number again, asks the player and sends the
 * request.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarStageUpDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/ParkingConfigData.h"

using engine::formatText;
using namespace PelkoProtocol;

namespace {

enum { whatItTakes = 566, carsWillBeGone = 567, chooseFirst = 568 };  // numbers of texts

// Null for a car without a quality row, so each caller has to test it.
const tagCarQuality_Client* qualityOf(const CarInfo& car) {
    return config<ParkingConfigData>().getCarQuality(static_cast<int>(car.dwCarID));
}

}  // namespace

// --- The cars to choose from.

const LayoutBinding CarStageUpItem::layout{
    "panelCarStageUpItemLayer",
    "UI/Panel/panelParking/panelCarStageUpItem.ccbi",
    {member<&CarStageUpItem::tfName>("tfName"), member<&CarStageUpItem::thumbHolder>("thumbHolder"),
     member<&CarStageUpItem::tfLevel_current>("tfLevel_current"), member<&CarStageUpItem::tfLevel>("tfLevel"),
     member<&CarStageUpItem::iconDisabledMask>("iconDisabledMask"),
     member<&CarStageUpItem::iconSelect>("iconSelect"), unusedNode("tfNumber")},
    {}};

void CarStageUpItem::setData(const CarQualityData& data) {
    const int id = static_cast<int>(data.car.dwCarID);
    const VehicleFacts facts = vehicleFacts(id, data.car.wCarLv);
    tfName->setText(facts.name);
    tfLevel_current->setText(facts.letter);
    tfLevel->setText(std::to_string(facts.level));
    iconSelect->setVisible(data.isSelected);
    iconDisabledMask->setVisible(!data.isReady);
    // A cell can be filled again for another row, so its picture is made once and afterwards only
    // changed.
    if (!picture_) picture_ = VehicleImage::createIn(thumbHolder);
    picture_->show(id, data.car.wCarLv);
}

bool CarStageUpTableView::init(engine::Size size, Touched touched) {
    touched_ = std::move(touched);
    return ListLayer::init(size, {.cell = {150, 130}, .grid = false});
}

// The marks are part of the data, so a new list of candidates starts with none selected.
void CarStageUpTableView::updateWithMaterialData(std::vector<CarQualityData> cars) {
    cars_ = std::move(cars);
    reload();
}

// Collects dwCarIdx, not the rows of the list, since the request names the cars by their index in
// the garage.
std::vector<int> CarStageUpTableView::selected() const {
    std::vector<int> selected;
    for (const CarQualityData& data : cars_) {
        if (data.isSelected) selected.push_back(static_cast<int>(data.car.dwCarIdx));
    }
    return selected;
}

void CarStageUpTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<CarStageUpItem*>(cell)->setData(cars_[static_cast<size_t>(row)]);
}

void CarStageUpTableView::cellTouched(engine::TableCell*, int row) {
    // The callback gets the element itself, so a mark that it sets stays in cars_, where
    // selected() and the refresh find it.
    touched_(cars_[static_cast<size_t>(row)]);
    refresh();
}

// --- The window.

const LayoutBinding CarStageUpDialog::layout{
    "panelCarStageUpLayer",
    "UI/Panel/panelParking/panelCarStageUp.ccbi",
    {member<&CarStageUpDialog::materialHolder>("materialHolder"),
     member<&CarStageUpDialog::btnStageUp>("btnStageUp"), member<&CarStageUpDialog::tfLevel>("tfLevel"),
     member<&CarStageUpDialog::tfLevelNext>("tfLevelNext"), member<&CarStageUpDialog::thumbHolder>("thumbHolder"),
     member<&CarStageUpDialog::thumbHolderNext>("thumbHolderNext"),
     member<&CarStageUpDialog::tfDefaultInfo>("tfDefaultInfo"),
     member<&CarStageUpDialog::tfSelected>("tfSelected")},
    {button<&CarStageUpDialog::pressStageUp>("pressStageUp")},
    &AbstractDialog::layout};

void CarStageUpDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<CarStageUpTableView>(
        materialHolder, CarStageUpTableView::Touched{this, &CarStageUpDialog::touched});
}

// 0 if the car has no quality row; touched then ignores every touch, and pressStageUp stops
// because nothing is selected.
int CarStageUpDialog::needed() const {
    const auto* quality = qualityOf(car_);
    return quality ? quality->dwMaterialNum : 0;
}

std::vector<CarQualityData> CarStageUpDialog::candidates(const GarageInfo& garage) const {
    const auto* quality = qualityOf(car_);
    std::vector<CarQualityData> found;
    for (const GarageItemData& item : carsOf(garage)) {
        const CarInfo& car = item.car;
        const auto* its = config<ParkingConfigData>().getCarInfoByCarID(static_cast<int>(car.dwCarID));
        // The car itself can't be its own material, nor can one that is parked or still has a
        // parking time noted.
        const bool isFree = car.dwCarIdx != car_.dwCarIdx && !car.ullParkingUid && !car.dwLastParkTime;
        if (!quality || !its || !isFree || its->dwGrade != quality->dwGrade ||
            stands()->judgeMachineIsInDisplayLib(car.dwCarID, car.dwCarIdx))
            continue;
        // A car whose level is too low stays in the list, but masked. wCarLv counts from 0 and the
        // required level from 1: if 5 is required, a car with wCarLv 4 is ready and one with 3 is
        // not.
        found.push_back({.car = car, .isReady = car.wCarLv + 1 >= quality->dwMaterialLevel});
    }
    return found;
}

void CarStageUpDialog::setData(const CarInfo& car, const GarageInfo& garage) {
    car_ = car;
    std::vector<CarQualityData> cars = candidates(garage);
    tfDefaultInfo->setVisible(cars.empty());
    // The count and the button are reset before the return below, so a car without a quality row
    // doesn't inherit them from the car shown before.
    tfSelected->setText("");
    btnStageUp->setEnabled(false);
    list_->updateWithMaterialData(std::move(cars));

    const auto* quality = qualityOf(car);
    if (!quality) return;
    // Both sides show the same level, since only the car's id differs. The ending tells the second
    // car's stars from the first's, as both lie under one layout root.
    const auto showCar = [this, level = car.wCarLv](engine::Node* holder, engine::Label* label, int id,
                                                    std::string_view ending) {
        VehicleImage::createIn(holder)->show(id, level);
        label->setText(std::to_string(level + 1));
        showCarStar(getLayoutRoot(), vehicleGrade(id), ending);
    };
    showCar(thumbHolder, tfLevel, static_cast<int>(car.dwCarID), "");
    showCar(thumbHolderNext, tfLevelNext, quality->dwNextID, "2");
    tfDefaultInfo->setText(gameText(whatItTakes, {quality->dwMaterialNum, quality->dwMaterialLevel,
                                                  PelkoUtil::gradeName(quality->dwMaterialGrade)}));
}

void CarStageUpDialog::touched(CarQualityData& data) {
    const auto* quality = qualityOf(car_);
    // With 3 needed and 3 marked, a touch on another car does nothing, but a marked one can still
    // be unmarked to make room.
    if (!quality || (!data.isSelected && std::ssize(list_->selected()) >= needed())) return;
    if (!data.isReady) return tell(gameText(texts::levelIsNeeded, {quality->dwMaterialLevel}));
    data.isSelected = !data.isSelected;
    // Counted after the flip: data lies in the list's own cars, so selected() already takes the
    // change into account.
    const int count = static_cast<int>(list_->selected().size());
    tfSelected->setText(formatText("%d/%d", {count, needed()}));
    // Unmarking a car disables the button again. The test of count keeps "0 of 0" from enabling
    // it.
    btnStageUp->setEnabled(count && count == needed());
}

void CarStageUpDialog::pressStageUp() {
    const std::vector<int> cars = list_->selected();
    if (cars.empty() || std::ssize(cars) != needed()) return tell(gameText(chooseFirst, {needed()}));
    // The index and the selection are copied, so the player's answer applies to the cars he was
    // asked about, even if the window has been given other data since.
    askThen(gameText(carsWillBeGone), [index = static_cast<int>(car_.dwCarIdx), cars] {
        parking()->getHandler()->SendCarStageUpRequest(index, cars);
    });
}
