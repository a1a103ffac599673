#pragma once

#include "Classes/framework/IModuleMgr.h"

class ContractMgr : public IModuleMgr {
public:
    static ContractMgr* getInstance();
    int GetModuleType() override { return ContractModule; }
    bool ResetModuleData() override;

    void setTransporting(bool transporting);  // the balloon is away with an order

    void toggleDialog(bool show);  // the orders
};
