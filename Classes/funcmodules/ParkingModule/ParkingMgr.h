#pragma once

#include "protocol/Items.records.h"

class ParkingMgr {
public:
    static ParkingMgr* getInstance();

    // Parts as material, in the open upgrade window of the garage.
    void addToUpgradeDialog(const PelkoProtocol::AcceInfo& parts);
};
