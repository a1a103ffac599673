#pragma once

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "protocol/Items.records.h"

// Parking lots and the garage.
class ParkingMgr : public engine::Object {
public:
    static ParkingMgr* getInstance();

    void OnAccelerateBuildResponse(int lotId);  // is built

    void showGarageDialog(bool show);
    void showCarSelectDialog(bool show, int mode, int lotUid);
    void showParkingNoteDialog(bool show, engine::Point place);
    // Parts as material, in the open upgrade window of the garage.
    void addToUpgradeDialog(const PelkoProtocol::AcceInfo& parts);

    void sendParkingRequest();
    void SendBatchCarFetchProfitRequest();  // of all cars that have finished
    void addNotify();                       // a reminder of cars that have earned all they can
};
