#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallDataMgr : public IModuleMgr {
public:
    static MallDataMgr* getInstance();
    int GetModuleType() override { return MallDataModule; }
    bool ResetModuleData() override;
};
