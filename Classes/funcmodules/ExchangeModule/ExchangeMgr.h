#pragma once

#include "Classes/framework/IModuleMgr.h"

class ExchangeConfirmDialog;
class ExchangeDialog;

// What the player can exchange for something else: at the port, the airport and the display stand.
class ExchangeMgr : public IModuleMgr {
public:
    static ExchangeMgr* GetInstance();
    int GetModuleType() override { return ExchangeModule; }
    bool ResetModuleData() override;

    bool CheckHasNewByAll();                       // offers that the player has not seen
    void ShowExchangeDialog(bool show, int menu);  // 0 port, 1 airport, 2 display stand
    // For the guide.
    ExchangeDialog* getExchangeDialogForGuide();                // null before its first use
    ExchangeConfirmDialog* getExchangeConfirmDialogForGuide();  // null while it is hidden

    void ResetSee();  // another account has seen other offers
};
