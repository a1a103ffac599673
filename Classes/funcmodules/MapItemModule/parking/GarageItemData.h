#pragma once

#include <vector>

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"

struct tagCar_Client;

// What lies in a garage: a car, or a stack of car parts.
struct GarageItemData {
    PelkoProtocol::CarInfo car{};
    PelkoProtocol::AcceInfo parts{};
    bool isCar = false;
};

std::vector<GarageItemData> carsOf(const PelkoProtocol::GarageInfo& garage);
std::vector<GarageItemData> partsOf(const PelkoProtocol::GarageInfo& garage);

// Parts first, by their id; then cars in the table's order, the highest level first, and unknown ones at the end.
struct Material_Show_Compare {
    bool operator()(const GarageItemData& a, const GarageItemData& b) const;
};
// The same with the cars before the parts.
struct Car_Show_Compare {
    bool operator()(const GarageItemData& a, const GarageItemData& b) const;
};

const tagCar_Client* rowOf(const PelkoProtocol::CarInfo& car);
