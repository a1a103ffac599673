/*
 * Keeps the lots on the map and the open car window in step with the parking data, and answers
 * questions about the lots. Changes reach the map items first and then the window, if it is open.
 * Some answers come from the map items' status, others from the records themselves.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"

#include <algorithm>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingInfoDialog.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PushConfigData.h"
#include "platform/JavaBridge.h"

using PelkoProtocol::Parkinglot;

// --- The lots on the map.

void ParkingMgr::updateParkingItems(bool, int level) {
    ParkingItemMgr::getInstance()->updateParkingItems(level);
    if (auto* info = whileOpen(info_)) info->updateDialog();
}

void ParkingMgr::removeParkingItem() {
    ParkingItemMgr::getInstance()->removeParkingItems();
}

void ParkingMgr::secondPassed(int lot) {
    if (whileOpen(info_) && info_->getLotIndex() == lot) info_->updateDialog();
}

// Tips appear only in the town of someone who isn't a friend and whose request for parking can
// still be helped. There, the tip is shown on empty lots and hidden on taken ones.
void ParkingMgr::showSeekHelpTopTip(bool show) {
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    if (!show || isAtHome() || friends()->IsMyFriend(owner)) return;
    if (!::help()->canHelpByUid(PelkoProtocol::ENROLL_PARKING, owner)) return;
    for (auto& item : ParkingItemMgr::getInstance()->items()) {
        item->showTopTips(item->getParkingStatus() == PARKING_EMPTY);
    }
}

void ParkingMgr::OnAccelerateBuildResponse(int lot) {
    data_.completeConstructParkingLot(lot);
    updateParkingItems(true, 0);
}

bool ParkingMgr::hasNotGetIncome() {
    // Relies on the order of the status values: those above PARKING_EARNING belong to cars that
    // have finished earning.
    return std::ranges::any_of(ParkingItemMgr::getInstance()->items(),
                               [](auto& item) { return item->getParkingStatus() > PARKING_EARNING; });
}

bool ParkingMgr::canSteal(const Parkinglot& lot) {
    return !isAtHome() && lot.ullOwnerID != UserData::g_UserId &&
           lot.wStealNum < gameParameter(parameters::thievesPerLot) && !ParkingData::isStealed(lot);
}

void ParkingMgr::setCheckedLotData(int lot, uint64_t carOwner, bool checked) {
    if (checked) {
        // The key is lot and owner together, so a car of another owner in the same lot counts as
        // not yet looked at. Adding a pair twice changes nothing.
        checkedLots_.emplace(lot, carOwner);
    } else {
        checkedLots_.erase({lot, carOwner});
    }
}

// Works only at home, as the reminder is about the player's own lots. Times left of 600, 0 and
// 1800 seconds give one reminder after 1800, when the last car is done; if nothing is left on any,
// none is set.
void ParkingMgr::addNotify() {
    constexpr int reminder = 5;
    const tagPush_Client* push = config<PushConfigData>().GetConfigById(reminder);
    if (!push || !isAtHome() || !PushMgr::GetInstance()->CanPushByPushType(reminder)) return;
    uint32_t last = 0;
    for (const Parkinglot& lot : data_.getParkingInfo()) {
        if (lot.ullOwnerID) last = std::max(last, lot.dwLeftTime);
    }
    if (last) AddNotification(push->szDesc, static_cast<int>(last));
}
