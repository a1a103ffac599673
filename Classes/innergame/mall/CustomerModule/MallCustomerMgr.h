#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallCustomerMgr : public IModuleMgr {
public:
    static MallCustomerMgr* GetInstance();
    int GetModuleType() override { return MallCustomerModule; }
    bool ResetModuleData() override;
};
