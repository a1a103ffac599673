/*
 * Holds the lots of one town and its skins, and derives a lot's state from its record. A lot is
 * addressed by its place in the list, so lots are added at the end and emptied in place, never
 * removed singly.
 */
#include "Classes/funcmodules/MapItemModule/parking/ParkingData.h"

#include "data/ConfigMgr.h"
#include "data/player/UserData.h"
#include "data/tables/ParkingConfigData.h"

using PelkoProtocol::Parkinglot;

ParkingStatus parkingStatus(const Parkinglot& lot) {
    // The first match wins, so the order matters: a lot being built counts as such whatever else
    // its record says. Locked and openable lots have no record and are never returned.
    if (lot.dwBldLeftTime) return PARKING_BUILDING;
    if (!lot.ullOwnerID) return PARKING_EMPTY;
    if (lot.dwLeftTime) return PARKING_EARNING;
    return lot.dwProtectTime ? PARKING_PROTECTED : PARKING_OPEN_TO_THIEVES;
}

void ParkingData::setParkingInfo(const PelkoProtocol::ParkinglotInfo& lots) {
    lots_.assign(lots.astParkinglot, lots.astParkinglot + lots.dwNumber);
    setSkinInfo(lots.stParklotClotList);
}

void ParkingData::setSkinInfo(const PelkoProtocol::ParklotClotList& skins) {
    skin_ = skins.iParklotCloID;
    ownedSkins_.clear();
    for (int i = 0; i < skins.wNumber; ++i) ownedSkins_.push_back(skins.astParklotCloInfo[i].iParklotCloID);
}

void ParkingData::clearData() {
    *this = {};
}

const tagParkingLotClothes_Client* ParkingData::getSkinRow() const {
    return config<ParkingConfigData>().getGarageSkin(skin_);
}

// The pointer goes into the vector, so openParkingLot or a new setParkingInfo may leave it
// dangling.
Parkinglot* ParkingData::getParkingInfoByID(int lot) {
    return lot >= 0 && lot < std::ssize(lots_) ? &lots_[lot] : nullptr;
}

void ParkingData::updateParkingInfo(int lot, const Parkinglot& info) {
    if (Parkinglot* held = getParkingInfoByID(lot)) *held = info;
}

void ParkingData::openParkingLot() {
    Parkinglot lot{};
    // With four lots, numbered 0 to 3, the new one gets number 4 and config row 5. Without a row
    // its time stays 0 and it is empty at once.
    const auto* row = config<ParkingConfigData>().getParkingLotByID(static_cast<int>(lots_.size()) + 1);
    if (row) lot.dwBldLeftTime = row->dwBuildTime;
    lots_.push_back(lot);
}

void ParkingData::completeConstructParkingLot(int lot) {
    if (Parkinglot* held = getParkingInfoByID(lot)) held->dwBldLeftTime = 0;
}

// A zeroed record has no owner and no building time, which parkingStatus reads as empty.
void ParkingData::lotOwnerFinishPark(int lot) {
    updateParkingInfo(lot, {});
}

bool ParkingData::isStealed(const Parkinglot& lot) {
    return getMyStealInfo(lot).ullUid;
}

PelkoProtocol::StealInfo ParkingData::getMyStealInfo(const Parkinglot& lot) {
    PelkoProtocol::StealInfo mine{};
    for (int i = 0; i < lot.wStealNum; ++i) {
        if (lot.astStealInfo[i].ullUid == UserData::g_UserId) mine = lot.astStealInfo[i];
    }
    return mine;
}
