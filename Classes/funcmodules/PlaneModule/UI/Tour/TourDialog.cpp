/*
 * Shows the flights that have a plane and lets the player run the tour of the selected one:
 * password, companions, load, start and return. selected_ is the state everything hangs on; the
 * small getters derive flight, plane, state and goods from it on each call, so nothing about the
 * flight is cached here. updateDialog rebuilds the list and settles the selection, then selectInfo
 * redraws the details piece by piece. A timer runs while the window is open, keeps the remaining
 * time current and asks the server for news after a landing. Buttons send requests or open further
 * windows through planes().
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourDialog.h"

#include <algorithm>
#include <utility>

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/AirTimes.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"

using engine::formatText;
using PelkoProtocol::Plane;

// --- A plane of the list.

const LayoutBinding TourTableItem::layout{
    "panelAirport_TourItemLayer",
    "UI/Airport/panelAirport_TourItem.ccbi",
    {member<&TourTableItem::tfLevel>("tfLevel"), member<&TourTableItem::spIcon>("spIcon"),
     member<&TourTableItem::iconSailing>("iconSailing"), member<&TourTableItem::iconFree>("iconFree"),
     member<&TourTableItem::iconComplete>("iconComplete"), member<&TourTableItem::btnTourItem>("btnTourItem")},
    {button<&TourTableItem::pressTourItem>("pressTourItem")}};

void TourTableItem::setData(uint32_t flight, bool isSelected, Selected selected) {
    flight_ = flight;
    selected_ = std::move(selected);
    const PlaneData* data = planes()->getPlaneDataByAirFlight(flight);
    // The plane may be gone by the time the cell is drawn; the cell then keeps its former look.
    if (!data) return;
    const Plane& plane = data->plane;
    const int id = static_cast<int>(plane.dwID);
    if (!picture_) picture_ = VehicleImage::createIn(spIcon);
    picture_->show(id, plane.wLevel);
    tfLevel->setText(vehicleFacts(id, plane.wLevel).letter);
    btnTourItem->setSelected(isSelected);
    // The selected row can't be pressed again, which spares a redraw of the same flight.
    btnTourItem->setEnabled(!isSelected);
    // The three icons follow the plane's state, and a state other than these three shows none of
    // them.
    iconFree->setVisible(plane.bState == PLANE_AT_TERMINAL);
    iconSailing->setVisible(plane.bState == PLANE_ON_TOUR);
    iconComplete->setVisible(plane.bState == PLANE_IS_BACK);
}

bool TourTableView::init(engine::Size size, TourTableItem::Selected selected) {
    // Kept here because cells are filled later, and each filling hands the callback on to the
    // cell.
    touched_ = std::move(selected);
    return ListLayer::init(size, {.cell = {123, 117}, .direction = engine::Direction::vertical, .grid = false});
}

void TourTableView::setData(std::vector<uint32_t> flights, uint32_t selected) {
    flights_ = std::move(flights);
    selected_ = selected;
    refresh();
}

void TourTableView::fillCell(engine::TableCell* cell, int row) {
    const uint32_t flight = flights_[static_cast<size_t>(row)];
    // The row learns whether it is selected by comparing ids, so a refresh is enough to move the
    // highlight.
    static_cast<TourTableItem*>(cell)->setData(flight, flight == selected_, touched_);
}

// --- The window.

const LayoutBinding TourDialog::layout{
    "panelAirport_TourLayer",
    "UI/Airport/panelAirport_Tour.ccbi",
    {member<&TourDialog::lyTourTableViewHolder>("lyTourTableViewHolder"),
     member<&TourDialog::spNull>("spNull"),
     member<&TourDialog::spLeft>("spLeft"),
     member<&TourDialog::spRight>("spRight"),
     member<&TourDialog::tfTimes>("tfTimes"),
     member<&TourDialog::tfTimesAddMoney>("tfTimesAddMoney"),
     member<&TourDialog::btnAddTimes>("btnAddTimes"),
     member<&TourDialog::spIcon>("spIcon"),
     member<&TourDialog::tfLevel>("tfLevel"),
     member<&TourDialog::tfPlaneLevel>("tfPlaneLevel"),
     member<&TourDialog::barBg>("barBg"),
     member<&TourDialog::barYellow>("barYellow"),
     member<&TourDialog::btnInfoTip>("btnInfoTip"),
     member<&TourDialog::btnInfo>("btnInfo"),
     member<&TourDialog::btnGetAward>("btnGetAward"),
     member<&TourDialog::btnGo>("btnGo"),
     member<&TourDialog::btnBack>("btnBack"),
     member<&TourDialog::tfPassCode>("tfPassCode"),
     member<&TourDialog::btnPCSet>("btnPCSet"),
     member<&TourDialog::btnPCDel>("btnPCDel"),
     member<&TourDialog::spItem1>("spItem1"),
     member<&TourDialog::spItem2>("spItem2"),
     member<&TourDialog::spItem3>("spItem3"),
     member<&TourDialog::spWaitLoad>("spWaitLoad"),
     member<&TourDialog::ndItem>("ndItem"),
     member<&TourDialog::tfItemNum>("tfItemNum"),
     member<&TourDialog::tfFillItem>("tfFillItem"),
     member<&TourDialog::btnFillItem>("btnFillItem"),
     member<&TourDialog::btnLoadItem>("btnLoadItem"),
     member<&TourDialog::btnItemBg>("btnItemBg"),
     member<&TourDialog::spNpc1>("spNpc1"),
     member<&TourDialog::spNpc2>("spNpc2"),
     member<&TourDialog::btnAddNpc1>("btnAddNpc1"),
     member<&TourDialog::btnAddNpc2>("btnAddNpc2"),
     member<&TourDialog::avatarHolder1>("avatarHolder1"),
     member<&TourDialog::avatarHolder2>("avatarHolder2"),
     member<&TourDialog::vipShellHolder1>("vipShellHolder1"),
     member<&TourDialog::vipShellHolder2>("vipShellHolder2"),
     member<&TourDialog::ndTime>("ndTime"),
     member<&TourDialog::tfLeftTime>("tfLeftTime")},
    {button<&TourDialog::pressPCSet>("pressPCSet"), button<&TourDialog::pressPCDel>("pressPCDel"),
     button<&TourDialog::pressInfoTip>("pressInfoTip"), button<&TourDialog::pressInfo>("pressGetAward"),
     button<&TourDialog::pressInfo>("pressInfo"), button<&TourDialog::pressGo>("pressGo"),
     button<&TourDialog::pressBack>("pressBack"), button<&TourDialog::pressLoadItem>("pressLoadItem"),
     button<&TourDialog::pressAddNpc>("pressAddNpc"), button<&TourDialog::pressAddTimes>("pressAddTimes"),
     button<&TourDialog::pressFillItem>("pressFillItem"), button<&TourDialog::pressAvatar>("pressAvatar"),
     button<&TourDialog::pressItemBg>("pressItemBg")},
    &AirportPage::layout};

TourDialog::TourDialog() : AirportPage(Tab::tours, 602) {}

void TourDialog::showDialog(uint32_t flight) {
    // Set before show, since _beforeShow draws from it. A flight without a plane is no problem:
    // updateDialog then falls back to the first in the list.
    selected_ = flight;
    show(true);
}

void TourDialog::_initUI() {
    AirportPage::_initUI();
    picture_ = VehicleImage::createIn(spIcon);
    bar_ = engine::ProgressBar::replace(barYellow, barBg);
    list_ = ListLayer::createIn<TourTableView>(lyTourTableViewHolder,
                                               TourTableItem::Selected{this, &TourDialog::selectInfo});
}

void TourDialog::_beforeShow() {
    constexpr int second = 1000, fewFlights = 2;
    AirportPage::_beforeShow();
    // Draws from the data at hand; the timer started below takes care of later changes in time.
    updateDialog();
    timer_.every(second, {this, &TourDialog::tick});
    // A player with fewer than two flights is taken for a beginner and gets the guide.
    if (tours()->getAirFlightCount() < fewFlights) explainAtFirst("tourguide");
}

void TourDialog::fetch() {
    // Both are needed, because a row joins a flight from tours() with its plane from planes().
    planes()->SendFetchGaragePlaneReq();
    planes()->sendFetchFlightReq();
}

void TourDialog::_beforeClose() {
    timer_.stop();
    // Drops a fetch that is still counting down, so that it doesn't go off when the window is
    // opened again.
    secondsToFetch_ = 0;
    // With 0 as the earlier count, the first tick after reopening can't mistake an old number for
    // a landing.
    inTheAir_ = 0;
    AirportPage::_beforeClose();
}

// --- The selected flight.

const TourDialog::Flight* TourDialog::flight() const {
    return std::as_const(*tours()).getAirFlightData(selected_);
}
const Plane* TourDialog::plane() const {
    const PlaneData* data = planes()->getPlaneDataByAirFlight(selected_);
    return data ? &data->plane : nullptr;
}
int TourDialog::state() const {
    // 0 stands for no plane, so callers can compare states without a null test.
    return plane() ? plane()->bState : 0;
}
int TourDialog::room() const {
    return tours()->getAirFlightDataLeftItemCount(selected_);
}
const tagLoadItem_Client* TourDialog::goods() const {
    // Goes from the flight to its destination and from there to the kind of goods. A gap anywhere
    // on the way gives null, so a result other than null also proves that flight() is there.
    // updateLoadItem and pressFillItem rely on that.
    const auto* point = flight() ? tours()->getPointInfo(flight()->dwPointID) : nullptr;
    return point ? config<PlaneConfigData>().getLoadItemByID(point->bGoodsType) : nullptr;
}

// --- What it shows.

// The list shows only flights that have a plane.
void TourDialog::updateDialog() {
    std::vector<uint32_t> flights;
    for (const auto& [id, flight] : tours()->getFlights()) {
        if (planes()->getPlaneDataByAirFlight(id)) flights.push_back(id);
    }
    // Keeps the selection if it is still listed. With flights 3 and 5 and a selection of 4, it
    // becomes 3; with no flights it becomes 0.
    if (!std::ranges::count(flights, selected_)) selected_ = flights.empty() ? 0 : flights.front();
    spNull->setVisible(flights.empty());
    lyTourTableViewHolder->setVisible(!flights.empty());
    spLeft->setVisible(!flights.empty());
    spRight->setVisible(!flights.empty());
    // The list is moved from here, so the visibility above has to be settled first.
    list_->setData(std::move(flights), selected_);
    // selected_ is passed back unchanged, so selectInfo goes straight to drawing and doesn't call
    // updateDialog again.
    selectInfo(selected_);
    updateFlightTimes();
}

void TourDialog::selectInfo(uint32_t flight) {
    // A touch on another row takes the long way: the selection changes, updateDialog refreshes the
    // list and comes back here with the same flight, and the details below are drawn in that
    // second pass.
    if (flight != selected_) {
        selected_ = flight;
        return updateDialog();
    }
    updatePlaneInfo();
    updateBtn();
    updatePwd();
    updateNpc();
    updateLoadItem();
    updateTime();
    updateHelp();
}

void TourDialog::updateFlightTimes() {
    // A price of 0 means that no further flight is on sale, and both the amount and the button
    // vanish.
    const int price = AirTimes::priceOfNext(AirTimes::flights).amount;
    tfTimes->setText(formatText("%d/%d", {AirTimes::left(AirTimes::flights), tours()->times.maxFlights}));
    tfTimesAddMoney->setText(price ? std::to_string(price) : "");
    btnAddTimes->setVisible(price);
}

void TourDialog::updatePlaneInfo() {
    const Plane* plane = this->plane();
    if (!plane) return;
    const int id = static_cast<int>(plane->dwID);
    const VehicleFacts facts = vehicleFacts(id, plane->wLevel, plane->dwExp);
    picture_->show(id, plane->wLevel);
    tfLevel->setText(facts.letter);
    tfPlaneLevel->setText(std::to_string(plane->wLevel));
    // levelShare is the part of the present level already gained, so 0.25 fills a quarter. At the
    // top there is no next level, and the bar is simply full.
    bar_->setPercentage(plane->wLevel < facts.top ? facts.levelShare * 100 : 100);
}

void TourDialog::updateBtn() {
    btnInfo->setVisible(state() == PLANE_ON_TOUR);
    btnGetAward->setVisible(state() == PLANE_IS_BACK);
    btnGo->setVisible(state() == PLANE_AT_TERMINAL);
    // The call back is offered in any state but the two in which a tour is under way or waits for
    // its award.
    btnBack->setVisible(state() != PLANE_ON_TOUR && state() != PLANE_IS_BACK);
}

void TourDialog::updatePwd() {
    // Code 0 means that no password is set. Exactly one of the two buttons shows, to set a code or
    // to remove it.
    const int code = flight() ? flight()->wPassward : 0;
    tfPassCode->setText(std::to_string(code));
    btnPCSet->setVisible(!code);
    btnPCDel->setVisible(code);
}

void TourDialog::updateNpc() {
    const int number = flight() ? flight()->bNPCNumer : 0;
    engine::Sprite* const pictures[] = {spNpc1, spNpc2};
    for (int i = 0; i < 2; ++i) {
        pictures[i]->setVisible(i < number);
        // Must come before nPCMember is read: past the number there is no companion, and without a
        // flight there is nothing to read from.
        if (i >= number) continue;
        // A companion whose picture can't be loaded gets the default one, so the place doesn't
        // look empty.
        if (!pictures[i]->setPicture(formatText("Npc/%d_ui.png", {flight()->nPCMember[i]})))
            pictures[i]->setPicture("icon/defaultImg.png");
        // Fitted after the picture is set, as the scale depends on its size.
        PelkoUtil::fitInto(pictures[i], pictures[i]->parent()->contentSize());
    }
    // Companions can be added only before the start.
    btnAddNpc1->setEnabled(state() == PLANE_AT_TERMINAL);
    btnAddNpc2->setEnabled(state() == PLANE_AT_TERMINAL);
}

void TourDialog::updateLoadItem() {
    const tagLoadItem_Client* goods = this->goods();
    // Loading needs a plane on tour with room left; a full one turns both buttons off.
    const bool canLoad = state() == PLANE_ON_TOUR && room() > 0;
    ndItem->setVisible(state() == PLANE_ON_TOUR || state() == PLANE_IS_BACK);
    spWaitLoad->setVisible(state() == PLANE_AT_TERMINAL);
    btnFillItem->setEnabled(canLoad);
    btnLoadItem->setEnabled(canLoad);
    // The price of filling all the room that is left: 20 free places at 3 each cost 60.
    // pressFillItem works it out in the same way, and the two must agree.
    tfFillItem->setText(goods ? std::to_string(room() * goods->shUnitPrice) : "");
    // flight() needs no test of its own here, since goods() can't find anything without a flight.
    tfItemNum->setText(goods ? formatText("%d/%d", {flight()->dwTotalLoad, goods->dwMaxItemNum}) : "");
    engine::Node* const kinds[] = {spItem1, spItem2, spItem3};
    // The ids 1 to 3 map to the three pictures in order; any other id shows none.
    for (int i = 0; i < 3; ++i) kinds[i]->setVisible(goods && goods->dwID == i + 1);
}

void TourDialog::updateTime() {
    ndTime->setVisible(state() == PLANE_ON_TOUR);
    tfLeftTime->setText(flight() ? PelkoUtil::toHHMMSS(flight()->left.left()) : "");
}

void TourDialog::updateHelp() {
    const int number = flight() ? flight()->bHelperNumer : 0;
    const FacePlaces places[] = {{.head = avatarHolder1, .vipFrame = vipShellHolder1},
                                 {.head = avatarHolder2, .vipFrame = vipShellHolder2}};
    for (int i = 0; i < 2; ++i) {
        // Uid 0 is passed for an empty place, and friendUid is read only below the number of
        // helpers.
        helpers_[i].show(i < number ? flight()->friendUid[i] : 0, places[i]);
        places[i].head->setVisible(i < number);
    }
}

// When a plane has landed, the server is asked what has become of its tour.
void TourDialog::tick() {
    constexpr int afterArrival = 2;
    // A flight counts as in the air while it has a plane and time left, so its clock running out
    // lowers the count.
    const auto isInTheAir = [](const auto& at) { return at.second.dwPlaneIdx && at.second.left.left(); };
    // exchange stores the new count and returns that of the last tick, and a drop between the two
    // means a landing.
    const auto before = std::exchange(inTheAir_, std::ranges::count_if(tours()->getFlights(), isInTheAir));
    // The extra 1 is used up at the end of this same tick: 3 becomes 2 now, then 1, and the fetch
    // goes out at 0, two ticks after the landing was noticed. A landing during the countdown
    // doesn't restart it, so one fetch can serve several planes.
    if (inTheAir_ < before && !secondsToFetch_) secondsToFetch_ = afterArrival + 1;
    updateTime();
    if (secondsToFetch_ && !--secondsToFetch_) fetch();
}

// --- Buttons.

void TourDialog::pressPCSet() {
    // Requests to the server name the plane by dwPlaneIdx, while the map, load and companion
    // windows below get the flight's id. The two numbers are not interchangeable.
    if (flight()) planes()->showTourPasswordDialog(true, flight()->wPassward, 0, flight()->dwPlaneIdx);
}
void TourDialog::pressPCDel() {
    if (flight()) planes()->sendCancelFlightPasswordReq(flight()->dwPlaneIdx);
}
void TourDialog::pressInfoTip() {
    if (const Plane* plane = this->plane())
        planes()->showPlaneInfoTip(btnInfoTip->toWorld(engine::Point{}), plane->dwID, plane->wLevel, plane->dwExp);
}
void TourDialog::pressInfo() {
    if (flight()) planes()->sendFetchFlightAwardReq(flight()->dwPlaneIdx);
}
void TourDialog::pressGo() {
    planes()->showTourMapDialog(selected_);
}
void TourDialog::pressBack() {
    if (flight()) planes()->sendGetPlaneReq(flight()->dwPlaneIdx);
}
void TourDialog::pressLoadItem() {
    planes()->showTourLoadItemDialog(selected_);
}
void TourDialog::pressAddNpc() {
    planes()->showTourNpcSelectDialog(selected_);
}
void TourDialog::pressAddTimes() {
    DeafSpot::underFinger();  // the next one costs more
    planes()->sendAddFlightTimesReq();
}

void TourDialog::pressFillItem() {
    const Price price{BASEINFO_TYPE_DIAMOND, goods() ? room() * goods()->shUnitPrice : 0};
    // Without goods or room the price is 0 and nothing is asked. Past this point goods() has found
    // something, so flight() can be used without a test.
    if (price.amount <= 0) return;
    // Price and plane are copied, so another selection made while the question is open doesn't
    // change what is bought.
    askThen(gameText(texts::askToPay, {price.amount}), [price, plane = flight()->dwPlaneIdx] {
        // Checked on the answer and not before the question, as the player's diamonds may have
        // changed meanwhile.
        if (price.canBePaid()) planes()->sendBuyLoadReq(plane);
    });
}

void TourDialog::pressAvatar(engine::Node* sender, unsigned) {
    const int number = sender->tag();
    // Tags count from 1 and the array from 0, so tag 2 opens friendUid[1]. The upper bound keeps
    // empty places from being read.
    if (flight() && number >= 1 && number <= flight()->bHelperNumer)
        profiles()->ShowStrangerInfoDialog(true, flight()->friendUid[number - 1]);
}

void TourDialog::pressItemBg() {
    constexpr int textLoad = 608;
    DefaultTipDown::getInstance()->show(gameText(textLoad), btnItemBg, 304, engine::Align::centre, 30);
}
