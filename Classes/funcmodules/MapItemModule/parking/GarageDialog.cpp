/*
 * Shows a garage out of a local copy, garage_, in which single changes are patched in place.
 * updateDialog() replaces the copy whole, while upgradeCar(), upgradeCarByParts() and deleteCar()
 * touch one entry and then let updataFilter() build the list of cards again. A press on a card
 * leaves the copy alone: it asks the player, opens another dialog or leaves for another town.
 * Looks and drawings are not part of the copy; they are read from parking() when their page is
 * drawn.
 */
#include "Classes/funcmodules/MapItemModule/parking/GarageDialog.h"

#include <algorithm>
#include <span>
#include <utility>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/vehicles/VehicleDrawings.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/GaragePages.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingTimes.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Singleton.h"
#include "rules/CarIncome.h"

using engine::formatText;
using namespace PelkoProtocol;

namespace {

enum { atHome = 65, parked = 66, hasParked = 67 };  // numbers of texts

// The stand is asked with both the model's id and the car's own index. A true answer ends
// pressStageUp() and pressChange() without a dialog from here.
bool mustComeOffFirst(const CarInfo& car) {
    return DisplayStandMgr::GetInstance()->mustComeOffFirst(car.dwCarID, car.dwCarIdx);
}

// A price of 0 stands for nothing left to buy: the button stays in view but is disabled, and its
// label is empty. The button is made visible here because _initUI() hides it until the first
// prices are known.
void showPrice(engine::Button* button, engine::Label* label, int price) {
    button->setVisible(true);
    button->setEnabled(price);
    label->setText(price ? std::to_string(price) : "");
}

}  // namespace

// --- A card.

const LayoutBinding GarageTableItem::layout{
    "panelOffice_garageItemLayer",
    "UI/Panel/panelOffice/panelOffice_garageItem.ccbi",
    {member<&GarageTableItem::btnSale>("btnSale"), member<&GarageTableItem::btnUpgrade>("btnUpgrade"),
     member<&GarageTableItem::btnGo>("btnGo"), member<&GarageTableItem::btnStageUp>("btnStageUp"),
     member<&GarageTableItem::btnChange>("btnChange")},
    {button<&GarageTableItem::pressSale>("pressSale"), button<&GarageTableItem::pressGo>("pressGo"),
     button<&GarageTableItem::pressUpgrade>("pressUpgrade"),
     button<&GarageTableItem::pressStageUp>("pressStageUp"), button<&GarageTableItem::pressChange>("pressChange")},
    &CarCard::layout};

// The five buttons are hidden first because a card can be filled again with another item. Parts,
// cars without a row and cars that serve only as material never reach showState() and so keep none
// of them.
void GarageTableItem::setData(const GarageItemData& item) {
    showItem(item);
    tfInfo->setText(gameText(atHome));
    for (engine::Button* button :
         {btnSale.get(), btnUpgrade.get(), btnGo.get(), btnStageUp.get(), btnChange.get()})
        button->setVisible(false);
    const auto* row = config<ParkingConfigData>().getCarConfigByID(static_cast<int>(item.car.dwCarID));
    if (item.isCar && row && !isOnlyMaterial(*row)) showState(item.car);
}

// A car is in one of three states: out while ullParkingUid is set, resting when it is not out but
// has a dwLastParkTime, and otherwise free. Rising in grade and changing are offered to free cars
// only, a plain upgrade also to resting ones.
void GarageTableItem::showState(const CarInfo& car) {
    constexpr int carsAreForSale = 85;
    const int id = static_cast<int>(car.dwCarID);
    const bool isOut = car.ullParkingUid, isResting = !isOut && car.dwLastParkTime, isFree = !isOut && !isResting;
    const auto* quality = config<ParkingConfigData>().getCarQuality(id);
    // Stored levels count from 0 and dwNeedLevel from 1, hence the + 1: with a dwNeedLevel of 20,
    // a stored level of 19 is enough.
    const bool risesInGrade = isFree && quality && car.wCarLv + 1 >= quality->dwNeedLevel;

    tfInfo->setText(gameText(isOut ? parked : isResting ? hasParked : atHome));
    btnSale->setVisible(gameParameter(carsAreForSale) > 0);
    btnSale->setEnabled(!isOut);
    btnGo->setVisible(isOut);
    btnStageUp->setVisible(risesInGrade);
    // Never visible together with btnStageUp. A resting car that has reached the needed level
    // still gets this button, since risesInGrade asks for a free one.
    btnUpgrade->setVisible(!isOut && !risesInGrade);
    btnChange->setVisible(isFree && config<ParkingConfigData>().isCarCanChange(id));
}

// The question names the car and its price at the present level, so without a row for either
// nothing is asked and nothing is sold.
void GarageTableItem::pressSale() {
    constexpr int textSale = 77;
    const CarInfo& car = item().car;
    const auto* row = rowOf(car);
    const tagCarLevel* level = carLevel(static_cast<int>(car.dwCarID), car.wCarLv);
    if (!row || !level) return;
    // The index is copied into the callback, as the card may show another car by the time the
    // player answers.
    askThen(gameText(textSale, {row->szName, level->dwSellPrice}),
            [index = static_cast<int>(car.dwCarIdx)] { parking()->getHandler()->SendSellCarRequest(index); });
}

// The town's id is read before the window closes, so that the visit does not depend on the card
// afterwards.
void GarageTableItem::pressGo() {
    const uint64_t town = item().car.ullParkingUid;
    parking()->showGarageDialog(false);
    friends()->VisitFriends(town);
}

void GarageTableItem::pressUpgrade() {
    parking()->showGarageUpgradeDialog(item().car);
}

void GarageTableItem::pressStageUp() {
    if (!mustComeOffFirst(item().car)) parking()->showCarStageUpDialog(item().car);
}

void GarageTableItem::pressChange() {
    if (!mustComeOffFirst(item().car)) parking()->updataCarChangeDialog(item().car);
}

// --- The window.

const LayoutBinding GarageDialog::layout{
    "panelOffice_garageLayer",
    "UI/Panel/panelOffice/panelOffice_garage.ccbi",
    {member<&GarageDialog::baseValueHolder>("baseValueHolder"),
     member<&GarageDialog::contentHolder2>("contentHolder2"),
     member<&GarageDialog::contentHolder3>("contentHolder3"),
     member<&GarageDialog::tfTodayTimes>("tfTodayTimes"),
     member<&GarageDialog::tfTimesMoney>("tfTimesMoney"),
     member<&GarageDialog::tfCarNumber>("tfCarNumber"),
     member<&GarageDialog::tfNumberMoney>("tfNumberMoney"),
     member<&GarageDialog::tfSkinNum>("tfSkinNum"),
     member<&GarageDialog::tfDrawCount>("tfDrawCount"),
     member<&GarageDialog::btnGarage>("btnGarage"),
     member<&GarageDialog::btnGarageSkin>("btnGarageSkin"),
     member<&GarageDialog::btnGarageDraw>("btnGarageDraw"),
     member<&GarageDialog::btnTimesAddNumber>("btnTimesAddNumber"),
     member<&GarageDialog::btnCarAddNumber>("btnCarAddNumber"),
     member<&GarageDialog::btnAllDraw>("btnAllDraw"),
     member<&GarageDialog::btnOn>("btnOn"),
     member<&GarageDialog::btnOff>("btnOff"),
     member<&GarageDialog::spTimes>("spTimes"),
     member<&GarageDialog::spCount>("spCount"),
     member<&GarageDialog::spSkinNum>("spSkinNum"),
     member<&GarageDialog::carDrawingInfo>("carDrawingInfo"),
     member<&GarageDialog::SubMenuGroup>("SubMenuGroup"),
     member<&GarageDialog::filterBtn>("filterBtn")},
    {button<&GarageDialog::pressTimesAddNumber>("pressTimesAddNumber"),
     button<&GarageDialog::pressCarAddNumber>("pressCarAddNumber"),
     menuItem<&GarageDialog::pressTab>("pressGarage"), menuItem<&GarageDialog::pressTab>("pressGarageSkin"),
     menuItem<&GarageDialog::pressTab>("pressGarageDraw"), button<&GarageDialog::pressDrawAll>("pressDrawAll"),
     button<&GarageDialog::pressOn>("pressOn"), button<&GarageDialog::pressOff>("pressOff")},
    &AbstractDialog::layout,
    {widget<&GarageDialog::filter_>()}};

// The lists have to exist before tabs_.build(), which takes their pointers. Cars and looks lie in
// the same holder, so it is the tabs that keep them from being seen at once.
void GarageDialog::_initUI() {
    AbstractDialog::_initUI();
    cars_ = ListLayer::createIn<GarageTableView>(contentHolder2);
    skins_ = ListLayer::createIn<GarageSkinTableView>(contentHolder2);
    drawings_ = ListLayer::createIn<VehicleDrawingTable>(contentHolder3);
    drawings_->sayWhenEmpty(gameText(texts::noneHere));
    filter_->begin(GradeFilter::cars, {this, &GarageDialog::updataFilter});
    // The order must be that of GARAGE_PAGE, because selectPage() hands its value to tabs_ as the
    // position, and fetchAnew() compares the selected position with it.
    tabs_.build({{btnGarage, {cars_.get(), spTimes, spCount, filterBtn}},
                 {btnGarageSkin, {skins_.get(), spSkinNum}},
                 {btnGarageDraw, {drawings_.get(), carDrawingInfo, SubMenuGroup}}});
    // Room and times are unknown until updateDialog() is called. Until then there is no button to
    // press and no stale number to read; showPrice() brings the buttons back.
    btnTimesAddNumber->setVisible(false);
    btnCarAddNumber->setVisible(false);
    for (engine::Label* label : {tfTimesMoney.get(), tfTodayTimes.get(), tfNumberMoney.get(), tfCarNumber.get()})
        label->setText("");
}

// The window opens on the cars, whichever page was left last. The money display is made at the
// first showing and kept for later ones. The tab of the looks appears once the player's level
// equals the parameter or exceeds it.
void GarageDialog::_beforeShow() {
    constexpr int levelForSkins = 328;
    madeOnce(money_)->showUI(baseValueHolder);
    selectPage(GARAGE_CARS);
    btnGarageSkin->setVisible(player()->getCurLevel() >= gameParameter(levelForSkins));
}

// Sends what fetchAnew() sends and also reports to the quests that the garage was seen, which a
// mere repeat of the requests does not do.
void GarageDialog::fetch() {
    constexpr int garageSeen = 37;
    fetchAnew();
    quests()->SendFinishCondRequest(garageSeen);
}

// The cars are asked for whichever page is open, the looks only while their page is. Drawings need
// no request here, as they are taken from what parking() already knows.
void GarageDialog::fetchAnew() {
    parking()->getHandler()->SendFetchGarageRequest();
    if (tabs_.selected() == GARAGE_SKINS) parking()->getHandler()->SendFetchGarageSkinRequest();
}

// With no cars left in the copy, find() returns null, so a late upgradeCar() or stageUpCar() finds
// nothing to change.
void GarageDialog::_beforeClose() {
    garage_ = {};
}

// One handler serves the three tabs and tells them apart by the sender; whatever is neither of the
// first two counts as the drawings.
void GarageDialog::pressTab(engine::Node* sender) {
    selectPage(sender == btnGarage ? GARAGE_CARS : sender == btnGarageSkin ? GARAGE_SKINS : GARAGE_DRAWINGS);
}

// The filter is closed at a change of page, as it belongs to the cars. The looks are requested
// each time, and their count stays empty until updateSkinNum() writes it; the drawings are shown
// at once.
void GarageDialog::selectPage(GARAGE_PAGE page) {
    tabs_.select(page);
    filter_->close();
    if (page == GARAGE_SKINS) {
        tfSkinNum->setText("");
        parking()->getHandler()->SendFetchGarageSkinRequest();
    }
    if (page == GARAGE_DRAWINGS) updataCarDrawingData(true);
}

// --- Cars.

void GarageDialog::updateDialog(const GarageInfo& garage) {
    garage_ = garage;
    updateCapacity(static_cast<int>(garage.dwMaxNum));
    updateParkingTimes();
    updataFilter();
}

// Builds the list anew from the copy, so it has to follow a change of garage_ that the cards
// should show. It is also what filter_ calls when the player picks a grade.
void GarageDialog::updataFilter() {
    constexpr int noCar = 1300;
    std::vector<GarageItemData> shown = carsOf(garage_);
    std::erase_if(shown, [this](const GarageItemData& item) {
        return !filter_->accepts(static_cast<int>(item.car.dwCarID));
    });
    // A grade of 0 means no filter. Parts are listed only then, as the filter is asked about cars
    // alone.
    if (!filter_->grade()) std::ranges::copy(partsOf(garage_), std::back_inserter(shown));
    // The sort is stable, so cars of the same model and level keep the order they have in the
    // garage.
    std::ranges::stable_sort(shown, Car_Show_Compare());
    cars_->sayWhenEmpty(gameText(filter_->grade() ? texts::noneOfGrade : noCar));
    cars_->setData(std::move(shown));
}

// Only the first bNumber entries of the array are in use. The pointer leads into garage_ and
// should not be kept: deleteCar() can move another car to that place, and updateDialog()
// overwrites it.
CarInfo* GarageDialog::find(uint32_t carIndex) {
    const std::span cars(garage_.astCarInfo, garage_.bNumber);
    const auto found = std::ranges::find(cars, carIndex, &CarInfo::dwCarIdx);
    return found == cars.end() ? nullptr : &*found;
}

// An index that is not in the garage changes no car. The list is built again because the level is
// part of the sort order.
void GarageDialog::upgradeCar(int carIndex, int level) {
    if (CarInfo* car = find(static_cast<uint32_t>(carIndex))) car->wCarLv = static_cast<uint16_t>(level);
    updataFilter();
}

void GarageDialog::upgradeCarByParts(const CarInfo& changed, const AcceInfo& parts) {
    if (CarInfo* car = find(changed.dwCarIdx)) *car = changed;
    const std::span stacks(garage_.astAcceInfo, garage_.bAcceNum);
    const auto stack = std::ranges::find(stacks, parts.dwAcceID, &AcceInfo::dwAcceID);
    // A stack that is used up is replaced by the last one and the count drops by one: of A, B, C
    // without B, A and C remain, with a count of 2. The gap needs no shifting, since the cards are
    // sorted anyway.
    if (stack != stacks.end()) *stack = parts.dwCount ? parts : garage_.astAcceInfo[--garage_.bAcceNum];
    updataFilter();
}

// Removes the car by moving the last one into its place. The limit is passed on unchanged just to
// print the new number, such as 11/30 after 12/30.
void GarageDialog::deleteCar(int carIndex) {
    if (CarInfo* car = find(static_cast<uint32_t>(carIndex))) *car = garage_.astCarInfo[--garage_.bNumber];
    updateCapacity(static_cast<int>(garage_.dwMaxNum));
    updataFilter();
}

// Only the model changes; index and level stay. The cards hold copies, so they show the new model
// after the next updataFilter().
void GarageDialog::stageUpCar(int carIndex, int newCarId) {
    if (CarInfo* car = find(static_cast<uint32_t>(carIndex))) car->dwCarID = static_cast<uint32_t>(newCarId);
}

// --- Room and times.

int GarageDialog::priceOfRoom() const {
    // Gives the number of the next extension, counted from 1. With 10 places at the start and 12
    // now, it asks for the cost of extension 12 - 10 + 1 = 3.
    return config<ParkingConfigData>().getCostByGarageID(static_cast<int>(garage_.dwMaxNum) -
                                                         gameParameter(parameters::newGarageRoom) + 1);
}

// The limit is stored before the price is shown, because priceOfRoom() works it out from dwMaxNum.
void GarageDialog::updateCapacity(int most) {
    garage_.dwMaxNum = static_cast<uint32_t>(most);
    tfCarNumber->setText(formatText("%d/%d", {garage_.bNumber, most}));
    showPrice(btnCarAddNumber, tfNumberMoney, priceOfRoom());
}

void GarageDialog::pressCarAddNumber() {
    constexpr int textMoreRoom = 78;
    const Price diamonds{BASEINFO_TYPE_DIAMOND, priceOfRoom()};
    // The same 0 that disables the button in showPrice(): there is no extension to sell, so no
    // question is put.
    if (!diamonds.amount) return;
    askThenPay(gameText(textMoreRoom, {diamonds.amount}), diamonds,
               [] { parking()->getHandler()->SendCarExpandGarageRequest(); });
}

// Reads the player's data and not garage_, so it can be called on its own after a purchase of
// times.
void GarageDialog::updateParkingTimes() {
    tfTodayTimes->setText(std::to_string(player()->getLeftParkingTimes()));
    showPrice(btnTimesAddNumber, tfTimesMoney, ParkingTimes::price());
}

void GarageDialog::pressTimesAddNumber() {
    ParkingTimes::buyOne();
}

// --- Looks of the lots.

void GarageDialog::updateSkinNum() {
    constexpr int plainOne = 1;
    const size_t owned = parking()->getParkingData()->getOwnedSkins().size();
    tfSkinNum->setText(formatText("%d/%d", {static_cast<int>(owned) + plainOne,
                                            config<ParkingConfigData>().getGarageSkins().size() + plainOne}));
}

// Owned looks stand before the others, so when that set changes the order has to be worked out
// again.
void GarageDialog::reloadSkinData() {
    updateSkinNum();
    skins_->reloadData();
}

// Which look is in use has no influence on the order, so the list of ids is kept and just its
// cells are brought up to date.
void GarageDialog::refreshSkinData() {
    updateSkinNum();
    skins_->refreshData();
}

// --- Drawings.

void GarageDialog::updataCarDrawingData(bool reload) {
    const auto& drawings = parking()->getDrawings().known();
    tfDrawCount->setText(formatText(
        "%d/%d", {std::ranges::count(drawings, false, &CarDrawingData::isLocked), std::ssize(drawings)}));
    showDrawings(Drawings::all, reload);
}

// The button of the present choice is disabled, which also marks it as chosen.
void GarageDialog::showDrawings(Drawings which, bool fromStart) {
    btnAllDraw->setEnabled(which != Drawings::all);
    btnOn->setEnabled(which != Drawings::owned);
    btnOff->setEnabled(which != Drawings::missing);
    std::vector<VehicleDrawing> shown;
    for (const CarDrawingData& drawing : parking()->getDrawings().known()) {
        // For missing ones the right side is true, so an unlocked drawing (false) differs and is
        // skipped; for owned ones it is false, and the locked ones are skipped.
        if (which != Drawings::all && drawing.isLocked != (which == Drawings::missing)) continue;
        shown.push_back(
            {PelkoUtil::getNameByItemID(drawing.carId),
             {formatText("cars/%d_shop.png", {drawing.carId}), PelkoUtil::getCarIconPath(drawing.carId)},
             drawing.isLocked,
             drawing.vipLevel});
    }
    drawings_->setData(std::move(shown), fromStart);
}
