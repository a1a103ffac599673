#pragma once

#include <cstdint>
#include <vector>

#include "Classes/framework/IModuleMgr.h"

// A player whom a drift bottle has brought.
struct bottleData {
    uint64_t uid = 0;
    int areaId = 0;
    bool thrown = false;  // back into the sea
};

class BottleMgr : public IModuleMgr {
public:
    static BottleMgr* GetInstance();
    int GetModuleType() override { return BottleModule; }
    bool ResetModuleData() override;

    void showDialog(bool show);
    void setCurrentTimes(uint32_t count);            // bottles that may still be fished today
    const std::vector<bottleData>* GetBottleData();  // who was fished last; null for nobody
};
