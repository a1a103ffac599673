#pragma once

#include <cstdint>

#include "protocol/Town.records.h"

struct tagCarLevel;
struct tagCar_Client;
struct tagParkingLotClothes_Client;
struct tagParkingLot_Client;

// Which rows of a car hold for a level. Levels count from 0. A car can have more of them than its model knows,
// from another look; then its last rows hold. Below 0 for a car without levels.
int carRow(const tagCar_Client& car, int level);
// What the car is worth and earns at that level; null for none.
const tagCarLevel* carLevel(int carId, int level);
// The experience that another car gains by using this one up.
int carAsFood(int carId, int level);

// What a parked car earns: gold and experience by whole minutes, hearts by whole quarters of an hour.
struct CarIncome {
    int64_t gold = 0, experience = 0, hearts = 0;

    CarIncome() = default;
    CarIncome(int64_t gold, int64_t experience, int64_t hearts)
        : gold(gold), experience(experience), hearts(hearts) {}
    CarIncome(const tagCarLevel& level, int64_t seconds);

    CarIncome& operator+=(const CarIncome& more);
    // The part that the owner of the lot gets, and the part that the skin of his lots adds. All 0 for null.
    CarIncome shareOf(const tagParkingLot_Client* lot) const;
    CarIncome bonusOf(const tagParkingLotClothes_Client* skin) const;
};

// How much of a car's gold thieves have taken so far.
int64_t stolenOf(int64_t gold, const PelkoProtocol::Parkinglot& lot);
