#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"

class PlaneMgr : public IModuleMgr {
public:
    static PlaneMgr* getInstance();
    int GetModuleType() override { return PlaneModule; }
    bool ResetModuleData() override;

    HangarData* GetHangarData() { return &hangar_; }
    void ShowHangarDialog(bool show, bool flag);

    bool isCrewOfTour(int npcId);  // in the town on screen

    void SendFetchGaragePlaneReq();
    void SendPlaneFetchParkPosReq();
    void sendFetchFlightReq();

private:
    HangarData hangar_;
};
