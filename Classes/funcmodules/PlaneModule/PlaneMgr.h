#pragma once

#include "Classes/framework/IModuleMgr.h"

class PlaneMgr : public IModuleMgr {
public:
    static PlaneMgr* getInstance();
    int GetModuleType() override { return PlaneModule; }
    bool ResetModuleData() override;

    bool isCrewOfTour(int npcId);  // in the town on screen
};
