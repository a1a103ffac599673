/*
 * Turns the passengers of an apron into a list of seats and keeps that list in order. The table's
 * setData makes a record for each passenger, fills up with free seats and places that are no
 * seats, and sorts them; fillCell then hands a record and its row to a cell. The order depends on
 * what HeadMgr knows of the players at that moment, so sortAgain has to run again when more is
 * known.
 */
#include "Classes/funcmodules/PlaneModule/UI/Info/PassengerTable.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"

const LayoutBinding PlanePassengerItemCell::layout{
    "panelAirport_BoardingItemLayer",
    "UI/Airport/panelAirport_BoardingItem.ccbi",
    {member<&PlanePassengerItemCell::NoBodyGroup>("NoBodyGroup"),
     member<&PlanePassengerItemCell::FullGroup>("FullGroup"),
     member<&PlanePassengerItemCell::avatarGroup>("avatarGroup"),
     member<&PlanePassengerItemCell::emptyGroup>("emptyGroup"),
     member<&PlanePassengerItemCell::iconSeatNormal>("iconSeatNormal"),
     member<&PlanePassengerItemCell::iconSeatVip>("iconSeatVip"),
     member<&PlanePassengerItemCell::iconSeatVipSamall>("iconSeatVipSamall"),
     member<&PlanePassengerItemCell::avatarHolder>("avatarHolder"),
     member<&PlanePassengerItemCell::vipShellHolder>("vipShellHolder"),
     member<&PlanePassengerItemCell::btnDel>("btnDel")},
    {button<&PlanePassengerItemCell::pressAvatar>("pressAvatar"),
     button<&PlanePassengerItemCell::pressDel>("pressDel")}};

void PlanePassengerItemCell::setData(const PassengerData& seat, int row) {
    constexpr int vipSeats = 2;
    seat_ = seat;
    // The VIP look belongs to the place, not to the passenger: rows 0 and 1 have it, whoever sits
    // there.
    const bool isVip = row < vipSeats;
    // Three cases: a passenger shows FullGroup with avatarGroup, a free seat only NoBodyGroup, and
    // a place that is no seat FullGroup with emptyGroup.
    NoBodyGroup->setVisible(seat.isSeat && !seat.uid);
    iconSeatVip->setVisible(isVip);
    iconSeatNormal->setVisible(!isVip);
    FullGroup->setVisible(seat.uid || !seat.isSeat);
    avatarGroup->setVisible(seat.uid);
    emptyGroup->setVisible(!seat.isSeat);
    iconSeatVipSamall->setVisible(isVip);
    btnDel->setVisible(seat.canBePutOff);
    face_.show(seat.uid, {.head = avatarHolder, .vipFrame = vipShellHolder}, true);
}

void PlanePassengerItemCell::pressAvatar() {
    profiles()->ShowStrangerInfoDialog(true, seat_.uid);
}

void PlanePassengerItemCell::pressDel() {
    constexpr int question = 514;
    // The seat is copied into the question, because the cell may show another passenger by the
    // time the player answers.
    askThen(gameText(question), [seat = seat_] { planes()->sendAirRejectApplyJoinReq(seat.apron, seat.uid); });
}

void PlanePassengerTableView::setData(const PelkoProtocol::Apron& apron, int seats) {
    constexpr int fewest = 4;
    seats_.clear();
    for (const uint64_t uid : std::span(apron.planeMember, apron.wNumber))
        seats_.push_back({.apron = apron.wPosID, .uid = uid, .canBePutOff = isEditing_});
    // With 1 passenger and 3 seats this adds two free seats and one place that is no seat, four in
    // all. With 2 passengers and 6 seats it adds four free seats.
    for (int i = apron.wNumber; i < std::max(seats, fewest); ++i) seats_.push_back({.isSeat = i < seats});
    getTableView()->setScrollLocked(cellCount() <= fewest);
    sortAgain();
    reload();
}

void PlanePassengerTableView::sortAgain() {
    const auto rank = [](const PassengerData& seat) {
        const auto* player = seat.uid ? HeadMgr::getInstance()->getPlayerInfo(seat.uid) : nullptr;
        // 0 for a passenger, 1 for a free seat, 2 for a place that is no seat, so passengers come
        // first.
        const int emptiness = !seat.uid + !seat.isSeat;
        // Levels are negated to put high ones in front: VIP 3 at level 20 gives (0, -3, -20),
        // ahead of VIP 0 at level 50 with (0, 0, -50). A passenger not yet known counts as level 0
        // in both.
        return player ? std::tuple(emptiness, -player->bVIPLevel, -player->wLevel) : std::tuple(emptiness, 0, 0);
    };
    std::ranges::stable_sort(seats_, {}, rank);
    getTableView()->refreshInPlace();
}

void PlanePassengerTableView::setEditFlag(bool isEditing) {
    isEditing_ = isEditing;
    // Free places have no uid and so never get the button.
    for (PassengerData& seat : seats_) seat.canBePutOff = isEditing && seat.uid;
    refresh();
}

void PlanePassengerTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<PlanePassengerItemCell*>(cell)->setData(seats_[static_cast<size_t>(row)], row);
}
