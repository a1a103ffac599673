#pragma once

#include <vector>

#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"

// A drawing of a model. With it, cars of other models can become that one.
struct CarDrawingData {
    int model = 0;
    int carId = 0;
    bool isLocked = true;  // the player doesn't own it
    int vipLevel = 0;      // that he needs for it
};

// The drawings of all models and grades, and which of them the player owns.
class CarDrawings {
public:
    void update(const PelkoProtocol::GarageInfo& garage);

    const std::vector<CarDrawingData>& all() const { return all_; }
    const std::vector<CarDrawingData>& known() const { return known_; }  // those that the server has listed
    // What the car can become: each other model once, in its own grade.
    std::vector<CarDrawingData> modelsFor(int carId) const;

private:
    std::vector<CarDrawingData> all_, known_;
};
