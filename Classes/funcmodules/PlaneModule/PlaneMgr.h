#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/PlaneModule/ApronData.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"
#include "Classes/funcmodules/PlaneModule/TourApronData.h"
#include "engine/core/Geometry.h"

// The airport: the hangar, the aprons where friends park their planes, and the tours.
class PlaneMgr : public IModuleMgr {
public:
    static PlaneMgr* getInstance();
    int GetModuleType() override { return PlaneModule; }
    bool ResetModuleData() override;

    HangarData* GetHangarData() { return &hangar_; }
    ApronData* GetApronData() { return &aprons_; }              // of the town on screen
    TourApronData* getTourApronData() { return &tours_; }       // of the town on screen
    const PlaneData* getPlaneDataByAirFlight(uint32_t flight);  // the player's own; null for none
    bool isCrewOfTour(int npcId) { return tours_.isCrew(npcId); }

    // The aprons and tours on the map. With `ownTown` the player's level decides which there are, else the one
    // given by then.
    void updatePlaneItems(bool ownTown, int level);
    void removePlaneItems();
    void ProcessPlaneAccRsp(int apronId);  // is built
    void ProcessTourAccRsp(int tour);      // is built, or back

    bool IsOpenTour();
    void checkQuest();  // tells the player, once, that the tours are open

    void ShowHangarDialog(bool show, bool isFresh);  // fresh data isn't fetched again
    void showPlaneInfoDialog(int apron);
    void showPlaneSelectDialog(uint16_t apron, bool show);  // apron 0: the level-up's materials
    void showPlaneBuyPanel(engine::Point place);
    void showTourDialog(uint32_t flight);
    // What a visitor opens.
    void showTourPlaneInfoDialog(uint32_t flight);
    void showTourLoadItemDialog(uint32_t flight);
    void showTourPasswordDialog(bool own, int password, uint64_t owner, uint32_t flight, int itemId, int count);
    void showTourHelpBuyPanel(engine::Point place);

    // The material for a plane's next level.
    void SetSelectCount(int count);
    void SetSelectItemIDAndIndexID(int itemId, int planeIndex);
    void updateMaterialChoosed();  // in the open level-up window

    // The goods of a tour flight.
    void sendHelpLoadReq(uint64_t owner, uint32_t planeIndex, int itemId, int count, uint16_t password);
    void sendPlaneLoadGoodsReq(uint32_t planeIndex, int itemId, int count);
    void SendFetchGaragePlaneReq();
    void SendPlaneFetchParkPosReq();
    void sendBatchFetchFlightAwardReq();  // of all flights that are back
    void sendFetchFlightReq();

private:
    HangarData hangar_;
    ApronData aprons_;
    TourApronData tours_;
};
