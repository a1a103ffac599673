#pragma once

#include "Classes/framework/IModuleMgr.h"

class ExchangeMgr : public IModuleMgr {
public:
    static ExchangeMgr* GetInstance();
    int GetModuleType() override { return ExchangeModule; }
    bool ResetModuleData() override;

    bool CheckHasNewByAll();  // offers that the player has not seen
    void ShowExchangeDialog(bool show, int menu);

    void ResetSee();
};
