#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

// Parking lots and the garage.
class ParkingMgr : public engine::Object {
public:
    static ParkingMgr* getInstance();

    void showGarageDialog(bool show);
    void showCarSelectDialog(bool show, int mode, int lotUid);
    void showParkingNoteDialog(bool show, engine::Point place);

    void sendParkingRequest();
    void addNotify();  // a reminder of cars that have earned all they can
};
