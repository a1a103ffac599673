#pragma once

#include "data/Table.h"
#include "data/tables/Cars.records.h"

// Parking lots, garages and cars.
class ParkingConfigData {
public:
    int Load();

    const tagCar_Client* getCarConfigByID(int id) const { return cars_.find(id); }
    // Null for a level that no car has.
    const tagCarLevel* getCarInfoByCarLevel(int id, int level) const;
    // The effects that the levels above this one bring, each at its first level.
    std::vector<std::pair<int, tagCarEffect>> getEffectInfo(int level, int id) const;

    const tagParkingLot_Client* getParkingLotByID(int id) const { return lots_.find(id); }
    int getParkingLotNum() const { return lots_.byKey().size(); }
    int getCostByGarageID(int id) const;
    const tagStealRank_Client* getStealConfigByRank(int rank) const { return stealRanks_.find(rank); }
    const tagAccessory_Client* getPartsConfigByID(int id) const { return parts_.find(id); }
    const tagParkingLotClothes_Client* getGarageSkin(int id) const { return skins_.find(id); }
    auto getGarageSkins() const { return skins_.byKey(); }

    const tagCarQuality_Client* getCarInfoByCarID(int id) const { return qualities_.find(id); }
    // The same row, but null when the car has its last grade.
    const tagCarQuality_Client* getCarQuality(int id) const;
    // The car of that model in the grade of the given car.
    const tagCarQuality_Client* getCarDataByResIDAndID(int resId, int id) const;
    bool isCarCanChange(int id) const;
    // The cars that have a drawing, by id.
    std::map<int, tagCarQuality_Client> getAllCarDrawing() const;

private:
    tables::Table<tagCar_Client> cars_;
    tables::Table<tagParkingLot_Client> lots_;
    tables::Table<tagGarage_Client> garages_;
    tables::Table<tagStealRank_Client> stealRanks_;
    tables::Table<tagAccessory_Client> parts_;
    tables::Table<tagCarQuality_Client> qualities_;
    tables::Table<tagParkingLotClothes_Client> skins_;
};
