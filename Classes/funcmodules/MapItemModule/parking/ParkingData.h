#pragma once

#include <vector>

#include "protocol/Town.records.h"

struct tagParkingLotClothes_Client;

// The states of a parking lot.
enum ParkingStatus {
    PARKING_LOCKED = 0,
    PARKING_CAN_OPEN = 1,
    PARKING_BUILDING = 2,
    PARKING_EMPTY = 3,
    PARKING_EARNING = 4,
    PARKING_PROTECTED = 5,       // the car has earned all it can; thieves have to wait
    PARKING_OPEN_TO_THIEVES = 6  // thieves may rob the car
};

ParkingStatus parkingStatus(const PelkoProtocol::Parkinglot& lot);  // of one that has been opened

// The parking lots of the town on screen and the skins of its owner. A lot's place in the list is its number.
class ParkingData {
public:
    void setParkingInfo(const PelkoProtocol::ParkinglotInfo& lots);
    void setSkinInfo(const PelkoProtocol::ParklotClotList& skins);
    void clearData();

    std::vector<PelkoProtocol::Parkinglot>& getParkingInfo() { return lots_; }
    PelkoProtocol::Parkinglot* getParkingInfoByID(int lot);  // null where there is none
    void updateParkingInfo(int lot, const PelkoProtocol::Parkinglot& info);

    void openParkingLot();  // adds one more lot, which is under construction
    void completeConstructParkingLot(int lot);
    void lotOwnerFinishPark(int lot);  // empties the lot

    static bool isStealed(const PelkoProtocol::Parkinglot& lot);  // whether the player has robbed it
    // What he took there; zero for nothing.
    static PelkoProtocol::StealInfo getMyStealInfo(const PelkoProtocol::Parkinglot& lot);

    int getCurrentSkin() const { return skin_; }  // 0 for none
    void setCurrentSkin(int skinId) { skin_ = skinId; }
    const tagParkingLotClothes_Client* getSkinRow() const;  // null for the plain one
    const std::vector<int32_t>& getOwnedSkins() const { return ownedSkins_; }

private:
    std::vector<PelkoProtocol::Parkinglot> lots_;
    int skin_ = 0;
    std::vector<int32_t> ownedSkins_;
};
