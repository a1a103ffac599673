#pragma once

#include <vector>

// Sends the requests of parking lots and garage, and receives the answers. `carIndex` is a car's place in the
// garage.
class ParkingHandler {
public:
    // Lots.
    void SendCarExpandParkingLotRequest();
    void SendCarParkRequest(uint64_t lotUid, int carIndex, int lotIndex);
    void SendCarBackhomeRequest(int carIndex);
    void SendCarExpelRequest(int lotIndex);
    void SendCarFetchProfitRequest(int lotIndex);
    void SendBatchCarFetchProfitRequest();
    void SendStealParkGoldRequest(uint64_t lotUid, int lotIndex);
    // One more parking today. With a car and a lot, the car parks there at once.
    void SendAddParkingTimesRequest(int carIndex = -1, int lotIndex = -1);

    // The garage.
    void SendFetchGarageRequest();
    void SendCarExpandGarageRequest();
    void SendSellCarRequest(int carIndex);
    void SendCarUpgradeRequest(int carIndex);
    void SendCarAddExpRequest(int carIndex, int eatenCarIndex);
    void SendAddExpByPartsRequest(int carIndex, int partId, int count);
    void SendCarStageUpRequest(int carIndex, const std::vector<int>& eatenCars);
    void sendCarChangeSkinRequest(int carIndex, int targetCarId);
    void SendFetchGarageSkinRequest();
    void SendUseGarageSkinRequest(int skinId);
};
