#pragma once

#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "engine/draw/Label.h"

// A car, plane or ship that stands on a display stand, or could.
struct StandMachine {
    int id = 0;
    int level = 0;
    uint32_t index = 0;  // in the garage, hangar or dock
    uint32_t experience = 0;
};

// The parts of a window that show such a machine. There is a background for each kind, and only the right one is
// seen.
struct StandCardPlaces {
    engine::Node* picture = nullptr;
    engine::Label *name = nullptr, *grade = nullptr, *level = nullptr;
    engine::Node* barPlace = nullptr;
    engine::Sprite *yellow = nullptr, *blue = nullptr;
    engine::Node *car = nullptr, *plane = nullptr, *ship = nullptr;
};

// Its picture, name, grade and level. The layout's tree owns the parts that it makes.
class StandCard {
public:
    void show(const StandMachine& machine, const StandCardPlaces& places);

private:
    engine::Weak<VehicleImage> picture_;
    VehicleLevelBar bar_;
};
