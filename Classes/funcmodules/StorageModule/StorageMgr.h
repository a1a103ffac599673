#pragma once

#include "Classes/framework/IModuleMgr.h"

class StorageMgr : public IModuleMgr {
public:
    static StorageMgr* GetInstance();
    int GetModuleType() override { return StorageModule; }
    bool ResetModuleData() override;
};
