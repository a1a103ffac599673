#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallBagMgr : public IModuleMgr {
public:
    static MallBagMgr* GetInstance();
    int GetModuleType() override { return MallBagModule; }
    bool ResetModuleData() override;
};
