#pragma once

#include "Classes/framework/IModuleMgr.h"

class DisplayStandMgr : public IModuleMgr {
public:
    static DisplayStandMgr* GetInstance();
    int GetModuleType() override { return DisplayStandModule; }
    bool ResetModuleData() override;

    void setMainUIVisble(bool visible);  // the own stand's HUD

    // Of the stand on screen: what its vehicles add to the prosperity, in all and by kind.
    uint32_t getCurrMachineProsperity(uint32_t& cars, uint32_t& ships, uint32_t& planes);
    uint32_t getHighestMachineProsperity() const;  // of the own stand
    // How many vehicles of an item class it shows, by their grade.
    void getMachineNumByType(int kind, int& low, int& middle, int& high);
};
