#pragma once

#include <cstdint>
#include <string>

// What the tables say of a car, plane or ship at a level, or of a part for one. Cars count their levels from 0,
// the others from 1. Without a row `isKnown` is false and the rest empty.
struct VehicleFacts {
    bool isKnown = false;
    std::string name;
    int grade = 0;           // 1 "C" to 6 "SSS"; 0 for parts of planes and ships
    std::string letter;      // the letter that draws the grade in bitmap fonts
    int level = 1, top = 1;  // as players count them, from 1
    // How full its level bar is: with experience for planes, else with levels. A car's first levels, which gold
    // pays, have a bar of their own.
    float levelShare = 0;
    bool isBlue = false;
    int prosperity = 0;
    int strength = 0;  // of ships
};
VehicleFacts vehicleFacts(int id, int level, uint32_t experience = 0);

// Just the grade; 0 without a row.
int vehicleGrade(int id);
