#pragma once

#include "Classes/framework/IModuleMgr.h"

class AbstractDialog;

// The orders that people of the town give.
class ContractMgr : public IModuleMgr {
public:
    static ContractMgr* getInstance();
    int GetModuleType() override { return ContractModule; }
    bool ResetModuleData() override;

    void setTransporting(bool transporting);  // the balloon is away with an order

    bool IsContractItem(int itemId);  // some order wants it

    void toggleDialog(bool show);         // the orders
    AbstractDialog* getContractDialog();  // null before its first use
};
