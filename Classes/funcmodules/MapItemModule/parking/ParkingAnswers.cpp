// What the server's answers change: the lots on the map, what cars have earned, and the open windows.
#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/CarChangeDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/CarSelectDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/CarStageUpDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageUpgradeDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingInfoDialog.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingNoteDialog.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/core/Singleton.h"
#include "rules/CarIncome.h"

using namespace PelkoProtocol;

namespace {

// Whether the answer is about the player's own town, and that town is on the screen.
bool isOnScreen(const Asked& asked) {
    return asked.isHere() && isAtHome();
}

// A dialog that was never created counts as closed, so the callers can pass their members without
// a null test of their own.
template <class Dialog>
bool isOpen(const engine::Ref<Dialog>& dialog) {
    return dialog && dialog->isShowing();
}

// Hides the window but keeps the object, so its data can still be read afterwards.
template <class Dialog>
void close(const engine::Ref<Dialog>& dialog) {
    if (isOpen(dialog)) dialog->show(false);
}

}  // namespace

// --- The player's cars in friends' towns.

void ParkingMgr::OnCarParkResponse(const CarParkRsp& answer, const Asked&) {
    SoundManager::GetInstance()->PlayEffect("sound/Park.mp3");
    player()->updateParkedTimes(answer.iRemParkTimes);
    parkingTimesChanged();
    // A lot's number is only its place in the list of the town on screen. In any other town the
    // same number means a different lot, which this record would overwrite. The parking times
    // belong to the player and are updated wherever he is.
    if (answer.ullLotUid == DataManager::getInstance()->getCurrentUid())
        changeLot(answer.wLotID, answer.stLotInfo);
}

// A car may come home by itself, too, while the player looks at it or is somewhere else. If the lot's owner has
// just sent away the one that he calls, the answer shows the lot as it is by now.
void ParkingMgr::OnCarBackhomeResponse(const CarBackhomeRsp& answer, const Asked& asked) {
    const Parkinglot* lot = data_.getParkingInfoByID(answer.wLotID);
    const bool isCalled = asked.isFor(Car_Request::messageId, CAR_BACKHOME);
    // For a car that comes home by itself there is no request to look at, so the car named in the
    // answer's record is taken. For a called one the request tells which car was meant, as the
    // record may already show something else.
    const uint32_t left = answer.stLotInfo.dwCarIdx;
    const uint32_t car = isCalled ? asked.request<Car_Request>().stRequestParam.stCarBackhomeReq.dwCarIdx : left;
    // The test has to come before changeLot, which overwrites the record that lot points to. A lot
    // that has passed to another car or owner in the meantime is left alone.
    if (!lot || lot->ullOwnerID != UserData::g_UserId || lot->dwCarIdx != car) return;
    changeLot(answer.wLotID, answer.stLotInfo);
    // The reward is worked out from the answer's record, so it must still describe the car that
    // left. If the player called car 7 and the record names 7, he gets the whole income; if it
    // names car 0 or 9, the lot is redrawn and nothing drops.
    if (car == left) dropReward(Share::whole, answer.stLotInfo, answer.wLotID);
}

void ParkingMgr::OnAddParkingTimesResponse(const CarAddParkingTimesRsp& answer, const Asked& asked) {
    player()->UpdateParkingTimes(answer.bMaxTimes, answer.bParkingTimes);
    parkingTimesChanged();
    // An index of -1 stands for no car or no lot. Only with both given does the purchase lead
    // straight on to parking. The town is checked too, since the request takes the current town's
    // id, and after a move the lot number would be sent with the wrong one.
    const bool parksAtOnce = answer.iCarIndex != -1 && answer.iLotIndex != -1;
    if (parksAtOnce && asked.isHere()) {
        handler_->SendCarParkRequest(DataManager::getInstance()->getCurrentUid(), answer.iCarIndex,
                                     answer.iLotIndex);
    }
}

// Runs for some refusals as well, because the handler accepts an answer that comes too late but
// carries the lot's present state. That is why the result is passed in.
void ParkingMgr::OnCarStealParkGoldResponse(const CarStealFeeRsp& answer, const Asked& asked, int result) {
    constexpr int tooLate = 13121;
    if (asked.isHere()) {
        if (result == tooLate) close(info_);
        // Stored before the result is tested, as the record is current even when the theft failed.
        changeLot(answer.wLotID, answer.stParkinglot);
    }
    // From here on the theft has succeeded; a refused one must not use up an attempt.
    if (result) return;
    player()->decreaseCarStealLeftTimes();
    parkingTimesChanged();
    if (asked.isHere())
        showStealSuccessDialog(ParkingData::getMyStealInfo(answer.stParkinglot).bSeg,
                               static_cast<int>(answer.dwStealFee));
}

// --- The player's own lots.

void ParkingMgr::OnFetchParkingLotResponse(const CarFetchParkinglotRsp& answer, const Asked& asked) {
    // The answer replaces the whole list. If it arrived after the player had left for a friend's
    // town, his own lots would be shown there.
    if (!isOnScreen(asked)) return;
    data_.setParkingInfo(answer.stParkinglotInfo);
    updateParkingItems(true, 0);
}

void ParkingMgr::OnCarExpandParkingLotResponse(const CarExpandParkinglotRsp&, const Asked& asked) {
    if (!isOnScreen(asked)) return;
    // Nothing in the answer is used: the new lot is the next in the list, and its building time
    // comes from the config table.
    data_.openParkingLot();
    updateParkingItems(true, 0);
}

void ParkingMgr::OnCarExpelResponse(const CarExpelRsp& answer, const Asked& asked) {
    if (!isOnScreen(asked)) return;
    close(info_);
    clearLot(answer.wLotID);
    // The reward comes from the answer's record, because clearLot has just wiped the one held in
    // data_. The owner of the lot gets only his share of what the car earned.
    dropReward(Share::ofLot, answer.stLotInfo, answer.wLotID);
}

void ParkingMgr::OnCarFetchProfitResponse(const CarFetchProfitRsp& answer, const Asked& asked) {
    if (!isOnScreen(asked)) return;
    clearLot(answer.wLotID);
    dropReward(Share::ofLot, answer.stLotInfo, answer.wLotID);
}

void ParkingMgr::OnBatchCarFetchProfitResponse(const BatchCarFetchProfitRsp& answer, const Asked& asked) {
    constexpr int nothingThere = 665;
    if (!isOnScreen(asked)) return;
    if (!answer.bNumber) return tell(nothingThere);
    // The count comes with the message, while the array has a fixed size, so the loops stop at
    // whichever is smaller.
    const size_t count = std::min<size_t>(answer.bNumber, std::size(answer.astFetchProfits));
    // All lots are emptied first and redrawn together, instead of calling clearLot for each: three
    // lots cost one update, not three. The rewards follow once the map is up to date.
    for (size_t i = 0; i < count; ++i) data_.lotOwnerFinishPark(answer.astFetchProfits[i].wLotID);
    updateParkingItems(true, 0);
    for (size_t i = 0; i < count; ++i)
        dropReward(Share::ofLot, answer.astFetchProfits[i].stLotInfo, answer.astFetchProfits[i].wLotID);
}

// --- The garage.

void ParkingMgr::OnFetchGarageResponse(const CarFetchGarageRsp& answer, const Asked&) {
    const GarageInfo& garage = answer.stGarageInfo;
    // The garage record also carries the parking times, so these are refreshed along with the
    // stands, the drawings and whichever windows are open.
    player()->UpdateParkingTimes(garage.bMaxTimes, garage.bParkingTimes);
    parkingTimesChanged();
    stands()->onReceiveCarInfo(garage);
    drawings_.update(garage);
    if (isOpen(garage_)) garage_->updateDialog(garage);
    if (isOpen(select_)) select_->updateDialog(garage);
    if (isOpen(note_)) note_->updateDialog(garage);
}

void ParkingMgr::OnCarExpandGarageResponse(const CarExpandGarageRsp& answer, const Asked&) {
    if (isOpen(garage_)) garage_->updateCapacity(static_cast<int>(answer.dwMaxNum));
}

void ParkingMgr::OnSellCarResponse(const CarSellCarRsp& answer, const Asked&) {
    if (isOpen(garage_)) garage_->deleteCar(static_cast<int>(answer.dwCarIdx));
}

void ParkingMgr::OnCarUpgradeResponse(const CarStarLevelUpRsp& answer, const Asked&) {
    // The window may have moved on to another car since the request. The garage list finds the car
    // by its index and needs no such test.
    if (isOpen(upgrade_) && upgrade_->getCarIndex() == answer.dwCarIdx) upgrade_->upgradeCar(answer.bCarLv);
    if (isOpen(garage_)) garage_->upgradeCar(static_cast<int>(answer.dwCarIdx), answer.bCarLv);
}

// Shared by both ways of learning, from a car and from parts.
void ParkingMgr::hasLearnt(const CarInfo& car) {
    if (!upgrade_ || upgrade_->getCarIndex() != car.dwCarIdx) return;
    // Tested on the window's old copy, before setData replaces it: with level 6 held, an answer
    // with 7 shows the level-up dialog, one with 6 doesn't. It comes before the test for an open
    // window, so the player sees the new level even if he has closed it.
    if (upgrade_->getCarLevel() < car.wCarLv) showCarLevelUpDialog(car);
    if (!isOpen(upgrade_)) return;  // closing it while its bar fills sends the request, too
    upgrade_->resetSelect();
    upgrade_->setData(car);
    upgrade_->updateDialog();
}

void ParkingMgr::OnCarAddExpResponse(const CarAddExpRsp& answer, const Asked&) {
    hasLearnt(answer.stCarInfo);
    // The answer describes only the car that has learnt. The list without the eaten one comes from
    // a fresh fetch, whereas the answer about parts has enough to update the list in place.
    handler_->SendFetchGarageRequest();
}

void ParkingMgr::OnCarAddExpByPartsResponse(const CarEatAcceRsp& answer, const Asked&) {
    hasLearnt(answer.stCarInfo);
    if (isOpen(garage_)) garage_->upgradeCarByParts(answer.stCarInfo, answer.stAcceInfo);
}

void ParkingMgr::OnCarStageUpResponse(const CarStargeUpRsp& answer, const Asked&) {
    showCarLevelUpDialog(answer.stCarInfo);
    close(stageUp_);
    if (!isOpen(garage_)) return;
    // The car keeps its index in the garage but gets a new dwCarID, so the entry is changed rather
    // than replaced.
    garage_->stageUpCar(static_cast<int>(answer.stCarInfo.dwCarIdx), static_cast<int>(answer.stCarInfo.dwCarID));
    for (int i = 0; i < answer.bCarNum; ++i) garage_->deleteCar(static_cast<int>(answer.eatCar[i]));
}

void ParkingMgr::OnSkinChangeResponse(const CarRemakeRsp& answer, const Asked& asked) {
    close(garage_);
    // The car's former look is known only from the change window, so without that window there is
    // nothing to show the effect with.
    if (!isOpen(change_) || !asked.isHere()) return;
    change_->show(false);
    madeOnce(changeEffect_)->showDialog(static_cast<int>(change_->getCar().dwCarID), answer.iTargetCarID);
}

// --- Looks of the lots.

void ParkingMgr::OnFetchGarageSkinResponse(const CarFetchParklotCloRsp& answer, const Asked& asked) {
    if (!isOnScreen(asked)) return;
    data_.setSkinInfo(answer.stParklotClotList);
    if (isOpen(garage_)) garage_->reloadSkinData();
}

void ParkingMgr::OnUseGarageSkinResponse(const CarParklotClotDressRsp& answer, const Asked& asked) {
    if (!isOnScreen(asked)) return;
    // The skin is more than a look: dropReward takes the bonus from its row, so rewards after this
    // use the new one.
    data_.setCurrentSkin(answer.iParklotCloID);
    if (isOpen(garage_)) garage_->refreshSkinData();
    updateParkingItems(true, 0);
}

// --- What they have in common.

void ParkingMgr::changeLot(int lot, const Parkinglot& record) {
    // Also serves friends' towns, after parking and stealing, hence isAtHome() where clearLot
    // passes a plain true. A number outside the list changes nothing.
    data_.updateParkingInfo(lot, record);
    updateParkingItems(isAtHome(), 0);
}

// For the player's own town only; the callers have checked that it is on screen.
void ParkingMgr::clearLot(int lot) {
    data_.lotOwnerFinishPark(lot);
    updateParkingItems(true, 0);
}

void ParkingMgr::parkingTimesChanged() {
    // Every view that shows the times is refreshed from here, so call it after the player's
    // counters have been set. The HUD may be absent, and the friend's UI is touched only away from
    // home.
    if (MainUI* hud = MainUIMgr::getUI()) hud->updateCarInfo();
    if (!isAtHome()) friends()->GetFriendUI()->updateGarageTip();
    if (isOpen(note_)) note_->updateDialog();
    if (isOpen(garage_)) garage_->updateParkingTimes();
}

void ParkingMgr::dropReward(Share share, const Parkinglot& record, int lot) {
    const auto* level = carLevel(static_cast<int>(record.dwCarID), record.wCarLv);
    // Lots count from 0 but config rows from 1, so lot 0 has row 1.
    const auto* row = config<ParkingConfigData>().getParkingLotByID(lot + 1);
    const auto& items = ParkingItemMgr::getInstance()->items();
    // Without a level, a rewarding row or an item on the map there is nothing to drop or no place
    // to drop it. The last test also guards the index used at the end.
    if (!level || !row || !row->bHasReward || lot >= std::ssize(items)) return;

    CarIncome income(*level, record.dwParkingTime);
    if (share == Share::ofLot) income = income.shareOf(row);
    CarIncome bonus;
    // Taken from the income after the share but before the theft, so thieves don't lessen the
    // bonus. If the share is 200 gold, the bonus 20 and 30 were stolen, the player gets 200 - 30 +
    // 20 = 190. In a friend's town there is no bonus.
    if (isAtHome()) bonus = income.bonusOf(data_.getSkinRow());
    income.gold -= stolenOf(income.gold, record);
    income += bonus;

    std::vector<Item> gains;
    const auto add = [&gains](int attribute, int64_t value) {
        // Kinds with nothing left are skipped, so gold that was stolen entirely makes no empty
        // drop.
        if (value > 0) gains.push_back({.iItemID = attribute, .iItemNumber = static_cast<int32_t>(value)});
    };
    add(BASEINFO_TYPE_GOLD, income.gold);
    add(BASEINFO_TYPE_EXP, income.experience);
    add(BASEINFO_TYPE_HEART, income.hearts);
    if (gains.empty()) return;
    DropController::getInstance()->dropItems(items[static_cast<size_t>(lot)]->getItemImage()->position(), gains,
                                             false);
}
