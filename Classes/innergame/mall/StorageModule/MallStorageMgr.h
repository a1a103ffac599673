#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallStorageMgr : public IModuleMgr {
public:
    static MallStorageMgr* GetInstance();
    int GetModuleType() override { return MallStorageModule; }
    bool ResetModuleData() override;
};
