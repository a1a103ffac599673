#pragma once

#include "Classes/framework/IModuleMgr.h"

class MainUIMgr : public IModuleMgr {
public:
    static MainUIMgr* getInstance();
    int GetModuleType() override { return MainUIModule; }
    bool ResetModuleData() override;

    void enter();  // brings the HUD, in the player's own town
    void leave();
};
