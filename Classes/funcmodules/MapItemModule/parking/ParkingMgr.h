#pragma once

#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingData.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

// What the car selection is for. Its parameter is the parking lot, or the car that is being upgraded.
enum SELECT_DIALOG_PARA { SELECT_CAR_TO_PARK = 0, SELECT_CAR_AS_MATERIAL = 1 };

// Parking lots and the garage.
class ParkingMgr : public engine::Object {
public:
    static ParkingMgr* getInstance();

    ParkingData* getParkingData() { return &data_; }
    void clearData() { data_.clearData(); }

    // The lots on the map. With `ownTown` the player's level decides which there are, else the one given by then.
    void updateParkingItems(bool ownTown, int level);
    void removeParkingItem();
    void showSeekHelpTopTip(bool show);         // in a visited town that asked for cars
    void OnAccelerateBuildResponse(int lotId);  // is built

    bool canSteal(const PelkoProtocol::Parkinglot& lot);
    // Cars that the player has looked at carry no tip any more.
    void setCheckedLotData(int lot, uint64_t carOwner, bool checked);
    bool isChecked(int lot, uint64_t carOwner);

    void showGarageDialog(bool show);
    void showCarSelectDialog(bool show, SELECT_DIALOG_PARA purpose, int parameter);
    void showParkingInfoDialog(const PelkoProtocol::Parkinglot& info, int lot, ParkingStatus status);
    void showParkingNoteDialog(bool show, engine::Point place);
    // As material, in the open upgrade window of the garage.
    void addToUpgradeDialog(const GarageItemData& item);

    void sendParkingRequest();
    void SendFetchGarageRequest();  // the display stand hears the answer, too
    void SendCarExpandParkingLotRequest();
    void SendBatchCarFetchProfitRequest();  // of all cars that have finished
    void addNotify();                       // a reminder of cars that have earned all they can

private:
    ParkingData data_;
};
