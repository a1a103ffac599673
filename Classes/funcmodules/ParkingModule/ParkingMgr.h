#pragma once

#include "engine/core/Object.h"

// Parking lots and the garage.
class ParkingMgr : public engine::Object {
public:
    static ParkingMgr* getInstance();

    void sendParkingRequest();
    void addNotify();  // a reminder of cars that have earned all they can
};
