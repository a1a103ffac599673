#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallShopMgr : public IModuleMgr {
public:
    static MallShopMgr* GetInstance();
    int GetModuleType() override { return MallShopModule; }
    bool ResetModuleData() override;
};
