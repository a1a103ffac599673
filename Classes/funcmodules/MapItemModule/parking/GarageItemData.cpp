/*
 * Turns the arrays of a garage into one kind of list item and defines the order in which such
 * items are shown. Both comparisons use the same key and differ only in the group that parts are
 * given.
 */
#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"

#include <tuple>

#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"

namespace {

// The key is group, order within the group, and level. Known cars are group 1 and unknown ones 2,
// so ofParts must be below 1 or above 2 to keep parts apart.
std::tuple<int, int64_t, int> place(const GarageItemData& item, int ofParts) {
    if (!item.isCar) return {ofParts, item.parts.dwAcceID, 0};
    const auto* row = config<ParkingConfigData>().getCarConfigByID(static_cast<int>(item.car.dwCarID));
    // The level is negated so that higher ones come first: with a dwSort of 5, level 9 gives {1,
    // 5, -9}, which is less than {1, 5, -3}.
    return {row ? 1 : 2, row ? row->dwSort : 0, -item.car.wCarLv};
}

}  // namespace

std::vector<GarageItemData> carsOf(const PelkoProtocol::GarageInfo& garage) {
    std::vector<GarageItemData> cars;
    for (int i = 0; i < garage.bNumber; ++i) cars.push_back({.car = garage.astCarInfo[i], .isCar = true});
    return cars;
}

std::vector<GarageItemData> partsOf(const PelkoProtocol::GarageInfo& garage) {
    std::vector<GarageItemData> parts;
    for (int i = 0; i < garage.bAcceNum; ++i) parts.push_back({.parts = garage.astAcceInfo[i]});
    return parts;
}

bool Material_Show_Compare::operator()(const GarageItemData& a, const GarageItemData& b) const {
    constexpr int first = 0;
    return place(a, first) < place(b, first);
}

bool Car_Show_Compare::operator()(const GarageItemData& a, const GarageItemData& b) const {
    constexpr int last = 3;
    return place(a, last) < place(b, last);
}

const tagCar_Client* rowOf(const PelkoProtocol::CarInfo& car) {
    return config<ParkingConfigData>().getCarConfigByID(static_cast<int>(car.dwCarID));
}
