#pragma once

#include "Classes/framework/IModuleMgr.h"

class IDStorageMgr : public IModuleMgr {
public:
    static IDStorageMgr* GetInstance();
    int GetModuleType() override { return IDStorageModule; }
    bool ResetModuleData() override;

    int getItemNumByID(int id) const;  // 0 for an unknown id
};
