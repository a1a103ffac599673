#pragma once

#include <cstdint>

#include "Classes/framework/IModuleMgr.h"

class BottleMgr : public IModuleMgr {
public:
    static BottleMgr* GetInstance();
    int GetModuleType() override { return BottleModule; }
    bool ResetModuleData() override;

    void setCurrentTimes(uint32_t count);  // bottles that may still be thrown today
};
