/*
 * Fills the window of one parked car with its level, its owner, its income, its times and the
 * thieves of its gold. setData must come before the window is shown: it copies the lot's record,
 * and opening draws car and owner once from that copy. After that updateDialog redraws the
 * changing parts from the live record, income first and then state. Each redraw goes through
 * parkedCar, which compares the live record with the copy, so that the window closes instead of
 * turning to another car. The buttons send requests or open other views, mostly with values from
 * the copy.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingInfoDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/funcmodules/MapItemModule/parking/CarTips.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Events.h"

using engine::formatText;
using PelkoProtocol::Parkinglot;

namespace {

// The rate decides whether the group is seen, not the gain: a car that earns hearts but has none
// yet shows "0", while one without a heart rate shows no heart group at all. A bonus of 0 leaves
// its label empty instead of showing "+0".
void showGain(engine::Node* group, engine::Label* label, engine::Label* addition, int rate, int64_t gain,
              int64_t bonus) {
    group->setVisible(rate);
    label->setText(formatText("%lld", {gain}));
    addition->setText(bonus ? formatText("+%lld", {bonus}) : "");
}

}  // namespace

// --- The thieves.

const LayoutBinding StealParkingGoldItem::layout{"panelParking_carInfo_avatarItemLayer",
                                                 "UI/Panel/panelParking/panelParking_carInfo_avatarItem.ccbi",
                                                 {member<&StealParkingGoldItem::avatarHolder>("avatarHolder"),
                                                  member<&StealParkingGoldItem::vipShellHolder>("vipShellHolder")},
                                                 {}};

// Runs at each update of the window, so the table is refreshed only when the list of thieves
// differs from the last one. The comparison includes the order: the same players in another order
// count as a change.
void StealGoldTableView::setData(const Parkinglot& lot) {
    std::vector<uint64_t> thieves;
    // wStealNum says how many entries of astStealInfo count; the rest are not read.
    for (int i = 0; i < lot.wStealNum; ++i) thieves.push_back(lot.astStealInfo[i].ullUid);
    if (thieves == thieves_) return;
    thieves_ = std::move(thieves);
    refresh();
}

void StealGoldTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<StealParkingGoldItem*>(cell)->setData(playerAt(row));
}

void StealGoldTableView::cellTouched(engine::TableCell*, int row) {
    profiles()->ShowStrangerInfoDialog(true, playerAt(row));
}

// --- The window.

const LayoutBinding ParkingInfoDialog::layout{
    "panelParking_carInfoLayer",
    "UI/Panel/panelParking/panelParking_carInfo.ccbi",
    {member<&ParkingInfoDialog::barBg>("barBg"),
     member<&ParkingInfoDialog::barBlue>("barBlue"),
     member<&ParkingInfoDialog::barYellow>("barYellow"),
     member<&ParkingInfoDialog::tfLevel>("tfLevel"),
     member<&ParkingInfoDialog::name>("name"),
     member<&ParkingInfoDialog::thumbHolder>("thumbHolder"),
     member<&ParkingInfoDialog::avatarHolder>("avatarHolder"),
     member<&ParkingInfoDialog::vipShellHolder>("vipShellHolder"),
     member<&ParkingInfoDialog::playerName>("playerName"),
     member<&ParkingInfoDialog::tfVisitorLevel>("tfVisitorLevel"),
     member<&ParkingInfoDialog::tfMoneyGain>("tfMoneyGain"),
     member<&ParkingInfoDialog::tfExpGain>("tfExpGain"),
     member<&ParkingInfoDialog::tfHeartGain>("tfHeartGain"),
     member<&ParkingInfoDialog::tfMoneyGainAdd>("tfMoneyGainAdd"),
     member<&ParkingInfoDialog::tfExpGainAdd>("tfExpGainAdd"),
     member<&ParkingInfoDialog::tfHeartGainAdd>("tfHeartGainAdd"),
     member<&ParkingInfoDialog::goldGain>("goldGain"),
     member<&ParkingInfoDialog::expGain>("expGain"),
     member<&ParkingInfoDialog::heartGain>("heartGain"),
     member<&ParkingInfoDialog::tfTime>("tfTime"),
     member<&ParkingInfoDialog::tfProtectTime>("tfProtectTime"),
     member<&ParkingInfoDialog::home>("home"),
     member<&ParkingInfoDialog::other>("other"),
     member<&ParkingInfoDialog::parkDone_sub>("parkDone_sub"),
     member<&ParkingInfoDialog::parkDone_parking>("parkDone_parking"),
     member<&ParkingInfoDialog::parkDone_steal>("parkDone_steal"),
     member<&ParkingInfoDialog::parkDone_stealing>("parkDone_stealing"),
     member<&ParkingInfoDialog::parkDone_protect>("parkDone_protect"),
     member<&ParkingInfoDialog::tfHomeStealInfo>("tfHomeStealInfo"),
     member<&ParkingInfoDialog::tfFriendStealInfo>("tfFriendStealInfo"),
     member<&ParkingInfoDialog::infoStealingHome>("infoStealingHome"),
     member<&ParkingInfoDialog::infoStealingFriend>("infoStealingFriend"),
     member<&ParkingInfoDialog::infoStolen>("infoStolen"),
     member<&ParkingInfoDialog::infoThiefFull>("infoThiefFull"),
     member<&ParkingInfoDialog::btnGetBack>("btnGetBack"),
     member<&ParkingInfoDialog::btnVisit>("btnVisit"),
     member<&ParkingInfoDialog::btnDetail>("btnDetail"),
     member<&ParkingInfoDialog::btnGet>("btnGet"),
     member<&ParkingInfoDialog::btnSteal>("btnSteal"),
     member<&ParkingInfoDialog::holderThief>("holderThief"),
     extraMember<&ParkingInfoDialog::btnPlayerInfo>("btnPlayerInfo"),
     member<&ParkingInfoDialog::tfMoneyStolen>("tfMoneyStolen")},
    {button<&ParkingInfoDialog::pressVisit>("pressVisit"),
     button<&ParkingInfoDialog::pressGetBack>("pressGetBack"),
     button<&ParkingInfoDialog::pressKickOff>("pressKickOff"),
     button<&ParkingInfoDialog::pressDetail>("pressDetail"),
     button<&ParkingInfoDialog::pressPlayerInfo>("pressPlayerInfo"),
     button<&ParkingInfoDialog::pressSteal>("pressSteal"), button<&ParkingInfoDialog::pressGet>("pressGet")},
    &AbstractDialog::layout};

// Keeps the lot, the town on screen and a copy of the record. Without a record the copy is blank,
// its owner is 0, and parkedCar then finds no car, so the window closes at its first update.
void ParkingInfoDialog::setData(int lot) {
    lot_ = lot;
    place_ = Place::shown();
    const auto* record = parking()->getParkingData()->getParkingInfoByID(lot);
    opened_ = record ? *record : Parkinglot{};
}

// Looks the record up afresh and returns it only if the same car still stands there, judged by
// owner, place in the garage and car id. Say the window opened on owner 7 with garage place 3: if
// that car leaves and owner 9 parks in the same lot, the result is null although the lot is taken
// again. An owner of 0 is refused first, or an empty lot would match a blank copy.
const Parkinglot* ParkingInfoDialog::parkedCar() const {
    const auto* lot = parking()->getParkingData()->getParkingInfoByID(lot_);
    const bool isSame = lot && lot->ullOwnerID && lot->ullOwnerID == opened_.ullOwnerID &&
                        lot->dwCarIdx == opened_.dwCarIdx && lot->dwCarID == opened_.dwCarID;
    // Lots of different towns share the same numbers, so the town must be unchanged as well.
    return isSame && place_ == Place::shown() ? lot : nullptr;
}

void ParkingInfoDialog::_initUI() {
    AbstractDialog::_initUI();
    thieves_ = ListLayer::createIn<StealGoldTableView>(holderThief);
}

// The car and its owner are drawn once here, as they can't change while parkedCar accepts the
// record. The rest goes through updateDialog, which may close the window at once if the car has
// left since setData.
void ParkingInfoDialog::_beforeShow() {
    auto* events = EventDispacher::getInstance();
    events->addEvent(this, &ParkingInfoDialog::leave, "backHomeFromFriend");
    events->addEvent(this, &ParkingInfoDialog::leave, "strangerinfodialogvisit");
    showCar(opened_);
    updateDialog();
}

// Takes back the two events added in _beforeShow, so that a closed window no longer hears them and
// reopening doesn't add them twice.
void ParkingInfoDialog::_afterClose() {
    AbstractDialog::_afterClose();
    auto* events = EventDispacher::getInstance();
    events->removeEvent(this, "backHomeFromFriend");
    events->removeEvent(this, "strangerinfodialogvisit");
}

// showIncome must run before showState, which works out the stolen gold from the income_ that
// showIncome has just set.
void ParkingInfoDialog::updateDialog() {
    const Parkinglot* lot = parkedCar();
    if (!lot) return show(false);
    showIncome(*lot);
    showState(*lot);
}

// If the car or its level isn't known to the tables, its name, level, bar, picture and stars are
// left untouched. The owner is shown in either case, since that needs only the user id.
void ParkingInfoDialog::showCar(const Parkinglot& lot) {
    const int car = static_cast<int>(lot.dwCarID);
    const VehicleFacts facts = vehicleFacts(car, lot.wCarLv);
    if (facts.isKnown) {
        name->setText(facts.name);
        tfLevel->setText(std::to_string(facts.level));
        bar_.show(barBg, barYellow, barBlue, facts);
        picture_ = VehicleImage::createIn(thumbHolder);
        picture_->show(car, lot.wCarLv);
        showCarStar(getLayoutRoot(), facts.grade);
    }
    owner_.show(lot.ullOwnerID, {.head = avatarHolder,
                                 .vipFrame = vipShellHolder,
                                 .name = playerName,
                                 .shortensName = true,
                                 .level = tfVisitorLevel});
}

void ParkingInfoDialog::showIncome(const Parkinglot& lot) {
    tfTime->setText(PelkoUtil::toHHMMSS(static_cast<int>(lot.dwLeftTime)));
    tfProtectTime->setText(PelkoUtil::toHHMMSS(static_cast<int>(lot.dwProtectTime)));
    const tagCarLevel none{};
    const tagCarLevel* level = carLevel(static_cast<int>(lot.dwCarID), lot.wCarLv);
    // An unknown level falls back to one whose rates are all 0, so showGain hides the three
    // groups.
    if (!level) level = &none;
    // While it stays, all that it earns; then what the lot's owner gets of that.
    if (parkingStatus(lot) == PARKING_EARNING) {
        // Time parked so far is the full parking time less what is left: 3600 seconds with 3000
        // left gives income for 600. The subtraction is done in 64 bits, because unsigned 32-bit
        // values would wrap to a huge number if more were left than the level's full time.
        income_ = CarIncome(*level, int64_t{level->dwParkTime} - lot.dwLeftTime);
    } else {
        // Once earning has ended, the record's own dwParkingTime counts, and the income is cut to
        // the share that this lot grants. Lots count from 0 but the rows of the table from 1, so
        // lot 0 reads row 1.
        income_ =
            CarIncome(*level, lot.dwParkingTime).shareOf(config<ParkingConfigData>().getParkingLotByID(lot_ + 1));
    }
    // The bonus comes from the garage skin and stays at 0 in a visited town, where the additions
    // are therefore blank.
    CarIncome bonus;
    if (isAtHome()) bonus = income_.bonusOf(parking()->getParkingData()->getSkinRow());
    showGain(goldGain, tfMoneyGain, tfMoneyGainAdd, level->dwGoldRate, income_.gold, bonus.gold);
    showGain(expGain, tfExpGain, tfExpGainAdd, level->dwExpRate, income_.experience, bonus.experience);
    showGain(heartGain, tfHeartGain, tfHeartGainAdd, level->dwHeartRate, income_.hearts, bonus.hearts);
}

// Sets each part's visibility anew from the status, the town and the car's owner, so nothing has
// to be undone when a car passes from earning to protected or open. Town and car are separate
// questions: the player's own car may stand in a friend's town, and a stranger's car at home.
void ParkingInfoDialog::showState(const Parkinglot& lot) {
    const ParkingStatus status = parkingStatus(lot);
    const bool isHome = isAtHome(), isMine = lot.ullOwnerID == UserData::g_UserId;
    const bool isEarning = status == PARKING_EARNING, isOpen = status == PARKING_OPEN_TO_THIEVES;

    parkDone_parking->setVisible(isEarning);
    home->setVisible(isEarning && isHome);
    other->setVisible(isEarning && !isHome);
    btnGetBack->setVisible(isMine);
    btnVisit->setVisible(!isMine);
    btnPlayerInfo->setVisible(!isMine);

    parkDone_sub->setVisible(!isEarning && !isMine);
    btnGet->setVisible(!isEarning && isHome);
    parkDone_protect->setVisible(status == PARKING_PROTECTED);

    // An open lot shows one of two groups: this one before the first theft, parkDone_stealing from
    // the first thief on.
    parkDone_steal->setVisible(isOpen && !lot.wStealNum);
    tfHomeStealInfo->setVisible(isHome);
    tfFriendStealInfo->setVisible(!isHome);
    parkDone_stealing->setVisible(isOpen && lot.wStealNum);
    infoStealingHome->setVisible(isHome);
    infoStealingFriend->setVisible(!isHome);
    // canSteal doesn't look at the status, so isOpen has to be tested here as well.
    btnSteal->setVisible(isOpen && parking()->canSteal(lot));
    const bool isFull = lot.wStealNum >= gameParameter(parameters::thievesPerLot);
    infoThiefFull->setVisible(isFull);
    // The note about a full lot goes before this one. With a limit of 3 and three thieves, the
    // player among them, only the full note appears.
    infoStolen->setVisible(!isFull && ParkingData::isStealed(lot));
    tfMoneyStolen->setText(formatText("%lld", {stolenOf(income_.gold, lot)}));
    thieves_->setData(lot);
}

// --- Buttons.

void ParkingInfoDialog::pressVisit() {
    // The window closes first; the owner's id comes from the copy, which closing leaves in place.
    show(false);
    friends()->VisitFriends(opened_.ullOwnerID);
}
// dwCarIdx is a place in the owner's garage. It fits the player's garage because showState offers
// this button only for the player's own car.
void ParkingInfoDialog::pressGetBack() {
    parking()->getHandler()->SendCarBackhomeRequest(static_cast<int>(opened_.dwCarIdx));
}
// The window stays open for now. It closes at a later update, when parkedCar no longer finds the
// car in the lot.
void ParkingInfoDialog::pressKickOff() {
    parking()->getHandler()->SendCarExpelRequest(lot_);
}
void ParkingInfoDialog::pressDetail() {
    ParkingItemTip::getInstance()->show(static_cast<int>(opened_.dwCarID), opened_.wCarLv, getLayoutRoot(),
                                        hud::placeOf(btnDetail));
}
void ParkingInfoDialog::pressPlayerInfo() {
    profiles()->ShowStrangerInfoDialog(true, opened_.ullOwnerID);
}
// A lot is named by its town and its index, so the request carries the user whose town is on
// screen, not the car's owner.
void ParkingInfoDialog::pressSteal() {
    parking()->getHandler()->SendStealParkGoldRequest(DataManager::getInstance()->getCurrentUid(), lot_);
}
// Closes at once without waiting for the answer.
void ParkingInfoDialog::pressGet() {
    parking()->getHandler()->SendCarFetchProfitRequest(lot_);
    show(false);
}
