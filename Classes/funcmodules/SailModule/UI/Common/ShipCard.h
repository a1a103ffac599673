#pragma once

#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "engine/draw/Label.h"
#include "protocol/Ships.records.h"

// Where a window shows a ship.
struct ShipPlaces {
    engine::Node* picture = nullptr;
    engine::Label* name = nullptr;
    engine::Label *grade = nullptr, *level = nullptr, *strength = nullptr;
    engine::Node* barPlace = nullptr;
    engine::Sprite* bar = nullptr;
};

// A ship with its level and strength. The layout's tree owns its parts.
class ShipCard {
public:
    void show(const PelkoProtocol::Ship& ship, const ShipPlaces& places);

private:
    engine::Weak<VehicleImage> picture_;
    VehicleLevelBar bar_;
};
