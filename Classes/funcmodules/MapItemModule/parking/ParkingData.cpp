#include "Classes/funcmodules/MapItemModule/parking/ParkingData.h"

#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"

using PelkoProtocol::Parkinglot;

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

Parkinglot* ParkingData::getParkingInfoByID(int lot) {
    return lot >= 0 && lot < std::ssize(lots_) ? &lots_[lot] : nullptr;
}

void ParkingData::updateParkingInfo(int lot, const Parkinglot& info) {
    if (Parkinglot* held = getParkingInfoByID(lot)) *held = info;
}

void ParkingData::openParkingLot() {
    Parkinglot lot{};
    const auto* row = config<ParkingConfigData>().getParkingLotByID(static_cast<int>(lots_.size()) + 1);
    if (row) lot.dwBldLeftTime = row->dwBuildTime;
    lots_.push_back(lot);
}

void ParkingData::completeConstructParkingLot(int lot) {
    if (Parkinglot* held = getParkingInfoByID(lot)) held->dwBldLeftTime = 0;
}

void ParkingData::lotOwnerFinishPark(int lot) {
    updateParkingInfo(lot, {});
}
