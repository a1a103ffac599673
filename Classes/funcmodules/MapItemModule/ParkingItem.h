#pragma once

#include "Classes/funcmodules/MapItemModule/BesideItem.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingData.h"

class ParkingItemImage;

// A parking lot and the car on it. Its uid is the lot's place in the parking data, from 0.
class ParkingItem : public BesideItem {
public:
    static ParkingItem* create(int viewType);

    void initController(int viewType) override;
    void passivate() override;
    void reset() override;
    void onClick() override;
    void onVisitorClick() override;

    void setParkingStatus(ParkingStatus status);
    ParkingStatus getParkingStatus() const { return parkingStatus_; }
    void updateSkin() { drawAnew(); }  // as the lots' skin now asks
    // Null while the lot isn't built. The car's values are 0 then.
    const PelkoProtocol::Parkinglot* getParkingLotInfo() const;
    int getCarId() const;
    uint64_t getCarOwnerID() const;
    int getCarLv() const;

private:
    ParkingItemImage* image() const;

    static ObjectPool<ParkingItem>& m_gItemPool;
    ParkingStatus parkingStatus_ = PARKING_LOCKED;
};
