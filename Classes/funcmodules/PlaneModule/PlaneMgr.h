#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"

class PlaneMgr : public IModuleMgr {
public:
    static PlaneMgr* getInstance();
    int GetModuleType() override { return PlaneModule; }
    bool ResetModuleData() override;

    void ProcessPlaneAccRsp(int apronId);
    void ProcessTourAccRsp(int tour);

    HangarData* GetHangarData() { return &hangar_; }
    void ShowHangarDialog(bool show, bool flag);

    bool isCrewOfTour(int npcId);  // in the town on screen

    bool IsOpenTour();
    // The material for a plane's next level.
    void SetSelectCount(int count);
    void SetSelectItemIDAndIndexID(int itemId, int planeIndex);
    void updateMaterialChoosed();                           // in the open level-up window
    void showPlaneSelectDialog(uint16_t apron, bool show);  // apron 0: the level-up's materials
    // The goods of a tour flight.
    uint32_t getPlaneIdxByAirFlight(int flight);
    void sendHelpLoadReq(uint64_t owner, uint32_t planeIndex, int itemId, int count, uint16_t password);
    void sendPlaneLoadGoodsReq(uint32_t planeIndex, int itemId, int count);
    void SendFetchGaragePlaneReq();
    void SendPlaneFetchParkPosReq();
    void sendBatchFetchFlightAwardReq();  // of all flights that are back
    void sendFetchFlightReq();

private:
    HangarData hangar_;
};
