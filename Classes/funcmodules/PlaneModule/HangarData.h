#pragma once

#include <cstdint>

// The player's planes.
class HangarData {
public:
    uint8_t GetLeftParkingTimes() const { return leftParkingTimes_; }  // today, at friends
    void SetLeftParkingTimes(uint8_t times) { leftParkingTimes_ = times; }

private:
    uint8_t leftParkingTimes_ = 0;
};
